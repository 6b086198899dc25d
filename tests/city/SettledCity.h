#pragma once
#include "city/CityController.h"
#include "city/buildings/BuildingLogic.h"
#include "city/buildings/BuildingSettings.h"
#include "city/grid/City.h"
#include "city/rewards/MapRewards.h"
#include "city/rewards/rescue/RescueStickMenFeature.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"

// A player of level 5 comes back to his city, in which nothing waits for him. Another visit begins as if the game had
// been killed.
class SettledCity {
public:
    using Change = std::function<void(CityState& state, RescueStickMenData& rescue)>;

    explicit SettledCity(const Change& change = {}) {
        {
            RunningGame game(_folder.path);
            game.Player().PlayerProgressionData().SetCurrentLevel(5);
            CityState state;
            state.SetGameLevel(5);
            if (change) change(state, Rescue().Data());
            state.Save(true);
            game.Quit();
        }
        Visit();
    }

    void Visit() {
        _game.reset();
        _game = std::make_unique<RunningGame>(_folder.path);
        _game->PassUntil([] { return World::FindFirst<CityController>(); });
        Pass(3);
    }
    void Pass(double seconds) { _game->PassSeconds(seconds); }

    RunningGame& Game() { return *_game; }
    CityController& Controller() const { return *World::FindFirst<CityController>(); }
    City& Board() const { return Controller().City(); }
    static RescueStickMenFeature& Rescue() {
        return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<RescueStickMenFeature>();
    }

    static const BuildingDefinition& House() {  // of one cell
        const BuildingSettings& buildings = Assets::Get<CitySettings>("city/CitySettings")->BuildingSettings();
        return *buildings.GetSelectableBuildingsFromSizeAndType({1, 0, 1}, EBuildingType::Basic).front();
    }
    // A house with room around it, as if the player had placed it.
    IBuilding& Build(const Vec3Int& cell) {
        IBuilding& building = Board().CreateBuilding(House(), cell);
        Board().ClearPlaces(Board().GetPlacesAroundBuilding(building), /*excludeBuilding=*/true);
        Controller().State().AddBuildingDebug(House().ID(), cell.x, cell.z);
        return building;
    }
    // What the city has grown to is handed over, which takes a while.
    Routine HandOver() { return Controller().MapsRewards().UnlockRewardsRoutine(Controller()); }

private:
    TemporaryFolder _folder;
    std::unique_ptr<RunningGame> _game;
};
