#include "BackpackUse.ui.h"
#include "GlobalCount.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "network/item.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

class BackpackUseLogic : public BackpackUseBase {
    std::vector<std::pair<int64_t, ItemControl*>> readers;  // heroes and their heads
    int64_t reader = 0;                                     // 0: it needs none, or whom the player wants can't learn
    int64_t wanted = 0;
    int times = 1;

    const BagItem* stack() const { return l_profile->bag->getItemById(arg.templateId); }
    int owned() const { return stack() ? stack()->count : 0; }

    void setView() override {
        on(g_signal_bagChanged, [this] { owned() ? refresh() : close(); });
        on(g_signal_Hero_Level_Up, [this] { refresh(); });
    }
    void updateView() override {
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, arg.templateId);
        view->Text_desc->setString(item_ItemTemplateVO.getDesc(arg.templateId));
        view->Node_count->update({[this] { return owned(); }, [this](int count) { times = count; }});
        showReaders();
        refresh();
    }
    void refresh() {
        view->Item_thing->update({.type = TagEnum::ITEM, .id = arg.templateId, .count = owned(), .isshowdetail = false});
        view->Node_count->logic->limit();
        view->Button_yes->setEnabled(owned() > 0 && (reader || !isBook()));
        const Profile_Hero& heroes = *l_profile->hero;
        view->Text_hero->setVisible(isBook());
        view->Text_hero->setString(
            reader ? l_lang->getText("BackpackUseLogic0", {heroes.getHeroNameByUUID(reader), heroes.getHeroLevelByUUID(reader)})
                   : l_lang->getText(readers.empty() ? "BackpackUseLogic1" : "BackpackUseLogic2"));
    }

    bool isBook() const {
        constexpr int teaches = 11;
        return item_ItemTemplateVO.getUseEffectId(arg.templateId) == teaches;
    }
    // Whom the player has chosen stays chosen. When he can't learn, nobody takes his place unasked.
    void showReaders() {
        if (!wanted) wanted = arg.reader;
        view->Row_heroes->removeAllChildren();
        view->Row_heroes->setVisible(isBook());
        readers.clear();
        reader = 0;
        if (!isBook()) return;
        addReader(arg.reader);
        for (const auto& column : l_profile->formation->getBattleColumnList())
            if (column.heroUuid != arg.reader) addReader(column.heroUuid);
        for (const auto& [uuid, head] : readers)
            if (!wanted || uuid == wanted) return choose(uuid);
    }
    void addReader(int64_t uuid) {
        const auto* hero = l_profile->hero->getHeroDataByUUID(uuid);
        if (!hero || l_profile->hero->getHeroLevelByUUID(uuid) >= l_profile->role->getLevel()) return;
        auto* head = GlobalFunc::getItemView(
            {.type = TagEnum::HERO, .id = hero->heroTempID, .callback = [this, uuid] { choose(uuid); }, .quality = hero->quality});
        head->setScale(0.7f);
        readers.emplace_back(uuid, view->Row_heroes->addChild(head));
    }
    void choose(int64_t uuid) {
        reader = wanted = uuid;
        for (const auto& [each, head] : readers) head->Image_choose->setVisible(each == reader);
        refresh();
    }

    void onButton_yesClick() override {
        if (const auto* used = stack()) send(CG_BATCH_USE_ITEM{used->bagId, used->index, reader, times});
    }
};
LOGIC(BackpackUse)
