#pragma once
#include <functional>

#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "engine/base/Ref.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Routine.h"

class DuelsButton;
class DuelsFeature;
class DuelsScreen;
class GameData;
class MainScreen;
class SettingsData;
class Sprite;
struct RewardDefinition;

// Shows duels: their button on the main screen as long as one runs, their own screen, and what the player sees before
// his first one.
class DuelsFeatureUiController : public Object {
public:
    using Callback = std::function<void()>;
    using RewardCallback = std::function<void(const RewardDefinition&)>;

    DuelsFeatureUiController(DuelsFeature& duelsFeature, SettingsData& settingsData, const GameData& gameData,
                             const AssetReference<Template>& duelsButtonTemplateReference);
    void DeInit();      // nothing of them stays in sight
    void NamePlayer();  // if he left before he chose a name and a face

    // --- the button
    void CreateDuelsButton(bool tutorial, Callback infoClosed);  // or gives the one that is there another task
    void RemoveDuelsButton();
    Routine GiveRewardWhenLevelUpCoroutine(Sprite* goalSprite, int oldProgress, int newProgress, int total);

    // --- the screen; false when it can't be shown, and then nobody calls back
    bool ShowMainScreen(bool wonTurn, bool lostTurn, Callback changeTurn, RewardCallback giveRewards,
                        Callback mainScreenClosed);
    void UpdateTurnNChallenge();

private:
    static ::MainScreen* MainScreen();
    void OnMainScreen();
    void OnDuelsButtonClicked(bool tutorial, const Callback& infoClosed);
    void ShowTutorialScreen(Callback tutorialClosed);
    void ShowPlayerInfoScreen(Callback infoClosed);
    void HidePanels(bool areHidden);

    DuelsFeature& _duelsFeature;
    SettingsData& _settingsData;
    const GameData& _gameData;
    AssetReference<Template> _duelsButtonTemplateHandle;

    Callback _onPlayerInfoCloseCallback;
    Ref<DuelsScreen> _duelsScreen;
    Ref<DuelsButton> _duelsButton;
    bool _arePanelsHidden = false;
    Subscriptions _disposable;
};
