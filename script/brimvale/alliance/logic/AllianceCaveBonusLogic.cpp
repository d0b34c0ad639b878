#include "AllianceCaveBonus.ui.h"
#include "network/guild.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Common.h"

class AllianceCaveBonusLogic : public AllianceCaveBonusBase {
    using News = std::pair<std::vector<int>, std::set<int>>;
    News known;  // when the prayers were asked for

    static News getNews() { return {l_profile->allianceCave->getAllianceCaveBonusMask(), l_profile->common->getGuildReadPoint()}; }

    void setView() override {
        on({GC_GUILD_CAVE_SELF_INFO, GC_GUILD_RED_POINT_INFO}, [this] {
            if (getNews() != known) requestMsg();
            updateView();
        });
        on({GC_GUILD_CAVE_PANEL, GC_GUILD_CAVE_VIEW_PRAY}, [this] { updateView(); });
    }
    void requestMsg() override {
        known = getNews();
        for (const int day : {3, 6})
            if (l_profile->allianceCave->isReached(day)) send(CG_GUILD_CAVE_VIEW_PRAY{day});
    }
    void updateView() override {
        for (int day = 1; day <= Profile_AllianceCave::days; ++day) view->Panel_[day - 1]->update({day});
    }
};
LOGIC(AllianceCaveBonus)

class AllianceCaveBonusCell1Logic : public AllianceCaveBonusCell1Base {
    const Profile_AllianceCave& cave = *l_profile->allianceCave;

    void setView() override {
        dot(view, [this] { return cave.isDayWarn(arg.day); });
    }
    void updateView() override {
        const bool isPrayer = Profile_AllianceCave::isPrayerDay(arg.day);
        view->Text_level->setString(l_lang->getText("AllianceCaveDay", {arg.day}));
        view->Text_name->setString(l_lang->getText(isPrayer ? "AllianceCaveBonusCell1Logic0" : "AllianceCaveBonusCell1Logic3"));
        view->Image_bonus->loadTexture(isPrayer ? "image/ui/icon/candle.png" : "image/ui/icon/gift.png");
        view->Image_bonus->setOpacity(cave.isReached(arg.day) ? 255 : 90);
        view->Text_state->setString(l_lang->getText(state()));
    }
    const char* state() const {
        if (!cave.isReached(arg.day)) return "GL_StarBoxLogic0";
        if (isTaken()) return "ChkinHaohuaLogic0";
        return cave.isDayWarn(arg.day) ? "BreachReadyLogic0" : "AllianceCaveBonusCell1Logic4";
    }
    bool isTaken() const {
        const auto& taken = cave.getAllianceCaveBonusMask();
        const int all = Profile_AllianceCave::isPrayerDay(arg.day) ? 0b111 : 0;  // boxes
        return arg.day <= std::ssize(taken) && taken[arg.day - 1] && (taken[arg.day - 1] & all) == all;
    }
    void onImage_btnClick() override {
        if (!cave.isReached(arg.day))
            return alert(cave.getStatus().status ? "AllianceCaveBonusCell1Logic1" : "AllianceCaveBonusCell1Logic2");
        if (Profile_AllianceCave::isPrayerDay(arg.day)) return open(AllianceCaveBonusBless{arg.day});
        open(AllianceCaveBonusBox{arg.day});
    }
};
LOGIC(AllianceCaveBonusCell1)
