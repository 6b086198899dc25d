#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

class dtNavMesh;
class dtNavMeshQuery;

// The ground that can be walked on, once it is built. Owned by whoever has it built; registered with NavMesh, walkers
// use it.
class NavMeshData : public Object {
public:
    NavMeshData() = default;

    bool IsEmpty() const { return !_query; }

    std::optional<Vec3> Nearest(const Vec3& point, float distance) const;

    // The corners of the way, both ends included. A goal that can't be reached is approached as far as possible; none
    // if an end isn't on the mesh.
    void FindPath(const Vec3& from, const Vec3& to, std::vector<Vec3>& corners) const;

private:
    friend class NavMeshBuilder;
    void Take(std::shared_ptr<dtNavMesh> ground);  // none where nobody can walk

    std::shared_ptr<dtNavMesh> _ground;
    std::shared_ptr<dtNavMeshQuery> _query;
    int _asked = 0, _taken = 0;  // builds
};
