/*
 * Opens an SDL window with an OpenGL ES 2 context, passes input to the director, moves the scenes
 * on and shows them. `measure` settles once how many points the scenes get; after that `fit` only
 * scales and centres them, and `pointAt` undoes this for the mouse. In each round of `run` the
 * events come first, then the scenes' frame, then `record`, which paints into `canvas` and says
 * whether `draw` is needed.
 */
#include "engine/draw/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <stdexcept>
#include <thread>

#include "engine/draw/Png.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Device.h"
#include "engine/scene/Director.h"
#include "engine/text/Keyboard.h"
#include "engine/text/TextField.h"

namespace ui {

static void* check(void* made) {
    if (!made) throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
    return made;
}

static void startVideo() {
#ifdef __linux__
    // The hint must be set before the video system starts. `isVisible` later knows this driver by
    // its name.
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
#endif
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // These attributes count only for windows and contexts that are created after them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_LoadLibrary(nullptr);  // for good: drivers lose memory when they are unloaded with the last window
}

Window::Window(const std::string& title, Size size) {
    startVideo();
    const unsigned kind =
        SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | (device().isPhone() ? SDL_WINDOW_FULLSCREEN : SDL_WINDOW_RESIZABLE);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.width),
                              static_cast<int>(size.height), kind);
    check(window);
    context = check(SDL_GL_CreateContext(window));
    SDL_GL_SetSwapInterval(1);
    renderer = std::make_unique<Renderer>();
    measure();
}

Window::~Window() {
    // The renderer goes first, while the context that its handles belong to still exists.
    renderer.reset();
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
}

// On a phone 960 x 540 points always find room. On a desktop the window's size says how many points there are; one that is larger than
// 1280 x 720 shows everything larger instead, or it would be lost in there.
void Window::measure() {
    int pixelsWide = 0, pixelsHigh = 0, width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &pixelsWide, &pixelsHigh);
    SDL_GetWindowSize(window, &width, &height);
    const auto wide = static_cast<float>(pixelsWide), high = static_cast<float>(pixelsHigh);
    // A desktop window of 1920 x 1080 has a growth of 1.5. If it is 3840 pixels wide, the density
    // is 1.5 * 3840 / 1920 = 3, which leaves 1280 x 720 points. A phone with 2400 x 1080 pixels
    // gets min(2.5, 2) = 2, so 1200 x 540 points.
    const float growth = std::max(1.f, std::min(static_cast<float>(width) / 1280, static_cast<float>(height) / 720));
    const float density = device().isPhone() ? std::min(wide / 960, high / 540) : growth * wide / static_cast<float>(width);
    Screen& screen = director().screen;
    screen.width = wide / density;
    screen.height = high / density;
    screen.dpi = device().dpi();
    fit();
}

// Scenes keep the size that they were made for. When the window gets another, they grow or shrink with it, in its middle.
void Window::fit() {
    int wide = 0, high = 0;
    SDL_GL_GetDrawableSize(window, &wide, &high);
    // Without an area the last view stays; a scale of 0 would make `pointAt` divide by zero.
    if (wide <= 0 || high <= 0) return;
    Screen& screen = director().screen;
    // One scale for both directions keeps the proportions. 960 x 540 points in 1200 x 540 pixels
    // get a scale of 1 and a `left` of 120.
    screen.scaleX = screen.scaleY = std::min(static_cast<float>(wide) / screen.width, static_cast<float>(high) / screen.height);
    view.wide = static_cast<int>(std::lround(screen.width * screen.scaleX));
    view.high = static_cast<int>(std::lround(screen.height * screen.scaleY));
    view.left = (wide - view.wide) / 2;
    view.bottom = (high - view.high) / 2;
    drawAnew();
}

