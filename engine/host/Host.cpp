#include "engine/host/Host.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <malloc.h>
#include <poll.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <csignal>
#include <ctime>
#include <map>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/core/BesideWork.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Settings.h"
#include "engine/ui/TextInput.h"

namespace engine {
namespace {

using Seconds = std::chrono::duration<double>;
constexpr double LongestFrame = 0.25;  // after a stop of the machine the game goes on where it was

constexpr std::chrono::nanoseconds FrameTime{1'000'000'000 / 60};
constexpr int LeastWidth = 270, LeastHeight = 480;
constexpr const char *WidthKey = "WINDOW_WIDTH", *HeightKey = "WINDOW_HEIGHT", *MaximisedKey = "WINDOW_MAXIMISED";

std::atomic<bool> g_isRunning = false, g_quit = false, g_hasLostWindow = false;
std::function<bool()> g_leaveQuestion;
pollfd g_xServer{-1, POLLIN, 0};               // the connection to it; none on Wayland
std::function<void()> g_askForWindow = [] {};  // the X server, whose error handlers hear when it has gone

// To be asked before SDL reads what the X server said: once that has gone, SDL crashes on some of it.
bool HasDesktop() {
    if (poll(&g_xServer, 1, 0) > 0 && g_xServer.revents != POLLIN) g_quit = g_hasLostWindow = true;
    return !g_hasLostWindow;
}

// To be asked before the window is drawn: the software renderer asks the X server how large it is, takes no answer for
// one, and crashes.
bool HasWindow() {
    g_askForWindow();
    return !g_hasLostWindow;
}

// As at logout, or when the terminal closes: the game saves and ends, however often it is asked, since a shell and its
// terminal both do. Only Ctrl+C ends it at once the second time. What it was started to ignore, as by nohup, stays so.
void QuitOnSignals() {
    struct sigaction action{};
    action.sa_handler = [](int) { g_quit = true; };
    for (const int signal : {SIGTERM, SIGINT, SIGHUP}) {
        action.sa_flags = SA_RESTART | (signal == SIGINT ? static_cast<int>(SA_RESETHAND) : 0);
        struct sigaction before{};
        sigaction(signal, nullptr, &before);
        if (before.sa_handler != SIG_IGN) sigaction(signal, &action, nullptr);
    }
}

// Xlib isn't linked, since the desktop may have another display.
template <typename Function>
Function* OfXlib(const char* name) {
    void* library = SDL_LoadObject("libX11.so.6");
    return library ? reinterpret_cast<Function*>(SDL_LoadFunction(library, name)) : nullptr;
}

// Xlib ends a program at once on any error, even when another one vanished while it dragged a file over the window. The
// game goes on; only when its own window was removed it saves and ends.
void QuitWithTheWindow(SDL_Window* window) {
    SDL_SysWMinfo info{};
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
    static const XID own = info.info.x11.window;
    g_xServer.fd = ConnectionNumber(info.info.x11.display);
    auto* install = OfXlib<decltype(XSetErrorHandler)>("XSetErrorHandler");
    auto* installLoss = OfXlib<decltype(XSetIOErrorHandler)>("XSetIOErrorHandler");
    auto* installExit = OfXlib<decltype(XSetIOErrorExitHandler)>("XSetIOErrorExitHandler");
    auto* ask = OfXlib<decltype(XGetGeometry)>("XGetGeometry");
    if (!install || !installLoss || !installExit || !ask) return;
    install([](Display*, XErrorEvent* error) {
        if (error->resourceid == own && (error->error_code == BadWindow || error->error_code == BadDrawable))
            g_quit = g_hasLostWindow = true;
        else
            LogWarning("the display refused request {}.{} with error {}", error->request_code, error->minor_code,
                       error->error_code);
        return 0;
    });
    // The same when the whole display ends, as at logout. Both handlers end the program unless replaced.
    installLoss([](Display*) {
        if (!g_isRunning) _exit(1);  // there is nothing to save yet, and Xlib would never be done with the icon
        return 0;
    });
    installExit(info.info.x11.display, [](Display*, void*) { g_quit = g_hasLostWindow = true; }, nullptr);
    g_askForWindow = [ask, display = info.info.x11.display] {
        XID root = 0;
        int x = 0, y = 0;
        unsigned width = 0, height = 0, border = 0, depth = 0;
        ask(display, own, &root, &x, &y, &width, &height, &border, &depth);
    };
}

// Left to itself, the heap keeps room for twice the largest picture that was ever read, and that for each thread.
// Fresh memory is slow, so what comes and goes within a frame still stays with it.
void ShapeHeap() {
    mallopt(M_ARENA_MAX, 2);
    mallopt(M_MMAP_THRESHOLD, 8 << 20);
    mallopt(M_TRIM_THRESHOLD, 4 << 20);
}

bool IsOffscreen() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return !driver || std::string_view(driver) == "offscreen" || std::string_view(driver) == "dummy";
}

// Leaves room for the window's frame and keeps its shape.
void FitOnDesktop(int& width, int& height, double mostScale) {
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return;
    const double scale = std::min({mostScale, room.w * 0.95 / width, room.h * 0.92 / height});
    width = static_cast<int>(width * scale);
    height = static_cast<int>(height * scale);
}

// One context serves all hosts of a process, so that textures outlive the host they were made under.
struct Chip {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;

