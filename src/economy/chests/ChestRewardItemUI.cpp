#include "economy/chests/ChestRewardItemUI.h"

#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/input/Input.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(CardAnimHandler);
AWAITS_EVENTS(CardAnimHandler, "AddFlipEvent", "AddCommonToGoldEvent");
REGISTER_COMPONENT(ChestRewardItemUI);

void CardAnimHandler::Init(std::function<void()> cardFlip, std::function<void()> commonToGoldFlip) {
    _cardFlip = std::move(cardFlip);
    _commonToGoldFlip = std::move(commonToGoldFlip);
}
void CardAnimHandler::AddFlipEvent() {
    if (_cardFlip) _cardFlip();
}
void CardAnimHandler::AddCommonToGoldEvent() {
    if (_commonToGoldFlip) _commonToGoldFlip();
}

// --- what it shows

void ChestRewardItemUI::Start() { _animationDuration = animator->Controller()->ClipLength("starChestCard"); }

void ChestRewardItemUI::SetupReward(const RewardDefinition& reward, const IconRewardData& info, const Vec3& finalPos,
                                    OnFlip onCardFlip) {
    _onCardFlipCallback = std::move(onCardFlip);
    cardAnimHandler->Init([this] { OnCardFlip(); }, [this] { OnCommonToGold(); });
    icon->sprite = info.Icon();
    endlessSign->SetActive(info.IsInfinite());
    nameLabel->SetText(info.Name());
    countLabel->SetText(RewardDefinition::GetStringAmount({info.Type(), reward.Amount}));
    _destination = finalPos;
    _type = info.Type();
    _amount = reward.Amount;
}

void ChestRewardItemUI::UpdateRarity(RarityCard rarity) {
    _rarity = rarity;
    rarityCard->UpdateRarity(rarity, true, true);
}

void ChestRewardItemUI::UpdateAmount(int multiplier) {
    rarityCard->UpdateRarity(RarityCard::Gold, false, true);
    _amount *= multiplier;
    countLabel->SetText(fmt::to_string(_amount));
}

void ChestRewardItemUI::OnCardFlip() {
    rarityCard->UpdateRarity(_rarity, false, true);
    OnCommonToGold();
}

void ChestRewardItemUI::OnCommonToGold() {
    if (_onCardFlipCallback) _onCardFlipCallback(*this);
}

ChestRewardItemUI::RarityCard ChestRewardItemUI::GetRarity(int number) {
    return number == 1 ? RarityCard::Gold : number == 3 ? RarityCard::Silver : RarityCard::Common;
}
int ChestRewardItemUI::GetRarity(RarityCard rarity) {
    return rarity == RarityCard::Gold ? 1 : rarity == RarityCard::Silver ? 3 : 2;
}

// --- how it moves

void ChestRewardItemUI::PlayFlipAnim() { animator->SetTrigger("Flip"); }
void ChestRewardItemUI::PutAway() { animator->SetTrigger("PutAway"); }

void ChestRewardItemUI::SetTimeScale(float scale) {
    _currentTimeScale = scale;
    animator->SetNumber("speedMultiplier", scale);
}

void ChestRewardItemUI::SpeedUpAnimation() {
    constexpr float kFast = 3;
    if (_currentTimeScale < kFast) SetTimeScale(_currentTimeScale * 2);
}

Routine ChestRewardItemUI::StartAnimation(std::function<void()> onFinished) {
    SoundsSystem::Play(SoundIds::ChestLootReveal);
    animator->ResetTrigger("Start");
    animator->SetTrigger("Start");
    animator->SetNumber("Rarity", float(GetRarity(_rarity)));
    const Vec3 start = Owner().Position();
    const float duration = _animationDuration * animationDurationMultiplier;
    for (float time = 0; time < duration; time += Clock::Delta() * _currentTimeScale) {
        if (Input::WasPointerPressed()) SpeedUpAnimation();
        Owner().SetPosition(glm::mix(start, _destination, time / duration));
        co_await NextFrame();
    }
    Owner().SetPosition(_destination);
    SetTimeScale(1);
    if (onFinished) onFinished();
}
