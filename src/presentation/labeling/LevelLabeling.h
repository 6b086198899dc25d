#pragma once
#include "engine/streams/Subscription.h"
#include "presentation/labeling/LevelLabelings.h"

// Changes the look of a screen or scene by a label: texts, borders, and what is there at all.
class UILabeling : public Component {
public:
    virtual void OnShowLevelLabeling(std::string_view label);

    FIELDS(_changeTextSettings, _activateSceneObject, _changeOutlineColor)

protected:
    static void Show(ILevelLabeling& labeling, std::string_view label) {
        if (labeling.enabled) labeling.OnShow(label);
    }

private:
    ChangeTextSettingsLevelLabeling _changeTextSettings;
    ActivateSceneObjectLevelLabeling _activateSceneObject;
    ChangeOutlineColorLevelLabeling _changeOutlineColor;
};

// Hard levels look hard: the label is the difficulty of the level about to be played, or of the one just played.
class LevelLabeling : public UILabeling {
public:
    void RefreshLabeling();
    void OnShowLevelLabeling(std::string_view label) override;

    FIELDS_OF(UILabeling, _previousLevel, _changeSprite, _changeMaterial)

protected:
    void OnEnable() override { RefreshLabeling(); }
    void Start() override;
    void OnDestroy() override;

private:
    bool _previousLevel = false;
    ChangeSpriteLevelLabeling _changeSprite;
    ChangeMaterialLevelLabeling _changeMaterial;
    Subscription _progressionUpdateDisposable, _refresh;
};
