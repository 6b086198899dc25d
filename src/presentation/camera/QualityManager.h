#pragma once
#include "engine/scene/SceneObject.h"

// Knows whether the device is a weak one, which then draws half as often.
class QualityManager : public Component {
public:
    static bool LowPerformance() { return Decision(); }
    static bool IsLow(std::int64_t memoryInMegabytes) { return memoryInMegabytes <= 2048; }

    FIELDS()

protected:
    void Awake() override;

private:
    static bool& Decision();  // made when first asked for: saved settings are there before any scene
};
