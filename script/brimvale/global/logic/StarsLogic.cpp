#include "Stars.ui.h"

class StarsLogic : public StarsBase {
    void updateView() override {
        const float size = view->getContentSize().height;
        view->Row_stars->removeAllChildren();
        for (int place = 0; place < arg.most; ++place) {
            auto* ground = view->Row_stars->addChild(new ui::ImageView("image/ui/common/offstar.png"));
            ground->setContentSize({size, size});
            auto* star = ground->addChild(new ui::LoadingBar("image/ui/common/star.png"));
            star->setContentSize({size, size});
            star->setPosition(size / 2, size / 2);
            star->setPercent(static_cast<float>(100 * (arg.stars - place)));
        }
        view->setContentSize(view->Row_stars->getContentSize());
    }
};
LOGIC(Stars)
