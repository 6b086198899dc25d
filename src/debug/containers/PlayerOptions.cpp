#include <csignal>

#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesDefinition.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "game/boot/Application.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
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
        Button("RefillLives", [] {
            Player().LivesData().SetLives(ServiceLocator::GetService<LivesSystem>()->MaxLives(),
                                          TimeUtils::Timestamp());
        });
        Button("EmptyLives", [] { Player().LivesData().SetLives(0, GameTime::CurrentGameTimeTimestamp()); });
        Button("SwitchTimeForNewLive", [] {
            ServiceLocator::GetService<GameSettings>()->GameData().LivesDefinition().DebugSwitchSecondsForNewLives();
        });
        Button("SwitchInfiniteLives", SwitchInfiniteLives);
        Button("ForceCrash", [] { std::raise(SIGABRT); });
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
