#include "BS_tomb_MianView.ui.h"
#include "Globalyesorno.ui.h"
#include "MausoleumMain.ui.h"
#include "MausoleumlLevel.ui.h"
#include "Tomb.tables.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Mausoleum/model/TombRaider.h"
#include "brimvale/battle/model/ARModel.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Tomb.h"

class MausoleumlLevelLogic : public MausoleumlLevelBase {
    static constexpr int noWeapon = 0;
    Profile_Tomb& tomb = *l_profile->tomb;
    int storey = tomb.getTombData().storey;  // the floor on show: in a replay, the partner may be further on
    std::vector<TombCell> cells;
    bool isResting = false;
    ui::Weak<ui::Node> dragged;

    void setView() override {
        on(g_signal_update_tomb_map_data, [this](bool isReplay) { updateMapData(isReplay); });
        on(g_signal_battle_tomb_result, [this] { resultOver(); });
        on(g_signal_exit_tomb_success, [] { exitTomb(); });
        weaponClick();
    }
    void updateView() override { updateMapData(arg.die); }
    void destoryModule() override { tomb.setOwnerLive(); }

    // What the floor is like

    void updateMapData(bool isReplay) {
        if (isReplay) return replay();
        show(tomb.getTombData());
        countDown(tomb.getTombData());
    }
    void show(const TombMap& map) {
        storey = map.storey;
        initMaps(map);
        initIcon(map);
    }

    void initMaps(const TombMap& map) {
        tomb.beginMap();
        cells = tomb.initMapClientInfo(map.mapClientInfo);
        for (const TombCell& cell : cells) {
            if (cell.tag == 0) continue;
            remember(cell);
            view->Field_[cell.id - 1]->update({cell, [this, cell] { onFieldClick(cell); }});
        }
    }
    void remember(const TombCell& cell) {
        if (cell.key == "N") tomb.setNpcPos(cell.id);
        if (cell.key == "M") {
            tomb.setGatePos(cell.id);
            tomb.setKeyState(cell.value == "K");
        }
        if (cell.key != "X") return;
        if (cell.value == "M") tomb.setDoorSuoState(true);
        if (cell.value == "K") tomb.setKeySuoState(true);
        if (cell.value == "I" || cell.value == "J") {
            tomb.setItemSuoState(true);
            tomb.setItemsTag(cell.tag);
        }
    }

    void initIcon(const TombMap& map) {
        const bool ownerSteps = TombRaider::countsSteps(map.owner), guestSteps = TombRaider::countsSteps(map.guest);
        const int steps = ownerSteps ? map.owner.remainStep : guestSteps ? map.guest.remainStep : 0;
        view->Text_Title->setString(l_lang->getText("MausoleumMainViewcellLogic0", {map.storey}));
        view->Text_time_Copy->setString(steps);
        view->Row_turn->setVisible(steps || !TombRaider::isOnTurn(map.owner));  // who is alone has no turns
        view->Raider_owner->update({map.owner});
        view->Raider_guest->update({map.guest});
        view->Raider_guest->setVisible(!tomb.getTombPattern());
    }
    void countDown(const TombMap& map) {
        const auto& mover = TombRaider::isOnTurn(map.owner) ? map.owner : map.guest;
        if (TombRaider::isOnTurn(mover)) TimeUtil::tickView(view->Text_time, mover.operationEndTime / 1000);
    }

    // What the partner did while the host was down, a move a second. More may still come.
    void replay() {
        after(1, [this] { replay(); });
        auto& records = tomb.getNpcOperator();
        if (records.empty()) return;
        const auto record = std::move(records.front());
        records.pop_front();
        if (const auto* result = std::get_if<GCTombRaiderSuccessPanelMessage>(&record)) return resultOver(*result, records.empty());
        show(std::get<TombMap>(record));
        view->Text_time->stopAllActions();
        view->Text_time->setString(TimeUtil::formatTimeInterval4(0));
    }

    void resultOver() {
        open(BS_tomb_MianView{tomb.getResultData(), storey});
        close();
    }
    void resultOver(const GCTombRaiderSuccessPanelMessage& result, bool isOver) {
        tomb.setBoolState(true);
        open(BS_tomb_MianView{result, storey, true, isOver});
        close();
    }
    static void exitTomb() {
        SignalListener::close(MausoleumMain::module);
        SignalListener::close(MausoleumlLevel::module);
    }

    // Moves. The server is told of a field, and answers with a new floor.

