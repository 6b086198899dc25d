#pragma once
#include <functional>
#include <memory>

#include "engine/base/Ref.h"

class LevelsBasedGameplay;
class LivesSystem;
class LoseLevelScreen;
class PreLevelBoosterPopupController;

// What follows a lost level: another try, for a life, or its end.
class LoseLevelScreenController : public Object {
public:
    using Call = std::function<void()>;

    LoseLevelScreenController(LevelsBasedGameplay& gameplay, LivesSystem& livesSystem);
    ~LoseLevelScreenController() override;

    void ShowScreen(Call onRetry, Call onClose);

private:
    void Retry();
    void ShowPreLevelBoosters();
    void RetryGameplay();
    void Close();
    void CloseScreen(Call callback);

    LevelsBasedGameplay& _gameplay;
    LivesSystem& _livesSystem;
    std::unique_ptr<PreLevelBoosterPopupController> _preLevelBoostersController;
    Ref<LoseLevelScreen> _loseLevelScreen;  // until it is being closed
    Call _onRetry, _onclose;
};
