#include "economy/chests/ChestOpenScreen.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/chests/IconChestsData.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/assets/Template.h"
#include "engine/streams/Timers.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Picture.h"
#include "game/features/ABTestUtils.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ChestAnimationEventListener);
AWAITS_EVENTS(ChestAnimationEventListener, "StartThrowCards");
REGISTER_ANIMATOR_BEHAVIOUR(ChestAnimationBehaviour);
REGISTER_COMPONENT(ChestOpenScreen);

void ChestAnimationEventListener::StartThrowCards() {
    if (_onStartThrowingCards) _onStartThrowingCards();
}

void ChestAnimationBehaviour::OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) {
    Pass(state.normalizedTime, animator, state);
}

// One long frame may take it from the beginning to the end.
void ChestAnimationBehaviour::OnStateExit(Animator& animator, const AnimatorStateInfo& state) {
    Pass(1, animator, state);
}

void ChestAnimationBehaviour::Pass(float time, Animator& animator, const AnimatorStateInfo& state) {
    constexpr float kLanded = 0.8f;
    const float before = std::exchange(_lastTime, time);
    if (before > kLanded || time <= kLanded || !state.Is("chestBox_Land")) return;
    if (auto* screen = animator.Owner().GetComponentInParents<ChestOpenScreen>()) screen->ChestLanded();
}

// --- setting up

void ChestOpenScreen::SetupRewards(ChestType chestType, const std::vector<RewardDefinition>& rewards,
                                   const IconRewardsData& iconRewards, const IconChestsData& iconChests,
                                   const std::vector<RarityCard>& rarities, std::function<void()> onCloseChestScreen,
                                   std::function<void(int)> rvMultiplier, float bgAlpha) {
    BreadcrumbsLogger::Log("[ChestOpenScreen] SetupRewards");
    TellClosed();  // of the chest before this one, if the player is still looking at it
    _throwing.Stop();
    _chestType = chestType;
    _rewards = rewards;
    std::erase_if(_rewards, [&](const RewardDefinition& reward) {
        const bool hasLook = iconRewards.GetIconRewardByType(reward.Type) != nullptr;
        if (!hasLook) Log::Error(fmt::format("{} in a chest has no icon", EnumText(reward.Type)));
        return !hasLook;
    });
    _rewardsCount = _rewards.size();
    _rvClicked = false;
    _onClosed = std::move(onCloseChestScreen);
    _onClosedUnopened = nullptr;
    _onRvMultiplierClicked = std::move(rvMultiplier);
    _bg->color.a = bgAlpha;
    SetupChest(iconChests);
    SetupButtons();
    SetupCards(iconRewards, rarities);
}

void ChestOpenScreen::SetupChest(const IconChestsData& iconChests) {
    if (_chestAnimator) _chestAnimator->Owner().Destroy();
    const Template* look = iconChests.GetChestObjByType(_chestType);
    if (!look) look = iconChests.IconChests().front().ChestObj();
    SceneObject& chest = look->Instantiate(_chestRoot.Get());
    _chestAnimator = chest.GetComponentWithin<Animator>();
    chest.GetComponentWithin<ChestAnimationEventListener>()->Init([this] { OnChestOpened(); });
}

void ChestOpenScreen::SetupButtons() {
    _openButton->Init([this] { OpenChest(); });
    _claimButton->Init([this] { ClaimPopup(); });
    _rvCoinsMultiplierButton->Init([this] { CoinsMultiplierRewardVideo(); });
    _rvCoinsMultiplierButton->SetText(fmt::format("x{}", _coinsRvMultiplier));
    _openButton->SetInteractable(false);
    _openButton->Owner().SetActive(true);
    for (SceneObject* hidden : {&_rvOpenButton->Owner(), &_closeButton->Owner(), &_claimButton->Owner(),
                                &_rvCoinsMultiplierButton->Owner(), _rewardsRoot.Get()})
        hidden->SetActive(false);
}

void ChestOpenScreen::SetupOpenByRV(RvType type, std::function<void()> onWatched,
                                    std::function<void()> onCloseChestScreen) {
    _onWatched = std::move(onWatched);
    _onClosedUnopened = std::move(onCloseChestScreen);
    _rvOpenButton->SetRvType(type);
    _rvOpenButton->Init([this] { OpenRvChest(); });
    _closeButton->Init([this] { ClosePopup(); });
    _openButton->Owner().SetActive(false);
    _rvOpenButton->Owner().SetActive(true);
    _closeButton->Owner().SetActive(true);
}

void ChestOpenScreen::SetupCards(const IconRewardsData& iconRewards, const std::vector<RarityCard>& rarities) {
    for (const auto& card : _currentRewards) card->Owner().SetActive(false);
    const std::vector<Vec3> places = PlacesOf(_rewardsCount);
    for (std::size_t i = 0; i < _rewardsCount; ++i) {
        ChestRewardItemUI& card = CardAt(i);
        card.Owner().SetLocalPosition(Vec3(0));
        card.Owner().SetActive(true);
        const RewardDefinition& reward = _rewards[i];
        ChestRewardItemUI::OnFlip onFlip;
        if (reward.Type == ERewardType::Coins) onFlip = [this](ChestRewardItemUI& flipped) { OnCardFlip(flipped); };
        card.SetupReward(reward, *iconRewards.GetIconRewardByType(reward.Type), places[std::min(i, places.size() - 1)],
                         std::move(onFlip));
        card.UpdateRarity(rarities[i]);
    }
}

ChestRewardItemUI& ChestOpenScreen::CardAt(std::size_t number) {
    if (number == _currentRewards.size()) _currentRewards.push_back(Instantiate(*_rewardTemplate, _rewardsRoot.Get()));
    return *_currentRewards[number];
}

