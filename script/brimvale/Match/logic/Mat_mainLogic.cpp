#include "Dropgroup.tables.h"
#include "Mat_LVMain.ui.h"
#include "Mat_main.ui.h"
#include "Match.tables.h"
#include "Rewards.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Match/model/StageState.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Match.h"
#include "profile/Profile_Role.h"

static constexpr Signal<int> g_signal_update_btn{"update_btn"};  // the chosen chapter

class Mat_mainLogic : public Mat_mainBase {
    Profile_Match& match = *l_profile->Match;
    int notices = 0;

    void requestMsg() override { send(CG_LEITAI_PANEL{}); }
    void setView() override {
        on(g_signal_panel_data_back, [this] { dataBack(); });
        on(g_signal_leitai_data_back, [this](auto& record) { judgeRoleIsLeiZhu(record); });
        on(GC_GET_STAGE_OWNER, [this](auto& news) { setNotice(news); });
        on(g_signal_Daily_Data_Info, [this] { initAttackTimes(); });
    }
    void updateView() override { initAttackTimes(); }
    void destoryModule() override { match.clear(); }

    void initAttackTimes() { view->Text_14_Copy_Copy->setString(l_profile->character->getLeiTaiRewardTimes()); }

    void dataBack() {
        initChapterList();
        getChapterDetail(match.getChapter());
    }
    void initChapterList() {
        std::vector<int> chapters;
        for (int chapter = 1; !stagesOf(chapter).empty(); ++chapter) chapters.push_back(chapter);
        asynLoadListView(view->ListView_3, chapters, [this](int chapter) {
            return create(Mat_chapter{chapter, [this](int chosen) { getChapterDetail(chosen); }});
        });
    }
    static const std::vector<int64_t>& stagesOf(int chapter) { return match_StageInfoTemplateVO.keysWith("chapterId", chapter); }

    void getChapterDetail(int chapter) {
        const auto& stages = stagesOf(chapter);
        Mat_levelControl* const places[] = {view->ProjectNode_1, view->ProjectNode_2, view->ProjectNode_3};
        for (size_t place = 0; place < std::size(places); ++place) {
            places[place]->setVisible(place < stages.size());
            if (place < stages.size()) places[place]->update({static_cast<int>(stages[place])});
        }
    }

    // Who stands on a platform that rests doesn't hold it any more, and can go to another.
    void judgeRoleIsLeiZhu(const GCResponseLeitaiInfoMessage& record) {
        const int stage = record.stageInfo.templateId;
        const bool isHeld = record.roleInfo.roleUUID == l_profile->role->getRoleUUID() && record.stageInfo.raceState != StageState::rest;
        if (isHeld)
            match.setLeitaiId(stage);
        else if (match.getLeiTaiId() == stage)
            match.setLeitaiId(0);
    }

    // Notices rise one after another.
    void setNotice(const GCGetStageOwnerMessage& news) {
        auto* notice = view->addChild(create(Mat_info{news}), 1000);
        const auto [width, height] = view->getContentSize();
        notice->setAnchorPoint({0.5f, 0.5f});
        notice->setPosition(width / 2, height / 2 + 100);
        const auto leave = [this] { --notices; };
        notice->run(ui::sequence(ui::delay(0.6f * notices++), ui::moveBy(2, {0, 100}), ui::delay(0.5f), ui::call(leave), ui::removeSelf()));
    }

    void onButton_helpClick() override {
        help({"Mat_mainLogic0", "Mat_mainLogic1", "Mat_mainLogic2", "Mat_mainLogic3", "Mat_mainLogic4", "Mat_mainLogic5"});
    }
};
LOGIC(Mat_main)

