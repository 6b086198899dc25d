#include "engine/platform/WindowEvents.h"

#include <SDL.h>

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"

namespace {
struct WindowState {
    bool wantsToQuit = false, hasFocus = true, isInBackground = false;
};
WindowState told;

constexpr int kMouse = 0;  // the finger that the mouse stands for

Vec2 PointOf(float shareX, float shareY) {
    const Vec2 size = Input::ScreenSize();
    return {shareX * size.x, (1 - shareY) * size.y};
}

Vec2 MousePoint(Uint32 window, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
    return PointOf(float(x) / float(width), float(y) / float(height));
}

// The names that Input knows them by: "LeftArrow", "Alpha0", "Escape".
std::string KeyName(SDL_Keycode key) {
    static const std::map<SDL_Keycode, std::string> names{{SDLK_ESCAPE, "Escape"},
                                                          {SDLK_AC_BACK, "Escape"},
                                                          {SDLK_SPACE, "Space"},
                                                          {SDLK_RETURN, "Return"},
                                                          {SDLK_BACKSPACE, "Backspace"},
                                                          {SDLK_DELETE, "Delete"},
                                                          {SDLK_TAB, "Tab"},
                                                          {SDLK_LEFT, "LeftArrow"},
                                                          {SDLK_RIGHT, "RightArrow"},
                                                          {SDLK_UP, "UpArrow"},
                                                          {SDLK_DOWN, "DownArrow"},
                                                          {SDLK_LALT, "LeftAlt"},
                                                          {SDLK_RALT, "RightAlt"},
                                                          {SDLK_LCTRL, "LeftControl"},
                                                          {SDLK_RCTRL, "RightControl"},
                                                          {SDLK_LSHIFT, "LeftShift"},
                                                          {SDLK_RSHIFT, "RightShift"},
                                                          {SDLK_COMMA, "Comma"},
                                                          {SDLK_PERIOD, "Period"},
                                                          {SDLK_MINUS, "Minus"},
                                                          {SDLK_EQUALS, "Equals"},
                                                          {SDLK_SLASH, "Slash"},
                                                          {SDLK_ASTERISK, "Asterisk"},
                                                          {SDLK_KP_MULTIPLY, "Asterisk"},
                                                          {SDLK_BACKSLASH, "Backslash"},
                                                          {SDLK_SEMICOLON, "Semicolon"},
                                                          {SDLK_QUOTE, "Quote"},
                                                          {SDLK_BACKQUOTE, "BackQuote"},
                                                          {SDLK_LEFTBRACKET, "LeftBracket"},
                                                          {SDLK_RIGHTBRACKET, "RightBracket"},
                                                          {SDLK_HOME, "Home"},
                                                          {SDLK_END, "End"},
                                                          {SDLK_PAGEUP, "PageUp"},
                                                          {SDLK_PAGEDOWN, "PageDown"},
                                                          {SDLK_INSERT, "Insert"}};
    if (const auto found = names.find(key); found != names.end()) return found->second;
    if (key >= SDLK_0 && key <= SDLK_9) return fmt::format("Alpha{}", key - SDLK_0);
    if (key >= SDLK_a && key <= SDLK_z) return std::string(1, char('A' + key - SDLK_a));
    return SDL_GetKeyName(key);
}

void SetFocus(Engine& engine, bool hasFocus) {
    if (told.hasFocus == hasFocus) return;
    told.hasFocus = hasFocus;
    engine.TellFocus(hasFocus);
}

// It may be ended there without a further word.
void SetBackground(Engine& engine, bool isInBackground) {
    if (told.isInBackground == isInBackground) return;
    told.isInBackground = isInBackground;
    if (isInBackground) SetFocus(engine, false);
    engine.TellPause(isInBackground);
    if (!isInBackground) SetFocus(engine, true);
}

void TakeWindowEvent(Engine& engine, const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: Window::TellScreen(); break;
        case SDL_WINDOWEVENT_FOCUS_LOST: SetFocus(engine, false); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: SetFocus(engine, true); break;
        case SDL_WINDOWEVENT_MINIMIZED: SetBackground(engine, true); break;
        case SDL_WINDOWEVENT_RESTORED: SetBackground(engine, false); break;
        case SDL_WINDOWEVENT_DISPLAY_CHANGED: Window::TellScreen(); break;
        default: break;
    }
}

void TakeMouseButton(const SDL_MouseButtonEvent& event) {
    const bool isDown = event.type == SDL_MOUSEBUTTONDOWN;
    if (event.button != SDL_BUTTON_LEFT) {
        Input::SetKey(event.button == SDL_BUTTON_RIGHT ? "Mouse1" : "Mouse2", isDown);
        return;
    }
    Input::SetKey("Mouse0", isDown);
    if (isDown)
        Input::Press(kMouse, MousePoint(event.windowID, event.x, event.y));
    else
        Input::Release(kMouse);
}

// The device counts fingers as it likes; the game gets small numbers.
int FingerOf(SDL_FingerID id, bool isDown) {
    static std::vector<std::optional<SDL_FingerID>> fingers;
    for (std::size_t i = 0; i < fingers.size(); ++i)
        if (fingers[i] == id) {
            if (!isDown) fingers[i].reset();
            return int(i);
        }
    const auto free = std::find(fingers.begin(), fingers.end(), std::nullopt);
    const int number = int(free - fingers.begin());
    if (free == fingers.end()) fingers.emplace_back();
    if (isDown) fingers[number] = id;
    return number;
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    const int finger = FingerOf(event.fingerId, event.type != SDL_FINGERUP);
    if (event.type == SDL_FINGERDOWN)
        Input::Press(finger, PointOf(event.x, event.y));
    else if (event.type == SDL_FINGERMOTION)
        Input::Move(finger, PointOf(event.x, event.y));
    else
        Input::Release(finger);
}

void TakeEvent(Engine& engine, const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: told.wantsToQuit = true; break;
        case SDL_WINDOWEVENT: TakeWindowEvent(engine, event.window); break;
        case SDL_APP_LOWMEMORY: Window::OnLowMemory().Emit(); break;
        case SDL_APP_WILLENTERBACKGROUND: SetBackground(engine, true); break;
        case SDL_APP_DIDENTERFOREGROUND: SetBackground(engine, false); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: TakeMouseButton(event.button); break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK)
                Input::Move(kMouse, MousePoint(event.motion.windowID, event.motion.x, event.motion.y));
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: TakeFinger(event.tfinger); break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (!event.key.repeat) Input::SetKey(KeyName(event.key.keysym.sym), event.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT: Input::Type(event.text.text); break;
        default: break;
    }
}
}  // namespace

void WindowEvents::Poll(Engine& engine) {
    if (!Window::IsOpen()) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) TakeEvent(engine, event);
    while (told.isInBackground && !told.wantsToQuit && SDL_WaitEvent(&event)) TakeEvent(engine, event);
    // Saving hangs on the loss of focus: it comes before the end.
    if (told.wantsToQuit) SetFocus(engine, false);
}

bool WindowEvents::WantToQuit() { return told.wantsToQuit; }
void WindowEvents::Reset() { told = {}; }
