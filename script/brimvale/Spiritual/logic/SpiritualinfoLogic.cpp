/*
 * Shows a rare book with its attributes at this level and the next, and starts its levelling. Each
 * update derives a status from the book's level and countdown, and this status decides which parts
 * are visible, what the button says and what a click does. The refresh signal runs the update
 * again, which is also how the page notices that levelling has ended.
 */
#include "AttributeList.ui.h"
#include "Price.ui.h"
#include "Rarebook.tables.h"
#include "SpiritualUp.ui.h"
#include "Spiritualinfo.ui.h"
#include "Spiritualtujian.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Spiritual/model/SpiritualDate.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Lingjuege.h"

class SpiritualinfoLogic : public SpiritualinfoBase {
    // The status is unknown only until the first update, so opening the page on an idle book does
    // not look like the end of levelling.
    enum Status { unknown, idle, levelling, highest };
    Status status = unknown;

    const RareBookRecord* own() const { return l_profile->lingjuege->getRareBookInfoByTemplateId(arg.book); }
    // A row of the level table, not the level itself; 0 if the player does not have the book.
    int row() const { return own() ? own()->levelTemplateId : 0; }
    Items costs() const { return rarebook_RareBookLevelTemplateVO.getCost(row()); }

    void setView() override {
        on(lingjuege_refresh_listview, [this] { updateView(); });
    }

    void updateView() override {
        const int level = SpiritualDate::getLevelById(arg.book);
        const bool isLevelling = own() && own()->levelUpCountDown() != -1;
        // Compares the status of the last update with the present state, so it has to run before
        // status is overwritten.
        if (status == levelling && !isLevelling) alert("SpiritualinfoLogic0");
        // The highest level wins over a countdown, so a book at 10 of 10 never offers another
        // step.
        status = level == SpiritualDate::getMaxLevelById(arg.book) ? highest : isLevelling ? levelling : idle;

        view->Title->setString(rarebook_RareBookTemplateVO.getName(arg.book));
        view->Image_614->loadTexture(SpiritualDate::pictureOf(arg.book));
        view->Text_name1->setString(l_lang->getText("ActGMMainCellLogic1", {level}));
        view->Text_name2->setString(l_lang->getText("ActGMMainCellLogic1", {level + 1}));
        // These parts speak of the next level, which the highest one lacks. The casts give widgets
        // of different types one common type for the loop.
        for (ui::Node* part : {(ui::Node*)view->Text_name2, (ui::Node*)view->Image_38, (ui::Node*)view->Text_5})
            part->setVisible(status != highest);
        const auto gifts = [](int row) { return Profile_Lingjuege::getAttData(row); };
        // The next level is the next row of the table. After a book's highest level that row need
        // not belong to the book, so an empty list is passed.
        view->Node_attributes->update({gifts(row()), status == highest ? std::vector<AttributeLine>{} : gifts(row() + 1)});
        view->Node_1->setVisible(status == idle);
        view->Node_1->update({costs()});
        l_lang->setString(view->Button_5, status == highest     ? "KingFireCellLogic6"
                                          : status == levelling ? "SpiritualinfoLogic5"
                                                                : "SpiritualinfoLogic4");
        // Without a record there is no row to pay for or to send.
        view->Button_5->setEnabled(status != highest && own());
        showTime();
    }
    void showTime() {
        // A running countdown would otherwise overwrite the text that is set next.
        view->Text_5->stopAllActions();
        if (status == idle)
            view->Text_5->setString(
                l_lang->getText("SpiritualinfoLogic2", {rarebook_RareBookLevelTemplateVO.getLevelUpNeedMinutes(row())}));
        // own() cannot be null here, as the status is levelling only with a record. The end is
        // passed as it stands, so redrawing does not shift it.
        if (status == levelling) TimeUtil::countdown(view->Text_5, own()->end, {}, sayTime);
    }
    static std::string sayTime(long long seconds) {
        return l_lang->getText("SpiritualinfoLogic3", {TimeUtil::formatTimeInterval4(seconds)});
    }

    void onButton_5Click() override {
        // The same button speeds up a running step or pays for a new one; at the highest level it
        // is disabled. The request names the level row and not the book.
        if (status == levelling) return open(SpiritualUp{arg.book});
        payNow(costs(), {GC_RARE_BOOK_LEVEL_INFO, view->Button_5}, [this] { send(CG_RARE_BOOK_LEVEL_UP{row()}); });
    }
    void onButton_6Click() override { open(Spiritualtujian{}); }
};
LOGIC(Spiritualinfo)
