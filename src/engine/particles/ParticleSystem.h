#pragma once
#include "engine/particles/ParticleSettings.h"
#include "engine/render/Drawable.h"

// Sparks, smoke, confetti: many small pictures that one object throws into the air. Its chance is its own, so that
// effects never change the course of the game.
class ParticleSystem : public Drawable {
public:
    ParticleSettings settings;  // may change while it plays
    bool playsAtStart = true;   // whenever its object becomes active
    bool emits = true;          // without it the time runs on, but nothing is thrown

    enum Which { Alone, WithChildren };
    void Play(Which which);  // from the start; what is in the air stays there
    void Stop(Which which);  // throws no more
    void Clear(Which which);
    bool IsPlaying(Which which) const;  // until the last particle is gone
    void Play() { Play(WithChildren); }
    void Stop() { Stop(WithChildren); }
    void Clear() { Clear(WithChildren); }
    bool IsPlaying() const { return IsPlaying(WithChildren); }

    std::size_t Count() const { return _particles.size(); }

    void Advance(float seconds);
    static void AdvanceAll();  // by the frame loop

    Bounds WorldBounds() const override { return _bounds; }
    void Draw(const View& view) override;

    FIELDS_OF(Drawable, settings, emits, playsAtStart)
    METHODS(Play, Stop, Clear)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Particle {
        Vec3 position, velocity;
        float age, lifetime, size;
        float rotation, spin, flutter;
        float chance;  // its own, for all that differs between particles
        Color color;
        Sprite* sprite;
    };

    template <class Call>
    void ForEach(Which which, Call call) const;
    float Chance();
    float Between(const Vec2& range) { return range.x + (range.y - range.x) * Chance(); }

    void Emit(float seconds);
    void Throw(int count);
    void Place(Particle& particle, float around);
    void Move(Particle& particle, float seconds) const;
    void UpdateBounds();
    float WorldSize() const;

    std::vector<Particle> _particles;
    Bounds _bounds;
    float _time = 0, _owed = 0;  // parts of a particle that the rate hasn't given yet
    std::size_t _nextBurst = 0;
    bool _isEmitting = false;
    std::int64_t _startFrame = -1;
    std::uint32_t _chance = 1;
};
