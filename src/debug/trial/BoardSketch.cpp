#include "debug/trial/BoardSketch.h"

#include "layers/eaters/BallEaterDefs.h"
#include "layers/eaters/IBallEater.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"
#include "pieces/making/PiecesManager.h"
#include "shooter/launcher/Shooter.h"

namespace {
constexpr float kHalfWidth = 3.7f, kLauncherHeight = 8.4f;
constexpr int kUnbreakable = 1000;
constexpr float kTouching = 0.12f, kMergeReach = 0.5f;

float Gap(const auto& a, const auto& b) { return glm::distance(a.place, b.place) - a.radius - b.radius; }

// Also what counts only once it has fallen apart.
bool IsWanted(const LevelsBasedGameplay& level, PieceLayerTypes kind) {
    return std::ranges::any_of(level.GoalsSystem().CurrentGoals(), [kind](const GoalDefinition& goal) {
        return goal.GoalType() == GoalType::Collect && goal.Amount() > 0 && goal.PieceDef().HasLayer(kind);
    });
}

// What a player expects of a power-up.
float BlastOf(PieceLayerTypes kind) {
    switch (kind) {
        case PieceLayerTypes::Dynamite:
        case PieceLayerTypes::Bomb:
        case PieceLayerTypes::TNT: return 2;
        case PieceLayerTypes::Star: return 3;
        default: return 0;
    }
}

// What does some of the player's work when it is hit.
bool Helps(PieceLayerTypes kind) {
    return kind == PieceLayerTypes::Cannon || kind == PieceLayerTypes::PhysicsCannon || kind == PieceLayerTypes::Bomb ||
           kind == PieceLayerTypes::TNT;
}
}  // namespace

BoardSketch::BoardSketch(const LevelsBasedGameplay& level) {
    const Shooter& shooter = level.Shooter();
    _floor = shooter.CurrentPiecePosition().y - kLauncherHeight;
    for (const Ref<Piece>& loaded : shooter.CurrentPieces())
        if (loaded) _ballSize = loaded->ScaleFactor();
    for (const GoalDefinition& goal : level.GoalsSystem().CurrentGoals())
        if (goal.GoalType() == GoalType::Reach && goal.Amount() > 0)
            _wantedTiers.push_back(goal.PieceDef().PieceValue().GetTierGlobal());
    for (const Piece* piece : level.PiecesManager().GameplayPieces())
        if (piece->Owner().IsActive() && !piece->PieceLogic().IsInShooter() && !piece->IsDisabled()) Add(level, *piece);
}

void BoardSketch::Add(const LevelsBasedGameplay& level, const Piece& piece) {
    const Collider* collider = piece.PiecePhysics().PieceCollider()->Collider();
    if (!collider) return;  // it is made of others
    PieceLayer& shell = *piece.ActiveLayer();
    Thing thing{.place = Vec2(piece.Owner().Position()) - Vec2(0, _floor),
                .radius = collider->BoundingRadius(),
                .isWanted = IsWanted(level, shell.LayerType()) || Helps(shell.LayerType()),
                .blast = BlastOf(shell.LayerType())};
    const bool isBall = shell.PiecePropertyMerge().IsAbleToMerge();
    if (isBall || piece.PieceLayers().HasLayerByType(PieceLayerTypes::Merge))
        thing.tier = piece.PieceLogic().PieceTier();
    if (const auto* blocker = dynamic_cast<const PieceLayerBlockerDef*>(shell.PieceLayerDef()))
        thing.hits = blocker->Health();
    else if (!isBall)
        thing.hits = kUnbreakable;
    const auto* eater = dynamic_cast<const IBallEater*>(&shell);
    if (const auto* menu = dynamic_cast<const PieceLayerBallEaterDefBase*>(shell.PieceLayerDef()); eater && menu)
        for (const PieceValue& value : menu->BallsToEat())
            if (eater->CanEatPiece(value)) _wantedTiers.push_back(value.GetTierGlobal());
    _things.push_back(thing);
}

float BoardSketch::RadiusOf(int tier) const { return (0.4f + 0.035f * float(std::min(tier, 11) - 1)) * _ballSize; }

float BoardSketch::Drop(float x, int tier) {
    constexpr float kForALostPlace = 1;
    Thing ball{.place = {x, kLauncherHeight}, .radius = RadiusOf(tier), .tier = tier};
    RollDown(ball);
    float joy = 0;
    for (int partner; (partner = FindPartner(ball)) >= 0;) joy += Merge(ball, partner);
    if (joy == 0) joy -= kForALostPlace;
    joy += Prospects(ball);
    _things.push_back(ball);
    return joy;
}

