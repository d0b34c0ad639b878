#include "CounsellorListNone.ui.h"
#include "GBhunbag.ui.h"
#include "GlobalTab.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_GbBook.h"

class GBhunbagLogic : public GBhunbagBase {
    Profile_GbBook& books = *l_profile->gbBook;
    int country = 0;  // 0: all

    bool isForHole() const { return arg.hole >= 0; }
    int soul() const {
        const auto& souls = books.getGbSoulById(books.getChooseBookId());
        return isForHole() && arg.hole < std::ssize(souls) ? std::max(0, souls[arg.hole]) : 0;
    }

    bool isInOtherHole(int other) const {  // a soul of its kind, of which a book takes one
        const bool isSameKind = other / 10 == soul() / 10;
        return !isSameKind && books.isSameTypeSoulInHero(other);
    }

    void setView() override {
        on({g_signal_RESET_BOOK_INFO, g_signal_bagChanged}, [this] { updateView(); });
    }

    void showTabs() {
        std::vector names{l_lang->getText("GBhunbagLogic1")};
        for (int each = 1; each <= 4; ++each) names.push_back(countryName(each));
        view->Tabs->update({names,
                            [this](int tab) {
                                country = tab - 1;
                                view->List_souls->jumpToTop();
                                updateView();
                            },
                            country + 1});
        view->Tabs->setVisible(!isForHole());
    }

    void updateView() override {
        showTabs();
        view->Foot->setVisible(isForHole());
        const int wanted = isForHole() ? Profile_GbBook::getHoleInformation(books.getChooseBookId())[arg.hole] : country;
        for (int each = 1; each <= 4; ++each) books.setCountrySoul(each, each == wanted);  // none of them: all are shown
        std::vector<BagItem> souls;
        for (const auto& held : l_profile->bag->getGbSoulList()) books.setSoulListForCountry(souls, held);
        if (isForHole()) std::erase_if(souls, [this](const BagItem& held) { return isInOtherHole(held.templateId); });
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
        const bool canMerge = Profile_GbBook::isSoulInHeroCanMerge(soul());
        view->Button_merge->setVisible(canMerge);
        view->Node_price->setVisible(canMerge);
        view->Node_price->update(
            {Items::silver(Profile_GbBook::getMergeCost(soul())), [this](bool isEnough) { view->Button_merge->setEnabled(isEnough); }});
        view->Button_out->setVisible(soul());
    }
    void onButton_mergeClick() override {
        payNow({}, {GC_SOLDIER_BOOK_INFO, view->Button_merge}, [this] { books.mergeSoulInBook(soul(), books.getChooseBookId()); });
    }
    void onButton_outClick() override { books.unSetSoul(); }
    void onButton_allClick() override { books.askMergeSoulOneKeyPreview(); }
};
LOGIC(GBhunbag)
