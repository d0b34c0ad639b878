#include "mvc/framework/ActionControl.h"

#include "engine/scene/Director.h"

static void finish(const ui::Callback& onDone) {
    if (onDone) onDone();
}

void ActionControl::runFallDownAction(ui::Node& node, ui::Callback onDone, float duration) {
    const float x = node.getPosition().x;
    node.setPositionY(ui::director().screen.height + 200);
    node.run(ui::sequence(ui::moveTo(duration, {x, 0}), ui::call([=] { finish(onDone); })));
}

void ActionControl::runFallMidToDownAction(ui::Node& node, ui::Callback onDone) {
    const auto [x, y] = node.getPosition();
    const float height = ui::director().screen.height;
    node.setPositionY(height + 200);
    node.run(ui::sequence(ui::moveTo(0.2f, {x, y}), ui::moveTo(0.05f, {x, y + 2}), ui::delay(1), ui::moveTo(0.2f, {x, -height}),
                          ui::call([=] { finish(onDone); })));
}
