#include "brimvale/global/model/FreePlace.h"

#include <cmath>
#include <vector>

#include "engine/draw/Picture.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"
#include "engine/widget/ImageView.h"

static float sizeOfCommon(const ui::Rect& a, const ui::Rect& b) {
    const ui::Rect common = a.intersect(b);
    return common.empty() ? 0 : common.width * common.height;
}

static bool hidesAll(const ui::Node& node, const ui::Rect& box, ui::Size screen) {
    const auto* image = dynamic_cast<const ui::ImageView*>(&node);
    return image && image->getPicture() && image->getPicture()->opaque && box.width >= screen.width && box.height >= screen.height;
}

// Not what takes touches for all that lies on it.
static bool isPart(const ui::Rect& box) {
    const ui::Size screen = ui::director().screen.size();
    return box.width * box.height < screen.width * screen.height / 8;
}

static void collect(const ui::Node& node, ui::Rect sight, std::vector<ui::Rect>& taken) {
    if (!node.isVisible() || node.getOpacity() == 0) return;
    const ui::Size size = node.getContentSize();
    const ui::Rect box = node.toScreen().bounds({0, 0, size.width, size.height});
    if (hidesAll(node, box, ui::director().screen.size())) taken.clear();
    if (dynamic_cast<const ui::Text*>(&node) || (node.takesTouch() && isPart(box))) taken.push_back(box.intersect(sight));
    if (node.isClippingEnabled()) sight = sight.intersect(box);
    for (const ui::Node* child : node.drawOrder()) collect(*child, sight, taken);
}

ui::Vec2 findFreePlace(ui::Size message, ui::Vec2 wanted) {
    constexpr float step = 12, edge = 8;
    const ui::Size screen = ui::director().screen.size();
    std::vector<ui::Rect> taken;
    if (const ui::Node* scene = ui::director().runningScene()) collect(*scene, {0, 0, screen.width, screen.height}, taken);

    ui::Vec2 best = wanted;
    float least = INFINITY;
    const ui::Vec2 first{edge + message.width / 2, edge + message.height / 2};
    for (float y = first.y; y <= screen.height - first.y; y += step)
        for (float x = first.x; x <= screen.width - first.x; x += step) {
            const ui::Rect there{x - message.width / 2, y - message.height / 2, message.width, message.height};
            float cost = 2 * std::abs(x - wanted.x) + std::abs(y - wanted.y);
            for (const ui::Rect& box : taken) cost += sizeOfCommon(there, box);
            if (cost >= least) continue;
            least = cost;
            best = {x, y};
        }
    return best;
}
