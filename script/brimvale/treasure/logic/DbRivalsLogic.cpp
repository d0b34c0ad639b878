#include "CounsellorListNone.ui.h"
#include "Dbmain.ui.h"
#include "Item.ui.h"
#include "base/theme/Palette.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/battle.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Battle.h"

class DbRivalsLogic : public DbRivalsBase {
    void setView() override {
        on(GC_ROB_TREASURE_LIST, [this](auto& list) {
            if (list.pieceId == arg.piece) showRivals(list.chars);
        });
        on(GC_BATTLE_VS_INFO, [this] { close(); });
    }
    void updateView() override { send(CG_ROB_TREASURE_LIST{arg.piece}); }

    void showRivals(const std::vector<GCRobTreasureListMessage::Chars>& rivals) {
        view->Node_none->setVisible(rivals.empty());
        asynLoadListView(view->ListView_1, rivals, [](auto& rival, int place) { return create(DbRival{rival, place}); });
    }
};
LOGIC(DbRivals)

class DbRivalLogic : public DbRivalBase {
    void updateView() override {
        view->Text_name->setString(arg.rival.name);
        view->Text_level->setString(l_lang->getText("ActGMMainCellLogic1", {arg.rival.level}));
        for (int place = 0; place < view->Head_.size(); ++place) {
            const bool isThere = place < std::ssize(arg.rival.heros);
            view->Head_[place]->setVisible(isThere);
            if (!isThere) continue;
            const auto& hero = arg.rival.heros[place];
            view->Head_[place]->update({.isshowdetail = false, .icon = hero.icon, .quality = hero.quality});
        }
    }
    void onBtn_robClick() override {
        if (l_profile->battle->expect(arg.rival.name)) send(CG_ROB_TREASURE{static_cast<int8_t>(arg.place)});
    }
};
LOGIC(DbRival)
