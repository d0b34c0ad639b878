/*
 * Lists the books, held or not, and offers for each what can be done with it: give it to a hero,
 * make it from pages, find pages or sell them. The bag sorts the books and hands its column on to
 * the rows, and that column decides between giving and selling. Changes to books or items fill the
 * whole list again, so the rows don't listen for themselves.
 */
#include "AttributeList.ui.h"
#include "GBBookbag.ui.h"
#include "Generalbook.tables.h"
#include "Globalyesorno.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_GbBook.h"

class GBBookbagLogic : public GBBookbagBase {
    void setView() override {
        on({g_signal_RESET_BOOK_INFO, g_signal_bagChanged}, [this] { updateView(); });
    }
    void updateView() override {
        std::vector<int> books;
        for (const auto book : Profile_GbBook::getGbBookKeyList()) books.push_back(static_cast<int>(book));
        const auto isHeld = [](int book) { return l_profile->gbBook->getGbDataById(book) != nullptr; };
        const auto quality = [](int book) { return generalbook_SoldierBookTemplateVO.getQuality(book); };
        // The keys go in by weight: whether a book is held counts before its quality.
        CommonUtil::tableSortDesc(books, isHeld, quality);
        asynLoadListView(view->List_books, books, [this](int book) { return create(GBBook{book, arg.column}); }, {.columns = 2});
    }
};
LOGIC(GBBookbag)

class GBBookLogic : public GBBookBase {
    // Pages are items that are composed into the book, so the search goes backwards from the book
    // to the first such item of the right type. 0 means that there is none.
    static int pageOf(int book) {
        constexpr int pages = 84;
        for (const auto item : item_ItemTemplateVO.keysWith("composeTargetId", book))
            if (item_ItemTemplateVO.getTypeId(item) == pages) return static_cast<int>(item);
        return 0;
    }
    int page() const { return pageOf(arg.book); }

    void updateView() override {
        const auto& books = *l_profile->gbBook;
        const auto* held = books.getGbDataById(arg.book);
        const int64_t pages = l_profile->bag->getItemCount(page());
        // Held isn't the same as free: a book that a hero bears is held but missing from this
        // list.
        const bool isFree = std::ranges::count(books.getBookUnEquip(), arg.book) > 0;
        view->Item_book->update({.type = TagEnum::SOLDIER_BOOK, .id = arg.book, .isshowcount = false});
        view->Text_name->setString(generalbook_SoldierBookTemplateVO.getName(arg.book));
        view->Node_attributes->update({Profile_GbBook::getGeneralBookData(arg.book)});
        // Giving needs a column to give to. Without one the bag was opened just to look, and then
        // pages may be sold instead.
        view->Button_give->setVisible(isFree && arg.column);
        view->Button_make->setVisible(books.isGbPeiceCanMerage(page()));
        // Finding is for a book that is neither held nor ready to be made, so this button never
        // shows beside the one for making.
        view->Button_find->setVisible(!held && !books.isGbPeiceCanMerage(page()));
        view->Button_sell->setVisible(held && pages > 0 && !arg.column);
        // A book that isn't held shows its progress instead, such as 3 pages of the 10 needed.
        view->Text_where->setString(held ? whereabouts()
                                         : l_lang->getText("GBBookLogic2", {pages, item_ItemTemplateVO.getComposeNeedCount(page())}));
    }
    std::string whereabouts() const {
        // Nobody may bear the book, so the result is tested before its name is read.
        const auto bearer = l_profile->gbBook->getHeroFromBook(arg.book);
        return bearer ? l_lang->getText("GBBookLogic0", {bearer->name}) : l_lang->getText("GBBookLogic1");
    }

    void onButton_giveClick() override {
        l_profile->gbBook->equitGbBookToHero(arg.column, arg.book, true);
        // Closes the bag around this row, as the choice it was opened for is made.
        close(GBBookbag::module);
    }
    void onButton_makeClick() override { l_profile->gbBook->mergeGbBook(page()); }
    void onButton_findClick() override { Profile_GbBook::getBookPieceWay(page()); }
    void onButton_sellClick() override {
        // The count is taken once, for the question and the sale alike. If more pages arrive
        // before the answer, no more are sold than the player agreed to.
        const auto count = static_cast<int>(l_profile->bag->getItemCount(page()));
        open(Globalyesorno{.dis = l_lang->getText("GBBookLogic3", {count}),
                           .callback = [page = page(), count] { l_profile->gbBook->destoryDestoryBookPiece(page, count); }});
    }
};
LOGIC(GBBook)
