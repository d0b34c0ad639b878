#include "ASGLibao.ui.h"
#include "Contend.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"

using Gift = GameTable::Bonus;

class ASGLibaoLogic : public ASGLibaoBase {
    void updateView() override {
        const auto build = [](const Gift& gift, int) { return create(ASGLibaocell{gift.type, gift.id, static_cast<int64_t>(gift.count)}); };
        asynLoadListView(view->ListView_1, gifts(), build);
    }
    std::vector<Gift> gifts() const {
        enum { ofRankReward = 1, ofServerRank };
        if (arg.type == ofRankReward) return contend_ContendRankBonusTemplateVO.getBonusList(arg.id);
        const auto& servers = contend_ContendGlobalServerRankBonusTemplateVO;
        const auto& rows = servers.keysWith("rank", arg.rank);
        return arg.type == ofServerRank && !rows.empty() ? servers.getBonus(rows[0]) : std::vector<Gift>();
    }
};
LOGIC(ASGLibao)

// Currencies and items are described; of all else the icon says enough.
class ASGLibaocellLogic : public ASGLibaocellBase {
    void updateView() override {
        constexpr int ofCurrencies = 4;
        const bool isCurrency = arg.type == TagEnum::CURRENCY;
        const auto info = isCurrency || arg.type == TagEnum::ITEM ? GlobalFunc::getItemInfo(arg.type, arg.id) : GlobalFunc::ItemInfo();
        view->Panel_heroHead->update({.type = arg.type, .id = arg.id, .count = arg.count});
        view->Text_name->setString(info.itemname);
        view->Text_name->setTextColor(kQualityFontColor3b(isCurrency ? ofCurrencies : info.qulity));
        view->Text_Rankinfo_t->setString(info.desc);
    }
};
LOGIC(ASGLibaocell)
