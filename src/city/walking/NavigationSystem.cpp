#include "city/walking/NavigationSystem.h"

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshBuilder.h"
#include "engine/render/drawables/MeshRenderer.h"

REGISTER_COMPONENT(NavMeshSourceTag);
REGISTER_COMPONENT(NavigationSystem);

// --- what can be walked on

void NavMeshSourceTag::OnEnable() {
    _mesh = Owner().GetComponent<MeshRenderer>();
    if (_mesh) m_Meshes.push_back(_mesh);
}

void NavMeshSourceTag::OnDisable() { std::erase(m_Meshes, _mesh); }

void NavMeshSourceTag::Collect(std::vector<NavSource>& sources) {
    sources.clear();
    for (const auto& mesh : m_Meshes)
        if (mesh && mesh->GetMesh())
            sources.push_back({.mesh = mesh->GetMesh(), .place = mesh->Owner().LocalToWorld()});
}

// --- the ground

void NavigationSystem::OnEnable() {
    m_NavMesh = std::make_unique<NavMeshData>();
    NavMesh::Register(*m_NavMesh);
    UpdateNavMesh(false);
}

void NavigationSystem::OnDisable() { NavMesh::Unregister(*m_NavMesh); }

void NavigationSystem::UpdateNavMesh(bool asyncUpdate) {
    constexpr NavSettings kPeople{.radius = 0.1f, .grain = 0.1f};
    NavMeshSourceTag::Collect(m_Sources);
    if (asyncUpdate)
        NavMeshBuilder::UpdateInBackground(*m_NavMesh, m_Sources, QuantizedBounds(), kPeople);
    else
        NavMeshBuilder::Update(*m_NavMesh, m_Sources, QuantizedBounds(), kPeople);
}

// A small move of this object doesn't shift it.
Bounds NavigationSystem::QuantizedBounds() const {
    const Vec3 step = m_Size * 0.1f;
    return {step * glm::floor(Owner().Position() / step), m_Size / 2.f};
}
