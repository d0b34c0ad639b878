#include "RankNumber.ui.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/RowWidth.h"
#include "brimvale/global/model/ServerLabel.h"

class RankRowLogic : public RankRowBase {
    void updateView() override {
        fitWidth(*view, arg.width);
        GlobalFunc::markOwn(view->Image_1, arg.isOwn);
        view->Node_rank->setVisible(arg.rank > 0);
        view->Node_rank->update({static_cast<int>(arg.rank)});
        view->Text_name->setString(arg.name);
        view->Text_note->setString(arg.note);
        showServerName(view->Text_server, arg.serverId);
        showHead();
        view->Row_rewards->setVisible(!arg.rewards.empty());
        view->Row_rewards->update({arg.rewards});
        showValue(0, view->Text_caption1, view->Text_value1);
        showValue(1, view->Text_caption2, view->Text_value2);
    }
    void showHead() {
        view->Node_head->setVisible(!arg.emblem);
        view->Img_emblem->setVisible(arg.emblem);
        if (arg.emblem)
            view->Img_emblem->loadTexture(GlobalFunc::getEmblem(arg.emblem));
        else
            view->Node_head->update(arg.head);
    }
    void showValue(size_t index, ui::Text* caption, ui::Text* value) {
        const bool isThere = index < arg.values.size();
        caption->setString(isThere ? arg.values[index].caption : "");
        value->setString(isThere ? arg.values[index].value : "");
    }
};
LOGIC(RankRow)

class RankBandLogic : public RankBandBase {
    static constexpr int64_t noEnd = 100000;  // tables write a high number for all the rest

    std::string ranks() const {
        if (arg.max <= arg.min) return l_lang->getText("ASGYaoqingLogic0", {arg.min});
        if (arg.max >= noEnd) return l_lang->getText("RankBandLogic0", {arg.min});
        return l_lang->getText("RankBand", {arg.min, arg.max});
    }
    void updateView() override {
        fitWidth(*view, arg.width);
        GlobalFunc::markOwn(view->Image_1, arg.isOwn);
        view->Text_ranks->setString(ranks());
        view->Row_rewards->update({arg.rewards});
    }
};
LOGIC(RankBand)
