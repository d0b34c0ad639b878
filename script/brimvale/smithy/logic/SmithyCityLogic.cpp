#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Smithy.tables.h"
#include "SmithyMap.ui.h"
#include "base/util/Records.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Gong.h"
#include "profile/Profile_Role.h"

class SmithyCityLogic : public SmithyCityBase {
    std::pair<int, int> workplace;  // when the fires were asked for

    void setView() override {
        for (auto* place : view->Place_) place->setVisible(false);  // until the server tells
        on(GC_BLACKSMITH_CITY, [this](auto& town) {
            if (town.id == arg.city) show(town);
        });
        on(GC_BLACKSMITH_SELF_INFO, [this] {
            if (l_profile->gong->getWorkplace() != workplace) updateView();
        });
        on(GC_OCCUPY_BLACKSMITH_FAIL, [this] {
            updateView();
            alert("SmithyPlaceLogic7");
        });
    }
    void updateView() override {
        view->Text_name->setString(Profile_Gong::getCityNameByQuality(static_cast<int>(smithy_SmithCityTemplateVO.getQuality(arg.city))));
        workplace = l_profile->gong->getWorkplace();
        send(CG_BLACKSMITH_CITY{arg.city});
    }
    using BaseLogic::show;
    void show(const GCBlacksmithCityMessage& town) {
        view->Node_places->setVisible(true);
        view->Text_guild->getParent()->setVisible(!town.guildName.empty());
        view->Text_guild->setString(town.guildName);
        for (int place = 0; place < view->Place_.size(); ++place) {
            const int quality = static_cast<int>(smithy_SmithCityTemplateVO.getSmithQuality(arg.city, place));
            const auto* work = findBy(town.smithList, &GCBlacksmithCityMessage::SmithList::smithId, place + 1);
            view->Place_[place]->setVisible(quality > 0);
            view->Place_[place]->update({arg.city, quality, work ? *work : GCBlacksmithCityMessage::SmithList{.smithId = place + 1}});
        }
    }
};
LOGIC(SmithyCity)

class SmithyPlaceLogic : public SmithyPlaceBase {
    bool isFree() const { return !arg.work.character.charId; }
    bool isOwn() const { return arg.work.character.charId == l_profile->role->getRoleUUID(); }

    void updateView() override {
        view->Text_name->setString(Profile_Gong::getsmithNameByQuality(arg.quality));
        view->Text_hour->setString(l_lang->getText("SmithyPlaceLogic0", {smithy_SmithProduceTemplateVO.getHourCount(arg.quality)}));
        view->Img_free->setVisible(isFree());
        view->Img_head->setVisible(!isFree());
        if (!isFree()) view->Img_head->update(PlayerHead::of(arg.work.character));
        view->Text_who->setString(isFree() ? l_lang->getText("SmithyPlaceLogic1") : arg.work.character.name);
        view->Button_leave->setVisible(isOwn());
        l_lang->setString(view->Button_act, isFree() ? "SmithyPlaceLogic2" : isOwn() ? "SmithyPlaceLogic4" : "SmithyPlaceLogic3");
    }

    void onButton_actClick() override {
        if (isOwn()) return finish();
        if (!l_profile->gong->getSelfCityInfo().cityId) return go();
        const auto holder = arg.work.character.charId;  // while he thinks, somebody else may come
        open(Globalyesorno{.dis = l_lang->getText("SmithyPlaceLogic5"), .callback = [this, holder, alive = ui::Weak<ui::Node>(view)] {
                               if (alive && arg.work.character.charId == holder) go();
                           }});
    }
    void go() {
        if (isFree()) {
            send(CG_OCCUPY_BLACKSMITH{arg.city, arg.work.smithId});
            return rest(view->Button_act, GC_BLACKSMITH_CITY);  // asked for anew, whoever was faster
        }
        if (l_profile->character->getTARNAttackCnt() < 1) return alert("AllianceGranaryPersonalCellLogic0");
        if (l_profile->battle->expect(arg.work.character.name)) send(CG_ATTACK_BLACKSMITH{arg.city, arg.work.smithId});
    }
    void finish() {
        const auto gold = static_cast<int64_t>(smithy_SmithProduceTemplateVO.getFinishGold(arg.quality));
        if (!canPay(Items::gold(gold))) return;
        open(Globalyesorno{.dis = l_lang->getText("SmithyPlaceLogic6", {gold}),
                           .callback = [gold] { payNow(Items::gold(gold), [] { send(CG_QUICK_BLACKSMITH_BONUS{1}); }); }});
    }
    void onButton_leaveClick() override { send(CG_ABANDON_BLACKSMITH{}); }
};
LOGIC(SmithyPlace)
