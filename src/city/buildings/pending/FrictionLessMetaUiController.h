#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class CityMainScreen;
class FrictionLessMetaBuildButton;
class FrictionLessMetaFeature;

// Keeps the button that leads to the waiting buildings on the main screen, as long as there are any.
class FrictionLessMetaUiController {
public:
    FrictionLessMetaUiController(FrictionLessMetaFeature& flmFeature,
                                 const FrictionLessMetaBuildButton& startBuildModeButtonTemplate);
    void DeInit();

private:
    void UpdateVisibility(int buildingsCount);
    void CreateStartBuildModeButton();
    void RemoveStartBuildModeButton();
    void OnStartBuildMode();
    CityMainScreen* MainScreen();  // none while another one is shown

    FrictionLessMetaFeature& _flmFeature;
    Ref<FrictionLessMetaBuildButton> _startBuildModeButton;
    const FrictionLessMetaBuildButton& _startBuildModeButtonTemplate;
    Ref<CityMainScreen> _mainScreen;
    Subscriptions _disposable;
};
