/*
 * Shows speech bubbles over randomly chosen characters in view, while the city's mode and tutorial
 * allow it. Init creates a fixed set of overlays, which are used again and again. CheckOverlays
 * opens or closes the gate that Update looks at, and Update gives an overlay whose time has come
 * to a character that is ready. The overlays follow a common timetable set by WaitForNext, except
 * in ShowCharacterEmojis, which passes by the gate and gives each overlay a time of its own.
 */
#include "city/people/EmojisController.h"

#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "city/people/Character.h"
#include "city/people/CharacterSettings.h"
#include "city/rewards/rescue/RescueCitizenPlace.h"
#include "city/rewards/rescue/RescueStickMenFeature.h"
#include "core/util/ListExtensions.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(EmojisController);

namespace {
float Between(const Vec2& bounds) { return Random::Range(bounds.x, bounds.y); }
float Now() { return float(Clock::Now()); }
}  // namespace

// --- setting up

void EmojisController::Init(CityController& cityController, const CharacterSettings& characterSettings) {
    // Drops the old overlays and subscriptions, which would otherwise double. The characters
    // already added stay in the list.
    OnDestroy();  // a city may come up anew
    _cityController = &cityController;
    _characterSettings = &characterSettings;
    CreateOverlays();
    // Subscribed after the overlays have been created, since CheckOverlays sets their times or
    // hides them.
    _disposable += cityController.ModeReactive().Subscribe([this] { CheckOverlays(); });
    _disposable += cityController.IsOnTutorial.Subscribe([this] { CheckOverlays(); });
}

void EmojisController::CreateOverlays() {
    const CharacterOverlay& original = *_characterSettings->popupTemplate;
    if (!original.IsInWorldCanvas()) _overlayRoot = UiSystem::Instance()->GetTooltipsCanvas()->Owner();
    for (int i = 0; i < _characterSettings->maxAmountTooltips; ++i) {
        auto& overlay = Instantiate(original, _overlayRoot.Get());
        overlay.Setup(*cityCamera);
        overlay.Owner().SetLocalScale(Vec3(0));
        _overlays.push_back(overlay);
    }
}

// All at once: those who call stand together, and their bubbles would cover each other.
void EmojisController::WaitForNext(float time) {
    // The deadline is worked out once, so every overlay gets the same: at time 100 a wait of 3.5
    // makes it 103.5 for all.
    ForEachOverlay([time = Now() + time](CharacterOverlay& overlay) { overlay.SetTimeToShow(time); });
}

void EmojisController::OnDestroy() {
    for (const Ref<CharacterOverlay>& overlay : std::exchange(_overlays, {}))
        if (overlay) overlay->Owner().Destroy();
    _disposable.Clear();
}

void EmojisController::AddCharacter(Character& character) {
    // Adding a character twice leaves one entry, so it doesn't get a greater chance of being
    // drawn.
    if (std::ranges::find(_characters, &character) == _characters.end()) _characters.push_back(character);
}

void EmojisController::RemoveCharacter(Character& character) {
    // Also sweeps out entries whose character is already gone.
    std::erase_if(_characters, [&](const Ref<Character>& one) { return !one || one == &character; });
}

// --- when

void EmojisController::CheckOverlays() {
    _canShowPopup = !_cityController->IsOnTutorial.Get() && IsBuildingState();
    if (_canShowPopup)
        WaitForNext(Between(_characterSettings->popupFirstDelay));
    else
        ForEachOverlay([](CharacterOverlay& overlay) { overlay.Hide(); });
}

// Who waits to be rescued also calls while the player looks for a place to build.
bool EmojisController::IsBuildingState() const {
    // The answer is false in one case alone: build mode, with the rescue feature available and its
    // rescue already collected.
    if (_cityController->Mode() != CityMode::Build || !_rescueStickMenFeature->IsAvailable().Get()) return true;
    return !_rescueStickMenFeature->IsRescueCollected();
}

template <class Call>
void EmojisController::ForEachOverlay(Call call) {
    for (const Ref<CharacterOverlay>& overlay : _overlays) {
        if (overlay)
            call(*overlay);
        else
            Log::Error("Overlay should be null");
    }
}

// --- over whom

void EmojisController::Update() {
    if (!_canShowPopup || !IsAnyoneReady()) return;
    ForEachOverlay([this](CharacterOverlay& overlay) {
        // At most one bubble starts in a pass as long as the new wait is positive: showing it
        // moves the time of all overlays ahead, also of those still to come in this loop.
        if (overlay.TimeToShow() < Now()) ShowOverRandomCharacter(overlay);
    });
}

bool EmojisController::IsAnyoneReady() const {
    // A cheap look at the flags that spares the ground cast in frames where nobody could speak. It
    // ignores visibility, so ShowOverRandomCharacter may still find nobody.
    return std::ranges::any_of(_characters, [](const Ref<Character>& character) {
        return character && character->CanShowEmoji && !character->ShowEmoji;
    });
}

void EmojisController::ShowOverRandomCharacter(CharacterOverlay& overlay) {
    Vec3 center(0);
    const CityCamera& camera = _cityController->Camera();
    // Half the pixel size is the middle of the screen, for example (540, 960) for 1080 by 1920.
    // The ground point there and the orthographic size are what IsVisible is asked about.
    camera.GroundCast(camera.Camera().PixelSize() / 2.f, center);
    _charactersReadyToShow.clear();
    for (const Ref<Character>& character : _characters)
        if (character && character->CanShowEmoji && !character->ShowEmoji &&
            character->IsVisible(center, camera.Camera().orthographicSize))
            _charactersReadyToShow.push_back(character.Get());
    // Leaves the overlay's time as it is, so the search is repeated in the next frame. The random
    // draw below also needs a list that isn't empty.
    if (_charactersReadyToShow.empty()) return;

    overlay.SetTarget(&ListExtensions::GetRandomElementForNotEmptyList(_charactersReadyToShow)->Owner());
    overlay.Show(_characterSettings->popupDuration);
    // The interval starts after the bubble's own duration: 3 seconds of showing and an interval of
    // 4 put the next one 7 seconds from now.
    WaitForNext(_characterSettings->popupDuration + Between(_characterSettings->popupInterval));
}

void EmojisController::ShowCharacterEmojis(const std::vector<RescueCharacter*>& characters, float duration) {
    // With 2 characters and 5 overlays at most 2 bubbles show. An empty list gives 0, so nothing
    // is drawn from it. The pointers in the list must not be null.
    const std::size_t shown = std::min(characters.size(), _overlays.size());
    for (std::size_t i = 0; i < shown; ++i) {
        const RescueCharacter& speaker = *ListExtensions::GetRandomElementForNotEmptyList(characters);
        if (!_overlays[i] || !speaker.Character()) continue;
        _overlays[i]->SetTarget(&speaker.Character()->Owner());
        // Set past the end of this bubble, so that Update doesn't give the overlay to someone else
        // while it still shows.
        _overlays[i]->SetTimeToShow(Now() + duration + float(Random::Range(1, 3)));
        _overlays[i]->Show(duration);
    }
}