    ~Chip() {
        Screen::Close();
        if (HasDesktop()) SDL_GL_DeleteContext(context);  // the rest goes with the process
    }

    void Open(const HostOptions& options) {
        if (context) return;
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // the game may be left open, and the screen then locks
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that brings the window to the front counts
        SDL_SetHint(SDL_HINT_APP_NAME, options.title.c_str());
        if (!options.window) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error(format("there is no display: {}", SDL_GetError()));
        if (options.window && IsOffscreen()) throw std::runtime_error("there is no display");
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        int width = options.width, height = options.height;
        constexpr double Largest = 1.6;  // for which the pictures are made
        if (options.window) FitOnDesktop(width, height, Largest);
        window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                      (options.window ? SDL_WINDOW_SHOWN : SDL_WINDOW_HIDDEN));
        if (window) context = SDL_GL_CreateContext(window);
        if (!context) throw std::runtime_error(format("there is no OpenGL 3.3 to draw with: {}", SDL_GetError()));
        if (!options.window) return;
        QuitWithTheWindow(window);
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        SDL_GL_SetSwapInterval(1);
    }
};

Chip& TheChip() {
    static Chip chip{};
    return chip;
}

Key KeyOf(SDL_Keycode code) {
    static const std::map<SDL_Keycode, Key> keys{{SDLK_ESCAPE, Key::Back},   {SDLK_AC_BACK, Key::Back},
                                                 {SDLK_RETURN, Key::Enter},  {SDLK_KP_ENTER, Key::Enter},
                                                 {SDLK_SPACE, Key::Space},   {SDLK_TAB, Key::Tab},
                                                 {SDLK_DELETE, Key::Delete}, {SDLK_BACKSPACE, Key::Backspace},
                                                 {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},
                                                 {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
                                                 {SDLK_HOME, Key::Home},     {SDLK_END, Key::End}};
    const auto known = keys.find(code);
    return known == keys.end() ? Key::Other : known->second;
}

}  // namespace

struct Host::State {
    HostOptions options;
    std::chrono::steady_clock::time_point last = std::chrono::steady_clock::now(), due = last;
    std::clock_t spent = std::clock();  // by all threads, until the last frame's end
    bool isMinimised = false;
    int windowWidth = 1, windowHeight = 1;  // pixels; the screen lies in their middle
    std::vector<SDL_FingerID> fingers;      // its place is the finger's number; 0: free
    float pixelsPerPoint = 1;
    bool mayMissButton = false;  // until the main button is heard again
    bool isButtonDown = false;
    bool isClosedByHim = false;

    int Left() const { return (windowWidth - Screen::Width()) / 2; }
    int Bottom() const { return (windowHeight - Screen::Height()) / 2; }

    // From the window's points, y down, to the screen's pixels, y up.
    Vector2 Pixels(float x, float y) const {
        return {x * pixelsPerPoint - float(Left()), float(windowHeight - Bottom()) - y * pixelsPerPoint};
    }

    // The desktop lists the letters to choose from below the caret.
    void PlaceLetterChoice() const {
        const TextInput* field = TextInput::Focused();
        if (!field) return;
        const Vector2 caret = field->CaretPixels();
        const SDL_Rect place{static_cast<int>((caret.x + float(Left())) / pixelsPerPoint),
                             static_cast<int>((float(windowHeight - Bottom()) - caret.y) / pixelsPerPoint), 1, 24};
        SDL_SetTextInputRect(&place);
    }

