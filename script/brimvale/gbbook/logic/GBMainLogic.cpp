#include <algorithm>

#include "AttributeList.ui.h"
#include "GBBookbag.ui.h"
#include "GBMain.ui.h"
#include "GBhunbag.ui.h"
#include "Generalbook.tables.h"
#include "HeroPodium.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "network/hero.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_GbBook.h"

class GBMainLogic : public GBMainBase {
    Profile_GbBook& books = *l_profile->gbBook;
    std::vector<int64_t> heroes;
    int place = 0;

    int64_t hero() const { return heroes.empty() ? 0 : heroes[place]; }

    void setView() override {
        on({g_signal_RESET_BOOK_INFO, g_signal_formation_update, g_signal_bagChanged}, [this] { updateView(); });
        dot(view->Button_books, [this] { return books.isHaveCanMergeBookPiece(); });
        for (auto* button : {view->Button_choose, view->Button_other}) dot(button, [this] { return books.gbBookUnEquipWarn(hero()); });
    }

    void chooseHero() {
        heroes = arg.heroList.empty() ? Profile_GbBook::heroesWithBooks() : arg.heroList;
        place = std::clamp(arg.selectIndex - 1, 0, std::max(0, static_cast<int>(heroes.size()) - 1));
    }
    void updateView() override {
        if (heroes.empty()) chooseHero();
        const int column = Profile_GbBook::getHeroIndex(hero());
        books.setHeroUUID(hero());
        books.setChooseHeroId(column);
        const int book = column ? books.getBookIdForHero() : 0;
        books.setChooseBookId(book);
        view->Node_hero->setVisible(hero());
        view->Node_hero->update({hero()});
        view->Button_left->setVisible(place > 0);
        view->Button_right->setVisible(place + 1 < std::ssize(heroes));
        view->Column_none->setVisible(!book);
        view->Column_book->setVisible(book);
        view->Button_choose->setVisible(column);
        view->Text_none->setString(l_lang->getText(!hero() ? "GBMainLogic0" : !column ? "GBMainLogic1" : "GBMainLogic2"));
        if (book) showBook(book);
    }

    void showBook(int book) {
        view->Item_book->update({.type = TagEnum::SOLDIER_BOOK, .id = book, .isshowcount = false});
        view->Text_name->setString(generalbook_SoldierBookTemplateVO.getName(book));
        view->Node_attributes->update({Profile_GbBook::getGeneralBookData(book)});
        const auto skills = Profile_GbBook::getBeneralBookSkill(book);
        for (size_t i = 0; i < skills.size(); ++i) {
            view->Text_skill[i]->setString(skills[i].name);
            view->Text_does[i]->setString(skills[i].des);
        }
        const auto holes = static_cast<int>(generalbook_SoldierBookTemplateVO.getSlotsCount(book));
        for (int hole = 0; hole < view->Hole_.size(); ++hole) {
            view->Hole_[hole]->setVisible(hole < holes);
            view->Hole_[hole]->update({book, hole});
        }
    }

    void turn(int step) {
        place += step;
        updateView();
    }
    void onButton_leftClick() override { turn(-1); }
    void onButton_rightClick() override { turn(1); }

    void chooseBook() { open(GBBookbag{books.getChooseHeroId()}); }
    void onButton_chooseClick() override { chooseBook(); }
    void onButton_otherClick() override { chooseBook(); }
    void onButton_offClick() override { books.unEquitGbBook(); }
    void onButton_booksClick() override { open(GBBookbag{}); }
    void onButton_soulsClick() override { open(GBhunbag{}); }
    void onButton_helpClick() override { help({"GBMainLogic3", "GBMainLogic4", "GBMainLogic5"}); }
};
LOGIC(GBMain)
