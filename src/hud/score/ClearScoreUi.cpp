/*
 * Turns scoring messages into a number that counts up and into small gains that float beside it.
 * Merges and removed blockers join a queue at once, combos only after a delay; Update takes one
 * gain at a time and passes it to Count and ShowGain. Count moves the target score, CountUp brings
 * the shown score to it, and a timer writes the label meanwhile. CountAll adds whatever still
 * waits in one go. Init subscribes and Deinit ends that, while the start of a level sets the
 * number anew.
 */
#include "hud/score/ClearScoreUi.h"

#include "core/messages/ClearScoreMessages.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/base/Random.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "hud/Hud.h"
#include "hud/HudController.h"
#include "hud/panels/MovesUiController.h"
#include "hud/score/ClearScoreComboFeedbackItem.h"
#include "hud/score/ClearScoreFeedbackItem.h"
#include "layers/balls/FruitSkin.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalUIIconsSettings.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "presentation/effects/ParticlesManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ClearScoreUi);

namespace {
constexpr double kTextRefreshTime = 0.03;
constexpr float kFeedbackTime = 3;
constexpr int kThirdStar = 2;

// What merges scores as the plain ball of its number, power-ups too.
PieceDefinition AsPlainBall(const PieceDefinition& piece) {
    PieceDefinition ball(-1, piece.PieceValue());
    ball.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes::Merge));
    return ball;
}
}  // namespace

// --- its life
void ClearScoreUi::Init(HudController& hudController) {
    _hudController = &hudController;
    _isFruitSkinActive = FruitSkin::IsOn();
    // Init may run again, and a second set of subscriptions would count each gain twice.
    _disposable.Clear();
    BeginWith(0);
    if (auto* clearScoreSystem = ServiceLocator::GetService<ClearScoreSystem>()) clearScoreSystem->SetDependency(this);

    using namespace ClearScoreMessages;
    _disposable += Broker::On<OnMergeMessage>().Subscribe(
        [this](const OnMergeMessage& message) { OnMerge(*message.pieceDef, message.scoreAdded); });
    _disposable += Broker::On<OnBlockedRemovedMessage>().Subscribe(
        [this](const OnBlockedRemovedMessage& message) { OnBlockedRemoved(*message.pieceDef, message.scoreAdded); });
    _disposable += Broker::On<OnComboMessage>().Subscribe(
        [this](const OnComboMessage& message) { OnCombo(message.steps, message.scoreAdded); });
    // Until then the number starts from 0; the real score is read only once the level has started.
    _disposable += Broker::On<GlobalGameMessages::GameplayMessages::LevelStartedMessage>().Subscribe(
        [this] { BeginWith(ServiceLocator::GetService<GameScoreSystem>()->CurrentScore().Get()); });
}

void ClearScoreUi::Deinit() {
    _hudController = nullptr;
    _disposable.Clear();
    _combos.Clear();
}

void ClearScoreUi::Show() {
    Owner().SetActive(true);
    ShowScore();
}

// Unseen it counts no further: it is there.
void ClearScoreUi::OnDisable() {
    _incrementScoreTextCoroutine.Stop();
    _timeDisposable.End();
    // The routine that would have reached the target is stopped, so the number jumps there; Show
    // writes it to the label.
    _scoreShown = _desiredScoreToShow;
}

// A level that the player goes on with has some already.
void ClearScoreUi::BeginWith(int score) {
    _incrementScoreTextCoroutine.Stop();
    _timeDisposable.End();
    _scoreShown = _desiredScoreToShow = score;
    _toAdd.clear();
    _combos.Clear();
    // Goes with the cleared timers, which would have taken these points off again.
    _comboPoints = 0;
    _timer = 0;
    ShowScore();
}

