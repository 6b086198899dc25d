#include "shooter/launcher/Shooter.h"

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "core/util/SceneObjectExtensions.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/format/LevelData.h"
#include "level/flow/LevelSnapshot.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "pieces/looks/PieceRenderAnimatorHandler.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/audio/SoundsSystem.h"
#include "shooter/launcher/AimingLine.h"
#include "shooter/launcher/ShooterData.h"
#include "shooter/launcher/ShooterPieceData.h"
#include "shooter/launcher/TubeShooterAnimationHandler.h"

REGISTER_COMPONENT(Shooter);

using namespace GlobalGameMessages::GameplayMessages;

namespace {
constexpr float kUnseenSize = 0.01f;  // of balls that wait behind the last one shown
}

Shooter::Shooter() : _rvShooterType(PreLevelBoosterType::None) {}
Shooter::~Shooter() = default;

void Shooter::Awake() {
    _gameData = &ServiceLocator::GetService<GameSettings>()->GameData();
    _preLevelBoostersSystem = ServiceLocator::GetService<PrelevelBoostersSystem>();
}

// --- its life in a level

void Shooter::Init(PiecesManager& piecesManager) { Init(piecesManager, Owner().Position()); }

void Shooter::Init(PiecesManager& piecesManager, const Vec3& position) {
    _piecesManager = piecesManager;
    Owner().SetPosition(position);
    _shooterData = std::make_unique<ShooterData>(_levelSnapshot->LevelData()->LevelShooterData());
    _currentPieces.clear();
    _missedRefill = false;
    _rvShooterAction = false;
    _rvShooterType = PreLevelBoosterType::None;
    const bool hasQueue = _gameData->QueueData().QueueType() != QueueTypes::None;
    ballsInQueue = hasQueue ? _gameData->ShooterData().shooterQueueSize : 1;
}

void Shooter::Unfold() {
    float delay = 0;
    for (const auto& part : _parts) {
        const Vec3 size = part->LocalScale();
        part->SetLocalScale(Vec3(0));
        Tween::ScaleTo(*part, size, 0.3f).With(Ease::OutBack).After(delay);
        delay += 0.04f;
    }
}

void Shooter::EnableAfterPresentation() {
    if (!_currentPieces.empty()) return EnableShooter();
    if (!_levelSnapshot->HasPlayerMoves()) return;  // the last one opened this room
    UpdateShooterData();
    CreateInitialPiece();
    _aimingLine->SetPiece(_currentPieces.front().Get());
}

void Shooter::CreateInitialPiece() {
    AddPiece();
    BallSpawned.Emit();
    _currentPieces.front()->SetPieceScale(ScaleOf(0));
    AnimatePieceTo(0, true, [this] { FinishFirstPieceCreation(); });
}

// The first refill brings the others.
void Shooter::FinishFirstPieceCreation() {
    _isFirstPieceAnimationCompleted = true;
    ApplyMovement();
    if (IsQueueFull()) return EnableShooter();
    _missedRefill = !_isShowing;
    if (_missedRefill) return;
    AddPiece();
    BallSpawned.Emit();
    AnimatePieceTo(int(_currentPieces.size()) - 1, false, [this] { EnableShooter(); });
}

void Shooter::EnableShooter() {
    if (_currentPieces.empty() || !_currentPieces.front()) return;
    Piece& loaded = *_currentPieces.front();
    loaded.PiecePhysics().EnableCollisions(true);
    _aimingLine->SetPiece(&loaded);
    if (_isShowing) _aimingLine->Show(false);
    _canShoot = true;
}

void Shooter::Reset() {
    DeInit();
    if (_shooterData) _shooterData->Reset();
    _rvShooterType = PreLevelBoosterType::None;
    ResetPosition();
    _canShoot = _isShowing = true;
}

void Shooter::ResetPosition() {
    _movementDir = Vec3(0);
    const Vec3 position = _moveTransform->Position();
    _moveTransform->SetPosition({0, position.y, position.z});
}

void Shooter::Regenerate() { Regenerate(Owner().Position()); }

// The player has paid for some of them.
void Shooter::Regenerate(const Vec3& position) {
    if (!_piecesManager) return;
    for (int i = 0; i < int(_currentPieces.size()); ++i) TakeBackPowerUp(i);
    DeInit();
    Init(*_piecesManager, position);
}

void Shooter::DeInit() {
    DestroyAllPiecesInShooter();
    _fillQueueTimer.End();
    _missedRefill = false;
}

