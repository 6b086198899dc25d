#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class Label;
class Picture;
class Slider;
class SpriteAssetLoader;
namespace MBTweens {
class MBTweenAnimation;
}

// Covers the screen while the game loads: with a bar and tips when the program starts, with a spinner later on.
class ReloadingView : public Component {
public:
    using Callback = std::function<void()>;

    // The callback comes once for each part that is shown or hidden.
    static void Show(Callback onFinished, bool animated, bool showSpinner, bool showLoadingBar);
    static void Hide(Callback onFinished, bool animated, float delay);

    // From 0 to 1; the bar never goes back.
    static void UpdateProgress(float progress);

    // For when the game can't go on: says so to the player, in place of the tips.
    static void ShowFailure();

    FIELDS(_loadingSpinner, _loadingBar, _reloadSpinner, _progressBar, _loadingLbl, _loadingPercentageLbl, _tipMessages,
           _changeTextTime, _loadingImage, _spritesToLoad, _loadingBarRoot)

protected:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    void ShowSpinner(const Callback& onFinished, bool animated);
    void HideSpinner(const Callback& onFinished, bool animated);
    void ShowBar(const Callback& onFinished);
    Routine HideLater(Callback onFinished, bool animated, float delay);
    Routine HideBar(Callback onFinished);
    void LetGoOfPicture();
    Routine ShowBarWhenSpritesAreLoaded();
    Routine UpdateTexts();
    void Advance(float progress);
    void SetAmount(float amount);
    void ShowNextTip();

    static constexpr float _maxFakePercentage = 0.2f;  // so far the bar goes by itself
    static inline ReloadingView* _instance = nullptr;

    // --- the spinner
    Link<SceneObject> _loadingSpinner;
    Link<MBTweens::MBTweenAnimation> _reloadSpinner;  // its end state is the shown one
    Subscription _whenSpinnerArrives;

    // --- the bar
    Link<SceneObject> _loadingBar;
    Link<SceneObject> _loadingBarRoot;  // hidden until its pictures are there
    Link<Slider> _progressBar;
    std::vector<Link<Label>> _loadingPercentageLbl;
    Link<Picture> _loadingImage;  // large, so it is let go with the bar
    std::vector<Link<SpriteAssetLoader>> _spritesToLoad;
    float _lastAmount = -1;

    // --- the tips: each once before any comes again
    Link<Label> _loadingLbl;
    std::vector<std::string> _tipMessages, _currentTipMessages;
    float _changeTextTime = 0.5f;
    float _time = 0;
    Routine _updateTextCoroutine;

    bool _lastStateSpinner = false, _lastStateBar = false;
};
