#include "features/season/piggy_bank/PiggyBankLevelWonScreen.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "features/season/piggy_bank/PiggyBankPigAnimator.h"
#include "game/features/ABTestUtils.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "hud/level_end/won/LevelWonHandlerAnimation.h"
#include "level/data/LevelInfo.h"
#include "level/flow/LevelSnapshot.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/RvButton.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_COMPONENT(PiggyBankLevelWonScreen);
REGISTER_COMPONENT(ClearScorePiggyBankLevelWonScreen);

void PiggyBankLevelWonScreen::InitPiggyBank(PiggyBankFeature& feature, std::function<void()> onBuy) {
    _piggyBankFeature = &feature;
    _pigBuyButton->Init([this, onBuy = std::move(onBuy)] {
        GiveFinalPiggyCoins();  // he is to find all of them there
        onBuy();
    });
    _levelLabelingType = ABTestUtils::GetLevelLabeling(_levelNumber);
    _wasCapped = feature.IsFullState();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    feature.Data().SetCoinsToCome(CoinsToCome());
    ShowState();
    TrackingPiggyUpdated();
}

void PiggyBankLevelWonScreen::ShowState() {
    _tooltipCoinsLbl->SetText(StringExtensions::WithGroups(_piggyBankFeature->Coins()));
    _tooltipStateLbl->SetText(_piggyBankFeature->IsFullState() ? "ID_PIGGYBANK_TOOLTIP_FULL"
                                                               : "ID_PIGGYBANK_TOOLTIP_TOTAL");
}

void PiggyBankLevelWonScreen::ResetState() {
    _tooltipStateLbl->SetText("ID_PIGGYBANK_TOOLTIP_TOTAL");
    _tooltipCoinsLbl->SetText("0");
    const int pig = std::min(_starsCount, int(_pigAnimators.size())) - 1;
    if (pig >= 0) _pigAnimators[std::size_t(pig)]->PlayIdle();
}

int PiggyBankLevelWonScreen::CoinsOf(int star) const {
    return _piggyBankFeature->CoinsEarnedInLevel(star, _levelLabelingType);
}

int PiggyBankLevelWonScreen::CoinsToCome() const {
    int coins = 0;
    for (int star = _piggyCoinsGiven; star < std::min(_starsCount, kMaxStars); ++star) coins += CoinsOf(star);
    return coins;
}

// As it will be when all stars have landed.
void PiggyBankLevelWonScreen::TrackingPiggyUpdated() {
    const int coins = CoinsToCome();
    const int balance = std::min(_piggyBankFeature->Coins() + coins, _piggyBankFeature->CoinsCap());
    _gameTrackingSystem->TrackPiggyBankUpdated(coins, balance, _wasCapped);
}

// --- the stars

void PiggyBankLevelWonScreen::ShowStars() {
    if (_isClosed) return;
    const std::string_view withoutStars =
        _piggyBankFeature->IsFullState() ? "show_nostars_full" : "show_nostars_loaded";
    _animator->SetTrigger(_starsCount > 0 ? ShowHash : withoutStars);
}

void PiggyBankLevelWonScreen::OnAddStartEvent() {
    ++_currentStars;
    if (_currentStars <= kMaxStars && _currentStars <= _starsCount) AddPiggyStars();
}

void PiggyBankLevelWonScreen::AddPiggyStars() {
    CountStarOnBar();
    constexpr int kGivenBefore = -1;
    const int star = _piggyCoinsGiven < _currentStars ? _piggyCoinsGiven++ : kGivenBefore;
    _piggyBankFeature->Data().SetCoinsToCome(CoinsToCome());
    PiggyBankPigAnimator& pig = *_pigAnimators.at(std::size_t(std::max(_currentStars, 1) - 1));
    pig.Owner().SetActive(true);
    SoundsSystem::Play(SoundIds::StarPopup(_currentStars - 1));
    if (_piggyBankFeature->IsFullState()) {
        pig.PlayFull();
        _piggyBankFeature->AddCoinsLost(CoinsOf(star));
        SoundsSystem::Play(SoundIds::PiggyBankFull);
    } else {
        SetCoinsCoroutine(star);
        if (_piggyBankFeature->IsFullState())
            pig.PlayFillCoins();
        else
            pig.PlayAddCoins();
        SoundsSystem::Play(SoundIds::PiggyBankFill);
    }
}