void Shooter::DestroyAllPiecesInShooter() {
    StopCurrentPieceAnimation();
    while (!_currentPieces.empty()) DestroyCurrentPieceInShooter(0);
    ForceHideAimingLine();
}

// --- the shot

bool Shooter::IsFirstPieceInPlace() const {
    if (_currentPieces.empty() || !_isFirstPieceAnimationCompleted) return false;
    const Piece* loaded = _currentPieces.front().Get();
    return loaded && loaded->IsValid() && loaded->PieceRenderer().Owner().IsActive();
}

bool Shooter::CanDoAction() const {
    return _canShoot && IsFirstPieceInPlace() && !ActionsBlocked && _activeAnimations.empty() && _isShowing;
}

bool Shooter::IsRefilling() const {
    return (_fillQueueTimer.IsLive() || _positioning.IsRunning()) && _levelSnapshot->HasPlayerMoves() && _isShowing &&
           !ActionsBlocked && !ShootBlocked;
}

Vec3 Shooter::CurrentPiecePosition() const {
    return _currentPieces.empty() || !_currentPieces.front() ? Vec3(0) : _currentPieces.front()->Owner().Position();
}

Bounds Shooter::GetBounds() const { return {Owner().Position(), Vec3(1, 7, 0) / 2.f}; }

bool Shooter::Shoot() {
    if (!PerformShoot()) return false;
    SoundsSystem::Play("ball_launch");
    Tween::PunchScale(*_cup, _cup->LocalScale() * Vec3(-0.1f, 0.12f, 0), 0.3f);
    return true;
}

bool Shooter::PerformShoot() {
    if (!CanDoAction() || ShootBlocked) return false;
    const Ref<Piece> shot = _currentPieces.front();
    _currentPieces.erase(_currentPieces.begin());
    _fillQueueTimer = Timers::After(_animationDelayAfterShoot, [this] { FillQueue(); });
    if (shot->IsPowerUp()) _rvShooterType = PreLevelBoosterType::None;
    shot->Shoot(_gameData->ShooterData().StartSpeed());
    Broker::Publish(ShootPerformedMessage{shot});
    BlockInteractionsAfterAction();
    return true;
}

void Shooter::BlockInteractionsAfterAction() {
    _isFirstPieceAnimationCompleted = _canShoot = false;
    ForceHideAimingLine();
    _levelSnapshot->MovePerformed();
    Broker::Publish(MoveSpentInGameplay{_levelSnapshot->MovesCounter().Get()});
}

// --- the refill after it

bool Shooter::IsQueueFull() const {
    const int count = int(_currentPieces.size());
    return count >= ballsInQueue || count >= _levelSnapshot->RemainingMoves();
}

void Shooter::FillQueue() {
    std::erase(_currentPieces, nullptr);
    KeepQueueInPlace();
    UpdateShooterData();
    _missedRefill = !_isShowing && !IsQueueFull();
    const std::size_t before = _currentPieces.size();
    while (_isShowing && !IsQueueFull()) AddPiece();
    if (_currentPieces.size() > before) BallSpawned.Emit();
    _positioning.Stop();
    _positioning = PositionPieces();
}

Routine Shooter::PositionPieces() {
    for (int i = 0; i < int(_currentPieces.size()); ++i) SetPieceInPlace(i, ballsInQueue > 1);
    const double start = Clock::Now();
    while (!_activeAnimations.empty() || _mainBallAnimation.IsAlive()) {
        co_await NextFrame();
        if (Clock::Now() - start <= 1.5 * _setPositionTime) continue;
        for (const BallMove& move : std::exchange(_activeAnimations, {})) move.tween.Kill();
        _mainBallAnimation.Kill();
        for (int i = 0; i < int(_currentPieces.size()); ++i) SetPieceInPlace(i, false);
    }
    EnableShooter();
}

// --- new balls

PieceValue Shooter::NextValue() {
    return _shooterData->GetNextShooterPieceValue(_levelSnapshot->MovesCounter().Get() + int(_currentPieces.size()));
}

void Shooter::AddPiece() {
    Piece& piece = CreateNewPiece(NextValue());
    _currentPieces.push_back(piece);
}

