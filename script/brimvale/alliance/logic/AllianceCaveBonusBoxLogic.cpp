#include "AllianceCave.tables.h"
#include "AllianceCaveBonus.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Items.h"
#include "network/guildCave.h"
#include "profile/EndOfLogin.h"

class AllianceCaveBonusBoxLogic : public AllianceCaveBonusBoxBase {
    void setView() override {
        on(GC_GUILD_CAVE_VIEW_CHOOSE_BONUS, [this](auto& offer) { dataBack(offer); });
    }
    void updateView() override {
        view->Title->setString(l_lang->getText("AllianceCaveBonusBoxLogic0", {arg.id}));
        send(CG_GUILD_CAVE_VIEW_CHOOSE_BONUS{arg.id});
    }

    void dataBack(const GCGuildCaveViewChooseBonusMessage& offer) {
        if (offer.day != arg.id) return;
        view->Node_all->setVisible(true);
        const int chosen = offer.chooseIndex;
        const int count = static_cast<int>(offer.bonuses.size());
        for (int index = 0; index < view->Node_.size(); ++index) {
            view->Node_[index]->setVisible(index < count);
            if (index < count) view->Node_[index]->update({offer.day, index, offer.bonuses[index], chosen});
        }
    }
};
LOGIC(AllianceCaveBonusBox)

class AllianceCaveBonusBoxCellLogic : public AllianceCaveBonusBoxCellBase {
    Item thing() const {
        const Items things = allianceCave_GuildCaveChooseBonusTemplateVO.getBonuse(arg.bonus);
        return things.empty() ? Item{} : things.front();
    }
    void updateView() override {
        constexpr int none = 255;
        view->Item_1->update(thing());
        view->Button_1->setVisible(arg.chosen == none);
        view->Image_98->setVisible(arg.chosen == arg.index);
    }
    void onButton_1Click() override {
        const auto name = GlobalFunc::getItemInfo(thing().type, thing().id).itemname;
        const CG_GUILD_CAVE_CHOOSE_BONUS choice{arg.day, arg.index};
        open(Globalyesorno{.dis = l_lang->getText("AllianceCaveBonusBoxCellLogic1", {name}), .callback = [choice] { send(choice); }});
    }
};
LOGIC(AllianceCaveBonusBoxCell)
