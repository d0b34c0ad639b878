#include <algorithm>

#include "RankNumber.ui.h"
#include "engine/platform/Log.h"

class RankNumberLogic : public RankNumberBase {
    void updateView() override {
        const bool isBest = arg.rank >= 1 && arg.rank <= 3;
        view->Img_badge->setVisible(isBest);
        if (isBest) view->Img_badge->loadTexture(formatText("image/ui/common/winner%d.png", {arg.rank}));
        view->Text_rank->setString(arg.rank > 0 ? std::to_string(arg.rank) : "");
        const float widest = isBest ? 20 : view->getContentSize().width;
        view->Text_rank->setScale(std::min(1.f, widest / std::max(1.f, view->Text_rank->getContentSize().width)));
    }
};
LOGIC(RankNumber)