Piece& Shooter::CreateNewPiece(const PieceValue& value) {
    PieceDefinition definition(-1, value);
    if (std::exchange(_rvShooterAction, false))
        _preLevelBoostersSystem->ModifyPiece(definition, _rvShooterType);
    else if (!_preLevelBoostersSystem->ModifyPieceAndConsumePreLevelBooster(definition))
        definition.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes::Merge));

    Piece& piece = _piecesManager->CreateNoNotifiedPiece(definition, _spawnPoint->Position());
    piece.InShooter();
    piece.SetPieceScale(Vec3(kUnseenSize));
    piece.PiecePhysics().EnableCollisions(false);
    SetLayerOfLook(piece);
    return piece;
}

void Shooter::UpdateShooterData() {
    const LevelShooterData& level = _shooterData->LevelShooterData();
    const AdaptiveShooterData& adaptive =
        level.OverrideAdaptiveShooter() ? level.AdaptiveShooterData() : _gameData->ShooterData().adaptiveShooterData;
    if (!adaptive.active) return;

    const PieceList& balls = _piecesManager->PieceFinder().GetPiecesByCondition([](const Piece& piece) {
        PieceLayer* layer = piece.ActiveLayer();
        return layer && layer->PiecePropertyMerge().IsAbleToMerge() && layer->LayerType() != PieceLayerTypes::Goal &&
               piece.PieceLogic().IsPlayable();
    });
    if (balls.empty()) return;
    const auto tierOf = [](const Ref<Piece>& ball) { return ball->PieceLogic().PieceTier(); };
    const auto [least, most] = std::ranges::minmax(balls, {}, tierOf);
    _shooterData->UpdateBag(adaptive.keepMinTierOnAdaptive ? level.StartTier() : tierOf(least), tierOf(most),
                            adaptive.numTiersToAdapt);
}

// --- places

float Shooter::RadiusOf(int index) const {
    const Piece& piece = *_currentPieces[index];
    const ::PieceCollider* collider = piece.PiecePhysics().PieceCollider();
    const float size = piece.PieceScale().x;
    const float radius = collider && size > 0 ? collider->BoundingSphereRadius() / size : 0;
    return (radius > 0 ? radius : 0.5f) * ScaleOf(index).x;
}

// The loaded one sits in the cup, the others are stacked above, each touching the one below.
Vec3 Shooter::PlaceOf(int index) const {
    if (index == 0) return _moveTransform->Position();
    float height = 0;
    for (int i = 2; i <= index && i < int(_currentPieces.size()); ++i)
        if (_currentPieces[i - 1] && _currentPieces[i]) height += RadiusOf(i - 1) + RadiusOf(i);
    return _queueInitialPos->Position() + Vec3(0, height, 0);
}

// All balls of the queue are small enough for the tube, whatever their number.
Vec3 Shooter::ScaleOf(int index) const {
    if (index == 0) return _currentPieces.front()->InitialScale();
    return Vec3(index <= int(_queueSizes.size()) ? _queueSizes[index - 1] : kUnseenSize);
}

void Shooter::SetPieceInPlace(int index, bool animated) {
    if (!_currentPieces[index]) return;
    Piece& piece = *_currentPieces[index];
    piece.PieceRenderer().Owner().SetActive(true);
    if (animated) {
        if (index == 0) return LoadFirstPiece();
        return AnimatePieceTo(index, false, {});
    }
    piece.SetPieceScale(ScaleOf(index));
    if (index == 0)
        ApplyMovement();
    else
        piece.Owner().SetPosition(PlaceOf(index));
    _isFirstPieceAnimationCompleted = true;
}

// Out of the queue into the cup.
void Shooter::LoadFirstPiece() {
    _mainBallAnimation.Kill();
    _isFirstPieceAnimationCompleted = false;
    _mainBallAnimation =
        StartMove(*_currentPieces.front(), _mainBallSetPositionTime, _mainBallSetPositionCurve).Then([this] {
            _isFirstPieceAnimationCompleted = true;
            ApplyMovement();
        });
}

void Shooter::AnimatePieceTo(int index, bool isFirstOfLevel, std::function<void()> onArrival) {
    if (!isFirstOfLevel) SoundsSystem::Play("ball_ready");
    const Ref<Piece> piece = _currentPieces[index];
    const Tween tween = StartMove(*piece, _setPositionTime, _setPositionCurve);
    _activeAnimations.push_back({piece, tween});
    tween.Then([this, piece, onArrival = std::move(onArrival)] {
        std::erase_if(_activeAnimations, [&piece](const BallMove& move) { return move.piece == piece; });
        if (onArrival) onArrival();
    });
}

