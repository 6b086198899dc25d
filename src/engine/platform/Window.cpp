#include "engine/platform/Window.h"

#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/WindowEvents.h"
#include "engine/render/Image.h"
#include "engine/render/gpu/Gpu.h"

namespace {
struct OpenWindow {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool isVisible = false, isDrawnInSoftware = false;
    int samples = 0;
    double framePeriod = 1 / 60.0;
};
OpenWindow shown;
int wantedFrameRate = 60;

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

// Where the screen doesn't make the game wait, it waits by itself: a little less, so that it never misses a picture of
// a screen that does.
void KeepPace() {
    using Steady = std::chrono::steady_clock;
    static Steady::time_point due;
    const auto now = Steady::now();
    const auto period =
        std::chrono::duration_cast<Steady::duration>(std::chrono::duration<double>(shown.framePeriod * 0.98));
    due = std::max(due + period, now);
    std::this_thread::sleep_until(due - period);
}

// The processor draws by itself here: it has no time for smooth edges.
bool IsSoftwareDevice() {
    const auto* device = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return device && std::string_view(device).find("llvmpipe") != std::string_view::npos;
}

bool OpenWith(int samples, const std::string& title, const Vec2Int& size) {
    Window::Close();
    if (!MakeWindow(title, size, true, samples) || !Window::MakeContext()) return false;
    shown.samples = samples;
    return samples == 0 || !shown.isDrawnInSoftware;
}
}  // namespace

bool Window::Open(const std::string& title, const Vec2Int& size) {
    if (!OpenWith(4, title, size) && !OpenWith(0, title, size)) {
        Log::Warning(fmt::format("can't open a window: {}", SDL_GetError()));
        Close();
        return false;
    }
    TellScreen();
    return true;
}

void Window::ShowProblem(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

void Window::Close() {
    LoseContext();
    if (shown.window) SDL_DestroyWindow(shown.window);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    shown = {};
    WindowEvents::Reset();
}

std::string Window::DeviceLanguage() {
    SDL_Locale* const preferred = SDL_GetPreferredLocales();
    const std::string language = preferred && preferred->language ? preferred->language : "";
    SDL_free(preferred);
    return language;
}

void Window::StepBack() {
    Log::Event("window", "step_back");
    if (shown.window) SDL_MinimizeWindow(shown.window);
}

void Window::TellScreen() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(shown.window, &width, &height);
    float dpi = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(shown.window), &dpi, nullptr, nullptr) != 0 || dpi <= 0) dpi = 160;
    if (width > 0 && height > 0) Input::SetScreen({width, height}, dpi);
    SDL_DisplayMode mode{};
    const bool isKnown = SDL_GetWindowDisplayMode(shown.window, &mode) == 0 && mode.refresh_rate > 0;
    const int screenRate = isKnown ? mode.refresh_rate : 60;
    const int showings = std::max(1, screenRate / wantedFrameRate);
    SDL_GL_SetSwapInterval(showings);
    shown.framePeriod = double(showings) / screenRate;
}

void Window::SetFrameRate(int perSecond) {
    wantedFrameRate = perSecond;
    if (IsOpen()) TellScreen();
}

bool Window::IsOpen() { return shown.isVisible; }

void Window::SetIcon(const Image& icon) {
    if (!shown.isVisible) return;
    Image flipped = icon.Flipped();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(flipped.pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(shown.window, surface);
    SDL_FreeSurface(surface);
}

Subject<>& Window::OnLowMemory() {
    static auto* subject = new Subject<>;
    return *subject;
}

void Window::Show() {
    if (!shown.isVisible) return;
    SDL_GL_SwapWindow(shown.window);
    if (shown.isDrawnInSoftware) glFinish();  // else unfinished pictures pile up in memory
    KeepPace();
}

double Window::FramePeriod() { return shown.framePeriod; }

bool Window::MakeContext() {
    if (shown.context) return true;
    if (!shown.window && !MakeWindow("", {16, 16}, false, 0)) return false;
    shown.context = SDL_GL_CreateContext(shown.window);
    shown.isDrawnInSoftware = shown.context && IsSoftwareDevice();
    return shown.context != nullptr;
}

void Window::LoseContext() {
    Gpu::Sleep();
    if (shown.context) SDL_GL_DeleteContext(shown.context);
    shown.context = nullptr;
}

int Window::Samples() { return shown.samples; }
bool Window::IsDrawnInSoftware() { return shown.isDrawnInSoftware; }
Vec2Int Window::PixelSize() { return glm::max(Vec2Int(Input::ScreenSize()), Vec2Int(1)); }
