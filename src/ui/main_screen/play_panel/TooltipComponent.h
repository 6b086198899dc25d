#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"
#include "ui/main_screen/play_panel/Tooltip.h"

class MainScreenTooltipCommand;
class PlayerData;

// Decides when a feature's tooltip is due: at the start of a session, and again after so many minutes. A feature
// derives its own, says under which name it is queued, and may say more about when it can be shown:
//     class QuestsTooltip : public TooltipComponent {
//         bool CanShow() const override { return HasQuests() && TooltipComponent::CanShow(); }
//         void TryShowTooltip() override { QueueTooltip("QuestsTooltip", 1); }
//     };
class TooltipComponent : public Component {
public:
    static void BeginSession();  // nothing was shown yet

    virtual void SetData(TooltipData& data, std::function<void()> tooltipClicked);
    void SetupCommandQueue(MainScreenCommandQueue& commandQueue) { _mainScreenCommandQueue = commandQueue; }

    // Looks once a second whether it is due, while the main screen is on top.
    void StartCheckingVisibility();
    void StopCheckingVisibility() { _disposable.End(); }
    void CheckTooltipVisibility();

    bool IsShowing() const { return _isShowing; }
    virtual bool CanShow() const;
    virtual void TryShowTooltip() {}

    // --- what its command does
    void ShowTooltip();
    void HideTooltip(float delay);  // until its object goes

protected:
    void OnEnable() override;
    void OnApplicationQuit() override;
    void OnDestroy() override;

    virtual void SetDataBeforeShow() {}

    void QueueTooltip(std::string_view id, int priority);
    void ForceHideTooltip();  // something else is more important now, or there is nothing to tell any more
    void ForceShow(bool forceShow) { _forceShow = forceShow; }  // due whatever the clock says
    int ShownTimesInSession() const { return _shownTimesInSession; }
    const TooltipData& Data() const { return *_data; }
    Tooltip* Shown() const { return _tooltipInstance.Get(); }
    ::PlayerData& PlayerData() const;

private:
    Link<TooltipData> _data;
    Ref<Tooltip> _tooltipInstance;
    int _shownTimesInSession = 0;  // of all tooltips together
    std::int64_t _nextTimeToShowTimeStamp = 0;
    bool _isShowing = false, _forceShow = false;
    Ref<MainScreenCommandQueue> _mainScreenCommandQueue;
    std::shared_ptr<MainScreenTooltipCommand> _command;
    Subscription _disposable;
    std::function<void()> _tooltipClicked;
};

// Shows a tooltip once, and stays queued: it comes again when the tooltip is due again.
class MainScreenTooltipCommand : public MainScreenCommand {
public:
    MainScreenTooltipCommand(TooltipComponent& tooltipComponent, const TooltipData& data, std::string id, int priority);
    ~MainScreenTooltipCommand() override { Release(); }

    bool CanExecute() override { return _isDue && _tooltipComponent; }
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;
    void Release() override { _showRoutine.Stop(); }

    void ForceHideTooltip();
    void HideTooltip();  // if it is shown
    void ResetTooltip() { _isDue = true; }

private:
    Routine Show(Component& mainScreen);

    Ref<TooltipComponent> _tooltipComponent;
    float _duration;
    Routine _showRoutine;
    bool _isDue = true;
};
