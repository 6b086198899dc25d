#pragma once
#include <array>
#include <deque>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Routine.h"
#include "engine/tasks/Task.h"
#include "pieces/PieceDefinition.h"

class GoalUIIconsSettings;
class HudController;
class Label;
class LevelSnapshot;

// The score of a level. Each gain flies up with a picture of what earned it, and the number counts after it.
class ClearScoreUi : public Component {
public:
    enum class FeedbackType { PIECE, COMBO, END_GAME_SEQUENCE };
    struct ClearScoreFeedbackInput {
        FeedbackType feedbackType = FeedbackType::PIECE;
        std::optional<PieceDefinition> pieceDef;
        int score = 0;
    };

    void Init(HudController& hudController);
    void Deinit();
    void Show();
    void HideCombo();
    void CountAll();  // at once: the level is won
    void Hide() { Owner().SetActive(false); }

    void OnCombo(int steps, int points);
    void OnEndGameSequenceStart(float timeRequiredToDecrease, int score);  // counts down by the score
    int ScoreShown() const { return _scoreShown; }
    Vec3 TextPosition() const;

    // --- for testers
    void SetScoreAndMoves(int score, int moves);
    void TestIncrement(ClearScoreFeedbackInput entry) { _toAdd.push_back(std::move(entry)); }
    void DEBUG_AddScoreFor3Stars();

    static std::string GetScoreString(int score);

    FIELDS(_hudTransform, _iconsSettings, _iconsSettingsFruits, _text, _minimumTimeBetweenShowingFeedback,
           _animatedIncrementInTextAnimationDuration, _punchScaleFactor, _punchScaleDuration,
           _comboFeedbackAnimationDuration, _feedbackSpawnPositionDownOffsetRange,
           _feedbackwnSpawnPositionHorizontalOffsetRange, _currentLevelSnapshot)

protected:
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override { Deinit(); }

private:
    void BeginWith(int score);
    void OnMerge(const PieceDefinition& piece, int points);
    void OnBlockedRemoved(const PieceDefinition& piece, int points);
    void Count(int score, float duration);
    Routine CountUp(float duration);
    void ShowScore();
    Task<> ShowGain(ClearScoreFeedbackInput entry);
    int TakePlace(SceneObject& gain);
    Task<> ShowCombo(int steps, int points);

    Link<SceneObject> _hudTransform;
    Link<GoalUIIconsSettings> _iconsSettings, _iconsSettingsFruits;
    Link<Label> _text;
    float _minimumTimeBetweenShowingFeedback = 0.1f, _animatedIncrementInTextAnimationDuration = 0.2f;
    float _punchScaleFactor = 1.5f, _punchScaleDuration = 0.5f, _comboFeedbackAnimationDuration = 1.5f;
    Vec2 _feedbackSpawnPositionDownOffsetRange{20, 60}, _feedbackwnSpawnPositionHorizontalOffsetRange{-40, 40};
    Link<LevelSnapshot> _currentLevelSnapshot;

    HudController* _hudController = nullptr;
    bool _isFruitSkinActive = false;
    Subscriptions _disposable, _combos;  // those whose points are still to come
    Subscription _timeDisposable;
    Ref<SceneObject> _shownCombo;
    Routine _incrementScoreTextCoroutine;
    int _scoreShown = 0, _desiredScoreToShow = 0, _comboPoints = 0;  // the last ones of combos on their way
    std::deque<ClearScoreFeedbackInput> _toAdd;
    float _timer = 0;
    std::array<Ref<SceneObject>, 4> _shownGains;  // by their places: near left and right, far left and right
    int _nextPlace = 0;
};
