#include "city/people/CharactersController.h"

#include "city/CityController.h"
#include "city/buildings/BuildingLogic.h"
#include "city/grid/City.h"
#include "city/grid/RoadBuilder.h"
#include "city/people/CitizenSettings.h"
#include "city/state/CityState.h"
#include "city/walking/DestinationSources.h"
#include "core/services/ServiceLocator.h"
#include "core/util/ListExtensions.h"
#include "presentation/audio/HapticManager.h"

REGISTER_COMPONENT(CharactersController);

void CharactersController::Init(const CitizenSettings& citizenSettings, float citysGridSize) {
    settings = &citizenSettings;
    gridSize = citysGridSize;
    factory =
        std::make_unique<CharactersFactory>(citizenSettings, controller->EmojisController(), city->CharactersRoot());
}

void CharactersController::Cleanup() {
    if (factory) factory->CleanUp();
}

// --- at the town hall

Task<> CharactersController::SpawnTownHallCharacters(int quantity, bool animated) {
    constexpr float kCrowd = 0.5f;
    const auto source = std::make_shared<BuildingDestinationSource>(*city->TownHall(), kCrowd * gridSize);
    const int shown = std::min(quantity, settings->MaxPopulationInTownhall());
    for (int i = 0; i < shown; ++i) {
        const Vec3 position = source->NextPosition(_townhallCitizensOffset, kTownHallGrid);
        co_await factory->CreateCharacter({}, animated, position, source, /*inTownHall=*/true, _townhallCitizensOffset,
                                          kTownHallGrid);
        if (animated) PlayHaptic();
    }
}

void CharactersController::SpawnTownHallCharacters(int quantity, const AssetReference<Template>& character,
                                                   const Vec3& position, bool animated) {
    constexpr float kCrowd = 0.4f;
    const auto source = std::make_shared<BuildingDestinationSource>(*city->TownHall(), kCrowd * gridSize);
    for (int i = 0; i < quantity; ++i) {
        factory->CreateCharacter(character, animated, position, source, /*inTownHall=*/true, Vec3(0), 0);
        if (animated) PlayHaptic();
    }
}

void CharactersController::PlayHaptic() const {
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::HumanSpawned);
}

// --- on the roads

Character::Source CharactersController::GetWalkingSource() const {
    return std::make_shared<RoadDestinationSource>(*roadBuilder);
}

// After a load those at the town hall count as walkers: the next house brings the others out.
Task<> CharactersController::SpawnCityCharacters(bool animated) {
    const int present = animated ? WalkingCharactersCount() - factory->Homeless : TownhallCharactersCount();
    const int missing = std::min(controller->State().TotalHousedPeople() - present, kMaxCapacity);
    const Character::Source source = GetWalkingSource();
    for (int i = 0; i < missing; ++i)
        factory->CreateCharacter({}, animated, source->NextPosition(Vec3(0), 0), source, /*inTownHall=*/false, Vec3(0),
                                 0);
    co_return;
}

Task<Character*> CharactersController::CreateWalkingCharacter(bool animated, Vec3 position, Character::Source source) {
    ++factory->Homeless;
    return factory->CreateCharacter({}, animated, position, std::move(source), /*inTownHall=*/false, Vec3(0), 0);
}

int CharactersController::HouseCharacters(int capacity, const IBuilding* building, Character::Callback callback) {
    if (!building) return 0;
    const int housed = std::min(TownhallCharactersCount(), capacity);
    for (int i = 0; i < housed; ++i)
        if (Character* character = factory->RemoveTownhallCharacter())
            character->PlayHouseAnimation(building->Position(), callback);
    return housed;
}

// --- who meets on the way

void CharactersController::Update() {
    constexpr double kEvery = 0.5;
    if (!factory || Clock::Now() < _nextGreeting) return;
    _nextGreeting = Clock::Now() + kEvery;
    LetSomebodyGreet();
}

void CharactersController::LetSomebodyGreet() {
    constexpr float kNear = 0.8f;
    const auto& walkers = factory->WalkingCharacters();
    const Ref<Character> one = ListExtensions::GetRandomObject(walkers);
    if (!one || !one->CanGreet()) return;
    for (const Ref<Character>& other : walkers) {
        if (!other || other == one || !other->CanGreet() || !other->IsVisible(one->Owner().Position(), kNear * kNear))
            continue;
        one->Greet(*other);
        other->Greet(*one);
        return;
    }
}
