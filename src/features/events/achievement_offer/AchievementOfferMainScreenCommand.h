#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

class AchievementOfferData;
class AchievementOfferFeatureUiController;
class PlayerDataSystem;

// On each visit to the main screen: tells a new player of the tickets, lets those that he has earned fly in, and shows
// the offer when they have unlocked it.
class AchievementOfferMainScreenCommand : public MainScreenCommand,
                                          public std::enable_shared_from_this<AchievementOfferMainScreenCommand> {
public:
    AchievementOfferMainScreenCommand(AchievementOfferData& data, AchievementOfferFeatureUiController& uiController,
                                      int minLevel, const PlayerDataSystem& playerDataSystem);

    bool CanExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

protected:
    void OnMainScreenUnSet() override;

private:
    using Step = void (AchievementOfferMainScreenCommand::*)();

    std::function<void()> Then(Step step);  // unless the main screen has gone meanwhile
    void UpdateTickets();
    void GiveTicket();
    void ShowAnimatedPopup();
    void CloseOfferPopup();
    void HoldMainScreen(bool isHeld);
    void TrackGoldenTicketGranted();
    void TrackAchievementOfferUnlocked();

    AchievementOfferData& _data;
    AchievementOfferFeatureUiController& _uiController;
    int _minLevel;
    const PlayerDataSystem& _playerDataSystem;
    bool _isHolding = false;
};
