#pragma once
#include "city/grid/CityEntity.h"

class BuildingAnimatorController;

// A building as it is seen. It is there only while the camera sees its place.
class BuildingVisuals : public Component, public ICityEntity {
public:
    void Init();
    ::BuildingAnimatorController& BuildingAnimatorController() const;
    Reactive<bool>& IsInBuildMode();  // it is carried about, and not built yet

    void SetVisible(bool visible);
    void Destroy() override;
    void SetActive(bool active) override;
    bool isActive() const override;
};
