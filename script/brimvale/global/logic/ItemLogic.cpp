#include <algorithm>

#include "GlobalDetailBg.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/theme/Palette.h"
#include "base/theme/Styles.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "engine/platform/Log.h"
#include "mvc/framework/TouchBinding.h"

// Money has no quality, but its frame is no plainer than those of what it buys.
static int frameOf(const Item& item) {
    constexpr int gold = 1, moreGold = 2, silver = 3;
    switch (item.type) {
        case TagEnum::CURRENCY: return item.id == gold || item.id == moreGold ? 4 : item.id == silver ? 2 : 3;
        case TagEnum::COIN_LEVEL: return 2;
        case TagEnum::WOOD:
        case TagEnum::STONE: return 1;
        case TagEnum::EXP:
        case TagEnum::VIP_EXP:
        case TagEnum::GUILD_MERIT:
        case TagEnum::SPECIAL_PRIZE: return 3;
        default: return 0;
    }
}

class ItemLogic : public ItemBase {
    void setView() override {
        addEdge(*view->Text_num, palette::ink, 2);
        bindEventCallBack(view->itemimg, [this] { onTap(); });
    }

    void updateView() override {
        if (arg.icon) {
            arg.type = TagEnum::HERO;
            arg.id = arg.icon;
        }
        const auto info = GlobalFunc::getItemInfo(arg.type, arg.id);
        const int quality = arg.quality < 0 ? info.qulity : arg.quality;
        const int frame = quality ? quality : frameOf(arg);
        view->Image_ground->loadTexture(formatText("image/ui/common/item_frame%d.png", {frame}));
        view->Image_frame->loadTexture(formatText("image/ui/common/quality%d.png", {frame}));
        view->itemimg->loadTexture(info.icon);
        view->itemimg->setVisible(!info.icon.empty());
        view->itemimg->setTouchEnabled(arg.callback || arg.isshowdetail);
        view->Text_name->setVisible(arg.isshowname || ownName.ends_with("WithName"));
        view->Text_name->setTextColor(kQualityFontColor3b(quality));
        view->Text_name->setString(info.itemname);
        showCount();
        if (view->Text_level) showGrowth();
    }

    void showGrowth() {
        view->Text_level->setVisible(arg.isShowLevel > 0);
        view->Text_level->setString(formatText("+%d", {arg.isShowLevel}));
        view->Row_stars->setVisible(arg.starCnt > 0);
        view->Text_star->setString(arg.starCnt);
    }

    void showCount() {
        const std::string count = !arg.rangeCount.empty() ? arg.rangeCount : arg.count > 0 ? GlobalFunc::getBigNumberDec(arg.count) : "";
        view->Text_num->setString(count + arg.tag);
        view->Text_num->setVisible(arg.isshowcount);
        fitCount();
    }
    // On a small icon it is no smaller than small print, as far as it has room.
    void fitCount() {
        constexpr float usual = 20, least = 15, room = 86;
        view->Text_num->setFontSize(usual);
        const float widest = usual * room / std::max(view->Text_num->getContentSize().width, 1.f);
        view->Text_num->setFontSize(std::min(std::max(usual, least / std::max(view->getScale().x, 0.1f)), widest));
    }
    void addCount(int delta) override {
        arg.count += delta;
        showCount();
    }

    void onTap() {
        if (arg.callback) return std::function(arg.callback)();
        open(GlobalDetailBg{create(ItemPanel{arg.id, arg.type})});
    }
};
LOGIC(Item)
