#include "ASGChenghao.ui.h"
#include "ASGLibao.ui.h"
#include "GameTest.h"
#include "Player.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "engine/widget/ListView.h"
#include "network/title.h"

TEST_F(GameTest, ATitleTellsWhatItIsGoodFor) {
    auto* runnerUp = open(ASGChenghao{102});
    EXPECT_EQ(runnerUp->Text_Title->getString(), "Runner-up of the Sand");
    EXPECT_EQ(runnerUp->Text_31->getString(), "Attack +350");
    EXPECT_EQ(runnerUp->Text_35->getString(), "Health +3500");
    EXPECT_FALSE(runnerUp->Text_39->isVisible());
    EXPECT_EQ(runnerUp->Text_56->getString(), "It lasts for 7 d");
    EXPECT_FALSE(runnerUp->Button_1->isVisible());
    EXPECT_EQ(open(ASGChenghao{301})->Text_56->getString(), "It lasts for ever");
}

TEST_F(GameTest, TheTitleThatIsWornCanBeTakenOff) {
    setRole(RoleProperty::TITLE_IN_USE, 101);
    tap(open(ASGChenghao{102, true})->Button_1);
    EXPECT_TRUE(sent(CG_TITLE_UNLOAD{101}));
    EXPECT_TRUE(isOpen("ASGChenghao"));
    setRole(RoleProperty::TITLE_IN_USE, 0);
    EXPECT_FALSE(isOpen("ASGChenghao"));
}

TEST_F(GameTest, AGiftPackShowsWhatIsInIt) {
    const struct {
        ASGLibao pack;
        std::string gifts;
    } cases[] = {
        {{.type = 1, .id = 107, .rank = 1}, "Gold, Contest medals, Village recruiting letter, Refining stone, Silver, "},
        {{.type = 2, .id = 107, .rank = 4}, "Gold, Contest medals, Royal recruiting letter, Phoenix ash, "},
        {{.type = 2, .rank = 5000}, ""},
        {{.type = 3, .id = 107, .rank = 1}, ""},
    };
    for (const auto& [pack, gifts] : cases) {
        std::string shown;
        for (const ui::Node* gift : open(pack)->ListView_1->getItems())
            shown += static_cast<const ASGLibaocellControl*>(gift)->Text_name->getString() + ", ";
        EXPECT_EQ(shown, gifts) << pack.type;
    }
}

TEST_F(GameTest, OnlyCurrenciesAndItemsInAGiftPackHaveAName) {
    const struct {
        ASGLibaocell gift;
        const char* name;
        int quality;
    } cases[] = {
        {{TagEnum::CURRENCY, 3, 5}, "Silver", 4},
        {{TagEnum::ITEM, 31, 5}, "Refining stone", 2},
        {{TagEnum::HERO, 61001, 1}, "", 0},
    };
    auto* cell = dynamic_cast<ASGLibaocellControl*>(open(ASGLibao{1, 101})->ListView_1->getItems()[0]);
    for (const auto& [gift, name, quality] : cases) {
        cell->update(gift);
        EXPECT_EQ(cell->Text_name->getString(), name);
        EXPECT_EQ(cell->Text_name->getTextColor(), kQualityFontColor3b(quality)) << name;
    }
}
