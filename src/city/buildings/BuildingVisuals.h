#pragma once
#include "city/grid/CityEntity.h"
#include "engine/render/Drawable.h"
#include "engine/streams/Reactive.h"

class Animator;
class BuildingAnimatorController;

// A building as it is seen. It is there only while the camera sees its place.
class BuildingVisuals : public Component, public ICityEntity {
public:
    void Init();
    ::BuildingAnimatorController& BuildingAnimatorController() const { return *buildingAnimatorController; }
    Reactive<bool>& IsInBuildMode() { return _isInBuildMode; }  // it is carried about, and not built yet

    void SetCarried(bool isCarried);  // by a finger, above everything else

    void SetVisible(bool visible);
    void Destroy() override { Owner().Destroy(); }
    void SetActive(bool active) override { Owner().SetActive(active); }
    bool isActive() const override { return Owner().IsActiveSelf(); }

    FIELDS(buildingAnimatorController)

protected:
    void Awake() override;

private:
    Link<::BuildingAnimatorController> buildingAnimatorController;
    Reactive<bool> _isInBuildMode;
    bool _isCarried = false;
    std::vector<Ref<Animator>> animators;
    std::vector<Ref<Drawable>> renderers;
};
