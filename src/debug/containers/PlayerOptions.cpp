#include "core/time/GameTime.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "debug/shortcuts/ShortCutKinds.h"
#include "debug/shortcuts/ShortCuts.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "game/boot/Application.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/TrackingData.h"

namespace DebugPanels {

// What the player owns.
class DebugPanelPlayerDataOptions : public OptionContainer {
public:
    DebugPanelPlayerDataOptions() {
        Category("Player Data");
        Value<int>(
            "Coins", [this] { return _coins; },
            [this](int coins) {
                _coins = coins;
                SetCoins();
            });
        Button("Reset", Reset);
        Button("SetCoins", [this] { SetCoins(); });
        Button("RefillLives", ShortCuts::ApplyShortCuts<RefillLivesShortCut>);
        Button("EmptyLives", ShortCuts::ApplyShortCuts<EmptyLivesShortCut>);
        Button("SwitchTimeForNewLive", ShortCuts::ApplyShortCuts<SwitchTimeForNewLiveShortCut>);
        Button("SwitchInfiniteLives", SwitchInfiniteLives);
        Button("ForceCrash", ShortCuts::ApplyShortCuts<ForceCrashShortCut>);
    }

private:
    static void Reset() {
        Player().Reset();
        ServiceLocator::GetService<GameTrackingSystem>()->TrackingData().Reset();
        Application::Quit();
    }

    void SetCoins() const {
        CoinsData& owned = Player().CoinsData();
        const int more = _coins - owned.Coins();
        const TransactionInfo cheat{.location = TransactionLocation::Cheat};
        if (more > 0) owned.AddCoins(more, cheat);
        if (more < 0) owned.SpendCoins(-more, cheat, "");
    }

    static void SwitchInfiniteLives() {
        constexpr int kHour = 3600;
        LivesProgressionData& lives = Player().LivesData();
        if (lives.IsInfiniteLives())
            lives.DisableInfiniteLives();
        else
            lives.EnableInfiniteLives(kHour, GameTime::CurrentGameTimeTimestamp());
    }

    int _coins = Player().CoinsData().Coins();
};
REGISTER_GAME_OPTIONS(DebugPanelPlayerDataOptions);

}  // namespace DebugPanels
