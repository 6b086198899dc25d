#include "features/season/screen/SeasonPassTier.h"

#include "core/remote_config/records/SeasonPass.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassData.h"

REGISTER_COMPONENT(SeasonPassTier);
REGISTER_COMPONENT(SeasonPassBank);

bool SeasonPassTier::Init(const SeasonPassTrack& track, const Gifts& free, const Gifts& premium, int level) {
    const SeasonPassData& data = track.data;
    _playerLevel = data.RewardsMilestoneCount();
    _level = level;
    _progressBar->SetValue(GetProgress(track, level));
    _progressBar->ShowNow();
    if (level <= _playerLevel) _progressBatch->sprite = _progressBatchReachedSprite;
    _progressBatchStar->SetActive(level == 0);
    _progressBatchNumber->Owner().SetActive(level != 0);
    _progressBatchNumber->SetText(fmt::to_string(level));
    if (data.PremiumClaimed()) OnPremiumClaimed();

    bool canTake = false;
    for (const bool isPremium : {false, true}) {
        const Gifts& gifts = isPremium ? premium : free;
        const SlotState state = GetSlotState(data, level, isPremium);
        (isPremium ? _premiumSlot : _freeSlot)->Init(track, gifts.rewards, gifts.chestType, state, level);
        canTake |= state == SlotState::AVAILABLE;
    }
    return canTake;
}

float SeasonPassTier::GetProgress(const SeasonPassTrack& track, int level) const {
    if (_playerLevel > level || track.bankUnlocked) return 1;
    if (_playerLevel < level || track.data.StarsToNextReward() <= 0) return 0;
    return float(track.data.StarsEarned()) / float(track.data.StarsToNextReward());
}

SeasonPassSlot::SlotState SeasonPassTier::GetSlotState(const SeasonPassData& data, int level, bool premium) const {
    if (data.IsClaimedMilestoneReward(level, premium)) return SlotState::CLAIMED;
    if (_playerLevel < level || (premium && !data.PremiumBought())) return SlotState::UNAVAILABLE;
    return SlotState::AVAILABLE;
}

void SeasonPassTier::OnPremiumActivated() {
    if (_premiumSlot->GetSlotState() != SlotState::UNAVAILABLE) return;
    if (_level > _playerLevel)
        _premiumSlot->ConvertToUnlocked();
    else
        _premiumSlot->ConvertToAvailable();
}

void SeasonPassTier::OnPremiumClaimed() {
    if (_level <= _playerLevel) _progressBatch->sprite = _progressBatchReachedPremiumSprite;
    _progressBarSprite->sprite = _progressBarPremiumSprite;
}

void SeasonPassTier::OnPlayerClick() {
    for (const auto& slot : {_freeSlot, _premiumSlot}) slot->OnPlayerClick();
}

// --- the bank

void SeasonPassBank::Init(const SeasonPassData& data, bool available, const RCM_SeasonPassConfig& settings) {
    _data = &data;
    _isPremium = data.PremiumBought();
    _freeSlot->Init(data, settings.SafeFreeCoinsPerStar(), settings.SafeFreeMinCoins());
    _premiumSlot->Init(data, settings.SafePremiumCoinsPerStar(), settings.SafePremiumMinCoins());
    UpdateSprites(available);
}

void SeasonPassBank::UpdateSprites(bool allRewardsUnlocked) {
    for (const auto& slot : {_freeSlot, _premiumSlot}) slot->UpdateSprites(*_data, allRewardsUnlocked, _isPremium);
    if (allRewardsUnlocked)
        _tier->sprite = _isPremium && _data->PremiumClaimed() ? _progressBarPremiumSprite : _progressBasicSprite;
}

void SeasonPassBank::OnPremiumActivated(bool allRewardsUnlocked) {
    _isPremium = true;
    UpdateSprites(allRewardsUnlocked);
}

void SeasonPassBank::OnPlayerClick() {
    for (const auto& slot : {_freeSlot, _premiumSlot}) slot->OnPlayerClick();
}