    void onFieldClick(const TombCell& cell) {
        const std::string& kind = cell.key == "X" ? cell.value : cell.key;
        if (cell.key == "1") return earthClick(cell);
        if (cell.key == "N") return attackNpc(cell);
        if (kind == "M") return gateClick(cell);
        if (kind == "K") return keyClick(cell);
        if (kind == "I" || kind == "J") return itemClick(cell);
    }
    void earthClick(const TombCell& cell) {
        if (isStepOver() && !tomb.getScreenLock() && cdTime()) move(cell);
    }
    void gateClick(const TombCell& cell) {
        if (!isStepOver() || tomb.getScreenLock()) return;
        if (tomb.getDoorSuoState()) return alert("MausoleumlLevelLogic0");
        if (!tomb.getKeyState()) return alert("MausoleumlLevelLogic1");
        if (cdTime()) move(cell);
    }
    void keyClick(const TombCell& cell) {
        if (!isStepOver()) return;
        if (tomb.getKeySuoState()) return alert("MausoleumlLevelLogic0");
        if (!cdTime()) return;
        const int gate = tomb.getGatePos();
        fly(cell, gate ? view->Field_[gate - 1] : view->Field_[cell.id - 1]);
    }
    void itemClick(const TombCell& cell) {
        constexpr int weapon = 102;
        if (!isStepOver() || tomb.getScreenLock()) return;
        if (cell.key == "X") return alert("MausoleumlLevelLogic0");  // there may be several
        if (!cdTime()) return;
        const bool isWeapon = cell.key == "I" && tomb_TombRaiderMapItemTemplateVO.getIcon(std::atoi(cell.value.c_str())) == weapon;
        isWeapon ? fly(cell, ownWeapon()) : move(cell);
    }
    void attackNpc(const TombCell& cell) {
        if (!isStepOver() || tomb.getScreenLock() || !cdTime()) return;
        tomb.setScreenLock(true);
        ARModel::playShamFighting(
            view, view->convertFromScreen(centerOf(view->Field_[cell.id - 1])),
            [this, cell] {
                tomb.setBattleBegin(true);
                tomb.setScreenLock(false);
                move(cell);
            },
            0.6f);
    }

    static void move(const TombCell& cell, int weapon = noWeapon) {
        send(CG_TOMB_RAIDER_OPERATOR{static_cast<int8_t>(cell.tag / 10 - 1), static_cast<int8_t>(cell.tag % 10 - 1), weapon});
    }

    const TombRaiderEntry& ownRaider() const {
        const TombMap& map = tomb.getTombData();
        return map.owner.raiderId == l_profile->role->getRoleUUID() ? map.owner : map.guest;
    }
    bool isStepOver() const {
        const bool isOwnTurn = TombRaider::isOnTurn(ownRaider());
        if (!isOwnTurn) alert("MausoleumlLevelLogic2");
        return isOwnTurn;
    }
    bool cdTime() {
        if (isResting) return alert("MausoleumlLevelLogic3"), false;
        isResting = true;
        after(0.5f, [this] { isResting = false; });
        return true;
    }

    static ui::Vec2 centerOf(const ui::Node* node) {
        const auto [width, height] = node->getContentSize();
        return node->convertToScreen({width / 2, height / 2});
    }

    // What lies on a field goes where it belongs, and then the server is told.
    void fly(const TombCell& cell, const ui::Node* target) {
        auto* field = view->Field_[cell.id - 1];
        tomb.setScreenLock(true);
        field->logic->flyTo(centerOf(target));
        field->after(0.6f, [this, cell] {
            tomb.setScreenLock(false);
            move(cell);
        });
    }

    // The weapon is dragged from the player's own panel onto whom it is meant for.

    ui::Node* ownWeapon() const { return (&ownRaider() == &tomb.getTombData().owner ? view->Raider_owner : view->Raider_guest)->Image_316; }

    void weaponClick() {
        view->Panel_drag->onTouch([this](const ui::Touch& touch) {
            if (touch.phase == ui::Touch::began) beginDrag(touch.position);
            if (!dragged) return;
            dragged->setPosition(view->convertFromScreen(touch.position) - ui::Vec2{0, 20});
            if (touch.phase == ui::Touch::ended) drop(touch.position);
            if (touch.phase == ui::Touch::ended || touch.phase == ui::Touch::canceled) removeNode(dragged);
        });
    }
    void beginDrag(ui::Vec2 point) {
        if (TombRaider::countWeapons(ownRaider()) <= 0 || !ownWeapon()->isHit(point)) return;
        auto* whistle = view->addChild(new ui::ImageView("image/icon/whistle.png"));
        whistle->setContentSize({56, 56});
        dragged = whistle;
    }
    void drop(ui::Vec2 point) {
        for (const int place : tomb.getNpcPos())
            if (view->Field_[place - 1]->isHit(point)) return move(cells[place - 1], TombRaider::weapon);
    }

    void onButton_2Click() override {
        help({"MausoleumlLevelLogic4", "MausoleumlLevelLogic5", "MausoleumlLevelLogic6", "MausoleumlLevelLogic7", "MausoleumlLevelLogic8",
              "MausoleumlLevelLogic9", "MausoleumlLevelLogic10"});
    }
    void onBtn_exitClick() override {
        const auto leave = [] {
            l_profile->tomb->exitChapter();
            exitTomb();  // even if the answer is lost
        };
        open(Globalyesorno{.dis = l_lang->getText("MausoleumlLevelLeave"), .callback = leave});
    }
};
LOGIC(MausoleumlLevel)
