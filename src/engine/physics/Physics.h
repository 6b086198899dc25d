#pragma once
#include <initializer_list>
#include <optional>
#include <span>

#include "engine/physics/Contact.h"
#include "engine/physics/LayerMatrix.h"
#include "engine/physics/colliders/Collider.h"

struct ContactEvent;

struct RayHit {
    Collider* collider = nullptr;
    Vec3 point{0}, normal{0};
    float distance = 0;
};

enum class Triggers { Include, Ignore };

// The rules that hold for all bodies, and questions about where things are. Answers take in whatever was moved before.
class Physics {
public:
    static const Vec3& Gravity() { return _gravity; }
    static void SetGravity(const Vec3& gravity);
    static float SleepThreshold() { return _sleepThreshold; }  // energy per mass below which a body counts as quiet
    static void SetSleepThreshold(float energy) { _sleepThreshold = energy; }
    static int SolverIterations() { return _solverIterations; }
    static void SetSolverIterations(int iterations) { _solverIterations = iterations; }

    // Whether the game's steps move anything.
    static bool IsAutomatic() { return _isAutomatic; }
    static void SetAutomatic(bool isAutomatic) { _isAutomatic = isAutomatic; }

    // --- who meets whom
    static const LayerMatrix& Layers() { return _layers; }
    static std::uint32_t Mask(std::initializer_list<std::string_view> layerNames);
    static void IgnoreCollision(Collider& first, Collider& second,
                                bool ignore = true);  // for as long as the first lives
    static bool Meet(const Collider& a, const Collider& b);

    // --- casts never report a collider that they start in; the nearest hit comes first
    static constexpr std::uint32_t kAllLayers = ~0u;
    static std::optional<RayHit> RayCast(const Ray& ray, float length, std::uint32_t mask = kAllLayers,
                                         Triggers triggers = Triggers::Include);
    static void RayCastAll(const Ray& ray, float length, std::vector<RayHit>& hits, std::uint32_t mask = kAllLayers,
                           Triggers triggers = Triggers::Include);
    static std::optional<RayHit> SphereCast(const Ray& ray, float radius, float length, std::uint32_t mask = kAllLayers,
                                            Triggers triggers = Triggers::Include);

    // --- overlaps fill the caller's buffer, oldest collider first, and answer how many they wrote
    static int OverlapSphere(const Vec3& center, float radius, std::span<Collider*> found,
                             std::uint32_t mask = kAllLayers, Triggers triggers = Triggers::Include);
    static int OverlapCapsule(const Vec3& from, const Vec3& to, float radius, std::span<Collider*> found,
                              std::uint32_t mask = kAllLayers, Triggers triggers = Triggers::Include);

    // The same for one collider that is known to be near.
    static bool OverlapsSphere(Collider& collider, const Vec3& center, float radius);

    // --- for the frame loop
    static void Open();  // reads which layers meet
    static void Step();
    static void Close();

private:
    friend class PhysicsWorld;

    static void Tell(const ContactEvent& event);
    static void TellSide(const ContactEvent& event, Collider& self, Collider& other, const Vec3& velocity);
    static bool Touches(PhysicsWorld& world, Collider& collider, const Vec3& from, const Vec3& to, float radius);

    static inline Vec3 _gravity{0, -40, 0};
    static inline float _sleepThreshold = 0.05f;
    static inline int _solverIterations = 30;
    static inline bool _isAutomatic = true;
    static inline LayerMatrix _layers;
};
