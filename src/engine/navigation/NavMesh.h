#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/navigation/NavMeshData.h"

// The ground that walkers walk on now: the one registered last.
class NavMesh {
public:
    static void Register(NavMeshData& mesh);
    static void Unregister(NavMeshData& mesh);

    // The nearest point to stand on, none if there isn't any within the distance.
    static std::optional<Vec3> Nearest(const Vec3& point, float distance);
    static void FindPath(const Vec3& from, const Vec3& to, std::vector<Vec3>& corners);  // see NavMeshData

    static std::uint64_t Changes() { return _changes; }  // raised whenever the ground is another

    // Whether one more walker may look for its way in this frame: a new mesh sends hundreds of them.
    static bool TakeTurn() { return _turnsLeft-- > 0; }

    // --- for the engine
    static void BeginFrame();  // before components are called
    static void Close();

private:
    friend class NavMeshBuilder;
    static void TellChanged(const NavMeshData& mesh);

    static inline Ref<NavMeshData> _current;
    static inline std::uint64_t _changes = 0;
    static inline int _turnsLeft = 0;
};