// --- gains
void ClearScoreUi::OnMerge(const PieceDefinition& piece, int points) {
    if (points > 0) _toAdd.push_back({FeedbackType::PIECE, AsPlainBall(piece), points});
}
void ClearScoreUi::OnBlockedRemoved(const PieceDefinition& piece, int points) {
    if (points > 0) _toAdd.push_back({FeedbackType::PIECE, piece, points});
}
void ClearScoreUi::OnCombo(int steps, int points) {
    if (points <= 0) return;
    ShowCombo(steps, points);
    // The sum of combos not yet in the queue: with 50 and 30 waiting it is 80, and once the first
    // timer fires it is 30, with 50 in the queue.
    _comboPoints += points;
    _combos += Timers::After(_comboFeedbackAnimationDuration, [this, points] {
        _comboPoints -= points;
        _toAdd.push_back({FeedbackType::COMBO, {}, points});
    });
}

void ClearScoreUi::CountAll() {
    // The timers must go, or they would add the same points a second time.
    _combos.Clear();
    int points = std::exchange(_comboPoints, 0);
    for (const ClearScoreFeedbackInput& gain : std::exchange(_toAdd, {})) points += gain.score;
    if (points > 0) Count(points, _animatedIncrementInTextAnimationDuration);
}

void ClearScoreUi::Update() {
    // Runs below zero while nothing waits, so the first gain after a pause shows at once.
    _timer -= Clock::Delta();
    if (_timer > 0 || _toAdd.empty()) return;
    ClearScoreFeedbackInput entry = std::move(_toAdd.front());
    _toAdd.pop_front();
    // Counted before the entry is moved away, and apart from ShowGain, which can give up without
    // costing the player points.
    Count(entry.score, _animatedIncrementInTextAnimationDuration);
    ShowGain(std::move(entry));
    _timer = _minimumTimeBetweenShowingFeedback;
}

Task<> ClearScoreUi::ShowGain(ClearScoreFeedbackInput entry) {
    auto* particles = ServiceLocator::GetService<ParticlesManager>();
    if (!particles) co_return;
    const Ref<SceneObject> object = co_await particles->SpawnClearScoreFeedback(
        ParticlesManager::EClearScoreFeedbackType::SOLO, Vec3(0), kFeedbackTime);
    auto* item = object ? object->GetComponent<ClearScoreFeedbackItem>() : nullptr;
    if (!item) co_return;
    object->SetParent(&Owner(), Keep::Local);
    object->SetLocalScale(Vec3(1));
    const int place = TakePlace(*object);
    const Vec2 &down = _feedbackSpawnPositionDownOffsetRange, &range = _feedbackwnSpawnPositionHorizontalOffsetRange;
    // Even places lie on the negative side and odd ones on the positive; places 0 and 1 use
    // range.x as their distance, later ones range.y.
    const float aside = (place % 2 ? 1 : -1) * (place < 2 ? range.x : range.y);  // the number itself stays free
    GoalUIIconsSettings* icons = (_isFruitSkinActive ? _iconsSettingsFruits : _iconsSettings).Get();
    Sprite* icon = entry.pieceDef && icons ? icons->GetSpriteByPieceDefinition(*entry.pieceDef) : nullptr;
    item->Setup(icon, entry.pieceDef ? &*entry.pieceDef : nullptr, entry.score,
                {aside, -Random::Range(down.x, down.y), 0}, entry.feedbackType == FeedbackType::COMBO);
}

// The one that was there before has been read.
int ClearScoreUi::TakePlace(SceneObject& gain) {
    // Places are used in turn: with four of them 0, 1, 2, 3 and then 0 again, where the oldest
    // gain is hidden.
    const int place = std::exchange(_nextPlace, (_nextPlace + 1) % int(_shownGains.size()));
    if (_shownGains[place]) _shownGains[place]->SetActive(false);
    _shownGains[place] = gain;
    return place;
}

