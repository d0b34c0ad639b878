/*
 * Keeps the stack of scenes and drives it frame by frame. Requests to change scenes are queued as
 * functions and run near the end of frame(), when no action is playing. Nodes with actions stand
 * in a list that each frame takes out whole and fills again with those that still have something
 * to play.
 */
#include "engine/scene/Director.h"

#include "engine/platform/Log.h"

namespace ui {

Scene::Scene(Name sceneName) {
    setName(sceneName);
    setContentSize(director().screen.size());
}

void Scene::onEnter() {
    if (std::exchange(built, true)) return;
    build();
}

Director& director() {
    static auto& instance = *new Director;  // timers and nodes may outlive static objects
    return instance;
}

void Director::addScene(Ref<Scene> scene, bool removeTop) {
    changesOfScene.push_back([=, this] {
        if (!scenes.empty()) leaveTop(removeTop);
        scenes.push_back(scene);
        showTop();
    });
}

void Director::popScene() {
    changesOfScene.push_back([this] {
        if (scenes.size() < 2) return;
        leaveTop(true);
        showTop();
    });
}

void Director::popToRootScene() {
    changesOfScene.push_back([this] {
        if (scenes.size() < 2) return;
        while (scenes.size() > 1) leaveTop(true);
        showTop();
    });
}

void Director::leaveTop(bool remove) {
    const Ref<Scene> top = scenes.back();
    touches.cancel();
    top->leaveScene();
    // A covered scene stays in the stack without cleanUp, so its actions are kept for its return.
    if (!remove) return;
    scenes.pop_back();
    top->cleanUp();
}

void Director::showTop() {
    const Ref<Scene> top = scenes.back();
    top->enterScene();
    top->finishEntering();
    Node::changed();
}

void Director::changeScenes() {
    while (!changesOfScene.empty()) {
        // The queue is taken out first because a change may ask for another, which the outer loop
        // then runs in its own round.
        const auto changes = std::exchange(changesOfScene, {});
        for (auto& change : changes) change();
    }
}

void Director::frame(float seconds) {
    time += seconds;
    scheduler.advance(seconds);
    const auto present = std::exchange(acting, {});
    // With the flag cleared, a node that starts an action during this round can enter the new
    // list, and nodeActs keeps it from entering twice.
    for (auto& node : present) node->willAct = false;
    for (auto& node : present)
        if (node->isRunning()) node->act(seconds);
    for (auto& node : present)
        if (node->isRunning() && node->isActing()) nodeActs(*node);
    changeScenes();
    std::exchange(gone, {});
}

void Director::nodeActs(Node& node) {
    if (!std::exchange(node.willAct, true)) acting.emplace_back(&node);
}

void Director::onAppEvent(AppEvent event, std::function<void()> listener) { listeners.emplace_back(event, std::move(listener)); }

void Director::sendAppEvent(AppEvent event) {
    // A listener may add others, so the loop goes over a copy.
    const auto present = listeners;
    for (auto& [kind, listener] : present)
        if (kind == event) guarded(listener);
}

void Director::end() {
    listeners.clear();
    changesOfScene.clear();
    while (!scenes.empty()) leaveTop(true);
    for (auto& node : std::exchange(acting, {})) node->willAct = false;
    std::exchange(gone, {});
}

}  // namespace ui
