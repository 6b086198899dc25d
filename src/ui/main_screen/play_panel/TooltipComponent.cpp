#include "ui/main_screen/play_panel/TooltipComponent.h"

#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "engine/assets/Preferences.h"
#include "engine/streams/Timers.h"
#include "game/player/PlayerDataSystem.h"
#include "ui/main_screen/MainScreen.h"

REGISTER_COMPONENT(TooltipComponent);

namespace {
constexpr std::string_view kShownTimesInSession = "ShownTimesInSession";
constexpr float kGoodbye = 1;  // a hidden tooltip takes that long to leave
}  // namespace

PlayerData& TooltipComponent::PlayerData() const {
    return *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
}

void TooltipComponent::SetData(TooltipData& data, std::function<void()> tooltipClicked) {
    _data = data;
    _tooltipClicked = std::move(tooltipClicked);
}

// --- when it is due

void TooltipComponent::BeginSession() { Preferences::SetInt(kShownTimesInSession, 0); }

void TooltipComponent::OnEnable() { _shownTimesInSession = Preferences::GetInt(kShownTimesInSession); }

void TooltipComponent::OnApplicationQuit() {
    _shownTimesInSession = 0;
    BeginSession();
}

void TooltipComponent::OnDestroy() {
    StopCheckingVisibility();
    HideTooltip(kGoodbye);
    if (_command && _mainScreenCommandQueue) _mainScreenCommandQueue->RemoveCommand(*_command);
}

bool TooltipComponent::CanShow() const {
    if (_isShowing) return false;
    if (_forceShow) return true;
    if (_data->ShowOnSessionStart() && _shownTimesInSession == 0) return true;
    return _data->ShowEveryElapsedMinutes() > 0 && GameTime::CurrentGameTimeTimestamp() > _nextTimeToShowTimeStamp;
}

void TooltipComponent::StartCheckingVisibility() {
    _disposable = Timers::Every(1, [this] { CheckTooltipVisibility(); });
}

void TooltipComponent::CheckTooltipVisibility() {
    if (ServiceLocator::IsReady() && CanShow()) TryShowTooltip();
}

void TooltipComponent::QueueTooltip(std::string_view id, int priority) {
    if (_command && _mainScreenCommandQueue->Exists(id)) return _command->ResetTooltip();
    _command = std::make_shared<MainScreenTooltipCommand>(*this, *_data, std::string(id), priority);
    _mainScreenCommandQueue->AddCommand(_command);
}

void TooltipComponent::ForceHideTooltip() {
    if (_command) _command->HideTooltip();
}

// --- showing it

void TooltipComponent::ShowTooltip() {
    _forceShow = false;
    if (_tooltipInstance) return;
    _isShowing = true;
    _shownTimesInSession = std::max(_shownTimesInSession, Preferences::GetInt(kShownTimesInSession)) + 1;
    Preferences::SetInt(kShownTimesInSession, _shownTimesInSession);

    const Template* tooltip = _data->TooltipTemplateReference().Load();
    if (!tooltip) return;
    _tooltipInstance = tooltip->Instantiate(&Owner()).GetComponent<Tooltip>();
    _tooltipInstance->Init(_tooltipClicked);
    SetDataBeforeShow();
    _tooltipInstance->Show();
}

void TooltipComponent::HideTooltip(float delay) {
    if (!std::exchange(_isShowing, false)) return;
    _nextTimeToShowTimeStamp = GameTime::CurrentGameTimeTimestamp() + _data->ShowEveryElapsedMinutes() * 60;
    const Ref<Tooltip> tooltip = std::exchange(_tooltipInstance, nullptr);
    if (!tooltip) return;
    tooltip->Hide();
    tooltip->Owner().DestroyAfter(delay);
}

// --- its place in the queue

MainScreenTooltipCommand::MainScreenTooltipCommand(TooltipComponent& tooltipComponent, const TooltipData& data,
                                                   std::string id, int priority)
    : MainScreenCommand(std::move(id), priority),
      _tooltipComponent(tooltipComponent),
      _duration(std::max(data.OnScreenDurationSecs(), 0.f)) {}

void MainScreenTooltipCommand::OnExecute() {
    _isDue = false;
    if (MainScreen())
        _showRoutine = Show(*MainScreen());
    else
        Finish();
}

Routine MainScreenTooltipCommand::Show(Component&) {
    _tooltipComponent->ShowTooltip();
    co_await Seconds(_duration);
    if (_tooltipComponent) _tooltipComponent->HideTooltip(kGoodbye);
    co_await Seconds(kGoodbye);
    Finish();
}

void MainScreenTooltipCommand::ForceHideTooltip() {
    Release();
    if (_tooltipComponent) _tooltipComponent->HideTooltip(0);
    Finish();
}

void MainScreenTooltipCommand::HideTooltip() {
    if (IsExecuting()) ForceHideTooltip();
}