std::vector<Vec3> ChestOpenScreen::PlacesOf(std::size_t count) const {
    if (cardsPositions.empty()) return {Owner().Position()};
    const std::size_t set = std::min(std::max<std::size_t>(count, 1), cardsPositions.size()) - 1;
    std::vector<Vec3> places;
    for (const auto& place : cardsPositions[set].positions) places.push_back(RectTransform::Of(*place).Center());
    return places;
}

// --- its course

void ChestOpenScreen::ShowPopup() {
    _chestAnimator->ResetTrigger("Land");
    _chestAnimator->SetTrigger("Land");
}

void ChestOpenScreen::ChestLanded() { _openButton->SetInteractable(true); }

void ChestOpenScreen::OpenChest() {
    SoundsSystem::Play(SoundIds::ChestOpen);
    _rewardsRoot->SetActive(true);
    _openButton->Owner().SetActive(false);
    _chestAnimator->SetTrigger("Open");
}

void ChestOpenScreen::OpenRvChest() {
    _onClosedUnopened = nullptr;
    if (const auto onWatched = std::exchange(_onWatched, nullptr)) onWatched();
    _rvOpenButton->Owner().SetActive(false);
    _closeButton->Owner().SetActive(false);
    OpenChest();
}

void ChestOpenScreen::OnChestOpened() {
    BreadcrumbsLogger::Log("[ChestOpenScreen] OnChestOpened");
    _throwing = ThrowCards();
}

Routine ChestOpenScreen::ThrowCards() {
    for (std::size_t i = 0; i < _rewardsCount; ++i) {
        co_await _currentRewards[i]->StartAnimation();
        co_await Seconds(rewardsAniamtionDelay);
        if (i + 1 == _rewardsCount) break;
        _chestAnimator->ResetTrigger("ThrowCard");
        _chestAnimator->SetTrigger("ThrowCard");
        co_await Seconds(rewardsSyncDelay);
    }
    _claimButton->Owner().SetActive(true);
    const bool hasCoins = std::ranges::find(_rewards, ERewardType::Coins, &RewardDefinition::Type) != _rewards.end();
    if (_onRvMultiplierClicked)
        _rvCoinsMultiplierButton->Owner().SetActive(hasCoins &&
                                                    ABTestUtils::IsRvAvailable(RvType::GetFreeChestDoubleCoin));
}

void ChestOpenScreen::CoinsMultiplierRewardVideo() {
    BreadcrumbsLogger::Log("[ChestOpenScreen] CoinsMultiplierRewardVideo");
    for (std::size_t i = 0; i < _rewardsCount; ++i) {
        if (_currentRewards[i]->Type() != ERewardType::Coins) continue;
        _rewards[i].Amount *= _coinsRvMultiplier;  // what flies away later
        _currentRewards[i]->PlayFlipAnim();
        _currentRewards[i]->UpdateRarity(RarityCard::Common);
    }
    _rvCoinsMultiplierButton->Owner().SetActive(false);
    _claimButton->Owner().SetActive(false);
    _onRvMultiplierClicked(_coinsRvMultiplier);
    _rvClicked = true;
    constexpr double kShowTime = 2;
    CallAfter(*this, kShowTime, [this] { _claimButton->Owner().SetActive(true); });
}

void ChestOpenScreen::OnCardFlip(ChestRewardItemUI& card) {
    if (_rvClicked) card.UpdateAmount(_coinsRvMultiplier);
}

void ChestOpenScreen::ClaimPopup() {
    BreadcrumbsLogger::Log("[ChestOpenScreen] ClaimPopup");
    _rvCoinsMultiplierButton->Owner().SetActive(false);
    _claimButton->Owner().SetActive(false);
    PutAway();
    _purchaseAnimator->AnimateItems(_rewards, [self = Ref(*this)] {
        if (self) UiSystem::CloseScreen<ChestOpenScreen>();
    });
}

// Chest and cards make room for what was in them.
void ChestOpenScreen::PutAway() {
    constexpr float kSeconds = 0.25f;
    Tween::ScaleTo(_chestAnimator->Owner(), Vec3(0), kSeconds).With(Ease::InBack);
    for (std::size_t i = 0; i < _rewardsCount; ++i) _currentRewards[i]->PutAway();
}

void ChestOpenScreen::ClosePopup() { UiSystem::CloseScreen<ChestOpenScreen>(); }

// --- its end

// Whoever closed it: what the chest held is the player's. The next screen may come when this one has gone.
void ChestOpenScreen::TellClosed() {
    const auto callback = _onClosedUnopened ? _onClosedUnopened : _onClosed;
    _onClosed = _onClosedUnopened = nullptr;
    if (callback) Timers::EndOfFrame(callback).Forget();
}

ChestOpenScreen* ChestUtils::OpenChest(ChestType chestType, const std::vector<RewardDefinition>& rewards,
                                       std::function<void()> onRewardGiven, std::function<void(int)> rvMultiplier,
                                       float bgAlpha) {
    bool isSetUp = false;
    const auto setUp = [&](ChestOpenScreen& screen) {
        const GameData& gameData = ServiceLocator::GetService<GameSettings>()->GameData();
        const std::vector rarities(rewards.size(), ChestRewardRarity::RarityCard::Common);
        screen.SetupRewards(chestType, rewards, gameData.IconRewardsData(), gameData.IconChestsData(), rarities,
                            onRewardGiven, rvMultiplier, bgAlpha);
        isSetUp = true;
    };
    auto* screen = UiSystem::ShowScreen<ChestOpenScreen>(setUp);
    if (!isSetUp && screen) setUp(*screen);  // it still shows the chest before
    if (!screen && onRewardGiven) onRewardGiven();
    return screen;
}
