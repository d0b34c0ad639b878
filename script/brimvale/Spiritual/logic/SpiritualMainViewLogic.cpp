/*
 * Lists the rare books with their progress and shows the attributes the player gets from them. The
 * page fills the list when its view is updated; on the refresh signal it renews only the sums,
 * while each cell hears the same signal and redraws itself. The list is therefore not rebuilt when
 * one book changes.
 */
#include "AttributeList.ui.h"
#include "GlobalHelp.ui.h"
#include "Rarebook.tables.h"
#include "SpiritualMainView.ui.h"
#include "Spiritualinfo.ui.h"
#include "Spiritualtujian.ui.h"
#include "brimvale/Spiritual/model/SpiritualDate.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Lingjuege.h"

class SpiritualMainViewLogic : public SpiritualMainViewBase {
    void setView() override {
        on(lingjuege_refresh_listview, [this] { showSums(); });
    }
    void requestMsg() override { send(CG_RARE_BOOK_PANEL{}); }

    void updateView() override {
        asynLoadListView(view->ListView_1, SpiritualDate::getAllSpiritData(), [](int book) { return create(Spiritualcell{book}); });
        showSums();
    }
    void showSums() {
        // Empty sums bring up Text_none, so it has to be set on each refresh along with the
        // attributes.
        const auto sums = l_profile->lingjuege->getTuqianAtt();
        view->ProjectNode_43->update({sums});
        view->Text_none->setVisible(sums.empty());
    }

    void onButton_21_CopyClick() override { open(Spiritualtujian{}); }
    void onButton_23Click() override { open(GlobalHelp{l_lang->getTexts("SpiritualMainViewLogic", 0, 3)}); }
};
LOGIC(SpiritualMainView)

class SpiritualcellLogic : public SpiritualcellBase {
    void setView() override {
        on(lingjuege_refresh_listview, [this] { updateView(); });
        dot(view->Image_130, [this] { return l_profile->lingjuege->canReadOn(arg.book); });
    }
    void updateView() override {
        // Null for a book the player does not have; its level then counts as 0 and the bar is
        // empty.
        const auto* own = l_profile->lingjuege->getRareBookInfoByTemplateId(arg.book);
        const int level = SpiritualDate::getLevelById(arg.book), highest = SpiritualDate::getMaxLevelById(arg.book);
        view->Text_29->setString(rarebook_RareBookTemplateVO.getName(arg.book));
        view->Image_131->loadTexture(SpiritualDate::pictureOf(arg.book));
        view->Text_30->setString(formatText("%d/%d", {level, highest}));
        // A book without level rows has highest 0, which must not be divided by. Level 3 of 12
        // gives 25; the float factor comes first, so no fraction is lost.
        view->LoadingBar_1->setPercent(highest > 0 ? 100.f * level / highest : 0);
        // A countdown of -1 means that the book is not being levelled. 0 still counts as
        // levelling.
        l_lang->setString(view->Text_53, own && own->levelUpCountDown() != -1 ? "SpiritualcellLogic1" : "SpiritualcellLogic0");
    }
    void onImage_130Click() override { open(Spiritualinfo{arg.book}); }
};
LOGIC(Spiritualcell)
