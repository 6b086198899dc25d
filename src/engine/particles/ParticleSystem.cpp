/*
 * Throws particles, moves them and draws them as flat pictures. AdvanceAll steps the enabled
 * systems that still emit or have particles in the air; for each, Advance moves the old particles,
 * drops the dead, lets Emit work out how many are due and then renews the bounds. Emit hands that
 * number to Throw, which draws the chances of each particle and has Place set its start and
 * velocity. Play resets the clock, the debts and the chance that those steps use up. Particles are
 * kept in the space of the object if isLocal is set and in the world otherwise, so placing,
 * moving, measuring and drawing must all follow that flag.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/render/Painter.h"
#include "engine/scene/LiveList.h"

REGISTER_COMPONENT(ParticleSystem);

namespace {
LiveList<ParticleSystem>& LiveSystems() {
    static LiveList<ParticleSystem> live;
    return live;
}
}  // namespace

void ParticleSystem::AdvanceAll() {
    LiveSystems().Each([](ParticleSystem& system) {
        // A stopped system is stepped until its last particle has died. In the frame in which Play
        // was called the step is 0, so the time before the call isn't counted, yet a burst at time
        // 0 without delay is already thrown.
        if (system._isEmitting || !system._particles.empty())
            system.Advance(system._startFrame == Clock::Frame() ? 0 : Clock::Delta());
    });
}

// --- playing

void ParticleSystem::OnEnable() {
    Drawable::OnEnable();
    LiveSystems().Add(*this);
    // Alone, because each system further down has its own playsAtStart and decides in its own
    // OnEnable.
    if (playsAtStart) Play(Alone);
}

void ParticleSystem::OnDisable() {
    Drawable::OnDisable();
    LiveSystems().Remove(*this);
    Stop(Alone);
    Clear(Alone);
}

template <class Call>
void ParticleSystem::ForEach(Which which, Call call) const {
    // The const_cast lets the const IsPlaying share this walk with the calls that change
    // something.
    if (which == Alone) return call(const_cast<ParticleSystem&>(*this));
    for (ParticleSystem* system : Owner().GetComponentsWithin<ParticleSystem>()) call(*system);
}

// Its chance comes from when and where it plays: two at once differ, and a game played again looks the same.
void ParticleSystem::Play(Which which) {
    ForEach(which, [](ParticleSystem& system) {
        system._isEmitting = true;
        // Below zero the delay is still running: with a delay of 0.5 the clock starts at -0.5, and
        // Emit throws nothing until it reaches 0.
        system._time = -system.settings.delay;
        system._owed = 0;
        system._nextBurst = 0;
        system._startFrame = Clock::Frame();
        const Vec3 place = system.Owner().Position() * 1000.f;
        // The place counts in whole thousandths of a unit, and z takes no part. The products are
        // unsigned, so they may wrap around.
        system._chance = std::uint32_t(int(place.x)) * 73856093u ^ std::uint32_t(int(place.y)) * 19349663u ^
                         std::uint32_t(Clock::Frame()) * 83492791u;
    });
}

void ParticleSystem::Stop(Which which) {
    ForEach(which, [](ParticleSystem& system) { system._isEmitting = false; });
}

void ParticleSystem::Clear(Which which) {
    ForEach(which, [](ParticleSystem& system) { system._particles.clear(); });
}

bool ParticleSystem::IsPlaying(Which which) const {
    bool isPlaying = false;
    ForEach(which, [&](const ParticleSystem& s) { isPlaying |= s._isEmitting || !s._particles.empty(); });
    return isPlaying;
}

// Steps the state, then mixes its bits into a word of which the upper 24 are kept. A float holds
// 24 bits exactly, so the result is at least 0 and always below 1, which the choice of a sprite in
// Throw relies on.
float ParticleSystem::Chance() {
    _chance = _chance * 747796405u + 2891336453u;
    const std::uint32_t word = ((_chance >> ((_chance >> 28) + 4)) ^ _chance) * 277803737u;
    return float((word >> 22 ^ word) >> 8) * 0x1p-24f;
}

// A scale of (2, -4) counts as 3: mirroring doesn't matter, and z is left out.
float ParticleSystem::WorldSize() const {
    const Vec3 scale = Owner().WorldScale();
    return (std::abs(scale.x) + std::abs(scale.y)) / 2;
}

// --- throwing

void ParticleSystem::Advance(float seconds) {
    // New particles come after the move and the clearing away, so they are first seen at their
    // starting point with age 0. The bounds come last to take them in.
    for (Particle& particle : _particles) Move(particle, seconds);
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (_isEmitting) Emit(seconds);
    UpdateBounds();
}

void ParticleSystem::Emit(float seconds) {
    // Time spent in the delay earns nothing. From -0.1 with a step of 0.3 the clock reaches 0.2,
    // and a rate of 10 gives 2 particles, not 3.
    const float before = std::max(_time, 0.f);
    _time += seconds;
    if (_time < 0) return;
    const bool isOver = _time >= settings.duration;
    const float end = isOver ? settings.duration : _time;

    // Fractions are carried over: a rate of 30 and a step of 0.05 make 1.5, so one is thrown and
    // 0.5 stays owed. The 0.001 makes up for rounding just below a whole number; what it gives too
    // early leaves the debt slightly negative.
    _owed += settings.rate * std::max(end - before, 0.f);
    int count = int(_owed + 0.001f);
    _owed -= float(count);
    // Bursts have to be sorted by time, since the search ends at the first one that isn't due.
    for (; _nextBurst < settings.bursts.size() && settings.bursts[_nextBurst].x <= end; ++_nextBurst)
        count += int(settings.bursts[_nextBurst].y);
    Throw(count);

    if (!isOver) return;
    _isEmitting = settings.isLooping;
    _nextBurst = 0;
    // A loop keeps what it ran over: with a duration of 1, a clock at 1.1 goes on from 0.1. A
    // duration of 0 is kept away from fmod, which would give NaN.
    _time = settings.duration > 0 ? std::fmod(_time, settings.duration) : 0;
}

void ParticleSystem::Throw(int count) {
    if (!emits) return;
    // If most was lowered while playing, room can be negative, and the loop doesn't run. What
    // finds no room is dropped, not thrown later.
    const int room = settings.most - int(_particles.size());
    for (int i = 0; i < std::min(count, room); ++i) {
        Particle particle{};
        particle.chance = Chance();
        // The lower limit also keeps Draw from dividing by a lifetime of 0.
        particle.lifetime = std::max(Between(settings.lifetime), 0.01f);
        particle.size = Between(settings.size);
        particle.rotation = Between(settings.rotation);
        particle.spin = Between(settings.spin);
        particle.flutter = Between(settings.flutter);
        particle.color = settings.startColor.Evaluate(Chance());
        if (!settings.sprites.empty())
            particle.sprite = settings.sprites[std::size_t(Chance() * float(settings.sprites.size()))].Get();
        // Each gets a random spot in its own slice: the second of 4 lands between 0.25 and 0.5.
        Place(particle, (float(i) + Chance()) / float(count));
        _particles.push_back(particle);
    }
}

// Those that start together share the way around evenly.
void ParticleSystem::Place(Particle& particle, float around) {
    // The root spreads them evenly over a disc: half the radius encloses a quarter of the area,
    // and a chance of 0.25 gives just that half.
    const float depth = settings.isHollow ? 1 : std::sqrt(Chance());
    // The angle is centered on up: with 90 degrees, 0 leads to -45, 0.5 straight up and 1 to 45.
    const float turn = glm::radians((around - 0.5f) * settings.angle);
    Vec3 direction(std::sin(turn), std::cos(turn), 0), start(0);
    switch (settings.shape) {
        case ParticleShape::Circle: start = direction * settings.radius * depth; break;
        case ParticleShape::Sphere: {
            // An even choice of height gives an even spread over the surface of a ball, without
            // crowding at the poles.
            const float height = 1 - 2 * Chance(), around = 2 * kPi * Chance(), out = std::sqrt(1 - height * height);
            direction = {out * std::cos(around), height, out * std::sin(around)};
            start = direction * settings.radius * depth;
            break;
        }
        case ParticleShape::Cone: start.x = (2 * Chance() - 1) * settings.radius; break;
        case ParticleShape::Box:
            start = (Vec3(Chance(), Chance(), Chance()) - 0.5f) * settings.box;
            direction = {0, 1, 0};
            break;
    }
    particle.position = start;
    particle.velocity = direction * Between(settings.speed);
    // World particles are converted once, here at birth, and no longer follow the object. Local
    // ones stay as they are, and Draw converts them each time.
    if (settings.isLocal) return;
    particle.position = TransformPoint(Owner().LocalToWorld(), particle.position);
    particle.velocity = TransformDirection(Owner().LocalToWorld(), particle.velocity);
    particle.size *= WorldSize();
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
    const float unit = settings.isLocal ? 1 : WorldSize();
    particle.age += seconds;
    particle.velocity.y -= settings.gravity * unit * seconds;
    if (settings.noise != 0) {
        // Each particle's chance shifts it to another part of the pattern, so neighbors aren't
        // pushed in step. A larger noiseSize makes the swirls wider.
        const Vec3 p = particle.position / (settings.noiseSize * unit) + particle.chance * 7;
        const Vec3 push(std::sin(p.y * 2.1f + particle.age * 1.3f) + std::sin(p.y * 4.7f + 1.7f),
                        std::cos(p.x * 1.9f - particle.age * 1.1f) + std::sin(p.x * 5.3f + 0.6f), 0);
        particle.velocity += push * (settings.noise * unit * seconds);
    }
    // The exponential makes the loss independent of the frame rate: two half steps slow a particle
    // as much as one whole step. A drag of 1 leaves about 37% of the speed after a second.
    particle.velocity *= std::exp(-settings.drag * seconds);
    particle.position += particle.velocity * seconds;
    particle.rotation += particle.spin * seconds;
}

void ParticleSystem::UpdateBounds() {
    if (_particles.empty()) {
        _bounds = {Owner().Position(), Vec3(0)};
        return;
    }
    Vec3 least = _particles[0].position, most = least;
    float largest = 0;
    for (const Particle& particle : _particles) {
        least = glm::min(least, particle.position);
        most = glm::max(most, particle.position);
        // One margin serves for all: the largest size plus the length that stretching adds.
        largest = std::max(largest, particle.size + glm::length(particle.velocity) * settings.stretch);
    }
    _bounds = Bounds::FromCorners(least - largest, most + largest);
    if (settings.isLocal) _bounds = _bounds.Transformed(Owner().LocalToWorld());
}

// --- drawing

// Each one faces the camera; a spark lies along its way.
void ParticleSystem::Draw(const View& view) {
    const Mat4& place = Owner().LocalToWorld();
    // The reverse of Move: world particles took on the object's scale in Place, local ones get it
    // here.
    const float unit = settings.isLocal ? WorldSize() : 1;
    for (const Particle& particle : _particles) {
        const float share = particle.age / particle.lifetime;
        float height = particle.size * unit * settings.sizeOverLife.Evaluate(share);
        float width = height * settings.width;
        // Seen edge on, at 90 degrees, the width is 0; beyond that it turns negative and shows the
        // picture mirrored.
        if (particle.flutter != 0) width *= std::cos(glm::radians(particle.flutter * particle.age));

        const Vec3 position = settings.isLocal ? TransformPoint(place, particle.position) : particle.position;
        float turn = glm::radians(particle.rotation);
        if (settings.stretch > 0) {
            const Vec3 way = settings.isLocal ? TransformDirection(place, particle.velocity) : particle.velocity;
            // Only the motion across the screen counts, so a spark that flies straight at the
            // viewer isn't lengthened.
            const Vec2 onScreen(glm::dot(way, view.right), glm::dot(way, view.up));
            // Replaces the particle's own rotation. For a way to the right, (1, 0), the turn is
            // -90 degrees, which makes the picture's up point right.
            turn = std::atan2(-onScreen.x, onScreen.y);
            height += glm::length(onScreen) * settings.stretch;
        }
        const Vec3 right = view.right * std::cos(turn) + view.up * std::sin(turn);
        const Vec3 up = view.up * std::cos(turn) - view.right * std::sin(turn);
        const Mat4 facing(Vec4(right * width, 0), Vec4(up * height, 0), Vec4(view.forward, 0), Vec4(position, 1));
        Painter::Draw(facing, {.sprite = particle.sprite,
                               .rect = {-0.5f, -0.5f, 1, 1},
                               .color = particle.color * settings.colorOverLife.Evaluate(share),
                               .glow = settings.glow,
                               .material = SharedMaterial()});
    }
}
