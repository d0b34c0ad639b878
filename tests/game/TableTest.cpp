#include "GameTest.h"
#include "Hero.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

class TableTest : public GameTest {};

TEST_F(TableTest, TheClientsOwnTablesCanBeRead) {
    EXPECT_EQ(item_ItemTemplateVO.getName(1101), "Bronze sword");
    EXPECT_EQ(item_ItemTemplateVO.getBaseAttributes("1102"), (std::map<std::string, double>{{"302+", 90}, {"308+", 1.5}}));
    EXPECT_EQ(hero_HeroLevelUpTemplateVO.getRaidCoin(1), 112.5);
    EXPECT_EQ(item_ItemTemplateVO.getKeyList().size(), 4u);
    const GameTable* table = l_cfg2profile->find("item_ItemTemplateVO");
    ASSERT_EQ(table, &item_ItemTemplateVO);
    EXPECT_EQ(table->get("getName", 30).toText(), "Casting ore");
    EXPECT_TRUE(table->has("getUseEffectParam1"));
    EXPECT_FALSE(table->has("getUseEffectParam2"));
    EXPECT_TRUE(table->getRowData(5).isEmpty());
    EXPECT_EQ(table->getRowData(30)["quality"].toText(), "4");
}
