#include "city/CityController.h"
#include "city/buildings/BuildingDefinition.h"
#include "city/grid/CityEntity.h"
#include "core/messages/GameplayMessages.h"
#include "core/messages/GlobalGameMessages.h"
#include "engine/assets/Terms.h"
#include "engine/streams/Broker.h"
#include "features/season/challenges/ChallengeIconsSettings.h"
#include "features/season/challenges/ChallengesSystem.h"
#include "level/goals/GoalUIIconsSettings.h"
#include "pieces/Piece.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"

using namespace GlobalGameMessages;
using namespace GlobalGameMessages::GameplayMessages;

namespace {

// --- on the board

// What happens between a won level and the next start doesn't count: the rest of the board is being cleared away.
class GameplayChallenge : public ChallengeBase {
protected:
    void SubscribeToEvents() override {
        _disposable += Broker::On<LevelFinishedMessage>().Subscribe([this](const LevelFinishedMessage& message) {
            if (message.isWin) _isIngameplay = false;
        });
        _disposable += Broker::On<LevelStartedMessage>().Subscribe([this] { _isIngameplay = true; });
    }
    bool IsIngameplay() const { return _isIngameplay; }

private:
    bool _isIngameplay = true;
};

class CollectBallsChallenge : public GameplayChallenge {
public:
    std::string GetGoalText() const override { return "ID_DUELS_GOAL_COLLECT_BALLS"; }

protected:
    void SubscribeToEvents() override {
        GameplayChallenge::SubscribeToEvents();
        _disposable += Broker::On<PieceCreatedMessage>().Subscribe([this](const PieceCreatedMessage& message) {
            if (IsIngameplay() && message.piece && IsWanted(message.piece->PieceLogic().PieceValue()))
                OnChallengeProgressed(1);
        });
    }
    void ReadParameters() override {
        for (const int value : Data().ExtraParamInt()) _pieceValues.emplace_back(value, 1);
    }
    void GenerateGoalSprite() override {
        if (_pieceValues.size() == 1)
            _goalSprite = _iconSettings->BallsIconSettings().GetSpriteByPieceLayerType(PieceLayerTypes::Merge,
                                                                                       _pieceValues.front());
        else
            _goalSprite = _iconSettings->CollectBallsMultiple();
    }

private:
    bool IsWanted(const PieceValue& value) const {
        return std::ranges::find(_pieceValues, value) != _pieceValues.end();
    }

    std::vector<PieceValue> _pieceValues;
};
REGISTER(ChallengeBase, CollectBallsChallenge);

// Counts pieces by their outermost layer as it goes.
class LayersChallenge : public GameplayChallenge {
protected:
    void SubscribeToEvents() override {
        GameplayChallenge::SubscribeToEvents();
        _disposable +=
            Broker::On<PieceLayerRemovedMessage>().Subscribe([this](const PieceLayerRemovedMessage& message) {
                if (IsIngameplay() && message.piece && message.layer) OnLayerRemoved(*message.piece, *message.layer);
            });
    }
    void ReadParameters() override {
        _layerTypes = PieceLayerType::GetPieceLayerTypesFromName(Data().ExtraParamString());
    }
    virtual bool IsDone(const PieceLayerDef&) const { return true; }
    const std::vector<PieceLayerTypes>& LayerTypes() const { return _layerTypes; }

private:
    void OnLayerRemoved(const Piece& piece, const PieceLayer& layer) {
        if (piece.ActiveLayer() != &layer || piece.PieceLogic().IsTakenAway()) return;
        const PieceLayerDef& definition = *layer.PieceLayerDef();
        if (IsDone(definition) && std::ranges::find(_layerTypes, definition.LayerType()) != _layerTypes.end())
            OnChallengeProgressed(1);
    }

