#pragma once
#include "city/grid/CityEntity.h"
#include "engine/render/Material.h"
#include "engine/render/surfaces/Mesh.h"

class CameraCulling;

// A cloud over land that the city hasn't reached: balls of vapour that drift and breathe.
class CloudTile : public Component {
public:
    Vec3 SpawnBoxSize() const { return spawnBox * 2.f; }  // in cells it is as large as that
    void Part();                                          // drifts asunder and is gone

    FIELDS(culling, mesh, material, spawnBox, scaleRange, particleCount, positionSpeed, positionAmount, scaleSpeed,
           scaleAmount)

protected:
    void OnEnable() override { _parted = 0; }
    void Start() override;
    void Update() override;

private:
    struct CloudParticle {
        float seed = 0;
        Vec3 position{0}, scale{1};
    };

    Link<CameraCulling> culling;
    Link<Mesh> mesh;
    Link<Material> material;
    Vec3 spawnBox{0};
    Vec2 scaleRange{1};
    int particleCount = 0;
    float positionSpeed = 0.05f, positionAmount = 2;
    float scaleSpeed = 0.05f, scaleAmount = 0.3f;
    std::vector<CloudParticle> particles;
    float _parted = 0;  // 1: nothing is left
};

class Cloud : public ICityEntity {
public:
    explicit Cloud(SceneObject& object) : gameObject(&object) {}

    void Destroy() override {
        if (gameObject) gameObject->Destroy();
    }
    void SetActive(bool active) override;
    bool isActive() const override { return _isActive; }

private:
    Ref<SceneObject> gameObject;
    bool _isActive = true;
};