// They are in the pig at once, and are counted when they have landed.
Routine PiggyBankLevelWonScreen::SetCoinsCoroutine(int star) {
    _piggyBankFeature->AddCoins(CoinsOf(star));
    if (_rvClicked) _gameTrackingSystem->TrackPiggyBankUpdated(CoinsOf(star), _piggyBankFeature->Coins(), _wasCapped);
    co_await Seconds(_coinsDelay);
    ShowState();
}

void PiggyBankLevelWonScreen::GiveFinalPiggyCoins() {
    for (; _piggyCoinsGiven < std::min(_starsCount, kMaxStars); ++_piggyCoinsGiven)
        _piggyBankFeature->AddCoins(CoinsOf(_piggyCoinsGiven));
    _piggyBankFeature->Data().SetCoinsToCome(0);
    ShowState();
}

// A full one trembles on.
void PiggyBankLevelWonScreen::OnIdleEvent() {
    if (++_currentIdle != _starsCount || _piggyBankFeature->IsFullState()) return;
    for (int pig = 0; pig < std::min(_currentIdle, int(_pigAnimators.size())); ++pig)
        _pigAnimators[std::size_t(pig)]->PlayIdle();
}

void PiggyBankLevelWonScreen::OnHideEvent() {
    if (_currentStars < 2 || _currentStars > std::min(_starsCount, kMaxStars)) return;
    const auto before = std::size_t(_currentStars - 2);
    _pigAnimators.at(before)->HidePigObjects();
    if (before < _starsAnimator.size()) _starsAnimator[before]->SetTrigger("hide");
}

// --- with the score

void ClearScorePiggyBankLevelWonScreen::OnInit() {
    _animator->SetTrigger(ShowHash);
    InitStars([this] { OnStarFilled(); });
    for (const auto& pig : _wonHandlerAnimationList)
        pig->Init(
            {}, {}, [this] { OnIdleEvent(); }, [this] { OnHideEvent(); });
}

void ClearScorePiggyBankLevelWonScreen::InitPiggyBank(PiggyBankFeature& feature, std::function<void()> onBuy) {
    PiggyBankLevelWonScreen::InitPiggyBank(feature, std::move(onBuy));
    _pigAnimators.front()->ShowPig(true, feature.State());
}

void ClearScorePiggyBankLevelWonScreen::ShowStars() {
    _animator->SetTrigger(ShowHash);
    OnIdleEvent();
}

void ClearScorePiggyBankLevelWonScreen::OnIdleEvent() {
    PiggyBankLevelWonScreen::OnIdleEvent();
    FillStars([this] {
        FillEarnedStars(_starsCount);
        LevelWonScreen::UpdateButtonsState();
    });
}

void ClearScorePiggyBankLevelWonScreen::OnStarFilled() {
    if (_isClosed) return;
    OnAddStartEvent();
    AddPiggyStars();
}

void ClearScorePiggyBankLevelWonScreen::OnAddStartEvent() {
    if (_currentStars < kMaxStars) ++_currentStars;
}

void ClearScorePiggyBankLevelWonScreen::OnAddStartRvEvent() {
    _rvGetStarsButton->Owner().SetActive(false);
    _currentStars = _starsCount;
    ++_starsCount;
    FillNextStar();
}

void ClearScorePiggyBankLevelWonScreen::OnCloseClicked() {
    EndFilling(_starsCount);
    GiveFinalPiggyCoins();
    LevelWonScreen::OnCloseClicked();
}