// Its way is measured from the launcher, which the player may be sliding.
Tween Shooter::StartMove(Piece& piece, float seconds, const AnimationCurve& curve) {
    const Vec3 from = piece.Owner().Position() - _moveTransform->Position(), fromScale = piece.PieceScale();
    const auto apply = [this, moved = Ref<Piece>(piece), from, fromScale](float share) {
        const auto found = std::ranges::find(_currentPieces, moved);
        if (!moved || found == _currentPieces.end()) return;
        const int index = int(found - _currentPieces.begin());
        moved->Owner().SetPosition(LerpUnclamped(_moveTransform->Position() + from, PlaceOf(index), share));
        moved->SetPieceScale(LerpUnclamped(fromScale, ScaleOf(index), share));
    };
    return Tween::Start(Owner(), seconds, apply).With(curve);
}

bool Shooter::IsMoving(const Ref<Piece>& piece) const {
    return std::ranges::any_of(_activeAnimations, [&piece](const BallMove& move) { return move.piece == piece; });
}

void Shooter::StopCurrentPieceAnimation() {
    _isFirstPieceAnimationCompleted = true;
    _positioning.Stop();
    for (const BallMove& move : std::exchange(_activeAnimations, {})) move.tween.Kill();
    _mainBallAnimation.Kill();
}

// --- sliding

void Shooter::Move(const Vec3& movement) {
    if (movement == Vec3(0)) return;
    _movementDir = movement;
    PerformMove();
}

void Shooter::PerformMove() {
    const float reach = _gameData->ShooterData().clampXPosition - GetCurrentColliderExtents();
    const Vec3 position = _moveTransform->Position();
    _moveTransform->SetPosition({std::clamp(position.x + _movementDir.x, -reach, reach), position.y, position.z});
    if (IsFirstPieceInPlace()) ApplyMovement();
    _movementDir = Vec3(0);
}

// A loaded ball knows its own limits, which then hold for the launcher; without one it keeps off the walls itself.
float Shooter::GetCurrentColliderExtents() const {
    constexpr float kWithoutBall = 0.6f, kWithBall = -1;
    const Piece* loaded = _currentPieces.empty() ? nullptr : _currentPieces.front().Get();
    const ::PieceCollider* holder = loaded ? loaded->PiecePhysics().PieceCollider() : nullptr;
    if (!holder || !holder->Collider() || holder->BoundingBox().extents.x == 0) return kWithoutBall;
    return holder->Collider()->Owner().IsActive() ? kWithBall : kWithoutBall;
}

void Shooter::ApplyMovement() {
    if (_currentPieces.empty() || !_currentPieces.front()) return;
    Piece& loaded = *_currentPieces.front();
    loaded.MoveTo(_moveTransform->Position());
    _moveTransform->SetPosition(loaded.Owner().Position());
}

void Shooter::LateUpdate() {
    KeepQueueInPlace();
    if (IsFirstPieceInPlace()) _aimingLine->UpdateAimingLine();
}

// It slides along with the launcher. After a shot all balls wait at the height where they were, until the refill.
void Shooter::KeepQueueInPlace() {
    const bool isCupEmpty = !_isFirstPieceAnimationCompleted && !_mainBallAnimation.IsAlive();
    for (int i = isCupEmpty ? 0 : 1; i < int(_currentPieces.size()); ++i) {
        const Ref<Piece>& piece = _currentPieces[i];
        if (!piece || IsMoving(piece)) continue;
        const Vec3 before = piece->Owner().Position(), slide = _moveTransform->Position();
        const Vec3 place = isCupEmpty ? Vec3{slide.x, before.y, before.z} : PlaceOf(i);
        if (before != place) piece->Owner().SetPosition(place);
    }
}

// --- hidden and shown

void Shooter::Hide(std::function<void()> callback) {
    if (!_isShowing) return;
    _isShowing = false;
    _aimingLine->Hide(true);
    for (const Ref<Piece>& piece : _currentPieces)
        if (piece) piece->PieceRenderer().AnimatorHandler().PlayDisappearAnimation();
    if (callback) CallAfter(*this, 0.5, std::move(callback));
}

void Shooter::Show() {
    if (_isShowing) return;
    _isShowing = true;
    if (_canShoot) _aimingLine->Show(true);
    for (const Ref<Piece>& piece : _currentPieces)
        if (piece) piece->PieceRenderer().AnimatorHandler().PlaySpawn();
    if (_missedRefill) FillQueue();
}

