/*
 * Shows the guild's log, newest entry first, in cells that take their height from their text. The
 * list fills when g_signal_guildNotice comes; the request behind it is sent by
 * AllianceInfoMainLogic when its news page is shown.
 */
#include <algorithm>

#include "AllianceDongtaiView.ui.h"
#include "CounsellorListNone.ui.h"
#include "base/widget/RichLabel.h"
#include "brimvale/common/model/LangUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"

class AllianceDongtaiViewLogic : public AllianceDongtaiViewBase {
    void setView() override {
        on(g_signal_guildNotice, [this](auto& log) {
            std::vector<NoticeEntry> newestFirst(log.notices.rbegin(), log.notices.rend());
            // Must stay before the list is moved into the loader below, since afterwards
            // newestFirst can't be relied on to hold the entries.
            view->Node_none->setVisible(newestFirst.empty());
            asynLoadListView(view->ListView_liebiaorongqi, std::move(newestFirst),
                             [](auto& news) { return create(AllianceDongtaiCell{news}); });
        });
    }
};
LOGIC(AllianceDongtaiView)

// As high as its text.
class AllianceDongtaiCellLogic : public AllianceDongtaiCellBase {
    void updateView() override {
        constexpr float left = 16, above = 10;
        const float width = view->getContentSize().width;
        // The height of 0 leaves the text free to grow downwards; a view 300 wide gives it lines
        // of 268.
        auto* label = refill(view, RichLabel::create({.dimensions = {width - 2 * left, 0},
                                                      .text = LangUtil::resolveRichText(arg.news.lang, arg.news.extraInfo)}));
        // A text 40 high makes a cell of 60, with the label placed at 50.
        const float height = label->getLabelSize().height + 2 * above;
        view->setContentSize({width, height});
        view->Image_ditu->setContentSize({width, height});
        view->Image_ditu->setPosition(width / 2, height / 2);
        label->setPosition(left, height - above);
    }
};
LOGIC(AllianceDongtaiCell)
