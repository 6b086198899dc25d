#pragma once
#include "engine/tasks/Routine.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class CityController;
class IdleRewardFeature;

// Leads the player to the town hall, where the first coins wait for him. There is nothing else to do until he has them.
class IdleRewardCommandFTUX : public MainScreenCommand {
public:
    IdleRewardCommandFTUX(IdleRewardFeature& feature, CityController& cityController, std::string id);
    ~IdleRewardCommandFTUX() override { Release(); }

    bool CanExecute() override;
    void OnExecute() override;
    bool WaitsForPlayer() const override { return _tutorial.IsRunning(); }
    void Release() override;

protected:
    void OnMainScreenUnSet() override { Release(); }

private:
    Routine PlayTutorial(::MainScreen& mainScreen);

    IdleRewardFeature& _idleRewardFeature;
    Ref<CityController> _cityController;
    Routine _tutorial;
};