// It gives way to whatever has something to say over the board.
Task<> ClearScoreUi::ShowCombo(int steps, int points) {
    // Only the display is skipped on these returns; OnCombo counts the points either way.
    if (!_hudController || UiSystem::GetTopScreen() != _hudController->GetHud()) co_return;
    if (ServiceLocator::GetService<TutorialSystem>()->ActiveTutorialSequence().Get()) co_return;
    auto* particles = ServiceLocator::GetService<ParticlesManager>();
    if (!particles) co_return;
    const Ref<SceneObject> object = co_await particles->SpawnClearScoreFeedback(
        ParticlesManager::EClearScoreFeedbackType::COMBO, Vec3(0), kFeedbackTime);
    auto* item = object ? object->GetComponent<ClearScoreComboFeedbackItem>() : nullptr;
    if (!item) co_return;
    HideCombo();  // two at once can't be read
    _shownCombo = object;
    object->SetParent(_hudTransform.Get(), Keep::Local);
    object->SetLocalPosition(Vec3(0));
    object->SetLocalScale(Vec3(1));
    item->Setup(steps, points);
}

void ClearScoreUi::HideCombo() {
    if (_shownCombo) _shownCombo->SetActive(false);
}

// --- the number
void ClearScoreUi::OnEndGameSequenceStart(float timeRequiredToDecrease, int score) {
    // The score is a cost here: 300 lowers the target by 300 and the count runs down.
    Count(-score, timeRequiredToDecrease);
}

void ClearScoreUi::Count(int score, float duration) {
    // Added to the target, not to what is shown: if 140 is shown on the way to 200, a gain of 50
    // counts from 140 to 250.
    _desiredScoreToShow += score;
    _incrementScoreTextCoroutine.Stop();
    // Started before the routine, since the routine ends it.
    _timeDisposable = Timers::NowAndEvery(kTextRefreshTime, [this] { ShowScore(); });
    _incrementScoreTextCoroutine = CountUp(duration);
}

Routine ClearScoreUi::CountUp(float duration) {
    const int initial = _scoreShown;
    for (float time = 0; _scoreShown != _desiredScoreToShow; time += Clock::Delta()) {
        const float share = duration > 0 ? Clamp01(time / duration) : 1;
        // Halfway from 100 to 200 this gives 150; a duration of 0 gives a share of 1 and jumps to
        // the target. Doubles keep large scores exact where float would lose digits.
        _scoreShown = initial + int(std::lround(double(_desiredScoreToShow - initial) * double(share)));
        co_await NextFrame();
    }
    _timeDisposable.End();
    // The timer's last tick may have been before the last step.
    ShowScore();
    Tween::PunchScale(_text->Owner(), Vec3(_punchScaleFactor), _punchScaleDuration, 10, 1);
}

void ClearScoreUi::ShowScore() { _text->SetText(GetScoreString(_scoreShown)); }

std::string ClearScoreUi::GetScoreString(int score) {
    // 1005 becomes 1 005: the padding keeps the zeros of the last group.
    return score < 1000 ? fmt::to_string(score) : fmt::format("{} {:03}", score / 1000, score % 1000);
}

Vec3 ClearScoreUi::TextPosition() const { return _text->Owner().Position(); }

// --- for testers
void ClearScoreUi::SetScoreAndMoves(int score, int moves) {
    _scoreShown = _desiredScoreToShow = score;
    ShowScore();
    while (moves < _currentLevelSnapshot->RemainingMoves()) _currentLevelSnapshot->MovePerformed();
    if (_hudController) _hudController->MovesUiController().SetRemainingMoves();
}

void ClearScoreUi::DEBUG_AddScoreFor3Stars() {
    const auto* scores = ServiceLocator::GetService<GameScoreSystem>();
    if (!scores) return;
    _scoreShown = _desiredScoreToShow = scores->GetStarPoints(kThirdStar);
    std::string text = fmt::to_string(_scoreShown);
    // Goes from the right in steps of three: 1234567 becomes 1234.567 and then 1.234.567, and
    // three digits or fewer get no dot.
    for (int i = int(text.size()) - 3; i > 0; i -= 3) text.insert(std::size_t(i), ".");
    _text->SetText(text);
}
