#include "city/CityController.h"
#include "city/grid/City.h"
#include "city/people/CharactersController.h"
#include "city/settings/CityMetaSettings.h"
#include "city/state/CityState.h"
#include "core/services/ServiceLocator.h"
#include "debug/containers/Player.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawables/StandingPicture.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/scene/World.h"
#include "features/events/catch_the_thief/CatchTheThiefFeature.h"
#include "features/events/idle_reward/IdleRewardFeature.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/camera/CameraCulling.h"

namespace DebugPanels {

// What testers see and do in the city, and the parts of its picture that can be left out to see what they cost. While
// there is none, nothing happens.
class DebugPanelCityOptions : public OptionContainer {
public:
    DebugPanelCityOptions() {
        Category("City");
        Value<bool>(
            "MSAA", [] { return Renderer::Samples() > 0; },
            [](bool isOn) { Renderer::SetSamples(isOn ? kSmoothSamples : 0); });
        Value<bool>(
            "Culling", [this] { return _culling; }, [this](bool isOn) { SetCulling(isOn); });
        Count("Buildings", [](auto& city) { return int(city.State().Buildings().size()); });
        Count("TownHallCharacters", [](auto& city) { return city.CharactersController().TownhallCharactersCount(); });
        Count("WalkingCharactersCount",
              [](auto& city) { return city.CharactersController().WalkingCharactersCount(); });
        Button("Known", KnowCity);
        Do("LevelUp", [](auto& city) { city.ForceLevelUp(kStars); });
        Do("Tutorial", [](auto& city) { city.StartTutorial(kStars, {}); });
        Do("Random", [](auto& city) { city.BuildRandom(); });
        for (const int amount : {100, 300, 1000})
            Do(fmt::format("RandomX{}", amount), [amount](auto& city) { BuildMany(city, amount); });
        Do("ResetProgress", [](auto& city) { city.ResetProgress(/*withClear=*/true); });

        Category("QUALITY");
        Value<bool>("SupportsInstancing", Gpu::SupportsInstancing);
        Root("Trees", [](auto& city) { return &city.TreesRoot(); });
        Root("Clouds", [](auto& city) { return &city.CloudsRoot(); });
        Value("Shadows", GroundShadow::AreShown);
    }

private:
    static constexpr int kStars = 3, kSmoothSamples = 4;

    void Do(std::string name, std::function<void(CityController&)> action) {
        Button(std::move(name), [action = std::move(action)] {
            if (auto* city = World::FindFirst<CityController>()) action(*city);
        });
    }
    void Count(std::string name, std::function<int(CityController&)> count) {
        Value<int>(std::move(name), [count = std::move(count)] {
            auto* city = World::FindFirst<CityController>();
            return city ? count(*city) : 0;
        });
    }

    void Root(std::string name, std::function<SceneObject*(City&)> find) {
        const auto root = [find = std::move(find)] {
            auto* city = World::FindFirst<City>();
            return city ? find(*city) : nullptr;
        };
        Value<bool>(
            std::move(name), [root] { return root() && root()->IsActiveSelf(); },
            [root](bool isOn) {
                if (SceneObject* object = root()) object->SetActive(isOn);
            });
    }

    // For the next visit: nothing teaches the player to build any more, no level is still to be celebrated, and he has
    // met what comes by itself.
    static void KnowCity() {
        const std::unique_ptr<CityState> saved = CityState::Load();
        CityState state;
        const MetaInitialSettings initial;
        state.SetPeople(initial.people);
        state.SetTotalHousedPeople(initial.housedPeople);
        state.SetName("Sunny Bay");
        if (saved) state.ForceNewState(*saved);
        state.SetGameLevel(Player().PlayerProgressionData().CurrentLevel());
        state.Save(false);

        const auto& features = *ServiceLocator::GetService<FeaturesSystem>();
        if (const auto* idle = features.GetFeature<IdleRewardFeature>(); idle && idle->IsEnabled())
            idle->Data().SetTutorialCompletedAfterFBLogin();
        if (const auto* thief = features.GetFeature<CatchTheThiefFeature>(); thief && thief->IsEnabled())
            thief->Data().SetNeedsToShowOnBoarding(false);
    }

    void SetCulling(bool isOn) {
        _culling = isOn;
        for (auto* camera : World::FindAll<CameraCulling>()) camera->SetAutoCulling(isOn);
    }

    static Routine BuildMany(CityController& city, int amount) {
        const auto count = [&city] { return city.State().Buildings().size(); };
        Log::Info(fmt::format("<color=yellow>BuildRandom Starts[BuildingsCount:{}]</color>", count()));
        for (int i = 0; i < amount; ++i) {
            city.BuildRandom();
            co_await NextFrame();
        }
        Log::Info(fmt::format("<color=green>BuildRandom Finishes[BuildingsCount:{}]</color>", count()));
        city.State().Save(true);
    }

    bool _culling = true;
};
REGISTER_GAME_OPTIONS(DebugPanelCityOptions);

}  // namespace DebugPanels
