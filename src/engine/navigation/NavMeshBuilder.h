#pragma once
#include <span>

#include "engine/navigation/NavMeshData.h"
#include "engine/navigation/NavSource.h"

// A build in the background, to be asked whether it is over.
struct NavBuild {
    bool isDone = false;
};

// Makes navigation meshes from what lies inside a box, at once or beside the game. Until a new mesh is ready, walkers
// keep the old one; of several builds of one mesh the latest wins. Without a window a build is over on the next frame.
class NavMeshBuilder {
public:
    static void Update(NavMeshData& mesh, std::span<const NavSource> sources, const Bounds& box,
                       const NavSettings& settings = {});
    static std::shared_ptr<const NavBuild> UpdateInBackground(NavMeshData& mesh, std::span<const NavSource> sources,
                                                              const Bounds& box, const NavSettings& settings = {});

private:
    friend class NavMesh;
    static void Poll();  // hands over what is ready
    static void Close();
};
