#pragma once
#include "engine/render/Material.h"
#include "engine/tasks/Routine.h"

// Lets the light around the pieces pulse that a booster would hit.
class HighlightPiecesManager : public Component {
public:
    void StartHighlight();
    void StopHighlight();
    Material* HighlightMaterial() const { return _highlightMaterial.Get(); }

    FIELDS(_highlightMaterial)

protected:
    void OnDisable() override;

private:
    Routine UpdateEffect();
    void SetStrength(float strength);

    Link<Material> _highlightMaterial;
    Routine _coroutine;
    bool _active = false;
};