void Shooter::ForceHideAimingLine() { _aimingLine->Hide(false); }

// The interface has its own camera, which looks elsewhere. So over the interface the launcher stands on its own layer,
// which the camera above the interface draws.
void Shooter::SetShooterLayer(int layer) {
    _isOverInterface = layer == Layers::UI_INT;
    SceneObjectExtensions::SetLayerRecursive(*_shooterQueue, _isOverInterface ? Layers::PIECE_SHOOTER_INT : layer);
    SceneObjectExtensions::SetLayerRecursive(_aimingLine->Owner(), Layers::DEFAULT_INT);  // stays on the board
    for (const Ref<Piece>& piece : _currentPieces)
        if (piece) SetLayerOfLook(*piece);
}

void Shooter::SetLayerOfLook(Piece& piece) const {
    SceneObjectExtensions::SetLayerRecursive(piece.PieceRenderer().Owner(),
                                             _isOverInterface ? Layers::PIECE_SHOOTER_INT : Layers::PIECE_INT);
}

// --- other balls

// Counted from the lowest number there is, so that a saved tier means the same ball in every bag.
int Shooter::GetTierOfPieceInShooter(int index) const {
    if (index < 0 || index >= int(_currentPieces.size()) || !_currentPieces[index]) return -1;
    return _currentPieces[index]->Value().GetTierGlobal();
}

bool Shooter::TakeBackPowerUp(int index) {
    const Ref<Piece>& piece = _currentPieces[index];
    if (!piece || !piece->IsPowerUp()) return false;
    _preLevelBoostersSystem->TakeBack(piece->PieceDefinition());
    return true;
}

void Shooter::DestroyCurrentPieceInShooter(int index) {
    if (index >= int(_currentPieces.size())) return;
    const Ref<Piece> piece = _currentPieces[index];
    _currentPieces.erase(_currentPieces.begin() + index);
    if (index == 0) {
        _mainBallAnimation.Kill();
        ForceHideAimingLine();
    }
    if (piece) _piecesManager->DestroyPieceAnimated(*piece);
}

void Shooter::SetNewPieceInShooter(const PieceValue& value) {
    Piece& piece = CreateNewPiece(value);
    _currentPieces.insert(_currentPieces.begin(), piece);
    SetPieceInPlace(0, false);
    piece.PiecePhysics().EnableCollisions(true);
    _aimingLine->SetPiece(&piece);
    if (_isShowing) _aimingLine->Show(true);
}

void Shooter::ChangePieceInShooter(int tier) {
    DestroyCurrentPieceInShooter(0);
    SetNewPieceInShooter(PieceValue::CreatePieceValueFromGlobalTier(tier));
}

void Shooter::ChangePieceInQueue(int tier) {
    DestroyCurrentPieceInShooter(1);
    Piece& piece = CreateNewPiece(PieceValue::CreatePieceValueFromGlobalTier(tier));
    const int index = std::min(1, int(_currentPieces.size()));
    _currentPieces.insert(_currentPieces.begin() + index, piece);
    SetPieceInPlace(index, false);
}

void Shooter::ModifyCurrentShooterPiece(PreLevelBoosterType type) {
    _rvShooterType = type;
    _rvShooterAction = true;
    if (_currentPieces.empty()) return;  // the next ball that comes will have it
    const int next = GetTierOfPieceInShooter(1);
    TakeBackPowerUp(next == -1 ? 0 : 1);
    if (next == -1)
        ChangePieceInShooter(GetTierOfPieceInShooter(0));
    else
        ChangePieceInQueue(next);
}

void Shooter::ChangePieceInShooterRandom() {
    if (_currentPieces.empty() || !_currentPieces.front()) return;
    const int before = _currentPieces.front()->Value().PieceValueInScale();
    BreadcrumbsLogger::Log("Shooter ChangePieceInShooterRandom");
    const bool wasPowerUp = TakeBackPowerUp(0);
    DestroyCurrentPieceInShooter(0);

    PieceValue value = NextValue();
    for (int redraws = 0; redraws < 50 && value.PieceValueInScale() == before; ++redraws) value = NextValue();
    if (value.PieceValueInScale() == before) {
        const PieceValue& last = _shooterData->GetShooterPieceData();
        value = last + last.GetTierGlobal();
    }
    _rvShooterAction = !wasPowerUp && _rvShooterType != PreLevelBoosterType::None;
    SetNewPieceInShooter(value);
}
