#pragma once
#include <memory>

struct NavGeometry;
class dtNavMesh;

// Finds where one can walk. It touches nothing else, so it may run beside the game; none where nobody can walk.
std::shared_ptr<dtNavMesh> BuildGround(const NavGeometry& geometry);
