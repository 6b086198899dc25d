#include "city/screen/CityPanel.h"

#include "city/CityController.h"
#include "city/screen/CityMainScreen.h"
#include "city/settings/CityMetaSettings.h"
#include "city/state/CityState.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/flights/FlyingToTargetUIElement.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(CityBadgePanel);
REGISTER_COMPONENT(CityPanel);
AWAITS_EVENTS(CityBadgePanel, "ChangeBadgeEvent");

// --- the badge

bool CityBadgePanel::UpdateState(Sprite* badge, bool doAnim) {
    if (doAnim && _badge == badge) return false;
    _badge = badge;
    if (doAnim)
        badgeAnimator->SetTrigger("rankup");
    else
        ChangeBadgeEvent();
    return doAnim;
}

void CityBadgePanel::ChangeBadgeEvent() {
    for (const auto& icon : badgeIcons) icon->sprite = _badge;
}

// --- the panel

// The badge that a level still to be celebrated brings isn't shown yet.
void CityPanel::Init(CityController& cityController) {
    controller = cityController;
    const CityState& state = cityController.State();
    housedPeople = state.TotalHousedPeople();
    SetPeopleLabel(housedPeople);

    _disposable.Clear();
    nameFieldButton->Init([this] { OnCityNameSelected(); });
    _disposable += nameField->OnSelected().Subscribe([this] { nameFieldStoredField = nameField->Text(); });
    _disposable += nameField->OnEndEdit().Subscribe([this](const std::string& written) { OnCityNameChanged(written); });

    const int level =
        ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData().CurrentLevel();
    const CityMetaSettings& meta = cityController.CityMeta();
    const CityLevelInfo& info = meta.GetLevelInfo(state.GameLevel() < level ? level - 1 : level);
    const std::string name = state.Name();
    UpdateState(name == meta.initial.name ? Terms::Get(name) : name, info.badge.Get(), /*doAnim=*/false);
    nameFieldStoredField = nameField->Text();
}

bool CityPanel::UpdateState(const std::string& cityName, Sprite* badge, bool doAnim) {
    nameField->SetText(cityName);
    return cityBadgePanel->UpdateState(badge, doAnim);
}

// --- its name

void CityPanel::OnCityNameSelected() { nameField->Select(); }

void CityPanel::OnCityNameChanged(std::string value) {
    const bool isBlank = value.find_first_not_of(" \t\n") == std::string::npos;
    if (isBlank) nameField->SetText(value = nameFieldStoredField);
    controller->State().SetName(value);
}

// --- its people

void CityPanel::SetPeopleLabel(int people) { peopleLabel->SetText(fmt::format("<sprite index=0> {}", people)); }

void CityPanel::Add() { SetPeopleLabel(++housedPeople); }

void CityPanel::AddPeople(int count, const Vec2& start) {
    constexpr float kFlight = 0.5f, kBetween = 0.1f;
    SceneObject& screen = Owner().GetComponentInParents<CityMainScreen>()->Owner();
    const auto& space = *screen.GetComponent<RectTransform>();
    const Vec2 from = Interface::ScreenToPoint(start, space);
    const Vec2 to = Interface::ScreenToPoint(Interface::ScreenRect(*peopleIcon).Center(), space);
    for (int i = 0; i < count; ++i) {
        auto& item = Instantiate(*flyItem, &screen);
        item.Owner().SetActive(true);
        item.FlyToTarget(
            Vec3(from, 0), Vec3(to, 0), kFlight, float(i) * kBetween, /*destroyDelay=*/0, [self = Ref(this)] {
                if (!self) return;
                self->PlayPeopleBounceAnimation();
                self->Add();
                ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::HumanCounterUI);
                SoundsSystem::Play("meta_citizens_counter");
            });
    }
}

void CityPanel::PlayPeopleBounceAnimation() { Tween::PunchScale(peopleIcon->Owner(), Vec3(1.2f), 0.25f); }
