#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/Touch.h"

namespace ui {

// A whole picture: what is on the screen at one time.
class Scene : public Node {
public:
    explicit Scene(Name sceneName = {});

protected:
    void onEnter() override;  // the first time builds; see build()
    virtual void build() {}   // makes the scene's content, once, when it is first shown

private:
    bool built = false;
};

// The screen in points. Layouts are made for a band 960 points wide in its middle: minX to maxX.
struct Screen {
    float width = 960, height = 540;
    float scaleX = 1, scaleY = 1;  // device pixels to a point
    float dpi = 160;
    float minX = 0, maxX = 960;
    Vec2 center() const { return {width / 2, height / 2}; }
    Size size() const { return {width, height}; }
};

// Runs the show: the scenes, the time, the finger. Knows no window, so tests drive it as the window does.
class Director {
public:
    Screen screen;
    Scheduler scheduler;
    TouchDispatcher touches;

    // Changes of scene asked for in a handler take effect when the handler has returned, before the next picture.
    void replaceScene(Ref<Scene> scene) { addScene(std::move(scene), true); }
    void pushScene(Ref<Scene> scene) { addScene(std::move(scene), false); }
    void popScene();
    void popToRootScene();
    void afterChange(std::function<void()> callback) { changesOfScene.push_back(std::move(callback)); }
    Scene* runningScene() const { return scenes.empty() ? nullptr : scenes.back().get(); }

    void frame(float seconds);             // global timers, then actions, then changes of scene
    double clock() const { return time; }  // seconds shown so far

    enum class AppEvent { background, foreground, back };  // `back` is the phone's back key
    void onAppEvent(AppEvent event, std::function<void()> listener);
    void sendAppEvent(AppEvent event);

    void press(Vec2 point) { touches.press(runningScene(), point); }
    void end();  // leaves and drops every scene, and forgets who listens

    // For Node: it has actions to play; it was removed, perhaps by a function of its own that still runs.
    void nodeActs(Node& node);
    void nodeWent(Node& node) { gone.emplace_back(&node); }

private:
    void addScene(Ref<Scene> scene, bool removeTop);
    void changeScenes();
    void leaveTop(bool remove);
    void showTop();
    std::vector<Ref<Scene>> scenes;
    std::vector<std::function<void()>> changesOfScene;
    std::vector<Ref<Node>> acting;
    std::vector<Ref<Node>> gone;  // they last until the frame is over
    std::vector<std::pair<AppEvent, std::function<void()>>> listeners;
    double time = 0;
};

Director& director();

}  // namespace ui
