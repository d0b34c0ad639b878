#include <algorithm>

#include "AttributeList.ui.h"
#include "Martial.tables.h"
#include "MartialSkillsinfo.ui.h"
#include "Price.ui.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Martial.h"

class MartialSkillsinfoLogic : public MartialSkillsinfoBase {
    static constexpr const auto& levels = martial_MartialAttributeTemplateVO;
    static constexpr int inSight = 2;  // cards on either side of the one in the middle
    static constexpr float cardWidth = 86;

    int middle = 0;  // the level whose card is there: the next one
    bool isMoving = false;
    MartialSkillsItemControl* nextCard = nullptr;

    int level() const { return l_profile->martial->getArtLevel(arg.art); }
    int mostLevel() const { return Profile_Martial::getMostLevel(arg.art); }
    int nextLevel() const { return std::min(level() + 1, mostLevel()); }
    Items cost() const { return {TagEnum::ITEM, Profile_Martial::scroll, l_profile->martial->getCost(arg.art)}; }

    void setView() override {
        dot(view->Button_6, [] { return l_profile->martial->wuXingWarn(); });
        dot(view->Button_5, [this] { return l_profile->martial->canRaise(arg.art); });
        on({g_signal_wuJiData_back, g_signal_updata_wujidata}, [this] { updateWuji(); });
    }
    void updateView() override {
        middle = nextLevel();
        isMoving = false;
        view->Title->setString(martial_MartialTemplateVO.getName(arg.art));
        view->Image_614->loadTexture(formatText("image/ui/Martialskills/Martialskillsinfo%d.png", {arg.art}));
        showCards(middle);
        showLevel();
    }
    void updateWuji() {
        showLevel();
        moveLeft();
    }

    void showLevel() {
        const bool isMastered = level() >= mostLevel();
        const int row = Profile_Martial::rowOf(arg.art, level());
        const auto attributes = [](int row) { return CommonUtil::readKeys(levels.getAttributeList(row)); };
        view->Text_name1->setString(l_lang->getText("ActGMMainCellLogic1", {level()}));
        view->Text_name2->setString(l_lang->getText("ActGMMainCellLogic1", {level() + 1}));
        view->Text_name2->setVisible(!isMastered);
        view->Image_38bg->setVisible(!isMastered);
        view->Node_attributes->update({attributes(row), isMastered ? std::vector<AttributeLine>{} : attributes(row + 1)});
        view->Node_price->setVisible(!isMastered);
        view->Text_xiaohaoname_Copy->update({cost()});
        view->Text_xiaohaoname_Copy_Copy->setVisible(isMastered);
        showMilestone();
    }

    void showMilestone() {
        int next = level() + 1;
        while (next <= mostLevel() && !pointsOf(next)) ++next;
        view->Text_5->setVisible(next <= mostLevel());
        if (next > mostLevel()) return;
        const int points = pointsOf(next);
        view->Text_5->setString(points == 1 ? l_lang->getText("MartialSkillsinfoLogic1", {next})
                                            : l_lang->getText("MartialSkillsinfoLogic2", {next, points}));
    }
    int pointsOf(int reached) const { return static_cast<int>(levels.getIntelligentNum(Profile_Martial::rowOf(arg.art, reached))); }

    // The cards around the middle, and those up to a later level, which come into sight when the row moves.
    ui::Node* showCards(int last) {
        auto* cards = refill(view->Panel_cards, new ui::Node);
        nextCard = nullptr;
        const auto [from, to] = std::minmax(middle, last);
        for (int shown = std::max(1, from - inSight); shown <= std::min(mostLevel(), to + inSight); ++shown) {
            auto* card = cards->addChild(create(MartialSkillsItem{Profile_Martial::rowOf(arg.art, shown), level()}));
            if (shown == nextLevel()) nextCard = card;
            card->setPosition((view->Panel_cards->getContentSize().width - card->getContentSize().width) / 2 + (shown - middle) * cardWidth,
                              0);
        }
        return cards;
    }

    // Answers that come meanwhile move it on afterwards.
    void moveLeft() {
        if (isMoving || middle == nextLevel()) return;
        const int next = nextLevel();
        middle = std::clamp(middle, next - inSight, next + inSight);
        isMoving = true;
        showCards(next)->run(ui::sequence(ui::moveBy(0.5f, {(middle - next) * cardWidth, 0}), ui::call([this, next] {
                                              middle = next;
                                              isMoving = false;
                                              showCards(next);
                                              moveLeft();
                                          })));
    }

    void onButton_5Click() override {
        if (level() >= mostLevel()) return alert("MartialSkillsinfoLogic3");
        if (!hasAll(cost())) return alert("WingsStarLogic4");
        rest(view->Button_5, GC_UPDATE_MARTIAL);
        if (nextCard) nextCard->logic->effectAppear();
        after(0.8f, [this] { payNow(cost(), GC_UPDATE_MARTIAL, [this] { send(CG_UPGRADE_MARTIAL{1, arg.art}); }); });
    }
    void onButton_6Click() override { open("MartialSkills"); }
};
LOGIC(MartialSkillsinfo)
