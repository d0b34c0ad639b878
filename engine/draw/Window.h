#pragma once

#include <memory>
#include <string>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/DoubleTap.h"

struct SDL_Window;
union SDL_Event;

namespace ui {

// The picture that the player sees and the loop that keeps it moving. There is one at a time, and scenes are made for
// its size, so it is opened before them. On a phone it is the whole screen. On a machine without a display everything
// works the same, unseen.
class Window {
public:
    explicit Window(const std::string& title, Size desktopSize = {960, 540});
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    void run();              // until it is closed
    bool isVisible() const;  // false: this machine has no display
    static bool mustEnd();   // the player or the system has asked for it; for those who show frames without run()
    Bitmap picture();        // what it shows, in device pixels
    bool screenshot(const std::string& file);

private:
    void measure();
    void fit();
    void handle(const SDL_Event& event);
    void press(Vec2 point);
    void release(Vec2 point);
    void moveToBackground(bool background);
    Vec2 pointAt(int x, int y) const;  // from the window's own coordinates
    void drawAnew();                   // though nothing has changed
    bool record();                     // false: the picture is the same as before
    void draw();
    SDL_Window* window;
    void* context;
    std::unique_ptr<Renderer> renderer;
    Canvas canvas, before;
    Renderer::View view;  // where the scene lies
    DoubleTap doubleTap;
    bool open = true, inBackground = false;
};

}  // namespace ui
