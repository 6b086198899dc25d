#pragma once
#include "presentation/labeling/LabelingsByName.h"
#include "presentation/labeling/LevelLabeling.h"

// The styles that a season can have. They travel by their names.
enum class SeasonPassLabelingType { Normal, Autumn, Xmas, ChineseNewYear };
ENUM_NAMES(SeasonPassLabelingType, Normal, Autumn, Xmas, ChineseNewYear)

// Dresses a screen or a scene for the season.
class SeasonPassLabeling : public UILabeling {
public:
    void RefreshLabeling();
    void OnShowLevelLabeling(std::string_view label) override;

    FIELDS_OF(UILabeling, _changeSpriteByTag, _changeFXSpriteByTag, _changeMaterialByTag, _changeCameraColor, _fromUi)

protected:
    void Start() override;
    void OnDestroy() override;

private:
    ChangeSpriteByTagNameLevelLabeling _changeSpriteByTag;
    ChangeFXSpriteByTagNameLevelLabeling _changeFXSpriteByTag;
    ChangeMaterialByTagLevelLabeling _changeMaterialByTag;
    ChangeCameraColorLevelLabeling _changeCameraColor;
    bool _fromUi = true;  // the season's own style, also before it runs
    Subscriptions _disposable;
};
