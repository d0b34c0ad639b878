#include "brimvale/global/model/Beside.h"

#include <algorithm>

#include "engine/scene/Director.h"
#include "mvc/framework/NodeSearch.h"

float standBesideSheet(ui::Node& stage) {
    ui::Node* holder = stage.getParent();
    const ui::Size screen = ui::director().screen.size(), size = stage.getContentSize();
    const bool isOnScreen = holder && holder->getContentSize() == screen && stage.getPosition().y == 0;
    const ui::Node* sheet = isOnScreen ? seekNodeByName(holder, "Sheet") : nullptr;
    if (!sheet) return 1;
    const float room = sheet->getBoundingBox().x, wanted = screen.height / 540;
    constexpr float side = 30;  // for arrows
    const float scale = std::clamp((room - 2 * side) / size.width, 1.f, wanted);
    stage.setScale(scale);
    stage.setPositionX((room - size.width * scale) / 2);
    return wanted / scale;
}
