/*
 * Shows one hole of a book, with the soul in it and its level, or else the country it is meant
 * for. A tap notes the book and the hole in the profile and opens the bag of souls.
 */
#include "GBMain.ui.h"
#include "GBhunbag.ui.h"
#include "Item.tables.h"
#include "brimvale/common/model/Country.h"
#include "profile/Profile_GbBook.h"

class GBHoleLogic : public GBHoleBase {
    int soul() const {
        const auto& souls = l_profile->gbBook->getGbSoulById(arg.book);
        // A list that ends before this hole and a negative entry both count as empty: {7, -1}
        // gives 7, 0 and then 0 for hole 2.
        return arg.hole < std::ssize(souls) ? std::max(0, souls[arg.hole]) : 0;
    }
    int country() const { return Profile_GbBook::getHoleInformation(arg.book)[arg.hole]; }

    void setView() override {
        dot(view->Image_1,
            [this] { return l_profile->gbBook->isGoodSoulForHole(soul(), country()) || Profile_GbBook::isSoulInHeroCanMerge(soul()); });
    }
    void updateView() override {
        view->Image_soul->setVisible(soul());
        if (soul()) {
            const auto icon = item_ItemTemplateVO.getIconId(soul());
            view->Image_soul->loadTexture(formatText("image/item/%d.png", {icon}));
            return view->Text_1->setString(l_lang->getText("FormationPlaceLogic0", {Profile_GbBook::getSoulLevel(soul())}));
        }
        view->Text_1->setString(country() == Profile_GbBook::anyCountry ? l_lang->getText("GBHoleLogic0") : countryName(country()));
    }
    void onImage_1Click() override {
        // Book and hole are noted before the bag opens, so that it finds them from its first
        // moment.
        l_profile->gbBook->setChooseBookId(arg.book);
        l_profile->gbBook->setChooseHoleId(arg.hole);
        open(GBhunbag{arg.hole});
    }
};
LOGIC(GBHole)
