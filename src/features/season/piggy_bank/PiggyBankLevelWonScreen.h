#pragma once
#include "engine/tasks/Routine.h"
#include "hud/level_end/won/ClearScoreStars.h"
#include "hud/level_end/won/LevelWonScreen.h"

class GameTrackingSystem;
class LevelWonHandlerAnimation;
class PiggyBankFeature;
class PiggyBankPigAnimator;
enum class LevelLabelingType : int;

// A level is won, and each of its stars drops coins into the piggy bank. There is a pig for each star, all in one
// place: the next one takes over from the one before.
class PiggyBankLevelWonScreen : public LevelWonScreen {
public:
    virtual void InitPiggyBank(PiggyBankFeature& feature, std::function<void()> onBuy);
    void ResetState();  // the pig was broken meanwhile

    FIELDS_OF(LevelWonScreen, _pigAnimators, _tooltipCoinsLbl, _tooltipStateLbl, _pigBuyButton, _coinsDelay)

protected:
    void ShowStars() override;
    void OnAddStartEvent() override;
    void OnIdleEvent() override;
    void OnHideEvent() override;

    void AddPiggyStars();
    void GiveFinalPiggyCoins();  // of the stars that haven't landed yet

    PiggyBankFeature* _piggyBankFeature = nullptr;
    std::vector<Link<PiggyBankPigAnimator>> _pigAnimators;

private:
    void ShowState();
    void TrackingPiggyUpdated();
    Routine SetCoinsCoroutine(int star);
    int CoinsOf(int star) const;
    int CoinsToCome() const;

    Link<Label> _tooltipCoinsLbl, _tooltipStateLbl;
    Link<UiButton> _pigBuyButton;
    float _coinsDelay = 0.75f;  // until they have landed

    GameTrackingSystem* _gameTrackingSystem = nullptr;
    LevelLabelingType _levelLabelingType{};
    int _piggyCoinsGiven = 0;  // the stars whose coins were dropped
    bool _wasCapped = false;   // when the screen opened
};

// The one that is shown: the stars are filled by the score and the moves left.
class ClearScorePiggyBankLevelWonScreen : public PiggyBankLevelWonScreen, protected ClearScoreStars {
public:
    void InitPiggyBank(PiggyBankFeature& feature, std::function<void()> onBuy) override;

    FIELDS_OF(PiggyBankLevelWonScreen, _clearScoreEndLevelSequence, _stars, _currentLevelSnapshot, _scoreText,
              _wonHandlerAnimationList)

protected:
    void OnInit() override;
    void OnUpdate() override { CountUp(); }
    void ShowStars() override;
    void OnIdleEvent() override;
    void UpdateButtonsState() override {}  // at the end, when the stars are filled
    void OnAddStartRvEvent() override;
    void OnAddStartEvent() override;
    void OnCloseClicked() override;

private:
    void OnStarFilled();

    std::vector<Link<LevelWonHandlerAnimation>> _wonHandlerAnimationList;  // of the pigs
};