bool Window::isVisible() const { return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen"; }

Vec2 Window::pointAt(int x, int y) const {
    int width = 0, height = 0, wide = 0, high = 0;
    SDL_GetWindowSize(window, &width, &height);
    SDL_GL_GetDrawableSize(window, &wide, &high);
    // SDL counts from the top, the scene from the bottom, and the half aims at the middle of a
    // unit. With a `left` of 120, a scale of 1 and as many pixels as units, x = 600 becomes 480.5.
    const float right = (static_cast<float>(x) + 0.5f) * static_cast<float>(wide) / static_cast<float>(width),
                up = static_cast<float>(high) - (static_cast<float>(y) + 0.5f) * static_cast<float>(high) / static_cast<float>(height);
    const Screen& screen = director().screen;
    return {(right - static_cast<float>(view.left)) / screen.scaleX, (up - static_cast<float>(view.bottom)) / screen.scaleY};
}

bool Window::mustEnd() {
    // `SDL_HasEvent` sees only what is already queued. It leaves the event there, so asking again
    // gives the same answer.
    SDL_PumpEvents();
    return SDL_HasEvent(SDL_QUIT);
}

void Window::moveToBackground(bool background) {
    // Phone and window events can report the same change; the scenes hear of it once.
    if (std::exchange(inBackground, background) == background) return;
    director().sendAppEvent(background ? Director::AppEvent::background : Director::AppEvent::foreground);
    drawAnew();
}

// A touch beside the field that the player writes in ends the writing.
void Window::press(Vec2 point) {
    if (doubleTap.isMistake(point)) return;
    TextField* field = TextField::focused();
    if (field && !field->isHit(point)) field->dropFocus();
    director().press(point);
}

void Window::release(Vec2 point) {
    doubleTap.release(point);
    director().touches.release(point);
}

// A phone's finger comes as a mouse.
void Window::handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: open = false; break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) press(pointAt(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) director().touches.move(pointAt(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) release(pointAt(event.button.x, event.button.y));
            break;
        case SDL_KEYDOWN:
            // A key that is held down counts once, or it would send "back" again and again.
            if (event.key.repeat) break;
            if (const auto key = event.key.keysym.sym; key == SDLK_ESCAPE || key == SDLK_AC_BACK)
                director().sendAppEvent(Director::AppEvent::back);
            break;
        case SDL_APP_DIDENTERBACKGROUND: moveToBackground(true); break;
        case SDL_APP_DIDENTERFOREGROUND: moveToBackground(false); break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) moveToBackground(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) moveToBackground(false);
            if (event.window.event == SDL_WINDOWEVENT_EXPOSED) drawAnew();
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) fit();
            break;
        case SDL_RENDER_DEVICE_RESET:  // the phone took the graphics card away for a while
            renderer = std::make_unique<Renderer>();
            drawAnew();
            break;
        default: break;
    }
}

void Window::drawAnew() {
    // Both steps are needed: the mark gets `record` past its first test, and the empty canvas lets
    // its comparison find a difference.
    canvas = {};
    Node::changed();
}

// What has changed may be covered or off the screen.
bool Window::record() {
    if (!Node::takeChanges()) return false;
    std::swap(canvas, before);
    canvas.clear(director().screen.size());
    if (const Scene* scene = director().runningScene()) scene->paint(canvas);
    // The same shapes can still look different when a texture has new pixels that the card lacks.
    const bool uploaded = std::ranges::all_of(canvas.getBatches(), [](const auto& b) { return !b.texture || b.texture->isOnCard(); });
    return !uploaded || !canvas.looksLike(before);
}

void Window::draw() { renderer->draw(canvas, director().screen.size(), view); }

Bitmap Window::picture() {
    for (int i = 0; i < 2; ++i) record();  // the letters of new texts fit in the second
    draw();
    // Read before the swap, after which the contents of the back buffer are undefined.
    Bitmap shown = Renderer::read(view);
    SDL_GL_SwapWindow(window);
    return shown;
}

bool Window::screenshot(const std::string& file) { return writePng(file, picture()); }

void Window::run() {
    using Clock = std::chrono::steady_clock;
    using Frames = std::chrono::duration<int64_t, std::ratio<1, 60>>;
    constexpr Frames longest(6);  // after a halt, what moves goes on from where it was
    auto last = std::chrono::floor<Frames>(Clock::now());
    while (open) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) {
            typeIntoField(event);
            handle(event);
        }
        showKeyboardForField();
        const auto now = std::chrono::floor<Frames>(Clock::now());
        // After a halt of 2 seconds the scenes move on by only 6 / 60 = 0.1 seconds.
        director().frame(static_cast<float>(std::min(now - last, longest).count()) / 60);
        last = now;
        // In the background `record` isn't called, so changes stay marked until the window is
        // back.
        if (!inBackground && record()) {
            draw();
            SDL_GL_SwapWindow(window);
        }
        // Rounded up, because 1/60 s is no whole number of nanoseconds: 16666666 would still be
        // floored to frame 0, 16666667 reaches frame 1.
        std::this_thread::sleep_until(std::chrono::ceil<std::chrono::nanoseconds>(now + Frames(1)));
    }
}

}  // namespace ui
