#include "TownStreet.ui.h"
#include "base/theme/Colors.h"
#include "base/theme/Styles.h"
#include "mvc/framework/TouchBinding.h"

class TownSiteLogic : public TownSiteBase {
    void updateView() override {
        showBuilding();
        view->Text_lit->setString(arg.name);
        view->Text_dark->setString(arg.name);
        view->Img_sign->setVisible(arg.isLit);
        view->Column_dark->setVisible(!arg.isLit);
        view->Row_lock->setVisible(arg.level > 0);
        view->Text_lock->setString(l_lang->getText("HomeMainViewLogic1", {arg.level}));
        for (ui::Text* text : {view->Text_dark, view->Text_lock}) addEdge(*text, ui::faded(ui::rgb(0x2B2455), 0.55f), 2);
        showNews();
    }

    void showNews() {
        const ui::Rect sign = view->Img_sign->getBoundingBox();
        view->Img_dot->setPosition(sign.maxX() - 3, sign.maxY() - 2);
        showWhile(view->Img_dot, [this] { return arg.isLit && arg.hasNews && arg.hasNews(); });
    }

    // It stands on the upper edge of the sign's room, and takes taps where it is seen.
    void showBuilding() {
        const ui::Rect& box = arg.box;
        const ui::Vec2 foot{view->getContentSize().width / 2, view->getContentSize().height + arg.down};
        view->Btn_site->loadTextures(arg.picture);
        view->Btn_site->setContentSize({box.width, box.height});
        view->Btn_site->setAnchorPoint({-box.x / std::max(1.f, box.width), box.maxY() / std::max(1.f, box.height)});
        view->Btn_site->setScale(arg.scale);
        view->Btn_site->setPosition(foot);
        view->Btn_site->setName(arg.id);
        bindEventCallBack(view->Btn_site, arg.enter);

        view->Img_light->setVisible(arg.isLit);
        view->Img_light->setOpacity(170);
        view->Img_light->setContentSize({box.width * 1.5f * arg.scale, box.width * 1.5f * arg.scale});
        view->Img_light->setPosition(foot.x, foot.y + 34 * arg.scale);

        view->Img_picture->setVisible(!arg.sign.empty());
        if (arg.sign.empty()) return;
        view->Img_picture->loadTexture(arg.sign);
        view->Img_picture->setOpacity(arg.isLit ? 255 : 100);
        view->Img_picture->setScale(arg.scale);
        view->Img_picture->setPosition(foot.x, foot.y + arg.signUp * arg.scale);
    }

    void onImg_signClick() override {
        if (arg.enter) std::function(arg.enter)();
    }
};
LOGIC(TownSite)
