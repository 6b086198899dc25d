/*
 * Turns a running level into a flat list of circles and rods, and guesses on it where a dropped
 * ball rolls, what it merges with and what that breaks. The constructor reads the game once; from
 * then on the sketch works on its own numbers, with heights counted from the floor of the room. A
 * drop simulates the fall, merges for as long as an equal lies near, lets each merge strike what
 * is around it, and adds up a score. It leaves its ball in the sketch, so whoever compares several
 * places has to copy the sketch for each.
 */
#include "debug/trial/BoardSketch.h"

#include "core/util/Layers.h"
#include "engine/scene/World.h"
#include "layers/eaters/BallEaterDefs.h"
#include "layers/eaters/IBallEater.h"
#include "layers/fixtures/portals/Portal.h"
#include "layers/fixtures/portals/PortalsTemplate.h"
#include "layers/fixtures/walls/ShrinkingWall.h"
#include "layers/fixtures/walls/WallDefs.h"
#include "layers/fixtures/water/Water.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/making/PiecesManager.h"
#include "shooter/launcher/Shooter.h"

namespace {
constexpr float kHalfWidth = 3.7f, kLauncherHeight = 8.4f;
// A count of hits this high or higher marks what can't be broken: Strike passes it over and
// WantedHits doesn't count it.
constexpr int kUnbreakable = 1000;
constexpr float kMagnet = 0.3f;  // from how far off equals come together
constexpr float kMergeReach = 0.5f, kMouth = 0.5f;

// Between the two surfaces, not the middles, so it is negative where they overlap.
float Gap(const auto& thing, const auto& ball) {
    return glm::distance(thing.Nearest(ball.place), ball.place) - thing.radius - ball.radius;
}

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

// --- what is there

BoardSketch::BoardSketch(const LevelsBasedGameplay& level) {
    const Shooter& shooter = level.Shooter();
    // The launcher thus hangs at 8.4 and the floor lies at 0. This has to come before anything is
    // added, since InRoom subtracts it from every place.
    _floor = shooter.CurrentPiecePosition().y - kLauncherHeight;
    for (const Ref<Piece>& loaded : shooter.CurrentPieces())
        if (loaded) _ballSize = loaded->ScaleFactor();
    for (const GoalDefinition& goal : level.GoalsSystem().CurrentGoals())
        if (goal.GoalType() == GoalType::Reach && goal.Amount() > 0)
            _wantedTiers.push_back(goal.PieceDef().PieceValue().GetTierGlobal());
    // What is still in the shooter, disabled or inactive would only be in the way of the simulated
    // ball.
    for (const Piece* piece : level.PiecesManager().GameplayPieces())
        if (piece->Owner().IsActive() && !piece->PieceLogic().IsInShooter() && !piece->IsDisabled()) Add(level, *piece);
    AddFixtures();
}

// The shorter extent becomes the radius, and the rest of the longer one the reach to either side.
// Extents of 2 by 0.5 give a lying rod with radius 0.5 and reach 1.5, whose tips are again 2 from
// the middle. With equal extents the reach is zero and the thing is a circle.
BoardSketch::Thing BoardSketch::Outline(Collider& collider) const {
    const Vec3 extents = collider.Extents();
    const bool lies = extents.x > extents.y;
    const float radius = std::min(extents.x, extents.y), length = std::max(extents.x, extents.y) - radius;
    return {.place = InRoom(collider.WorldBounds().center),
            .radius = radius,
            .reach = Vec2(lies ? collider.Owner().Right() : collider.Owner().Up()) * length};
}

// Projects the point onto the rod and stops at its ends. With the middle at 0, a reach of (1.5, 0)
// and a point at (3, 1), the share is 4.5 / 2.25 = 2, cut to 1, so the answer is (1.5, 0). A
// circle has no reach to divide by and answers its middle.
Vec2 BoardSketch::Thing::Nearest(const Vec2& point) const {
    const float square = glm::dot(reach, reach);
    return square == 0 ? place : place + reach * std::clamp(glm::dot(point - place, reach) / square, -1.f, 1.f);
}

void BoardSketch::Add(const LevelsBasedGameplay& level, const Piece& piece) {
    Collider* collider = piece.PiecePhysics().PieceCollider()->Collider();
    if (!collider) return;  // it is made of others
    PieceLayer& shell = *piece.ActiveLayer();
    Thing thing = Outline(*collider);
    thing.isWanted = IsWanted(level, shell.LayerType()) || Helps(shell.LayerType());
    thing.blast = BlastOf(shell.LayerType());
    thing.isSticky = shell.LayerType() == PieceLayerTypes::StickyBoardWall;
    const bool isBall = shell.PiecePropertyMerge().IsAbleToMerge();
    // A ball inside a shell gets its tier too, but as long as the shell has hits left IsBall is
    // false and nothing merges with it.
    if (isBall || piece.PieceLayers().HasLayerByType(PieceLayerTypes::Merge))
        thing.tier = piece.PieceLogic().PieceTier();
    // The order of the cases matters: health comes from the definition where there is one, a ball
    // keeps 0 hits, and whatever is left over can't be broken.
    if (const auto* blocker = dynamic_cast<const PieceLayerBlockerDef*>(shell.PieceLayerDef()))
        thing.hits = blocker->Health();
    else if (const auto* wall = dynamic_cast<const PieceLayerDestructibleBoardWallDef*>(shell.PieceLayerDef()))
        thing.hits = shell.LayerType() == PieceLayerTypes::ShrinkingWall ? kUnbreakable : wall->Health();
    else if (!isBall)
        thing.hits = kUnbreakable;
    const auto* eater = dynamic_cast<const IBallEater*>(&shell);
    // A ball that an eater still takes is worth making, so its tier counts as wanted just like one
    // from a goal. A tier may be listed twice; Merge only asks whether it is there at all.
    if (const auto* menu = dynamic_cast<const PieceLayerBallEaterDefBase*>(shell.PieceLayerDef()); eater && menu)
        for (const PieceValue& value : menu->BallsToEat())
            if (eater->CanEatPiece(value)) _wantedTiers.push_back(value.GetTierGlobal());
    if (eater && thing.isWanted) _wantedMeals += eater->Lives();
    _things.push_back(thing);
}

void BoardSketch::AddFixtures() {
    constexpr float kRoomHeight = 8;
    // Judged by the middle of the thing, so that borders of rooms above and below stay out.
    const auto isInRoom = [](const Vec2& place) { return place.y > -1 && place.y < kRoomHeight; };
    for (Collider* collider : World::FindAll<Collider>()) {
        const int layer = collider->Owner().Layer();
        if (!collider->IsLive() || collider->IsTrigger() || (layer != Layers::BORDER_INT && layer != Layers::CHAIN_INT))
            continue;
        Thing thing = Outline(*collider);
        thing.hits = kUnbreakable;
        if (isInRoom(thing.place)) _things.push_back(thing);
    }
    for (const Portal* portal : World::FindAll<Portal>()) {
        // Each entry leads one way. The way back exists only if the other portal finds an exit of
        // its own.
        const auto* group = portal->Owner().GetComponentInParents<PortalsTemplate>();
        const Portal* exit = group ? group->FindExit(*portal) : nullptr;
        if (exit)
            _mouths.push_back({InRoom(portal->Owner().Position()), Vec2(portal->Owner().Up()),
                               InRoom(exit->Owner().Position()), Vec2(exit->Owner().Up())});
    }
    for (const ShrinkingWall* caterpillar : World::FindAll<ShrinkingWall>()) {
        constexpr int kHighest = 12;
        if (!caterpillar->IsEnabled()) continue;
        for (int tier = 1; tier < kHighest; ++tier)
            if (caterpillar->CanEatPiece(PieceValue::CreatePieceValueFromGlobalTier(tier)))
                _wantedTiers.push_back(tier);
    }
    for (const Water* water : World::FindAll<Water>()) {
        const Bounds pool = water->FilledBounds();
        if (water->FillAmount() > 0) _pools.emplace_back(InRoom(pool.Min()), InRoom(pool.Max()));
    }
}

// --- what a ball would do

float BoardSketch::RadiusOf(int tier) const { return (0.4f + 0.035f * float(std::min(tier, 11) - 1)) * _ballSize; }

// Changes nothing on the board, so Merges can ask without a copy. The start is pushed inside the
// walls first, as a big ball can't hang as far out as the launcher goes.
BoardSketch::Thing BoardSketch::Shoot(float x, int tier) const {
    constexpr float kSpeed = 8;
    Thing ball{.place = {x, kLauncherHeight}, .radius = RadiusOf(tier), .tier = tier};
    KeepInside(ball);
    RollDown(ball, kSpeed);
    return ball;
}

float BoardSketch::Drop(float x, int tier) {
    constexpr float kForALostPlace = 1;
    Thing ball = Shoot(x, tier);
    float joy = 0;
    // A merged ball has a new tier and a new place, so the search starts again after each merge.
    // It comes to an end because each merge takes one thing off the board.
    for (int partner; (partner = FindPartner(ball)) >= 0;) joy += Merge(ball, partner);
    // No merge leaves joy at exactly 0, since even the smallest one brings more than 2.
    if (joy == 0) joy -= kForALostPlace;
    // Before the ball joins the others, or it would find itself as an equal neighbour.
    joy += Prospects(ball);
    _things.push_back(ball);
    return joy;
}

bool BoardSketch::Merges(float x, int tier) const { return FindPartner(Shoot(x, tier)) >= 0; }

// Eaters count by their lives, the rest by their hits: an eater with 3 lives and two wanted
// blockers with 2 hits each make 7. What can't be broken is left out, or it would drown the sum.
int BoardSketch::WantedHits() const {
    int hits = _wantedMeals;
    for (const Thing& thing : _things)
        if (thing.isWanted && thing.hits < kUnbreakable) hits += thing.hits;
    return hits;
}

// Straight down to what it meets first, then as it bounces and rolls, until it lies still or comes near its equal.
void BoardSketch::RollDown(Thing& ball, float speed) const {
    constexpr float kGravity = 40, kStep = 1 / 60.f, kStill = 0.006f;
    constexpr int kLongestWay = 150, kPatience = 6;
    // Never higher than the ball is now, since FirstTouch also sees things above it.
    const float top = std::min(ball.place.y, FirstTouch(ball));
    // The free fall is skipped, and the speed at its end follows from v² = v0² + 2gh. From 8.4
    // down to 0.4 with a speed of 8 that is the root of 64 + 640, about 26.5.
    Vec2 velocity(0, -std::sqrt(speed * speed + 2 * kGravity * (ball.place.y - top)));
    ball.place.y = top;
    // At most 150 steps, or 2.5 seconds. The stillness has to last 6 steps in a row, because a
    // ball is also slow for a moment at the top of a bounce.
    for (int i = 0, still = 0; i < kLongestWay && still < kPatience; ++i) {
        if (FindPartner(ball) >= 0) return;
        const Vec2 before = ball.place;
        velocity.y -= kGravity * kStep;
        ball.place += velocity * kStep;
        if (!PushOut(ball, velocity)) return;
        Travel(ball);
        // Taken after Travel, so that a jump through a portal isn't mistaken for a push by the
        // wall. What KeepInside then changes gives the direction of the bounce, and without a
        // change there is nothing to normalize.
        const Vec2 pushed = ball.place;
        KeepInside(ball);
        if (pushed != ball.place) Bounce(velocity, glm::normalize(ball.place - pushed));
        still = glm::distance(before, ball.place) < kStill ? still + 1 : 0;
    }
}

// Expects a direction of length 1. It turns back a fifth of the speed into the surface and takes a
// twentieth off the speed along it: (3, -10) on a flat floor becomes (2.85, 2). A ball that is
// already leaving keeps its speed, or it would be pulled back.
void BoardSketch::Bounce(Vec2& velocity, const Vec2& away) {
    constexpr float kBounce = 0.2f, kRubbing = 0.05f;
    const float into = glm::dot(velocity, away);
    if (into >= 0) return;
    const Vec2 along = velocity - away * into;
    velocity = along * (1 - kRubbing) - away * (into * kBounce);
}

float BoardSketch::FirstTouch(const Thing& ball) const {
    float top = ball.radius;
    const auto touch = [&](const Vec2& place, const Vec2& reach, float radius) {
        const float aside = std::max(std::abs(place.x - ball.place.x) - std::abs(reach.x), 0.f),
                    near = radius + ball.radius;
        if (aside < near) top = std::max(top, place.y + std::abs(reach.y) + std::sqrt(near * near - aside * aside));
    };
    // An equal is made wider by the magnet's reach, so that the skipped part of the fall doesn't
    // carry the ball past a partner.
    for (const Thing& thing : _things)
        touch(thing.place, thing.reach, thing.radius + (thing.Equals(ball) ? kMagnet : 0));
    for (const Mouth& mouth : _mouths) touch(mouth.place, Vec2(0), kMouth);
    return top;
}

// Goes through the things once, one push after the other. If a push drives the ball into something
// that was already looked at, the next step of RollDown deals with it.
bool BoardSketch::PushOut(Thing& ball, Vec2& velocity) const {
    for (const Thing& thing : _things) {
        const Vec2 way = ball.place - thing.Nearest(ball.place);
        const float reach = thing.radius + ball.radius, distance = glm::length(way);
        if (distance >= reach) continue;
        // Before the push, so the ball stays where it touched and RollDown ends there.
        if (thing.isSticky) return false;
        // The lower limit avoids a division by zero when the ball's middle lies right on the
        // thing.
        const Vec2 away = way / std::max(distance, 0.01f);
        ball.place += away * (reach - distance);
        Bounce(velocity, away);
    }
    return true;
}

void BoardSketch::Travel(Thing& ball) const {
    constexpr float kThrow = 0.6f;
    for (const Mouth& mouth : _mouths) {
        const Vec2 way = ball.place - mouth.place;
        const float before = glm::dot(way, mouth.up);
        // Only from the front, once the ball's edge has reached the opening, and not more than 0.5
        // to the side of its middle.
        if (before < 0 || before > ball.radius || glm::length(way - mouth.up * before) > kMouth) continue;
        // Set down 0.6 further out than the ball's radius, so that a mouth at the exit doesn't
        // take it straight back in. The velocity stays as it was.
        ball.place = mouth.exit + mouth.exitUp * (ball.radius + kThrow);
        return;
    }
}

// Of the board, and above the water.
void BoardSketch::KeepInside(Thing& ball) const {
    const float edge = kHalfWidth - ball.radius;
    ball.place.x = std::clamp(ball.place.x, -edge, edge);
    ball.place.y = std::max(ball.place.y, ball.radius);
    // A ball floats with its middle on the surface. One that is below the bottom of the pool isn't
    // lifted.
    for (const auto& [least, most] : _pools)
        if (ball.place.x > least.x && ball.place.x < most.x && ball.place.y > least.y)
            ball.place.y = std::max(ball.place.y, most.y);
}

// Takes the first that fits, not the nearest. The index is good only until the list changes.
int BoardSketch::FindPartner(const Thing& ball) const {
    const auto found = std::ranges::find_if(_things, [&](const Thing& thing) {
        return thing.Equals(ball) && Gap(thing, ball) < kMagnet && !IsBetween(thing, ball);
    });
    return found == _things.end() ? -1 : int(found - _things.begin());
}

// Whether anything stands there.
bool BoardSketch::IsBetween(const Thing& one, const Thing& other) const {
    const Vec2 way = other.place - one.place;
    const float distance = glm::length(way), gap = distance - one.radius - other.radius;
    // Those that touch have nothing between them, and this also keeps a distance of zero out of
    // the division below.
    if (gap <= 0) return false;
    // Only the middle of the gap is tested. With two radii of 0.4 and a distance of 1 the gap is
    // 0.2, and the point lies 0.5 along the way.
    const Vec2 middle = one.place + way * ((one.radius + gap / 2) / distance);
    return std::ranges::any_of(_things, [&](const Thing& thing) {
        // Compared by address, so the first argument has to be the element of the list itself and
        // not a copy.
        return &thing != &one && glm::distance(thing.Nearest(middle), middle) < thing.radius;
    });
}

// They come together nearer to the upper one; the new ball strikes from there, and then falls.
float BoardSketch::Merge(Thing& ball, int partner) {
    constexpr float kFromTheUpper = 0.25f;
    constexpr float kForAMerge = 2, kForItsSize = 0.3f, kForACrown = 8, kForAWantedBall = 25;
    // A copy, because the next line removes the original and its blast and place are still needed.
    const Thing other = _things[partner];
    _things.erase(_things.begin() + partner);
    ++ball.tier;
    // Grows by 0.035 a tier, times the ball size: 0.4 for tier 1, 0.435 for tier 2, and no more
    // from tier 11 on, at 0.75.
    ball.radius = RadiusOf(ball.tier);
    const bool wasAbove = ball.place.y > other.place.y;
    // The same place whichever of the two is new: with one at height 2 and the other at 1, both
    // ways give 1.75.
    ball.place = glm::mix(ball.place, other.place, wasAbove ? kFromTheUpper : 1 - kFromTheUpper);
    float joy = kForAMerge + kForItsSize * float(ball.tier);
    if (other.isWanted) joy += kForACrown;
    if (std::ranges::count(_wantedTiers, ball.tier)) joy += kForAWantedBall;
    // Strikes before the ball falls on, so that what breaks here no longer holds it up.
    joy += Strike(ball, std::max(other.blast, ball.radius + kMergeReach));
    RollDown(ball, 0);
    return joy;
}

float BoardSketch::Strike(const Thing& ball, float reach) {
    constexpr float kForAHit = 1, kForAWantedHit = 7;
    float joy = 0;
    for (Thing& thing : _things) {
        // Skips balls, which have no hits to lose, and what can't be broken.
        if (thing.hits == 0 || thing.hits >= kUnbreakable) continue;
        if (glm::distance(thing.Nearest(ball.place), ball.place) > reach + thing.radius) continue;
        --thing.hits;
        joy += thing.isWanted ? kForAWantedHit : kForAHit;
    }
    std::vector<Thing> broken;
    // Taken out of the list before any of them strikes in turn, since the nested calls change the
    // list too and mustn't find the same thing again. A shell with a ball in it stays: at 0 hits
    // it has become a plain ball that can merge.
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
    // An equal within 0.3 has merged by now unless something stands between, so the reward for one
    // goes mostly to those a little further off. Lying low is better: a ball at 0.4 next to such
    // an equal gets 1.4 - 0.12 = 1.28.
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
        // Only when its middle is above the other's top. The step has no sign, so a small ball on
        // a big one costs the same; three tiers apart cost 1.05.
        if (step > 1 && ball.place.y > thing.place.y + thing.radius) hope -= kForBurying * float(step);
    }
    return hope;
}