    static bool IsFullscreen() {
        return (SDL_GetWindowFlags(TheChip().window) & SDL_WINDOW_FULLSCREEN_DESKTOP) == SDL_WINDOW_FULLSCREEN_DESKTOP;
    }
    void SwitchFullscreen() const {
        KeepSize();  // for the next start, if he ends the game meanwhile
        int x = 0, y = 0;
        SDL_GetGlobalMouseState(&x, &y);
        SDL_SetWindowFullscreen(TheChip().window, IsFullscreen() ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
        SDL_WarpMouseGlobal(x, y);  // it would be taken along to its place in the window
    }

    void KeepSize() const {
        if (!options.window || IsFullscreen()) return;
        const bool isMaximised = (SDL_GetWindowFlags(TheChip().window) & SDL_WINDOW_MAXIMIZED) != 0;
        Settings::SetInt(MaximisedKey, isMaximised);
        if (isMaximised) return;  // the size before is that to which it goes back
        int width = 0, height = 0;
        SDL_GetWindowSize(TheChip().window, &width, &height);
        Settings::SetInt(WidthKey, width);
        Settings::SetInt(HeightKey, height);
    }

    void ReadSize() {
        int width = options.width, height = options.height, points = options.width;
        if (options.window) {
            SDL_GL_GetDrawableSize(TheChip().window, &width, &height);
            SDL_GetWindowSize(TheChip().window, &points, nullptr);
        }
        pixelsPerPoint = points > 0 ? float(width) / float(points) : 1;
        windowWidth = std::max(width, 1);
        windowHeight = std::max(height, 1);
        Screen::Open(std::min(windowWidth, int(std::ceil(float(windowHeight) * options.widestAspect))),
                     std::min(windowHeight, int(float(windowWidth) / options.narrowestAspect)));
    }

    int FingerNumber(SDL_FingerID id) {
        auto found = std::ranges::find(fingers, id + 1);
        if (found == fingers.end()) found = std::ranges::find(fingers, 0);
        if (found == fingers.end()) found = fingers.insert(fingers.end(), 0);
        *found = id + 1;
        return static_cast<int>(found - fingers.begin());
    }

    void Touch(const SDL_TouchFingerEvent& event) {
        const int finger = FingerNumber(event.fingerId);
        const Vector2 place =
            Pixels(event.x * float(windowWidth) / pixelsPerPoint, event.y * float(windowHeight) / pixelsPerPoint);
        if (event.type == SDL_FINGERDOWN)
            Input::FeedPress(finger, place);
        else if (event.type == SDL_FINGERMOTION)
            Input::FeedMove(finger, place);
        else {
            Input::FeedRelease(finger, place);
            fingers[std::size_t(finger)] = 0;
        }
    }

    void Window(const SDL_WindowEvent& event) {
        switch (event.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
                ReadSize();
                break;
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                Runtime::Focus(true);
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                Runtime::Focus(false);
                mayMissButton = isButtonDown = IsLeft(SDL_GetMouseState(nullptr, nullptr));
                break;
            case SDL_WINDOWEVENT_CLOSE:
                isClosedByHim = true;
                SDL_ShowWindow(TheChip().window);  // he may be asked, also while it is minimised or covered
                SDL_RaiseWindow(TheChip().window);
                break;
            default:
                break;
        }
    }

    // By the window's state and not by its events: one that is no longer maximised is "restored" too.
    void FollowMinimising() {
        const bool minimised = (SDL_GetWindowFlags(TheChip().window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) != 0;
        if (std::exchange(isMinimised, minimised) == minimised) return;
        LogInfo("{}", minimised ? "the window is minimised: the game stands still" : "the game goes on");
        if (minimised) AudioDevice::Get().Rest();
        Runtime::Pause(minimised);
        if (minimised) Settings::Save();
        last = std::chrono::steady_clock::now();
    }

    static bool IsLeft(Uint32 buttons) { return (buttons & SDL_BUTTON_LMASK) != 0; }

    // A window that goes away during a press may never hear of its end, and then takes the next press for the same one.
    void FollowMissedButton() {
        int x = 0, y = 0;
        mayMissButton = mayMissButton && IsLeft(SDL_GetMouseState(&x, &y));
        if (!mayMissButton) return;
        const bool isDown = IsLeft(SDL_GetGlobalMouseState(nullptr, nullptr));
        if (std::exchange(isButtonDown, isDown) == isDown) return;
        if (isDown)
            Input::FeedPress(0, Pixels(float(x), float(y)));
        else
            Input::FeedLoss(0);
    }

    void KeyDown(const SDL_Keysym& key, bool isHeld) const {
        if (key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && (key.mod & KMOD_ALT))) {
            if (!isHeld) SwitchFullscreen();
            return;
        }
        const bool pastes =
            (key.sym == SDLK_v && (key.mod & KMOD_CTRL)) || (key.sym == SDLK_INSERT && (key.mod & KMOD_SHIFT));
        const bool selects = key.sym == SDLK_a && (key.mod & KMOD_CTRL);
        const Key pressed = selects ? Key::SelectAll : KeyOf(key.sym);
        if (isHeld && (pressed == Key::Enter || pressed == Key::Space))
            return;  // they answer one page, not the next too
        if (!pastes) return Input::FeedKey(pressed);
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        if (text) Input::FeedText(text.get());
    }

    void Take(const SDL_Event& event) {
        switch (event.type) {
            case SDL_QUIT:  // also when the desktop has ended, where nobody could answer
                std::exchange(isClosedByHim, false) ? Host::Leave() : Host::Quit();
                break;
            case SDL_WINDOWEVENT:
                Window(event.window);
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP: {
                const Vector2 place = Pixels(float(event.button.x), float(event.button.y));
                if (event.button.button != SDL_BUTTON_LEFT) break;
                if (event.type == SDL_MOUSEBUTTONDOWN)
                    Input::FeedPress(0, place);
                else
                    Input::FeedRelease(0, place);
                break;
            }
            case SDL_MOUSEMOTION:
                Input::FeedMove(0, Pixels(float(event.motion.x), float(event.motion.y)));
                break;
            case SDL_MOUSEWHEEL: {
                int x = 0, y = 0;
                SDL_GetMouseState(&x, &y);
                Input::FeedWheel(event.wheel.preciseY, Pixels(float(x), float(y)), event.wheel.preciseX);
                break;
            }
            case SDL_FINGERDOWN:
            case SDL_FINGERUP:
            case SDL_FINGERMOTION:
                Touch(event.tfinger);
                break;
            case SDL_KEYDOWN:
                KeyDown(event.key.keysym, event.key.repeat != 0);
                break;
            case SDL_TEXTINPUT:
                Input::FeedText(event.text.text);
                break;
            case SDL_TEXTEDITING:
                Input::FeedComposition(event.edit.text);
                PlaceLetterChoice();
                break;
            default:
                break;
        }
    }

    // Real time since the last frame. Frames are due at a steady beat, so that one that wakes late does not slow the
    // next; time that was lost is not made up for.
    double WaitForFrame() {
        std::this_thread::sleep_until(due);
        const auto now = std::chrono::steady_clock::now();
        due = std::max(due + FrameTime, now);
        return std::min(Seconds(now - std::exchange(last, now)).count(), LongestFrame);
    }

    // While he uses another window, it rests for four times what a frame cost the processor: without a graphics card
    // that is much. Still four come a second, so that a match keeps its time. What he does with this window wakes it.
    void LeaveRoomForOthers() {
        const std::clock_t before = std::exchange(spent, std::clock());
        if ((SDL_GetWindowFlags(TheChip().window) & SDL_WINDOW_INPUT_FOCUS) != 0) return;
        const Seconds rest(4 * double(spent - before) / CLOCKS_PER_SEC);
        const Seconds left = last + Seconds(LongestFrame) - std::chrono::steady_clock::now();
        WaitForEvent(std::min(rest, left));
    }

    // SDL's own wait wakes itself through a second connection to the X server. When that is the first to hear that the
    // desktop has ended, Xlib ends the game at once, before it has saved. The server also tells of a mouse that moves
    // over other windows, which SDL makes no event of.
    static void WaitForEvent(Seconds longest) {
        const auto end = std::chrono::steady_clock::now() + longest;
        const auto left = [end] {
            return std::max(0, static_cast<int>(Seconds(end - std::chrono::steady_clock::now()).count() * 1000));
        };
        if (g_xServer.fd < 0) return void(SDL_WaitEventTimeout(nullptr, left()));
        while (!g_quit && HasDesktop()) {
            SDL_PumpEvents();
            if (SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT) || poll(&g_xServer, 1, left()) <= 0) return;
        }
    }
};

Host::Host(HostOptions options) : m_state(new State{std::move(options)}) {
    ShapeHeap();
    g_quit = false;
    TheChip().Open(m_state->options);
    m_state->ReadSize();
    if (!m_state->options.window) return;
    QuitOnSignals();
    SDL_StartTextInput();
    AudioDevice::Get().Open();
}

Host::~Host() {
    Screen::Leave();
    AudioDevice::Get().Close();
}

static bool Open(const std::string& address) {
    if (IsOffscreen()) {
        LogInfo("{} would open", address);
        return true;
    }
    return SDL_OpenURL(address.c_str()) == 0;
}

void Host::ShowFailure(const std::string& text) {
    // The box is a process of its own. When its display ends, Xlib would have it clean up what only this one's threads
    // can let go: it stayed for ever, and kept the careers locked.
    if (auto* install = OfXlib<decltype(XSetIOErrorHandler)>("XSetIOErrorHandler"))
        install([](Display*) -> int { _exit(1); });
    for (const int signal : {SIGTERM, SIGINT, SIGHUP}) std::signal(signal, SIG_DFL);  // no frame would heed them
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, HostOptions().title.c_str(), text.c_str(), nullptr);
}

