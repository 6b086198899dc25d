#pragma once
#include <memory>

#include "engine/scene/SceneObject.h"
#include "shooter/orb/OrbDefinition.h"

class GameSettings;
class GameplayStateVariable;
class HudController;
class Level;
class LevelSnapshot;
class Orb2048Checker;
class OrbSystemHelper;
class Piece;
class PieceChainReactionsAsset;
class PieceValue;
class PiecesManager;
class PlayerProgressionData;
class RemoteSettingsSystem;

// The power meter of a level: merges fill it, and when it is full and the player rests it turns a ball into a power-up.
class OrbSystem : public Component {
public:
    OrbSystem();
    ~OrbSystem() override;

    void Init(const OrbDefinition& definition, HudController& hudController, float timeInIdleToConvertPiece,
              PiecesManager& piecesManager, Level& currentLevel);
    void Reset();
    void Deinit();

    void OnMerge(const Vec3& mergePos, const PieceValue& nextPieceValue);
    void ForceFill();
    void EnableOrbFilling() { _canFillOrb = true; }
    void DisableOrbFilling();
    void UpdateUi();
    float TimeInIdleToConvertPiece() const { return _timeInIdleToConvertPiece; }

    // A ball and the layer that it is to get; none when there is none.
    Piece* GetPieceToTransformAccordingToOrbSpawnDef(const PieceLayerDef*& layer);
    void OnConvertPieceFeedbackFinishes(const Ref<Piece>& piece, const PieceLayerDef& layer);

    Subject<> OrbActivated;

    FIELDS(_limitChainCountStartHavingParticles, _chainReactions, _levelSnapshot, _gameplayState, _remoteSettingsSystem)

protected:
    void Update() override;
    void OnDestroy() override;

private:
    void EnableSubscriptions();
    void FollowChain();

    // --- filling
    bool IsUnlocked() const;
    int GetOrbValueFromChainStep(int step) const;
    void SetChainReactionFinished(int merges);
    void AddPoints(int points);
    void Piece2048Created(const Ref<Piece>& piece);

    // --- what a full one does
    bool IsFull() const;
    void Activate();
    void ConvertPiece(Piece& piece, const PieceLayerDef& layer);

    int _limitChainCountStartHavingParticles = 2;
    Link<PieceChainReactionsAsset> _chainReactions;
    Link<LevelSnapshot> _levelSnapshot;
    Link<GameplayStateVariable> _gameplayState;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;

    OrbDefinition _orbDef;
    HudController* _hudController = nullptr;
    Ref<PiecesManager> _piecesManager;
    Ref<Level> _currentLevel;
    GameSettings* _gameSettings = nullptr;
    PlayerProgressionData* _playerProgressionData = nullptr;
    std::unique_ptr<OrbSystemHelper> _orbSystemHelper;
    std::unique_ptr<Orb2048Checker> _orb2048Checker;
    int _orbUnlockLevel = 0;

    float _timeInIdleToConvertPiece = 1, _timerInIdle = 0;
    bool _canFillOrb = false, _isRoomChanging = false;
    int _orbValueAccumulatedInChain = 0;
    Vec3 _lastMergePos{0};
    int _tierPieceCreated = 0;  // by the last merge, within its scale

    Subscriptions _disposable;
    Subscription _chain;
};
