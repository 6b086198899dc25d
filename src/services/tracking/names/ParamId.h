/*
 * Gives the parameter keys one spelling for the code that fills in events. The values are what
 * analytics stores, so changing a value splits the data, while renaming a constant doesn't.
 * EngineAnalyticsTracker keeps a list of keys to drop from large events, and it repeats 17 of
 * these values as literals. A value changed here has to be changed there as well, or the tracker
 * will no longer recognise the key.
 */
#pragma once
#include <string_view>

namespace Tracking {

// The keys of event parameters. Their endings tell the family: _s the player's status, _l the level, _p a purchase.
struct ParamId {
    // Of the nine keys with _s, EngineAnalyticsTracker drops four from an event that is too large:
    // ProgressionLevel_s, CurrentLives_s, MaxCoins_s and TotalLivesRefill_s. The other five
    // compete for the places that are left.
    static constexpr std::string_view ProgressionLevel = "ProgressionLevel_s";
    static constexpr std::string_view CurrentCoins = "CurrentCoins_s";
    static constexpr std::string_view CurrentLives = "CurrentLives_s";
    static constexpr std::string_view TotalCoinsSpent = "TotalCoinsSpent_s";
    static constexpr std::string_view MaxCoins = "MaxCoins_s";
    static constexpr std::string_view TotalRvWatched = "TotalRvWatched_s";
    static constexpr std::string_view TotalEgps = "TotalEgps_s";
    static constexpr std::string_view TotalPurchases = "TotalPurchases_s";
    static constexpr std::string_view TotalLivesRefill = "TotalLivesRefill_s";

    // Keys with _l stand here and further down, where EgpsRvDone, CurrentScore and CurrentStars
    // have the ending too. Of those fifteen, a large event keeps at most MovesLeft_l,
    // TotalMoves_l, EgpsCoinsDone_l and StarsCount_l in EngineAnalyticsTracker.
    static constexpr std::string_view CurrentLevel = "CurrentLevel_l";
    static constexpr std::string_view CurrentLevelAttempts = "CurrentLevelAttempts_l";
    static constexpr std::string_view MovesDone = "MovesDone_l";
    static constexpr std::string_view MovesLeft = "MovesLeft_l";
    static constexpr std::string_view TotalMoves = "TotalMoves_l";
    static constexpr std::string_view MovementsRatio = "MovementsRatio_l";
    // A pair with TotalMoves above, as MovementsRatioWithEgp is with MovementsRatio. They are
    // separate keys, so one event can carry both figures.
    static constexpr std::string_view TotalMovesWithEgp = "TotalMovesWithEgp_l";
    static constexpr std::string_view MovementsRatioWithEgp = "MovementsRatioWithEgp_l";
    static constexpr std::string_view EgpsCoinsDone = "EgpsCoinsDone_l";
    static constexpr std::string_view EgpsDone = "EgpsDone_l";
    static constexpr std::string_view HardLevel = "HardLevel_l";
    static constexpr std::string_view LevelName = "LevelName_l";

    static constexpr std::string_view PackId = "PackId_p";
    static constexpr std::string_view ProductId = "ProductId_p";
    // Price_p is on the list of keys to drop and LocalizedPrice_p isn't, so a crowded purchase
    // event can arrive with just the localized one.
    static constexpr std::string_view Price = "Price_p";
    static constexpr std::string_view LocalizedPrice = "LocalizedPrice_p";
    static constexpr std::string_view Location = "Location_p";

