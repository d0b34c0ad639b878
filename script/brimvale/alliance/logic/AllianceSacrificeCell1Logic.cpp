/*
 * Shows one kind of guild prayer with its price, gains and VIP level, and lets the player pay for
 * it. The click pays and sends the prayer; the success signal then lights the flames in the cell
 * of that kind. Changes to daily data or the player's properties redraw the cell.
 */
#include "Alliance.tables.h"
#include "AllianceSacrificeMainView.ui.h"
#include "Price.ui.h"
#include "base/HostConfig.h"
#include "base/effect/EffectManager.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

class AllianceSacrificeCell1Logic : public AllianceSacrificeCell1Base {
    static constexpr const auto& prayers = alliance_GuildPrayTemplateVO;
    // One source for the price shown and the price paid, so the two can't differ.
    Items costs() const { return {TagEnum::CURRENCY, prayers.getCostCurrencyType(arg.kind), prayers.getCostCount(arg.kind)}; }

    void setView() override {
        on(g_signal_guildPraySucc, [this](auto& prayer) {
            // Every cell hears the signal, so each compares the kind with its own; otherwise one
            // prayer would light them all.
            if (prayer.prayType == arg.kind) burn();
        });
        on({g_signal_Daily_Data_Info, g_signal_Property_change_number}, [this] { updateView(); });
    }

    void updateView() override {
        const int vip = static_cast<int>(prayers.getNeedVipLevel(arg.kind));
        // With a needed level of 3, a player at 2 is locked out and one at 3 is not.
        const bool isLocked = vip > l_profile->role->getVip();
        view->Text_JSname->setString(prayers.getName(arg.kind));
        view->Image_luzi->loadTexture(arg.kind == 1   ? "image/icon/candle.png"
                                      : arg.kind == 2 ? "image/icon/lantern.png"
                                                      : "image/icon/fire.png");
        view->Text_jindu->setString(formatText("+%d", {prayers.getPrayScore(arg.kind)}));
        view->Text_jingyan->setString(formatText("+%d", {prayers.getBaseExp(arg.kind)}));
        view->Text_renshu->setString(formatText("+%d", {prayers.getBaseContribute(arg.kind)}));
        view->Node_cost->update({costs()});
        view->Text_kaiqi->setString(l_lang->getText("chongzhiVIP", {vip}));
        view->Text_kaiqi->setVisible(isLocked && !hostConfig.isInReview);
        view->Button_1->setEnabled(!isLocked);
        view->Image_done->setVisible(l_profile->character->getGuildPrayState() == arg.kind);
    }

    void burn() {
        const ui::Size size = view->Image_luzi->getContentSize();
        // Marked at once, without waiting for the daily data that updateView reads.
        view->Image_done->setVisible(true);
        const auto flames = EffectManager("25").play(1, 10, true).node;
        // Half the width and height puts the flames in the middle: 200 by 120 gives 100, 60.
        view->Image_luzi->addChild(flames.get(), 100)->setPosition(size.width / 2, size.height / 2);
    }

    void onButton_1Click() override {
        // The kind is copied, so the callback does not depend on the cell still being there.
        pay(costs(), [kind = arg.kind] { send(CG_GUILD_PRAY{kind}); });
    }
};
LOGIC(AllianceSacrificeCell1)
