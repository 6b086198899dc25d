/*
 * Gathers the event names for three destinations, so that callers share one spelling. EventId
 * names go to the trackers through TrackingSystem, and FirebaseEventId names go straight to
 * TrackFirebaseEvent. UaEventId names are different: they are keys for Token, and its result is
 * what TrackUAEvent takes. TrackingSystem sends SessionStart, AppFocus and AppQuit as literals of
 * its own, so those aren't listed here. The constants are views of string literals, valid for the
 * whole run, and being static constexpr members they need no definition in a source file.
 */
#pragma once
#include <string_view>

namespace Tracking {

// The names of all analytics events.
struct EventId {
    // The values are what reaches analytics, so changing one begins a new event there and cuts it
    // off from the data gathered under the old name. The constants can be renamed freely.
    // CustomEvent takes a std::string, and a string_view doesn't turn into one by itself, so
    // callers have to build the string.
    static constexpr std::string_view LoadTime = "app_loadtime";
    static constexpr std::string_view LevelStart = "LevelStart";
    // LevelWon and LevelWonScore are two events with separate names, not one event with an
    // optional score.
    static constexpr std::string_view LevelWon = "LevelWon";
    static constexpr std::string_view LevelWonScore = "LevelWonScore";
    static constexpr std::string_view LevelFail = "LevelFail";
    static constexpr std::string_view FSShown = "FSShown";
    static constexpr std::string_view RvShown = "RvShown";
    static constexpr std::string_view RvWatched = "RvWatched";
    static constexpr std::string_view RvCancelled = "RvCancelled";
    static constexpr std::string_view ButtonPressed = "ButtonPressed";
    static constexpr std::string_view OutOfLives = "OutOfLives";
    static constexpr std::string_view EgpPurchased = "EgpPurchased";
    // One of the two constants here whose name differs from its text, the other being LoadTime.
    // When searching logs or reports, look for LevelRetry.
    static constexpr std::string_view Retry = "LevelRetry";
    static constexpr std::string_view PurchaseStart = "PurchaseStart";
    static constexpr std::string_view PurchaseFail = "PurchaseFail";
    static constexpr std::string_view PurchaseCompleted = "PurchaseCompleted";
    static constexpr std::string_view NoCoinsPopup = "NoCoinsPopup";
    static constexpr std::string_view LivesRefill = "LivesRefill";
    static constexpr std::string_view BoosterUsed = "BoosterUsed";
    static constexpr std::string_view BoosterPurchased = "BoosterPurchased";
    static constexpr std::string_view BallSwappedSwipe = "BallSwappedSwipe";
    static constexpr std::string_view BallSwappedTap = "BallSwappedTap";
    static constexpr std::string_view BallDiscarded = "BallDiscarded";
    static constexpr std::string_view MovesSpent = "MovesSpent";
    static constexpr std::string_view HousePlaced = "HousePlaced";
    static constexpr std::string_view TownClose = "TownClose";
    static constexpr std::string_view ChestOpened = "ChestOpened";
    static constexpr std::string_view CoinsReceived = "CoinsReceived";
    static constexpr std::string_view CoinsSpent = "CoinsSpent";
    static constexpr std::string_view BoosterGiven = "BoosterGiven";
    static constexpr std::string_view ChestUnlocked = "ChestUnlocked";
    static constexpr std::string_view HCRoomCompleted = "HCRoomCompleted";
    static constexpr std::string_view PiggyBankUpdated = "PiggyBankUpdated";
    static constexpr std::string_view PiggyBankPurchased = "PiggyBankPurchased";
    static constexpr std::string_view PiggyBankRVWatched = "PiggyBankRVWatched";
    static constexpr std::string_view IdleRewardCollect = "IdleRewardCollect";
    static constexpr std::string_view IdleRewardReady = "IdleRewardReady";
    static constexpr std::string_view OpenAppFromLocalNotification = "OpenAppFromLocalNotification";
    static constexpr std::string_view DailyBonusClaimed = "DailyBonusClaimed";
    static constexpr std::string_view BonusLevelStarted = "BonusLevelStarted";
    static constexpr std::string_view PreLevelBoosterGiven = "PreLevelBoosterGiven";
    static constexpr std::string_view ChooseBuilding = "ChooseBuilding";
    static constexpr std::string_view SeasonUnlocked = "SeasonUnlocked";
    static constexpr std::string_view SeasonPurchased = "SeasonPurchased";
    static constexpr std::string_view SeasonMilestoneUnlocked = "SeasonMilestoneUnlocked";
    static constexpr std::string_view SeasonMilestoneClaimed = "SeasonMilestoneClaimed";
    static constexpr std::string_view SeasonSafeClaimed = "SeasonSafeClaimed";
    static constexpr std::string_view SeasonFinalOfferPurchased = "SeasonFinalOfferPurchased";
    static constexpr std::string_view SeasonLeftoversClaimed = "SeasonLeftoversClaimed";
    static constexpr std::string_view BalloonExploded = "BalloonExploded";
    static constexpr std::string_view GoldenTicketGranted = "GoldenTicketGranted";
    static constexpr std::string_view DuelStart = "DuelStart";
    static constexpr std::string_view DuelEnd = "DuelEnd";
    static constexpr std::string_view DuelTurnEnd = "DuelTurnEnd";
    static constexpr std::string_view DuelEmojiSent = "DuelEmojiSent";
    static constexpr std::string_view BrokenData = "BrokenData";
    static constexpr std::string_view TutorialStart = "TutorialStart";
    static constexpr std::string_view TutorialStep = "TutorialStep";
    static constexpr std::string_view AllLevelsCompleted = "AllLevelsCompleted";
    static constexpr std::string_view PlayRandomLevel = "PlayRandomLevel";
    static constexpr std::string_view QuestCompleted = "QuestCompleted";
    static constexpr std::string_view QuestRewardClaimed = "QuestRewardClaimed";
    static constexpr std::string_view BonusRewardClaimed = "BonusRewardClaimed";
    static constexpr std::string_view BonusRewardMissed = "BonusRewardMissed";
};

// The user-acquisition service's name for an event: the token that it issued, from assets/settings/attribution.json.
// Empty for one that it doesn't know.
class UaEventId {
public:
    // The view points into settings that are held until the program ends, so it may be kept
    // without a copy. A member that isn't a string counts as unknown too. Check for an empty
    // result before using it as a token.
    static std::string_view Token(std::string_view eventName);