// Straight down to what it meets first, then along the slopes until it lies still or meets its equal.
void BoardSketch::RollDown(Thing& ball) const {
    constexpr float kStep = 0.08f, kStill = 0.015f;
    constexpr int kLongestWay = 80;
    const float edge = kHalfWidth - ball.radius;
    ball.place.x = std::clamp(ball.place.x, -edge, edge);
    float top = ball.radius;
    for (const Thing& thing : _things) {
        const float aside = thing.place.x - ball.place.x, reach = thing.radius + ball.radius;
        if (std::abs(aside) < reach) top = std::max(top, thing.place.y + std::sqrt(reach * reach - aside * aside));
    }
    ball.place.y = std::min(ball.place.y, top);

    for (int i = 0; i < kLongestWay; ++i) {
        const Vec2 before = ball.place;
        ball.place.y -= kStep;
        for (const Thing& thing : _things) {
            const Vec2 way = ball.place - thing.place;
            const float reach = thing.radius + ball.radius, distance = glm::length(way);
            if (distance >= reach) continue;
            if (thing.IsBall() && thing.tier == ball.tier) return;
            ball.place += way * ((reach - distance) / std::max(distance, 0.01f));
        }
        ball.place.x = std::clamp(ball.place.x, -edge, edge);
        ball.place.y = std::max(ball.place.y, ball.radius);
        if (glm::distance(before, ball.place) < kStill) return;
    }
}

int BoardSketch::FindPartner(const Thing& ball) const {
    const auto found = std::ranges::find_if(_things, [&](const Thing& thing) {
        return thing.IsBall() && thing.tier == ball.tier && Gap(thing, ball) < kTouching;
    });
    return found == _things.end() ? -1 : int(found - _things.begin());
}

float BoardSketch::Merge(Thing& ball, int partner) {
    constexpr float kForAMerge = 2, kForItsSize = 0.3f, kForACrown = 8, kForAWantedBall = 25;
    const Thing other = _things[partner];
    _things.erase(_things.begin() + partner);
    ++ball.tier;
    ball.radius = RadiusOf(ball.tier);
    ball.place = {(ball.place.x + other.place.x) / 2, std::min(ball.place.y, other.place.y)};
    float joy = kForAMerge + kForItsSize * float(ball.tier);
    if (other.isWanted) joy += kForACrown;
    if (std::ranges::count(_wantedTiers, ball.tier)) joy += kForAWantedBall;
    return joy + Strike(ball, std::max(other.blast, ball.radius + kMergeReach));
}

float BoardSketch::Strike(const Thing& ball, float reach) {
    constexpr float kForAHit = 1, kForAWantedHit = 7;
    float joy = 0;
    for (Thing& thing : _things) {
        if (thing.hits == 0 || thing.hits >= kUnbreakable) continue;
        if (glm::distance(thing.place, ball.place) > reach + thing.radius) continue;
        --thing.hits;
        joy += thing.isWanted ? kForAWantedHit : kForAHit;
    }
    std::vector<Thing> broken;
    std::erase_if(_things, [&broken](const Thing& thing) {
        const bool isBroken = thing.hits == 0 && thing.tier == 0;
        if (isBroken) broken.push_back(thing);
        return isBroken;
    });
    for (const Thing& thing : broken)
        if (thing.blast > 0) joy += Strike(thing, thing.blast);
    return joy;
}

// Good neighbours are those that merge next, and what a merge there would strike; a big ball on a small one buries it.
float BoardSketch::Prospects(const Thing& ball) const {
    constexpr float kNear = 0.5f, kForHeight = 0.3f, kForAnEqual = 1.4f, kForANext = 1.2f, kForATarget = 1.6f;
    constexpr float kForBurying = 0.35f;
    float hope = -kForHeight * ball.place.y;
    for (const Thing& thing : _things) {
        if (Gap(thing, ball) > kNear) continue;
        if (!thing.IsBall()) {
            if (thing.isWanted) hope += kForATarget;
            continue;
        }
        const int step = std::abs(thing.tier - ball.tier);
        if (step == 0) hope += kForAnEqual;
        if (step == 1) hope += kForANext;
        if (step > 1 && ball.place.y > thing.place.y + thing.radius) hope -= kForBurying * float(step);
    }
    return hope;
}