    std::vector<PieceLayerTypes> _layerTypes;
};

class DestroyBlockersChallenge : public LayersChallenge {
public:
    std::string GetGoalText() const override { return "ID_DUELS_GOAL_DESTROY_BLOCKERS"; }

protected:
    bool IsDone(const PieceLayerDef& definition) const override {
        const auto* blocker = dynamic_cast<const PieceLayerBlockerDef*>(&definition);
        return blocker && blocker->Health() <= 0;
    }
    void GenerateGoalSprite() override {
        _goalSprite = LayerTypes().size() == 1
                          ? _iconSettings->PiecesIconSettings().GetSpriteByPieceLayerType(LayerTypes().front())
                          : _iconSettings->GetDestroyBlockersMultiple(Data().IconName());
    }
};
REGISTER(ChallengeBase, DestroyBlockersChallenge);

class ActivatePowerupsChallenge : public LayersChallenge {
public:
    std::string GetGoalText() const override { return "ID_DUELS_GOAL_ACTIVATE_POWERUPS"; }

protected:
    void GenerateGoalSprite() override {
        _goalSprite = LayerTypes().size() == 1 ? _iconSettings->GetPowerupSprite(LayerTypes().front())
                                               : _iconSettings->ActivatePowerupsMultiple();
    }
};
REGISTER(ChallengeBase, ActivatePowerupsChallenge);

// --- whole levels

class BeatLevelsChallenge : public ChallengeBase {
public:
    std::string GetGoalText() const override { return "ID_DUELS_GOAL_BEAT_LEVELS"; }

protected:
    void SubscribeToEvents() override {
        _disposable += Broker::On<LevelFinishedMessage>().Subscribe([this](const LevelFinishedMessage& message) {
            if (message.isWin) OnChallengeProgressed(1);
        });
    }
    void GenerateGoalSprite() override { _goalSprite = _iconSettings->BeatLevelsIcon(); }
};
REGISTER(ChallengeBase, BeatLevelsChallenge);

class PlayFruitLevelChallenge : public ChallengeBase {
public:
    std::string GetGoalText() const override { return Terms::Format("ID_QUESTS_VITAMINS_DESC", Data().Goal()); }

protected:
    void SubscribeToEvents() override {
        _disposable += Broker::On<FruitLevelFinishedMessage>().Subscribe([this] { OnChallengeProgressed(1); });
    }
};
REGISTER(ChallengeBase, PlayFruitLevelChallenge);

// --- in the city

class BuildChallenge : public ChallengeBase {
public:
    std::string GetGoalText() const override {
        return Terms::Format(_buildingType == EBuildingType::Park      ? "ID_QUESTS_NATAURETIME_DESC"
                             : _buildingType == EBuildingType::Special ? "ID_QUESTS_SPECIAL_DESC"
                                                                       : "ID_QUESTS_NEWHOME_DESC",
                             Data().Goal());
    }

protected:
    void SubscribeToEvents() override {
        _disposable += CityController::OnBuildingBuilt().Subscribe([this](const IBuilding& building) {
            if (building.Definition().Type() == _buildingType) OnChallengeProgressed(1);
        });
    }
    void ReadParameters() override {
        const auto& names = Data().ExtraParamString();
        _buildingType = ChallengesSystem::GetBuildingTypeFromName(names.empty() ? "" : names.front());
    }

private:
    EBuildingType _buildingType = EBuildingType::Basic;
};
REGISTER(ChallengeBase, BuildChallenge);

class ReachCitizensChallenge : public ChallengeBase {
public:
    std::string GetGoalText() const override { return Terms::Format("ID_QUESTS_FULLHOUSE_DESC", Data().Goal()); }

protected:
    void SubscribeToEvents() override {
        _disposable += Broker::On<AddCitizensMessage>().Subscribe(
            [this](const AddCitizensMessage& message) { OnChallengeProgressed(message.Amount); });
    }
};
REGISTER(ChallengeBase, ReachCitizensChallenge);

class PointOfInterestChallenge : public ChallengeBase {
public:
    std::string GetGoalText() const override { return Terms::Format("ID_QUESTS_TREASUREMAP_DESC", Data().Goal()); }

protected:
    void SubscribeToEvents() override {
        _disposable += Broker::On<PointOfInterestClaimedMessage>().Subscribe([this] { OnChallengeProgressed(1); });
    }
};
REGISTER(ChallengeBase, PointOfInterestChallenge);

class CatchThiefChallenge : public ChallengeBase {
public:
    std::string GetGoalText() const override { return Terms::Format("ID_QUESTS_TAPJUSTICE_DESC", Data().Goal()); }

protected:
    void SubscribeToEvents() override {
        _disposable += Broker::On<ThiefCaughtMessage>().Subscribe([this] { OnChallengeProgressed(1); });
    }
};
REGISTER(ChallengeBase, CatchThiefChallenge);

}  // namespace
