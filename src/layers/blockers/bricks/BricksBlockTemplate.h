#pragma once
#include "layers/fixtures/FixtureDefs.h"

// What holds a block of bricks together until the level begins: it tells them from where they are thrown apart.
class BricksBlockTemplate : public EditorSelectableTemplateOf<BricksTemplateDefinition> {
public:
    FIELDS()

protected:
    void OnInit() override;
};