    // From here on the keys have no ending. Reason is the one in this group that
    // EngineAnalyticsTracker drops from a large event.
    static constexpr std::string_view Reason = "Reason";
    static constexpr std::string_view LocalNotificationPlacement = "LocalNotificationPlacement";
    static constexpr std::string_view RvType = "RvType";
    static constexpr std::string_view FSType = "FSType";
    static constexpr std::string_view LocationUi = "LocationUi";
    static constexpr std::string_view BoosterType = "BoosterType";
    static constexpr std::string_view PreLevelBoosterType = "PreLevelBoosterType";
    static constexpr std::string_view BuildingId = "BuildingId";
    static constexpr std::string_view BuildingType = "BuildingType";
    static constexpr std::string_view ThereIsASpecialBuilding = "ThereIsASpecialBuilding";
    static constexpr std::string_view BuildingPositionPlaces = "BuildingPositionPlaces";
    static constexpr std::string_view TimeSpent = "TimeSpent";
    static constexpr std::string_view CameraMovements = "CameraMovements";
    static constexpr std::string_view BoughtWithCoins = "BoughtWithCoins";
    static constexpr std::string_view Quantity = "Quantity";
    static constexpr std::string_view ReceivedFrom = "ReceivedFrom";
    static constexpr std::string_view SpentOn = "SpentOn";
    static constexpr std::string_view HCRoomNumber = "HCRoomNumber";
    static constexpr std::string_view DailyBonusDay = "DailyBonusDay";
    static constexpr std::string_view SeasonPassEventName = "SeasonPassEventName";
    static constexpr std::string_view PreSeasonPass = "PreSeasonPass";
    static constexpr std::string_view DuelId = "DuelId";
    static constexpr std::string_view DuelChallengeType = "DuelChallengeType";
    static constexpr std::string_view DuelRewardType = "DuelRewardType";
    static constexpr std::string_view DuelPlayerTurn = "DuelPlayerTurn";
    static constexpr std::string_view DuelIsWinner = "DuelIsWinner";
    static constexpr std::string_view DuelTotalTurns = "DuelTotalTurns";
    static constexpr std::string_view DuelPlayerTurns = "DuelPlayerTurns";
    static constexpr std::string_view DuelTurnNumber = "DuelTurnNumber";
    static constexpr std::string_view DuelTurnTimeToCompleted = "DuelTurnTimeToCompleted";
    static constexpr std::string_view DuelLevelsToCompleted = "DuelLevelsToCompleted";
    static constexpr std::string_view DuelEmojiIndex = "DuelEmojiIndex";
    static constexpr std::string_view FilePath = "FilePath";
    static constexpr std::string_view JsonData = "JsonData";
    static constexpr std::string_view TutorialId = "TutorialId";
    static constexpr std::string_view TutorialStepId = "TutorialStepId";
    static constexpr std::string_view TutorialStepCurrent = "TutorialStepCurrent";
    static constexpr std::string_view TutorialStepTotal = "TutorialStepTotal";
    static constexpr std::string_view QuestType = "QuestType";

    // In this last group the constant and its text differ, in some cases by a letter and in others
    // entirely. Search reports for the text: EgpsRVDone_l with a capital V, or number for
    // MoveNumber.
    static constexpr std::string_view EgpsRvDone = "EgpsRVDone_l";
    static constexpr std::string_view MoveNumber = "number";
    static constexpr std::string_view MoveTime = "move_time";
    static constexpr std::string_view CurrentLevelTime = "total_time";
    static constexpr std::string_view RoomTime = "room_time";
    static constexpr std::string_view CurrentScore = "Score_l";
    static constexpr std::string_view CurrentStars = "StarsCount_l";
    // Has the same text as IdleRewardCoinsAwarded, so the two are one key. An event can't carry
    // both, and in a report the event's name has to tell them apart.
    static constexpr std::string_view PiggyBankCoinsAwarded = "CoinsAwarded";
    static constexpr std::string_view PiggyBankBalance = "Balance";
    static constexpr std::string_view PiggyBankCapped = "Capped";
    static constexpr std::string_view PiggyBankPlacement = "Placement";
    static constexpr std::string_view PiggyBankPlayerBalance = "PlayerBalance";
    static constexpr std::string_view PiggyBankPiggyBalance = "PiggyBalance";
    static constexpr std::string_view HouseType = "Type";
    static constexpr std::string_view HouseTileChanged = "ChangedTile";
    static constexpr std::string_view IdleRewardCoinsAwarded = "CoinsAwarded";
    static constexpr std::string_view SeasonPassId = "SeasonId";
    static constexpr std::string_view SeasonMilestoneID = "MilestoneID";
    // The constant speaks of free, but the key that analytics sees is Track.
    static constexpr std::string_view SeasonMilestoneFree = "Track";
    static constexpr std::string_view SeasonCoinsAmount = "CoinsAmount";
    // The small o in the text is part of the key. Correcting it would start a second key beside
    // the old one.
    static constexpr std::string_view SeasonNumberOfMilestones = "NumberofMilestones";
    static constexpr std::string_view RandomLevel = "end_of_content_random_level";
};

// Fixed texts for parameter values, where the structs above hold keys. HouseTypeBasic and
// HouseTypeSpecial share their prefix with the key ParamId::HouseType.
struct ParamValue {
    static constexpr std::string_view HouseTypeBasic = "Basic";
    static constexpr std::string_view HouseTypeSpecial = "Special";
    // A text and not a number, unlike the integer level index that EngineAnalyticsTracker sends.
    // Code that compares or parses it has to allow for that.
    static constexpr std::string_view RandomLevelIndex = "-1";
};

}  // namespace Tracking
