#include <set>

#include "AllianceCampSkillMain.ui.h"
#include "AllianceCity.tables.h"
#include "AttributeList.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Locked.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

static const auto& skills = allianceCity_GuildCitySkillTemplateVO;
static const auto& trees = allianceCity_GuildCityTreeTemplateVO;

class AllianceCampSkillMainLogic : public AllianceCampSkillMainBase {
    static Profile_AllianceCity& camps() { return *l_profile->allianceCity; }
    int tree = 1;

    void setView() override {
        on(g_signal_OPEN_SKILL_TREE, [this] { updateView(); });
        on(g_signal_Property_change_number, [this] { showPoints(); });
    }
    void requestMsg() override { camps().openSkillTree(); }

    void updateView() override {
        if (camps().getIsResetSkillTree()) tree = 1;
        camps().clearResetSkillTree();
        showPoints();
        choose(tree);
    }
    void showPoints() { view->Text_spn->setString(l_profile->role->getGuileSkillPoint()); }

    void choose(int chosen) {
        tree = chosen;
        camps().setSkillPageId(tree);
        for (int tab = 1; tab <= view->Node_tree.size(); ++tab)
            view->Node_tree[tab - 1]->update({tab, tab == tree, [this](int other) { choose(other); }});
        view->Panel_tree->update({tree});
    }

    void onButton_addClick() override { close(); }  // the camp lies beneath, and brings them
    void onButton_attClick() override { open("AllianceCampATT"); }
    void onButton_resetClick() override { open("AllianceCampReset"); }
};
LOGIC(AllianceCampSkillMain)

class AllianceCampTreeIconLogic : public AllianceCampTreeIconBase {
    bool isOpen() const { return arg.tree == 1 || l_profile->allianceCity->getSkillTree().contains(arg.tree); }

    void updateView() override {
        view->Image_icon->setString(trees.getNameKey(arg.tree));
        view->Image_icon->setEnabled(!arg.chosen);
        view->Image_lock->setVisible(!isOpen());
    }
    void onImage_iconClick() override {
        if (isOpen()) return std::function(arg.choose)(arg.tree);
        const int before = arg.tree - 1;
        alert(l_lang->getText("AllianceCampTreeIconLogic0", {trees.getNameKey(before), trees.getNeedSkillPoint(before)}));
    }
};
LOGIC(AllianceCampTreeIcon)

// The number of a skill says where it grows: tree, branch, step.
class AllianceCampSkillTreeLogic : public AllianceCampSkillTreeBase {
    void updateView() override {
        std::set<int> ids;
        for (const auto row : skills.keysWith("treeId", arg.tree)) ids.insert(static_cast<int>(skills.getSkillTypeId(row)));
        if (ids.empty()) return;
        const int branches = *ids.rbegin() / 10 % 10;
        const ui::Size size = view->getContentSize();
        view->removeAllChildren();
        for (const int skill : ids) {
            const int branch = skill / 10 % 10, step = skill % 10;
            const float row = branch == 0 ? 0.5f : (static_cast<float>(branch) - 0.5f) / static_cast<float>(branches);
            auto* icon = view->addChild(create(AllianceCampSkillIcon{skill}));
            const ui::Vec2 middle{size.width * (static_cast<float>(step) + 0.5f) / 4, size.height * (1 - row)};
            icon->setPosition(middle - ui::Vec2{icon->getContentSize().width, icon->getContentSize().height} * 0.5f);
            if (step > 0) addArrow(middle - ui::Vec2{size.width / 8, 0});
        }
    }
    void addArrow(ui::Vec2 place) { view->addChild(new ui::ImageView("image/ui/common/next.png"))->setPosition(place); }
};
LOGIC(AllianceCampSkillTree)

class AllianceCampSkillIconLogic : public AllianceCampSkillIconBase {
    void updateView() override {
        const auto& camps = *l_profile->allianceCity;
        const int row = CampSkills::rowOf(arg.skill, 1), level = camps.getSkillTreeInfo(arg.skill);
        const bool isLocked = !camps.isSkillOpen(arg.skill);
        view->Image_icon->loadTexture(formatText("image/ui/AllianceCity/%d.png", {skills.getSkilIcon(row)}));
        showLocked(*view->Image_icon, isLocked);
        view->Image_frame->loadTexture(formatText("image/ui/common/item_frame%d.png", {skills.getQuality(row)}));
        view->Image_lock->setVisible(isLocked);
        view->Text_name->setString(skills.getNameKey(row));
        view->Text_point->setString(l_lang->getText("AllianceCampSkillIconLogic1", {level, CampSkills::highestLevel}));
    }
    void onImage_groundClick() override {
        if (l_profile->allianceCity->getSkillTreeInfo(arg.skill) >= CampSkills::highestLevel) return alert("AllianceCampSkillIconLogic0");
        open(AllianceCampSkillUp{arg.skill});
    }
};
LOGIC(AllianceCampSkillIcon)

class AllianceCampATTLogic : public AllianceCampATTBase {
    void updateView() override {
        const auto lines = l_profile->allianceCity->getAllUpDate();
        view->Text_none->setVisible(lines.empty());
        view->ListView_1->update({lines});
    }
};
LOGIC(AllianceCampATT)
