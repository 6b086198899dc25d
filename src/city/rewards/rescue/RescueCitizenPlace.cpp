#include "city/rewards/rescue/RescueCitizenPlace.h"

#include "city/CityController.h"
#include "city/buildings/BuildingLogic.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/people/CharactersController.h"
#include "city/people/EmojisController.h"
#include "city/rewards/ArrowHelper.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "city/walking/DestinationSources.h"
#include "core/util/ListExtensions.h"
#include "engine/navigation/NavMesh.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(RescueCharacter);

void RescueCharacter::Init(::Character& character) {
    _character = character;
    character.CanShowEmoji = true;
    character.SetBubbleDelegate([self = Ref(this)] { return self ? self->GetBubbleImage() : nullptr; });
}

// Now a picture, now words.
Sprite* RescueCharacter::GetBubbleImage() {
    if (_popupSadImages.empty()) return nullptr;
    const bool isPicture = Random::Range(0, 2) == 0;
    _character->BubbleText = isPicture ? "" : "ID_RESCUE_STICK_HELP";
    return isPicture ? ListExtensions::GetRandomElementForNotEmptyList(_popupSadImages).Get() : nullptr;
}

void RescueCharacter::Rescue(Character::Source source, float time, SceneObject& parent) {
    if (!_character) return;
    _character->CanShowEmoji = false;
    _character->SetBubbleDelegate(nullptr);
    Owner().SetParent(&parent);
    _character->AnimateHappyWalk(std::move(source), time);
}

// --- the place

REGISTER_COMPONENT(RescueCitizenPlace);

void RescueCitizenPlace::Init(CityController& controller, int population) {
    _controller = controller;
    _arrowHelper->Init(controller);
    _modeChanges = controller.ModeReactive().Subscribe([this] { MakeWay(); });
    CreateCitizens(RoomFor(population));
}

Task<> RescueCitizenPlace::CreateCitizens(int population) {
    co_await WaitForGround();
    const auto source = std::make_shared<WanderingPlaceSource>(Owner().Position(), _mapReward->Size(),
                                                               _controller->Settings().gridSize);
    for (int i = 0; i < population; ++i) {
        RescueCharacter& slot = *_rescueCharacters[std::size_t(i)];
        Character* character = co_await _controller->CharactersController().CreateWalkingCharacter(
            /*animated=*/false, slot.Owner().Position(), source);
        character->Owner().SetLocalRotation(slot.Owner().LocalRotation());
        slot.Init(*character);
        _citizens.push_back(&slot);
    }
}

// Before there is any, the nearest would be that of the city.
Task<> RescueCitizenPlace::WaitForGround() {
    constexpr float kLongest = 5, kNear = 0.5f;
    _controller->UpdateNavMesh();
    for (const double end = Clock::Now() + kLongest;
         Clock::Now() < end && !NavMesh::Nearest(Owner().Position(), kNear);)
        co_await NextFrame();
}

// A building that the player has put into the camp stands there alone.
void RescueCitizenPlace::MakeWay() {
    for (SceneObject* thing : _camp->Children()) {
        const Place* place = _controller->City().GetPlace(thing->Position());
        if (place && place->Building()) thing->SetActive(false);
    }
}

// --- the city is there

void RescueCitizenPlace::OnRescue(std::function<void()> finishCallback) {
    _arrowHelper->Deactivate();
    CityState& state = _controller->State();
    state.SetPeople(state.People() + int(_citizens.size()));
    SoundsSystem::Play(SoundIds::StickmanRescued);
    CreateRoads();
    RescueRoutine(std::move(finishCallback));
}

// Over the place and the ring around it, wherever nothing stands.
void RescueCitizenPlace::CreateRoads() {
    const City& city = _controller->City();
    const Vec3Int first = _mapReward->PivotTile, end = first + _mapReward->Size();
    for (int x = first.x - 1; x <= end.x; ++x)
        for (int z = first.z - 1; z <= end.z; ++z)
            if (city.IsFreeSpace(x, z))
                Instantiate(*_roadTemplate, city.GetWorldPosition(x, z), kNoRotation, _roadsRoot.Get());
    _controller->UpdateNavMesh();
}

Routine RescueCitizenPlace::RescueRoutine(std::function<void()> finishCallback) {
    constexpr float kCrowd = 0.4f;
    const City& city = _controller->City();
    _controller->Camera().SetFocus(Owner().Position(), CityCamera::kDefaultZoom, /*animated=*/true);
    const auto source =
        std::make_shared<BuildingDestinationSource>(*city.TownHall(), kCrowd * _controller->Settings().gridSize);
    for (RescueCharacter* citizen : _citizens) citizen->Rescue(source, _animationTime, city.Owner());
    _controller->EmojisController().ShowCharacterEmojis(_citizens, _animationTime);
    co_await Seconds(_animationTime + _reachingCityTime);
    for (SceneObject* thing : _camp->Children()) Tween::ScaleTo(*thing, Vec3(0), 0.3f).With(Ease::InQuad);
    if (finishCallback) finishCallback();
}
