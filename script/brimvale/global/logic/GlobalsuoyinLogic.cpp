#include <algorithm>

#include "Funcshow.tables.h"
#include "Globalsuoyin.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "engine/platform/Log.h"
#include "profile/FuncHints.h"
#include "profile/ItemCount.h"

class GlobalsuoyinLogic : public GlobalsuoyinBase {
    void updateView() override {
        const int type = arg.type == TagEnum::SOLDIER_BOOK ? TagEnum::ITEM : arg.type;  // its pages are items
        const auto info = GlobalFunc::getItemInfo(type, arg.templateId);
        view->Item_1->update({.type = type, .id = arg.templateId, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, type, arg.templateId);
        const int64_t count = arg.count < 0 ? ShopFunc::getItemCount(arg.templateId, type) : arg.count;
        view->Text_count->setString(l_lang->getText("GlobalsuoyinLogic0", {GlobalFunc::getBigNumberDec(count)}));
        showPlaces(ItemPlace::find(type, arg.templateId));
        if (view->ListView_1->getItems().empty() && type == TagEnum::CURRENCY) view->Text_where->setString(info.desc);
        view->Button_1->setVisible(arg.clickcallback != nullptr);
        view->Button_1->setString(arg.clickbtntxt);
    }

    // Those that are open stand first.
    void showPlaces(std::vector<ItemPlace> places) {
        constexpr float height = 72, gap = 6, most = 248;  // which shows that there are more
        std::ranges::stable_partition(places, &ItemPlace::isOpen);
        view->Text_where->setString(l_lang->getText(places.empty() ? "GlobalsuoyinLogic2" : "GlobalsuoyinLogic1"));
        view->ListView_1->setVisible(!places.empty());
        view->ListView_1->setContentSize({400, std::min(most, places.size() * (height + gap) - gap)});
        view->ListView_1->removeAllItems();
        for (const ItemPlace& place : places) view->ListView_1->pushBackCustomItem(create(GlobalsuoyinCell{place}));
    }

    void onButton_1Click() override { arg.clickcallback(); }
};
LOGIC(Globalsuoyin)

class GlobalsuoyinCellLogic : public GlobalsuoyinCellBase {
    void updateView() override {
        const auto& shortCuts = funcshow_FuncFastInTemplateVO;
        const auto& [shortCut, func, jump] = arg.place;
        view->Image_icon->loadTexture(formatText("image/item/%s.png", {shortCuts.getIconId(shortCut)}));
        view->Text_name->setString(shortCuts.getFuncName(shortCut));

        const bool isOpen = arg.place.isOpen();
        view->Button_go->setVisible(isOpen);
        view->Text_lock->setVisible(!isOpen);
        view->Text_lock->setString(jump.isThere() ? CommonUtil::getDisabledFuncTips(func) : l_lang->getText("CwarQuestCellLogic0"));
    }
    void onButton_goClick() override {
        const Jump jump = arg.place.jump;
        close("Globalsuoyin");
        jump.go();
    }
};
LOGIC(GlobalsuoyinCell)
