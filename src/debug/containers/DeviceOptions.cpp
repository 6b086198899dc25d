#include "core/services/ServiceLocator.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Terms.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "game/boot/Main.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/camera/QualityManager.h"
#include "services/sdk/TamberkitBehaviour.h"
#include "ui/screens/UiSystem.h"

enum class LanguageType { EN, ES, FR, IT, PT, RU, DE };
ENUM_NAMES(LanguageType, EN, ES, FR, IT, PT, RU, DE)

namespace DebugPanels {

// What the device has to do: parts of the picture that can be switched off to see what they cost.
class DebugPanelQualityOptions : public OptionContainer {
public:
    DebugPanelQualityOptions() {
        Category("QUALITY");
        Value<bool>("IsLowQuality", QualityManager::LowPerformance);
        Button("ToggleAnimators", [this] { Toggle<Animator>(_enabledAnimators); });
        Button("ToggleParticleSystems", [this] {
            _enabledParticleSystems = !_enabledParticleSystems;
            for (auto* particles : World::FindAll<ParticleSystem>())
                _enabledParticleSystems ? particles->Play() : particles->Stop();
        });
        Button("ToggleCameras", [this] { Toggle<Camera>(_enabledCameras); });
        Button("ToggleCanvasScaler", [this] { Interface::FitScreen(_enableCanvasScalers = !_enableCanvasScalers); });
    }

private:
    template <class T>
    static void Toggle(bool& areEnabled) {
        areEnabled = !areEnabled;
        for (T* component : World::FindAll<T>()) component->SetEnabled(areEnabled);
    }

    bool _enabledAnimators = true, _enabledParticleSystems = true, _enabledCameras = true;
    bool _enableCanvasScalers = true;
};
REGISTER_GAME_OPTIONS(DebugPanelQualityOptions);

// A pattern to feel before it becomes that of a merge: its steps, and how long a chain plays of it.
class DebugPanelHapticMergeOptions : public OptionContainer {
public:
    DebugPanelHapticMergeOptions() {
        Category("Haptic");
        auto& haptics = *ServiceLocator::GetService<HapticManager>();
        Value<bool>(
            "ForceDelay", [&] { return haptics.ForceDelay(); }, [&](bool isOn) { haptics.SetForceDelay(isOn); });
        for (int i = 0; i < int(haptics.HapticDebugList().size()); ++i) {
            const auto step = [&haptics, i] { return haptics.HapticDebugList()[std::size_t(i)]; };
            Value<HapticKind>(
                fmt::format("HapticType{}", i), [step] { return step().HapticType; },
                [=, &haptics](HapticKind kind) { haptics.SetHapticDebug(kind, i, step().Delay); });
            Value<float>(
                fmt::format("Delay{}", i), [step] { return step().Delay; },
                [=, &haptics](float delay) { haptics.SetHapticDebug(step().HapticType, i, delay); });
        }
        Value("Chain", _chain);
        Button("Play", [this, &haptics] { haptics.AddDebugMerge(_chain); });
    }

private:
    int _chain = 5;
};
REGISTER_GAME_OPTIONS(DebugPanelHapticMergeOptions);

class DebugPanelMerketingOptions : public OptionContainer {
public:
    DebugPanelMerketingOptions() {
        Category("Marketing");
        Button("ToggleUiVisibility", [this] {
            _uiVisible = !_uiVisible;
            UiSystem::Instance()->GetCamera().SetEnabled(_uiVisible);
        });
    }

private:
    bool _uiVisible = true;
};
REGISTER_GAME_OPTIONS(DebugPanelMerketingOptions);

class DebugPanelTimeOptions : public OptionContainer {
public:
    DebugPanelTimeOptions() {
        Category("Scale Time");
        Value("TimeScale", _timeScale);
        Button("SetTimeScale", [this] { Clock::SetScale(_timeScale); });
    }

private:
    float _timeScale = Clock::Scale();
};
REGISTER_GAME_OPTIONS(DebugPanelTimeOptions);

class DebugPanelAbTestOptions : public OptionContainer {
public:
    DebugPanelAbTestOptions() {
        Category("Remote Config");
        Button("OpenTKDebugger", TamberkitBehaviour::OpenDebugger);
    }
};
REGISTER_GAME_OPTIONS(DebugPanelAbTestOptions);

class DebugPanelLanguageSelector : public OptionContainer {
public:
    DebugPanelLanguageSelector() {
        Category("Language Selector");
        Value<std::string>("CurrentLanguage", [] { return std::string(Terms::CodeOf(Terms::Language())); });
        Value("LanguageTypes", _language);
        Button("SetLanguage", [this] {
            static constexpr const char* kCodes[] = {"en", "es", "fr_FR", "it", "pt", "ru", "de"};
            Terms::SetLanguage(kCodes[int(_language)]);
            Main::SetupTimeUtilsLanguage();
        });
    }

private:
    LanguageType _language = LanguageType::EN;
};
REGISTER_GAME_OPTIONS(DebugPanelLanguageSelector);

class DebugPanelGitOptions : public OptionContainer {
public:
    DebugPanelGitOptions() {
        Category("GIT COMMIT HASH ");
        Value("GitShortCommitHash", _hash);
    }

private:
    std::string _hash = ServiceLocator::GetService<GameSettings>()->DebugSettings().GitCommandShortHash;
};
REGISTER_GAME_OPTIONS(DebugPanelGitOptions);

}  // namespace DebugPanels