    // These are member names in the settings file, and they have to match it letter for letter. A
    // misspelt one raises no error: Token just returns an empty view.
    static constexpr std::string_view TutorialLaunch = "TutorialLaunch";
    // Three levels have a name of their own. Token accepts any name, so one more level takes a
    // member in the settings and a constant here.
    static constexpr std::string_view WonLevel1 = "WonLevel1";
    static constexpr std::string_view WonLevel2 = "WonLevel2";
    static constexpr std::string_view WonLevel3 = "WonLevel3";
    static constexpr std::string_view RvLife = "RvLife";
    static constexpr std::string_view MatchesPlayed = "MatchesPlayed";
    static constexpr std::string_view TotalEgps = "TotalEgps";
    static constexpr std::string_view RefillLives = "RefillLives";
    static constexpr std::string_view PreLevelBoosterSelected = "PreLevelBoosterSelected";
    // The same text as EventId::SeasonUnlocked but with another use: there it is the event's name,
    // here it is the key to a token. The same goes for GoldenTicketGranted.
    static constexpr std::string_view SeasonUnlocked = "SeasonUnlocked";
    static constexpr std::string_view GoldenTicketGranted = "GoldenTicketGranted";
};

// Names for TrackFirebaseEvent, which takes a string_view, so they can be passed as they are. They
// keep to lower case with underscores, unlike the names above, and events sent this way don't
// reach the trackers.
struct FirebaseEventId {
    // A name that Firebase itself recommends for spending in-game money. Its reports know the
    // event by this exact spelling.
    static constexpr std::string_view SpendVirtualCurrency = "spend_virtual_currency";
    static constexpr std::string_view TenGamesCompleted = "ten_games_completed";
    // Constant and text differ here: Firebase shows this event as ua_in_app.
    static constexpr std::string_view InAppPurchased = "ua_in_app";
    static constexpr std::string_view PreLevelBoosterSelected = "pre_level_booster_selected";
    static constexpr std::string_view SeasonUnlocked = "season_unlocked";
    static constexpr std::string_view GoldenTicketGranted = "golden_ticket_granted";
};

// Parameter keys for the Firebase events, in Firebase's style of lower case and underscores. The
// keys in ParamId are for the events that go to the trackers.
struct FirebaseParamId {
    static constexpr std::string_view ParamCount = "count";
    static constexpr std::string_view ParamPackageID = "package_id";
};

}  // namespace Tracking
