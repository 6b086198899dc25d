#pragma once
#include <memory>

#include "engine/navigation/NavMeshData.h"
#include "engine/navigation/NavSource.h"
#include "engine/scene/SceneObject.h"

class MeshRenderer;

// People can walk on the mesh of this object.
class NavMeshSourceTag : public Component {
public:
    static void Collect(std::vector<NavSource>& sources);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static inline std::vector<Link<MeshRenderer>> m_Meshes;
    Link<MeshRenderer> _mesh;
};

// The ground on which people walk through the city, made anew whenever the city has changed.
class NavigationSystem : public Component {
public:
    void UpdateNavMesh(bool asyncUpdate);  // else it is there when the call returns

    FIELDS(m_Size)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Bounds QuantizedBounds() const;

    Vec3 m_Size{80, 20, 80};
    std::unique_ptr<NavMeshData> m_NavMesh;
    std::vector<NavSource> m_Sources;
};
