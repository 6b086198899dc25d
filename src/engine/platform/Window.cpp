#include "engine/platform/Window.h"

#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/render/gpu/Gpu.h"

namespace {
struct OpenWindow {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool isVisible = false, wantsToQuit = false, hasFocus = true, isInBackground = false;
    double framePeriod = 1 / 60.0;
};
OpenWindow shown;

constexpr int kMouse = 0;  // the finger that the mouse stands for

bool StartVideo(bool isVisible) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) return true;
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (isVisible)
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    else
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const std::string driver = SDL_GetCurrentVideoDriver();
    if (!isVisible || std::getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy")) return true;
    SDL_SetError("there is no display");  // and nobody would see what it draws instead
    return false;
}

bool MakeWindow(const std::string& title, const Vec2Int& size, bool isVisible, int samples) {
    if (!StartVideo(isVisible)) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    const Uint32 flags =
        SDL_WINDOW_OPENGL | (isVisible ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    shown.window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
    shown.isVisible = shown.window && isVisible;
    return shown.window != nullptr;
}

void TellScreen() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(shown.window, &width, &height);
    float dpi = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(shown.window), &dpi, nullptr, nullptr) != 0 || dpi <= 0) dpi = 160;
    if (width > 0 && height > 0) Input::SetScreen({width, height}, dpi);
    SDL_DisplayMode mode{};
    const bool isKnown = SDL_GetWindowDisplayMode(shown.window, &mode) == 0 && mode.refresh_rate > 0;
    shown.framePeriod = 1.0 / (isKnown ? mode.refresh_rate : 60);
}

// Where the screen doesn't make the game wait, it waits by itself: a little less, so that it never misses a picture of a
// screen that does.
void KeepPace() {
    using Steady = std::chrono::steady_clock;
    static Steady::time_point due;
    const auto now = Steady::now();
    const auto period = std::chrono::duration_cast<Steady::duration>(
        std::chrono::duration<double>(shown.framePeriod * 0.98));
    due = std::max(due + period, now);
    std::this_thread::sleep_until(due - period);
}

Vec2 PointOf(float shareX, float shareY) {
    const Vec2 size = Input::ScreenSize();
    return {shareX * size.x, (1 - shareY) * size.y};
}

Vec2 MousePoint(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(shown.window, &width, &height);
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
    if (shown.hasFocus == hasFocus) return;
    shown.hasFocus = hasFocus;
    if (!hasFocus) Input::Cancel(kMouse);  // its release would go to somebody else
    engine.TellFocus(hasFocus);
}

// It may be ended there without a further word.
void SetBackground(Engine& engine, bool isInBackground) {
    if (shown.isInBackground == isInBackground) return;
    shown.isInBackground = isInBackground;
    if (isInBackground) SetFocus(engine, false);
    engine.TellPause(isInBackground);
    if (!isInBackground) SetFocus(engine, true);
}

void TakeWindowEvent(Engine& engine, const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: TellScreen(); break;
        case SDL_WINDOWEVENT_FOCUS_LOST: SetFocus(engine, false); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: SetFocus(engine, true); break;
        case SDL_WINDOWEVENT_MINIMIZED: SetBackground(engine, true); break;
        case SDL_WINDOWEVENT_RESTORED: SetBackground(engine, false); break;
        case SDL_WINDOWEVENT_DISPLAY_CHANGED: TellScreen(); break;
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
        Input::Press(kMouse, MousePoint(event.x, event.y));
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
        case SDL_QUIT: shown.wantsToQuit = true; break;
        case SDL_WINDOWEVENT: TakeWindowEvent(engine, event.window); break;
        case SDL_APP_LOWMEMORY: Window::OnLowMemory().Emit(); break;
        case SDL_APP_WILLENTERBACKGROUND: SetBackground(engine, true); break;
        case SDL_APP_DIDENTERFOREGROUND: SetBackground(engine, false); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: TakeMouseButton(event.button); break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) Input::Move(kMouse, MousePoint(event.motion.x, event.motion.y));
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

namespace {
// The processor draws by itself here: it has no time for smooth edges.
bool IsDrawnInSoftware() {
    const auto* device = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return device && std::string_view(device).find("llvmpipe") != std::string_view::npos;
}

bool OpenWith(int samples, const std::string& title, const Vec2Int& size) {
    Window::Close();
    return MakeWindow(title, size, true, samples) && Window::MakeContext() && (samples == 0 || !IsDrawnInSoftware());
}
}  // namespace

bool Window::Open(const std::string& title, const Vec2Int& size) {
    if (!OpenWith(4, title, size) && !OpenWith(0, title, size)) {
        Log::Warning(fmt::format("can't open a window: {}", SDL_GetError()));
        Close();
        return false;
    }
    SDL_GL_SetSwapInterval(1);
    TellScreen();
    return true;
}

void Window::Close() {
    LoseContext();
    if (shown.window) SDL_DestroyWindow(shown.window);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    shown = {};
}

bool Window::IsOpen() { return shown.isVisible; }

Subject<>& Window::OnLowMemory() {
    static auto* subject = new Subject<>;
    return *subject;
}

bool Window::WantsToQuit() { return shown.wantsToQuit; }

void Window::PollEvents(Engine& engine) {
    if (!shown.isVisible) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) TakeEvent(engine, event);
    while (shown.isInBackground && !shown.wantsToQuit && SDL_WaitEvent(&event)) TakeEvent(engine, event);
    // Saving hangs on the loss of focus: it comes before the end.
    if (shown.wantsToQuit) SetFocus(engine, false);
}

void Window::Show() {
    if (!shown.isVisible) return;
    SDL_GL_SwapWindow(shown.window);
    KeepPace();
}

double Window::FramePeriod() { return shown.framePeriod; }

bool Window::MakeContext() {
    if (shown.context) return true;
    if (!shown.window && !MakeWindow("", {16, 16}, false, 0)) return false;
    shown.context = SDL_GL_CreateContext(shown.window);
    return shown.context != nullptr;
}

void Window::LoseContext() {
    Gpu::Sleep();
    if (shown.context) SDL_GL_DeleteContext(shown.context);
    shown.context = nullptr;
}

Vec2Int Window::PixelSize() { return glm::max(Vec2Int(Input::ScreenSize()), Vec2Int(1)); }
