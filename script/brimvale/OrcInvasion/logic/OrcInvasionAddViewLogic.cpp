#include <algorithm>

#include "Invasion.tables.h"
#include "OrcInvasionAddView.ui.h"
#include "base/GlobalConfig.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "engine/platform/Log.h"
#include "network/LongText.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_Role.h"

class OrcInvasionAddViewLogic : public OrcInvasionAddViewBase {
    enum Kind { ofGuild = 1, ofServer, ofHour };
    using Holder = GCInvasionGetPositionMessage::PositionMsgBean;

    void updateView() override {
        const auto& holders = l_profile->invasion->getInvasionData().positionMsgBean;
        const int64_t role = l_profile->role->getRoleUUID();
        const Holder* own = findBy(holders, &Holder::charId, role);
        const int64_t guild = own ? own->guildId : textToLong(l_profile->role->getGuildId()).value_or(0);
        const int server = own ? own->serverId : l_global->server.serverId;

        const auto with = [&](auto isMate) {
            return 1 + std::ranges::count_if(holders, [&](auto& holder) { return holder.charId != role && isMate(holder); });
        };
        const auto byGuild = advantage(ofGuild, with([&](auto& holder) { return guild && holder.guildId == guild; }));
        const auto byServer = advantage(ofServer, with([&](auto& holder) { return holder.serverId == server; }));
        const auto byHour = own && isGoodHour() ? advantage(ofHour, 1) : 0;

        show(view->Text_ADDnum1, byServer);
        show(view->Text_ADDnum2, byGuild);
        show(view->Text_ADDnum3, byHour);
        show(view->Text_ADDnumTotal, own ? (byGuild > 0 ? byGuild : byServer) + byHour : 0);
    }
    static void show(ui::Text* label, int64_t percent) { label->setString(formatText("%d%%", {percent})); }

    static int64_t advantage(Kind kind, int64_t players) {
        const auto& rows = invasion_InvasionDeBuffTemplateVO;
        int64_t buff = 0;
        for (const int64_t row : rows.keysWith("type", kind))
            if (kind == ofHour || rows.getPlayerNum(row) <= players) buff = rows.getBuff(row);
        return buff;
    }
    static bool isGoodHour() {
        const int hour = TimeUtil::localTime(TimeUtil::getNowTimeStamp()).tm_hour;
        return (hour >= 12 && hour < 14) || (hour >= 18 && hour < 20);
    }
};
LOGIC(OrcInvasionAddView)
