#include <algorithm>

#include "ShopStall.ui.h"
#include "engine/scene/Director.h"
#include "mvc/framework/NodeSearch.h"

class ShopStallLogic : public ShopStallBase {
    void updateView() override {
        view->Img_keeper->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.keeper}));
        const ui::Node* holder = view->getParent();
        if (const ui::Node* sheet = holder ? seekNodeByName(view->getParent(), "Sheet") : nullptr) fill(sheet->getBoundingBox().x);
    }

    // The stall grows with the screen as far as he has room, and he stands in the middle of it.
    void fill(float room) {
        const float scale = std::clamp(room / view->Img_keeper->getContentSize().width, 1.f, ui::director().screen.height / 540);
        view->setScale(scale);
        view->Img_keeper->setPositionX(room / scale / 2);
    }
};
LOGIC(ShopStall)
