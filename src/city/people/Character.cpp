#include "city/people/Character.h"

#include "city/people/CharacterAnimationController.h"
#include "city/people/CharacterSettings.h"
#include "city/walking/DestinationSource.h"
#include "core/util/ListExtensions.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/render/Camera.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_ASSET(CharacterSettings);
REGISTER_COMPONENT(Character);

namespace {
// One sound for all who come together.
void PlaySpawnSound() {
    static std::int64_t lastFrame = -1;
    if (std::exchange(lastFrame, Clock::Frame()) != Clock::Frame()) SoundsSystem::Play(SoundIds::MetaSpawnCitizen);
}
}  // namespace

// --- his state

void Character::Awake() {
    _agent = Owner().GetComponent<NavAgent>();
    _agent->SetSpeed(settings->moveSpeed - Random::Range(-settings->moveSpeedOffset, settings->moveSpeedOffset));
    _stateChanges = _state.Subscribe([this](CharacterState state) { OnStateChanged(state); });
}

void Character::OnDisable() { _agent->SetEnabled(false); }

void Character::OnStateChanged(CharacterState state) {
    _agent->SetMovesObject(state != CharacterState::Animate && state != CharacterState::Spawn);
    switch (state) {
        case CharacterState::Idle:
        case CharacterState::Waiting: return animationController->Idle();
        case CharacterState::Walking: return WalkAnimation();
        case CharacterState::Spawn: return animationController->Spawn();
        case CharacterState::Animate: return;
    }
}

void Character::WalkAnimation() { animationController->Walk(); }

void Character::ShowModel(bool show) { animationController->Animator().Owner().SetActive(show); }

void Character::BeginAnew() {
    _course.Stop();
    _placing.Stop();
    _isSettingOff = false;
    _wavesUntil = 0;
    ShowModel(true);
}

// --- coming

// Half of them walk at once, so that the streets are never still.
void Character::Init(Source source, bool animated, bool isInTownhall, const Vec3& spawnOffset, float gridSize) {
    _source = std::move(source);
    _spawnOffset = spawnOffset;
    _gridSize = gridSize;
    _isInTownhall = isInTownhall;
    CanShowEmoji = false;
    BubbleText.clear();
    _bubbleDelegate = nullptr;
    const float delay = DrawDelay();
    _nextMoveTime = Random::Range(0, 100) < 50 ? 0 : delay;
    _state.Set(CharacterState::Idle);

    if (isInTownhall)
        _placing = FindPlaceAtTownhall(animated);
    else
        StandOnGround();
    if (animated) _course = Appear();
}

std::optional<Vec3> Character::GroundNear(const Vec3& point) const {
    return NavMesh::Nearest(point, _isInTownhall ? kMaxDistanceSamplePositionTownHall : kMaxDistanceSamplePositionCity);
}

bool Character::StandOnGround() {
    const auto ground = GroundNear(Owner().Position());
    if (!ground) return false;
    Owner().SetPosition(*ground);
    _agent->SetEnabled(true);
    return true;
}

// The plaza may not be walkable yet, and parts of it never are. Nobody is seen before he stands somewhere.
Routine Character::FindPlaceAtTownhall(bool animated) {
    constexpr int kTries = 100;
    ShowModel(false);
    for (int i = 0; i < kTries; ++i) {
        if (StandOnGround()) {
            if (!animated) ShowModel(true);
            co_return;
        }
        Owner().SetPosition(_source->NextPosition(_spawnOffset, _gridSize));
        co_await NextFrame();
    }
}

Routine Character::Appear() {
    constexpr float kYaw = 135, kUnseen = 0.5f, kCheers = 2;
    PlaySpawnSound();
    _state.Set(CharacterState::Animate);
    Owner().SetRotation(Euler(0, kYaw, 0));
    ShowModel(false);
    if (_isInTownhall && spawnFx) Instantiate(*spawnFx, Owner().Position(), kNoRotation, Owner().Parent());
    co_await Seconds(kUnseen);
    ShowModel(true);
    _state.Set(CharacterState::Spawn);
    co_await Seconds(kCheers);
    _state.Set(CharacterState::Idle);
}

// --- walking

void Character::Update() {
    if (_wavesUntil > 0 && Clock::Now() >= _wavesUntil) {
        _wavesUntil = 0;
        _state.Set(_beforeWaving);
    }
    if (_isSettingOff) return SetOff();
    const CharacterState state = _state.Get();
    if (state != CharacterState::Idle && state != CharacterState::Walking) return;
    if (!_agent->IsOnMesh()) return _agent->SetEnabled(true);
    if (state == CharacterState::Idle)
        WaitForNextMove();
    else if (HasArrived())
        Arrive();
}