class Mat_chapterLogic : public Mat_chapterBase {
    void setView() override {
        on(g_signal_update_btn, [this](int chosen) { updateBtn(chosen); });
    }
    void updateView() override {
        view->Text_1->setString(match_LeitaiChapterNameTemplateVO.getChapterName(arg.index));
        view->Image_4->loadTexture(formatText("image/ui/match/%d.png", {arg.index}));
        updateBtn(l_profile->Match->getChapter());
    }
    void updateBtn(int chosen) {
        GlobalFunc::markRow(view->Image_bg, chosen == arg.index);
        view->Image_bg->setTouchEnabled(chosen != arg.index);
    }
    void onImage_bgClick() override {
        emit(g_signal_update_btn, arg.index);
        l_profile->Match->setChapter(arg.index);
        if (arg.callback) std::function(arg.callback)(arg.index);
    }
};
LOGIC(Mat_chapter)

class Mat_levelLogic : public Mat_levelBase {
    const Profile_Match& match = *l_profile->Match;

    void setView() override {
        on(g_signal_leitai_data_back, [this](auto& record) {
            if (record.stageInfo.templateId == arg.stage) setEndTime(record);
        });
        dot(view->Button_3, [this] { return view->Button_3->isTouchEnabled() && Profile_Match::getRewardTimes() && !match.getLeiTaiId(); });
    }
    void updateView() override {
        if (!arg.stage) return;
        const auto& stages = match_StageInfoTemplateVO;
        view->Image_39->setVisible(false);
        view->Text_name->setString(stages.getStageName(arg.stage));
        view->Text_zhanli->setString(stages.getRecommentApk(arg.stage));
        initRewardList();
        send(CG_REQUEST_LEITAI_INFO{arg.stage});
    }
    void initRewardList() {
        constexpr int token = 73;
        const auto& boxes = dropgroup_SingleDropBoxTemplateVO;
        Items rewards(TagEnum::ITEM, token, match_StageInfoTemplateVO.getDropNum(arg.stage));
        for (const auto row : boxes.keysWith("boxId", match_StageInfoTemplateVO.getRandomDropId(arg.stage)))
            rewards.push_back({.type = static_cast<int>(boxes.getBonusType(row)),
                               .id = static_cast<int>(boxes.getBonusId(row)),
                               .rangeCount = formatText("%d-%d", {boxes.getMinCount(row), boxes.getMaxCount(row)})});
        view->ListView_1->update({rewards});
    }

    void setEndTime(const GCResponseLeitaiInfoMessage& record) {
        view->Image_39->setVisible(record.roleInfo.roleUUID == l_profile->role->getRoleUUID());
        const int state = record.stageInfo.raceState;
        const int64_t end = record.stageInfo.endTime / 1000;
        if (state == StageState::race) showRest(false);
        if (state != StageState::rest) return;
        showRest(end > TimeUtil::getNowTimeStamp());
        TimeUtil::countdown(view->Text_time, end, [this] { showRest(false); });
    }
    void showRest(bool rests) {
        view->Text_time->stopAllActions();
        view->Text_time->setVisible(rests);
        view->Button_3->setTouchEnabled(!rests);
    }

    bool judgeIfCanGO() const {
        const auto* stage = findBy(match.getStageData(), &GCLeitaiPanelMessage::StageObjectInfo::id, arg.stage);
        return stage && stage->ifOpen;
    }
    bool standsElsewhere() const { return match.getLeiTaiId() && match.getLeiTaiId() != arg.stage; }
    void onButton_3Click() override {
        if (standsElsewhere()) return alert("Mat_levelLogic0");
        if (judgeIfCanGO()) return open(Mat_LVMain{arg.stage});
        open(Mat_yes{arg.stage, match.getChapter()});
    }
};
LOGIC(Mat_level)

class Mat_infoLogic : public Mat_infoBase {
    void updateView() override {
        view->Text_1->setString(arg.news.ownerName);
        view->Text_1->setTextColor(kQualityFontColor3b(arg.news.quality));
        view->Text_3->setString(match_StageInfoTemplateVO.getStageName(arg.news.templateId));
    }
};
LOGIC(Mat_info)
