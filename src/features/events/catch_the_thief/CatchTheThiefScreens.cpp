#include "features/events/catch_the_thief/CatchTheThiefScreens.h"

#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "game/features/ABTestUtils.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(CatchTheThiefPresentationScreen);
REGISTER_COMPONENT(ThiefCaughtScreen);
REGISTER_COMPONENT(CatchTheThiefPresentationScreenPets);
REGISTER_COMPONENT(ThiefCaughtScreenPets);

namespace {
constexpr float kGrows = 0.5f;
}

void ThiefScreen::OnShow() {
    _3dObjects->SetLocalScale(Vec3(0));
    Tween::ScaleTo(*_3dObjects, Vec3(1), kGrows).With(Ease::OutBack);
}

void ThiefScreen::OnClose() { Tween::ScaleTo(*_3dObjects, Vec3(0), kGrows).With(Ease::InBack); }

void CatchTheThiefPresentationScreen::Init(std::function<void()> onOk) {
    _okButton->Init(std::move(onOk));
    _thiefAnimator->SetTrigger("ThiefRun");
}

// --- caught

void ThiefCaughtScreen::Init(int coins, int multiplier, Callback fineClicked, Callback arrestClicked) {
    _coins = coins;
    _multiplier = multiplier;
    _fineClicked = std::move(fineClicked);
    _arrestClicked = std::move(arrestClicked);
    _fineButton->Init([this] { FineClicked(); });
    _fineCoinsCostLabel->SetText(fmt::to_string(coins));
    const bool canArrest = ABTestUtils::IsRvAvailable(RvType::ThiefCaught);
    if (canArrest) _rvArrestButton->Init([this] { ArrestClicked(); });
    _arrestCoinsCostLabel->SetText(fmt::format("x{}", multiplier));
    _rvArrestButton->Owner().SetActive(canArrest);
    _thiefAnimator->SetTrigger("ThiefCaught");
    SoundsSystem::Play(SoundIds::CatchThiefTap);
}

// Once, whatever is pressed.
void ThiefCaughtScreen::Choose(Callback& clicked, int coins) {
    const Callback chosen = std::exchange(clicked, nullptr);
    _fineClicked = _arrestClicked = nullptr;
    if (!chosen) return;
    chosen();
    HideButtons();
    _choiceRoot->SetActive(false);
    _paidLabel->SetText(fmt::format("+{}", coins));
    _paidRoot->SetActive(true);
}

void ThiefCaughtScreen::HideButtons() {
    _fineButton->Owner().SetActive(false);
    _rvArrestButton->Owner().SetActive(false);
}

Vec3 ThiefCaughtScreen::FineButtonRect() const { return _fineButton->Owner().Position(); }
Vec3 ThiefCaughtScreen::ArrestButtonRect() const { return _rvArrestButton->Owner().Position(); }
