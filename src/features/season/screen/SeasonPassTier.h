#pragma once
#include "features/season/screen/SeasonPassSlot.h"

class Slider;
namespace Tamber::Data::Remote::Config::Model {
class RCM_SeasonPassConfig;
}

// A step of the season's track: its number, the way up to the next one, and what it gives on both tracks.
class SeasonPassTier : public Component {
public:
    struct Gifts {
        std::vector<RewardDefinition> rewards;
        ChestType chestType;
    };

    // Whether something can be taken there.
    bool Init(const SeasonPassTrack& track, const Gifts& free, const Gifts& premium, int level);
    void EnableTutorial() { _freeSlot->EnableTutorial(); }
    void OnPlayerClick();

    void OnPremiumActivated();  // it was bought
    void OnPremiumClaimed();    // and switched on by the first reward of its track

    FIELDS(_progressBar, _progressBarSprite, _progressBatch, _progressBatchNumber, _progressBatchStar, _freeSlot,
           _premiumSlot, _progressBatchReachedSprite, _progressBatchReachedPremiumSprite, _progressBarPremiumSprite)

private:
    using SlotState = SeasonPassSlot::SlotState;

    SlotState GetSlotState(const SeasonPassData& data, int level, bool premium) const;
    float GetProgress(const SeasonPassTrack& track, int level) const;

    Link<Slider> _progressBar;
    Link<Picture> _progressBarSprite, _progressBatch;
    Link<Label> _progressBatchNumber;
    Link<SceneObject> _progressBatchStar;  // the first one has no number
    Link<SeasonPassSlot> _freeSlot, _premiumSlot;
    Link<Sprite> _progressBatchReachedSprite, _progressBatchReachedPremiumSprite, _progressBarPremiumSprite;
    int _level = 0, _playerLevel = 0;  // its own, and the one that the player has reached
};

// The end of the track: stars beyond the last tier become coins there.
class SeasonPassBank : public Component {
public:
    using RCM_SeasonPassConfig = Tamber::Data::Remote::Config::Model::RCM_SeasonPassConfig;

    void Init(const SeasonPassData& data, bool available, const RCM_SeasonPassConfig& settings);
    void OnPremiumActivated(bool allRewardsUnlocked);
    void OnPlayerClick();

    FIELDS(_freeSlot, _premiumSlot, _tier, _progressBarPremiumSprite, _progressBasicSprite)

private:
    void UpdateSprites(bool allRewardsUnlocked);

    Link<SeasonPassSlotBank> _freeSlot, _premiumSlot;
    Link<Picture> _tier;
    Link<Sprite> _progressBarPremiumSprite, _progressBasicSprite;
    const SeasonPassData* _data = nullptr;
    bool _isPremium = false;
};
