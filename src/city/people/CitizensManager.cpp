/*
 * Brings newcomers to the town hall and moves waiting people into houses, changing the count in
 * the city state as the characters controller adds or houses figures. Newcomers start in
 * AddPeopleIntoTown, which takes a number from GetHousingCitizens and passes it to one of two
 * spawning routines. MoveCharactersToHouse goes the other way: it takes people off the count, then
 * shows this on the main screen in timed steps. The screen is handed in separately by
 * SetMainScreen, and the steps that need it are skipped while there is none.
 */
#include "city/people/CitizensManager.h"

#include "city/buildings/BuildingDefinition.h"
#include "city/buildings/BuildingLogic.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/people/CharactersController.h"
#include "city/people/CitizenSettings.h"
#include "city/screen/CityMainScreen.h"
#include "city/settings/CityMetaSettings.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "engine/streams/Broker.h"
#include "features/events/pets/PetsFeature.h"
#include "features/season/SeasonPassSystem.h"
#include "game/features/FeaturesSystem.h"

// Members are initialised in the order the header declares them. _citizenSettings is read from
// _settings, so _settings has to stay declared before it.
CitizensManager::CitizensManager(City& city, CityState& state, const CityMetaSettings& cityMeta,
                                 CharactersController& characters)
    : _petsFeature(ServiceLocator::GetService<FeaturesSystem>()->GetFeature<PetsFeature>()),
      _settings(city.Settings()),
      _citizenSettings(_settings.CitizenSettings()),
      _seasonPassSystem(ServiceLocator::GetService<SeasonPassSystem>()),
      _city(city),
      _state(state),
      _cityMeta(cityMeta),
      _cameraController(city.CameraController()),
      _charactersController(characters) {}

void CitizensManager::SetMainScreen(CityMainScreen& screen) { _mainScreen = screen; }

void CitizensManager::AddPeople(int people) { _state.SetPeople(_state.People() + people); }

// --- arrivals

Routine CitizensManager::AddPeopleIntoTown(Component& owner, bool endLevel) {
    // With a full town hall the newcomer exists as a number alone: the count goes up by 1, but no
    // figure appears and the camera stays where it is.
    if (_charactersController.TownhallCharactersCount() >= _citizenSettings.MaxPopulationInTownhall()) {
        BreadcrumbsLogger::Log("CitizensManager::Townhall is full");
        AddPeople(1);
        co_return;
    }
    BreadcrumbsLogger::Log("CitizensManager::AddPeopleIntoTown");
    // Drawn once and handed on, since a second call could give another number.
    const int citizens = GetHousingCitizens();
    if (endLevel && _petsFeature && _petsFeature->IsEnabled())
        co_await SpawnTownHallPet(owner, citizens);
    else
        co_await SpawnTownHallCitizens(owner, citizens);
}

// As long as enough people wait for a house nobody comes. When a special building is due, more may wait.
int CitizensManager::GetHousingCitizens() const {
    const int waiting = _charactersController.TownhallCharactersCount();
    const bool isSpecialBuildingDue =
        _seasonPassSystem->SpecialProgressBar() >= _seasonPassSystem->StarsToFinishCurrentBar();
    // The larger of the two limits is taken, so a special building can't lower it. With limits 3
    // and 5 and 4 people waiting, nobody comes normally (4 < 3 fails), but once the special
    // building is due 4 < 5 holds and a number is drawn.
    const int enough = isSpecialBuildingDue
                           ? std::max(_cityMeta.buildingHousedPeople, _cityMeta.specialBuidlingHousedPeople)
                           : _cityMeta.buildingHousedPeople;
    return waiting < enough
               ? Random::Range(_citizenSettings.PopulationIncomeMin(), _citizenSettings.PopulationIncomeMax())
               : 0;
}

void CitizensManager::FocusTownHall() {
    _cameraController.SetFocus(_city.TownHall()->Position(), _settings.townhallZoom, /*animated=*/true);
}

Routine CitizensManager::SpawnTownHallCitizens(Component& owner, int citizens) {
    if (citizens <= 0) co_return;
    co_await Seconds(0.3);
    FocusTownHall();
    co_await Seconds(0.5);
    for (int i = 0; i < citizens && i < _citizenSettings.MaxPopulationInTownhall(); ++i) {
        co_await _charactersController.SpawnTownHallCharacters(1, /*animated=*/true);
        co_await Seconds(0.1);
    }
    AddPeople(citizens);
}

// The pet counts as one more.
Routine CitizensManager::SpawnTownHallPet(Component& owner, int citizens) {
    // The pet's number is the index into the assets, so their order has to follow that of the
    // pets. It is read here, before GetRandomPet is called further down.
    const auto& pet = _citizenSettings.CharactersAssets()[std::size_t(_petsFeature->CurrentPet())];
    _charactersController.SpawnTownHallCharacters(citizens, /*animated=*/false);
    co_await Seconds(0.3);
    FocusTownHall();
    co_await Seconds(0.5);
    // Measured in cells: with a grid size of 2 the pet stands 1.6 to one side and 1.6 to the front
    // or back of the town hall's position.
    const Vec3 beside = Vec3(0.8f, 0, -0.8f) * _settings.gridSize;
    _charactersController.SpawnTownHallCharacters(1, pet, _city.TownHall()->Position() + beside, /*animated=*/true);
    AddPeople(citizens + 1);
    _petsFeature->GetRandomPet();
    co_await Seconds(1);
}

// --- a new house

Routine CitizensManager::MoveCharactersToHouse(Component& owner, IBuilding& building) {
    if (!building.Definition().HouseCharacter()) co_return;
    // Worked out before the first wait. The building isn't touched after a wait, and a camera that
    // moves meanwhile doesn't change the point.
    const Vec3 onScreen = _cameraController.Camera().WorldToScreenPoint(building.Position());
    const int moved = _charactersController.HouseCharacters(_cityMeta.buildingHousedPeople, &building, {});
    // The state is settled with the number really moved before anything is shown, so it doesn't
    // depend on the waits below.
    AddPeople(-moved);
    _state.SetTotalHousedPeople(_state.TotalHousedPeople() + moved);
    Broker::Publish(GlobalGameMessages::AddCitizensMessage{moved});

    co_await Seconds(_cityMeta.delayAfterHumanGoesToBuilding);
    if (_mainScreen) _mainScreen->ShowCityPanel();
    co_await Seconds(_cityMeta.delayBeforeHumanGoesToUi);
    // Checked again after the wait, because the screen may have gone since the panel was shown.
    if (_mainScreen) _mainScreen->AddPeople(moved, Vec2(onScreen));
    co_await Seconds(_cityMeta.delayAfterHumanGoesToUi);
    _charactersController.SpawnCityCharacters(/*animated=*/true);
}
