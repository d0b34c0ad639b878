/*
 * Shows the title that the player's books have earned, the attributes of all titles so far and the
 * level that the next one asks for. The reached title is worked out anew at each refresh, and 0
 * means none yet. It is passed on to the list of all titles, whose cells compare their own id with
 * it.
 */
#include "AttributeList.ui.h"
#include "Rarebook.tables.h"
#include "Spiritualtujian.ui.h"
#include "base/util/AttributeText.h"
#include "brimvale/Spiritual/model/SpiritualDate.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Lingjuege.h"

static constexpr const auto& titles = rarebook_RareBookMasterTemplateVO;

class SpiritualtujianLogic : public SpiritualtujianBase {
    void setView() override {
        on(lingjuege_refresh_listview, [this] { updateView(); });
    }

    void updateView() override {
        constexpr int first = 1001;
        // Title ids follow one another from 1001: after 1003 comes 1004, and with none reached
        // 1001 is next.
        const int reached = SpiritualDate::getReachedTitle(), next = reached ? reached + 1 : first;
        // back() needs a key, so an empty table is ruled out first.
        const bool isLast = !titles.getKeyList().empty() && reached == titles.getKeyList().back();
        // Before the first title its name is shown already, together with Text_74_Copy.
        view->Text_23->setString(titles.getName(reached ? reached : first));
        view->Node_1_Copy->update({SpiritualDate::giftsOfTitles(reached)});
        view->Text_74_Copy->setVisible(!reached);
        // The level of the next title is read only if there is one; after the last, next is no row
        // of the table.
        view->Text_74->setString(isLast ? l_lang->getText("KingFireCellLogic6")
                                        : l_lang->getText("SpiritualtujianLogic0", {titles.getLevel(next)}));
        // The slots count from 0 and the books from 1, so the first slot shows book 1.
        for (int i = 0; i < std::ssize(view->ProjectNode_); ++i) view->ProjectNode_[i]->update({i + 1});
    }
    void onImage_157Click() override { open(Spiritualtianfu{SpiritualDate::getReachedTitle()}); }
};
LOGIC(Spiritualtujian)

class SpiritualtujianItemLogic : public SpiritualtujianItemBase {
    void updateView() override {
        // Book 0 stands for none, and the item is left as it was laid out.
        if (!arg.book) return;
        view->Image_118->loadTexture(SpiritualDate::pictureOf(arg.book));
        view->item_name->setString(rarebook_RareBookTemplateVO.getName(arg.book));
        view->times_Copy->setString(l_lang->getText("MasterMainView5Logic0", {SpiritualDate::getLevelById(arg.book)}));
    }
};
LOGIC(SpiritualtujianItem)

class SpiritualtianfuLogic : public SpiritualtianfuBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, titles.getKeyList(), [reached = arg.reachMaxId](auto title) {
            return create(SpiritualtianfuCell{static_cast<int>(title), reached});
        });
    }
};
LOGIC(Spiritualtianfu)

class SpiritualtianfuCellLogic : public SpiritualtianfuCellBase {
    void updateView() override {
        view->Text_name->setString(titles.getName(arg.id));
        view->Text_0->setString(l_lang->getText("SpiritualtianfuCellLogic0", {titles.getLevel(arg.id)}));
        view->Text_1->setString(inWords(Profile_Lingjuege::getAttData1(arg.id)));
        // Comparing ids is enough because they rise with the titles: with 1003 reached, 1001 to
        // 1003 are opaque and 1004 is faded. With 0 reached all are faded.
        view->Image_1->setOpacity(arg.id <= arg.reachMaxId ? 255 : 130);
    }
};
LOGIC(SpiritualtianfuCell)