bool Host::OpenLink(const std::string& address) {
    return (address.starts_with("https://") || address.starts_with("http://") || address.starts_with("file:///")) &&
           Open(address);
}

bool Host::OpenFolder(const std::string& path) { return path.starts_with('/') && Open(FileAddress(path)); }

void Host::Quit() { g_quit = true; }

void Host::Leave() {
    if (!g_leaveQuestion || !g_leaveQuestion()) Quit();
}

void Host::SetLeaveQuestion(std::function<bool()> asks) { g_leaveQuestion = std::move(asks); }

bool Host::Step() {
    disk::RequireReadable();
    for (SDL_Event event; HasDesktop() && SDL_PollEvent(&event);) m_state->Take(event);
    if (!m_state->options.window) {
        BesideWork::WaitUpTo(m_state->options.stepSeconds);
        Runtime::Step(m_state->options.stepSeconds);
        return !g_quit;
    }
    if (g_quit) return false;  // with one frame more, SDL may wait for ever for a desktop that has ended
    m_state->FollowMissedButton();
    m_state->FollowMinimising();
    if (m_state->isMinimised) {
        State::WaitForEvent(Seconds(0.25));  // a signal that comes right before isn't seen until then
    } else {
        Runtime::Step(m_state->WaitForFrame());
        if (!HasWindow()) return false;
        Screen::Present(m_state->Left(), m_state->Bottom(), m_state->options.surround);
        SDL_GL_SwapWindow(TheChip().window);
        m_state->LeaveRoomForOthers();
    }
    return !g_quit;
}

void Host::Run() {
    for (g_isRunning = true; Step();) {
    }
    m_state->KeepSize();
    Runtime::Quit();
    if (HasDesktop()) SDL_HideWindow(TheChip().window);  // a slow disk may keep the game for seconds
}

void Host::Resize(int width, int height) {
    if (m_state->options.window) {
        FitOnDesktop(width, height, 1);
        SDL_SetWindowSize(TheChip().window, width, height);
    }
    m_state->options.width = width;
    m_state->options.height = height;
    m_state->ReadSize();
}

void Host::RestoreSize() {
    const int width = Settings::GetInt(WidthKey), height = Settings::GetInt(HeightKey);
    if (width >= LeastWidth && height >= LeastHeight) Resize(width, height);
    if (m_state->options.window && Settings::GetInt(MaximisedKey) != 0) SDL_MaximizeWindow(TheChip().window);
}

void Host::SetIcon(Picture icon) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(TheChip().window, surface);
    SDL_FreeSurface(surface);
}

Picture Host::TakePicture() { return Screen::TakePicture(); }

}  // namespace engine
