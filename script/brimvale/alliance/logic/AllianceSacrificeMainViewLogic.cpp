/*
 * Shows the guild's prayer panel: three cells, the day's progress with up to four reward boxes,
 * and a strip of running notices. The panel arrives by signal and is kept in a copy, from which
 * the texts, the boxes and the ticker are drawn; a successful prayer just asks for it again. Which
 * boxes are taken comes from the character's profile, and a claimed box also sets its bit at once.
 */
#include "Alliance.tables.h"
#include "AllianceSacrificeMainView.ui.h"
#include "GL_StarBox.ui.h"
#include "GlobalHelp.ui.h"
#include "Rewards.ui.h"
#include "base/widget/RichLabel.h"
#include "brimvale/common/model/LangUtil.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

class AllianceSacrificeMainViewLogic : public AllianceSacrificeMainViewBase {
    static constexpr int boxes = 4;
    GCGuildPrayPanelMessage panel;
    unsigned taken = 0;  // a bit for each box

    void setView() override {
        view->ProjectNode_zm->update({1});
        view->ProjectNode_dd->update({2});
        view->ProjectNode_ts->update({3});
        on(g_signal_guildPrayInfo, [this](auto& now) {
            panel = now;
            updateView();
            runTicker();
        });
        on(g_signal_guildPraySucc, [] { send(CG_GUILD_PRAY_PANEL{}); });
        on(g_signal_guildPrayBonusSucc, [this](int box) {
            // The range check keeps the shift within the bits that showBoxes() reads. Box 2 sets
            // binary 100, and setting it twice changes nothing.
            if (box >= 0 && box < boxes) taken |= 1u << box;
            showBoxes();
        });
        on({g_signal_Daily_Data_Info, g_signal_CONTRIBUTEUpdate}, [this] { updateView(); });
    }
    void requestMsg() override { send(CG_GUILD_PRAY_PANEL{}); }

    void updateView() override {
        // Read anew from the profile at every update, which overwrites the bits set by claimed
        // boxes.
        taken = static_cast<unsigned>(l_profile->character->getGuildPrayGiftBoxState());
        view->Text_gongxianshu->setString(l_profile->role->getGongHui());
        view->Text_jindushu->setString(panel.currentProcess);
        view->Text_renshu->setString(panel.todayPrayCount);
        showBoxes();
    }

    // A level that the table doesn't know has no boxes.
    void showBoxes() {
        const int level = panel.prayRelevanceGuildLevel;
        RewardBar bar{.have = panel.currentProcess};
        for (int box = 0; box < boxes; ++box) {
            const auto need = static_cast<int64_t>(alliance_GuildLevelTemplateVO.getPrayPeriodsPeriod(level, box));
            // With taken = 5, binary 101, boxes 0 and 2 count as taken. The callback copies box
            // and level, since the loop is long over when the player taps.
            if (need > 0) bar.boxes.push_back({need, (taken >> box & 1) != 0, [box, level](BoxState state) { look(box, level, state); }});
        }
        view->Bar_boxes->setVisible(!bar.boxes.empty());
        view->Bar_boxes->update(bar);
    }
    static void look(int box, int level, BoxState state) {
        open(GL_StarBox{Profile_Camp::getDropGroupItemListInfo(Profile_Alliance::getSacrificeGitBoxId(box, level)), state,
                        [box] { send(CG_GET_GUILD_PRAY_BONUS{box}); }});
    }

    // Ten notices in turn, the last of them first: each comes up from below, waits, and leaves above.
    void runTicker() {
        const int count = std::min(static_cast<int>(panel.notices.size()), 10);
        if (count == 0) return refill<ui::Node>(view->Image_piaoziditu, nullptr), void();
        auto* label = refill(view->Image_piaoziditu, RichLabel::create({.fontSize = 18}));
        // next runs from count down to 1 and starts again: three notices are read at the indexes
        // 2, 1, 0, 2. The notice is looked up in panel at each turn, so whoever replaces panel
        // must call runTicker() again, or count may exceed the new list.
        const auto showNext = [this, label, count, next = count]() mutable {
            const NoticeEntry& notice = panel.notices[next - 1];
            next = next > 1 ? next - 1 : count;
            label->setString(LangUtil::resolveRichText(notice.lang, notice.extraInfo));
            // The width is only known after setString(). Going back to y = 0 undoes the two moves,
            // which lift the label by twice the strip's height.
            label->setPosition((view->Image_piaoziditu->getContentSize().width - label->getLabelSize().width) / 2, 0);
        };
        const float height = view->Image_piaoziditu->getContentSize().height;
        label->run(ui::forever(ui::sequence(ui::call(showNext), ui::moveBy(0.5f, {0, height}), ui::delay(1.5f),
                                            ui::moveBy(0.5f, {0, height}), ui::delay(0.3f))));
    }

    void onImage_bangzhuClick() override { open(GlobalHelp{l_lang->getTexts("AllianceSacrificeMainViewLogic", 0, 6)}); }
};
LOGIC(AllianceSacrificeMainView)