void Character::WaitForNextMove() {
    _nextMoveTime -= Clock::Delta();
    if (_nextMoveTime > 0) return;
    const auto ground = GroundNear(_source->NextPosition(_spawnOffset, 0));
    if (!ground) {
        _nextMoveTime = DrawDelay();
        return;
    }
    _agent->SetDestination(*ground);
    _isSettingOff = true;
    _nextLook = 0;
}

void Character::SetOff() {
    if (Clock::Now() < _nextLook) return;
    _isSettingOff = _agent->IsPathPending();
    _nextLook = Clock::Now() + 1;
    _state.Set(_isSettingOff ? CharacterState::Waiting : CharacterState::Walking);
}

bool Character::HasArrived() const {
    constexpr float kRounding = 0.001f;
    return !_agent->IsPathPending() && _agent->RemainingDistance() <= _agent->StoppingDistance() + kRounding;
}

void Character::Arrive() {
    _nextMoveTime = DrawDelay();
    _state.Set(CharacterState::Idle);
    if (const Callback done = std::exchange(_nextMoveDone, nullptr)) done();
}

float Character::DrawDelay() const { return Random::Range(settings->walkDelayMin, settings->walkDelayMax); }

void Character::SetDestination(Source source, float moveTime, Callback nextMoveDone) {
    BeginAnew();
    _source = std::move(source);
    _nextMoveTime = moveTime;
    _nextMoveDone = std::move(nextMoveDone);
    _state.Set(CharacterState::Idle);
}

// --- moments

void Character::PlayHouseAnimation(const Vec3& pos, Callback callback) {
    BeginAnew();
    PlaySpawnSound();
    _state.Set(CharacterState::Spawn);
    _course = FlyIntoHouse(pos, std::move(callback));
}

Routine Character::FlyIntoHouse(Vec3 house, Callback callback) {
    constexpr float kHeight = 5, kSizeInTheSky = 2, kSettlesIn = 1.5f;
    Tween::MoveTo(Owner(), house + Vec3(0, kHeight, 0) + Random::InsideUnitSphere(), _goingToSkyAnimTime);
    Tween::ScaleTo(Owner(), Vec3(kSizeInTheSky), _goingToSkyAnimTime);
    co_await Seconds(_delayBetweenSkyNBuilding);
    Tween::MoveTo(Owner(), house, _goingToBuildingAnimTime).With(Ease::InQuad);
    Tween::ScaleTo(Owner(), Vec3(0), _goingToBuildingAnimTime).With(Ease::InQuad);
    co_await Seconds(kSettlesIn);
    if (callback) callback();
    Owner().Destroy();
}

void Character::AnimateHappyWalk(Source newSource, float moveTime) {
    BeginAnew();
    _state.Set(CharacterState::Animate);
    _course = CheerAndRun(std::move(newSource), moveTime);
}

Routine Character::CheerAndRun(Source newSource, float moveTime) {
    animationController->Spawn();
    co_await Seconds(moveTime);
    animationController->WalkHappy();
    SetDestination(std::move(newSource), 0, {});
}

bool Character::CanGreet() const {
    const bool isFree = State() == CharacterState::Idle || State() == CharacterState::Walking;
    return isFree && !_isSettingOff && _agent->IsOnMesh() && Clock::Now() >= _nextGreeting;
}

void Character::Greet(const Character& other) {
    constexpr float kWaves = 2, kUntilNext = 12;
    _wavesUntil = Clock::Now() + kWaves;
    _nextGreeting = Clock::Now() + kUntilNext;
    _beforeWaving = State();
    _state.Set(CharacterState::Animate);
    const Vec3 way = other.Owner().Position() - Owner().Position();
    Owner().SetRotation(Euler(0, glm::degrees(std::atan2(way.x, way.z)), 0));
    animationController->Wait();
}

// --- his bubble

bool Character::IsVisible(const Vec3& cameraCenter, float limit) const {
    const Vec3 away = Owner().Position() - cameraCenter;
    return glm::dot(away, away) < limit;
}

Sprite* Character::GetBubbleImage() const {
    const auto& sad = settings->PopupSadImages();
    const bool isSad = _isInTownhall && !sad.empty() && Random::Range(0, 2) != 0;
    return ListExtensions::GetRandomObject(isSad ? sad : settings->PopupHappyImages()).Get();
}
