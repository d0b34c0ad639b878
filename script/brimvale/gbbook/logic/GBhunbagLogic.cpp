#include "CounsellorListNone.ui.h"
#include "GBhunbag.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "brimvale/common/model/Country.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_GbBook.h"

class GBhunbagLogic : public GBhunbagBase {
    Profile_GbBook& books = *l_profile->gbBook;

    bool isForHole() const { return arg.hole >= 0; }
    int soul() const {
        const auto& souls = books.getGbSoulById(books.getChooseBookId());
        return isForHole() && arg.hole < std::ssize(souls) ? std::max(0, souls[arg.hole]) : 0;
    }

    void setView() override {
        on({g_signal_RESET_BOOK_INFO, GC_BAG_UPDATE, GC_ITEM_UPDATE, GC_REMOVE_ITEM}, [this] { updateView(); });
        for (int country = 1; country <= 4; ++country) view->Button_country[country]->setString(countryName(country));
        chooseCountry(0);
    }

    // 0, and what a hole for any country says: all
    void chooseCountry(int chosen) {
        for (int country = 1; country <= 4; ++country) books.setCountrySoul(country, country == chosen);
    }
    void showCountry(int chosen) {
        chooseCountry(chosen);
        updateView();
    }
    void onButton_country1Click() override { showCountry(0); }
    void onButton_country2Click() override { showCountry(1); }
    void onButton_country3Click() override { showCountry(2); }
    void onButton_country4Click() override { showCountry(3); }
    void onButton_country5Click() override { showCountry(4); }

    void updateView() override {
        if (isForHole()) chooseCountry(Profile_GbBook::getHoleInformation(books.getChooseBookId())[arg.hole]);
        view->Row_countries->setVisible(!isForHole());
        view->Foot->setVisible(isForHole());
        view->Button_country[0]->setEnabled(!books.isChooseAllCountry());
        for (int country = 1; country <= 4; ++country) view->Button_country[country]->setEnabled(!books.getCountrySoul(country));
        std::vector<BagItem> souls;
        for (const auto& held : l_profile->bag->getGbSoulList()) books.setSoulListForCountry(souls, held);
        const auto level = [](const BagItem& held) { return Profile_GbBook::getSoulLevel(held.templateId); };
        CommonUtil::tableSortDesc(souls, &BagItem::quality, level, &BagItem::templateId);
        view->Node_none->setVisible(souls.empty());
        asynLoadListView(view->List_souls, souls,
                         [this](const BagItem& held) {
                             return create(GBSoul{held.templateId, held.count, arg.hole});
                         },
                         {.columns = 2});
        showHole();
    }
    void showHole() {
        view->Item_soul->setVisible(soul());
        if (soul()) view->Item_soul->update({.type = TagEnum::ITEM, .id = soul(), .isshowcount = false});
        view->Text_soul->setString(
            soul() ? l_lang->getText("GBSoulLogic0", {item_ItemTemplateVO.getName(soul()), Profile_GbBook::getSoulLevel(soul())})
                   : l_lang->getText("GBhunbagLogic0"));
        view->Button_merge->setVisible(Profile_GbBook::isSoulInHeroCanMerge(soul()));
        view->Button_out->setVisible(soul());
    }
    void onButton_mergeClick() override { books.mergeSoulInBook(soul(), books.getChooseBookId()); }
    void onButton_outClick() override { books.unSetSoul(); }
    void onButton_allClick() override { books.askMergeSoulOneKeyPreview(); }
};
LOGIC(GBhunbag)
