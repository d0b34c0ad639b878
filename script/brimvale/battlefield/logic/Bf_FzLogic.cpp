#include <algorithm>

#include "Battlefield.tables.h"
#include "Bf_Fz.ui.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"

class Bf_FzLogic : public Bf_FzBase {
    Profile_BattleField& field = *l_profile->battlefield;

    bool isOfSkills() const { return ownName == "Bf_Fz2"; }
    void setView() override {
        on({g_signal_develop_databack, g_signal_skll_data_back, g_signal_map_resourece_back}, [this] { updateView(); });
    }
    void requestMsg() override {
        if (isOfSkills()) return send(CG_GET_SKILLS_LIST{});
        send(CG_GET_DEVELOP_LIST{});
    }
    void updateView() override {
        l_lang->setString(view->Title, isOfSkills() ? "Bf_FzLogic1" : "Bf_FzLogic0");
        l_lang->setString(view->Text_has, isOfSkills() ? "Bf_FzLogic3" : "Bf_FzLogic2");
        view->Text_number->setString(isOfSkills() ? field.getBattleWuzi() : field.getSoliderFood());
        std::vector<Bf_FzCell> lines;
        if (isOfSkills())
            for (const auto& skill : field.getSkillData()) lines.push_back(describe(skill));
        else
            for (int type = 1; type <= 8; ++type) lines.push_back(describe(field.getDevelopDataByType(type), type));
        asynLoadListView(view->List_all, lines, [](auto& line) { return create(line); });
    }

    Bf_FzCell describe(const BattleFieldMap::Development& holding, int type) const {
        const int price = static_cast<int>(battlefield_BattleFileldDevelopTemplateVO.getLevelUpConsume(holding.id));
        Bf_FzCell line{.name = l_lang->getText("Bf_FzName" + std::to_string(type)),
                       .level = holding.level,
                       .effect = l_lang->getText("Bf_FzEffect" + std::to_string(type), {holding.paramOne}),
                       .answer = GC_GET_DEVELOP_LIST};
        if (!holding.id || holding.level >= Profile_BattleField::getHighestLevel(type)) return line;
        line.price = l_lang->getText("Bf_FzLogic7", {price});
        line.button = l_lang->getText("EscortSkillCellLogic1");
        line.hasNews = [this, type] { return field.getFaZhanWarn(type); };
        line.raise = [this, price, id = holding.id] {
            if (field.getSoliderFood() < price) return alert("Bf_FzLogic4"), false;
            return payNow({}, GC_GET_DEVELOP_LIST, [id] { send(CG_ALLIANCE_DEVELOP_LEVEL_UP{id}); });
        };
        return line;
    }

    // Each gives what he has, until the next level is reached.
    Bf_FzCell describe(const BattleFieldMap::Skill& skill) const {
        const auto& table = battlefield_BattleFieldAllianceSkillTemplateVO;
        const int need = static_cast<int>(table.getLevelUpConsume(skill.id));
        Bf_FzCell line{
            .name = table.getName(skill.id), .level = skill.level, .effect = table.getDescrib(skill.id), .answer = GC_GET_SKILLS_LIST};
        if (table.getLevel(skill.id + 1) <= skill.level) return line;
        line.price = l_lang->getText("Bf_FzLogic8", {skill.exp, need});
        line.button = l_lang->getText("Bf_FzLogic6");
        line.raise = [this, id = skill.id, lack = need - skill.exp] {
            const int given = std::min(lack, field.getBattleWuzi());
            if (given < 1) return alert("Bf_FzLogic5"), false;
            return payNow({}, GC_GET_SKILLS_LIST, [&] { send(CG_ALLIANCE_SKILLS_LEVEL_UP{id, given}); });
        };
        return line;
    }
};
LOGIC(Bf_Fz)

class Bf_FzCellLogic : public Bf_FzCellBase {
    void setView() override {
        dot(view->Btn_raise, [this] { return arg.hasNews && arg.hasNews(); });
    }
    void updateView() override {
        view->Text_name->setString(arg.name);
        view->Text_level->setString(l_lang->getText("ActGMMainCellLogic1", {arg.level}));
        view->Text_effect->setString(arg.effect);
        view->Text_price->setString(arg.raise ? arg.price : l_lang->getText("KingFireCellLogic6"));
        view->Btn_raise->setVisible(arg.raise != nullptr);
        view->Btn_raise->setString(arg.button);
    }
    void onBtn_raiseClick() override {
        if (arg.raise()) rest(view->Btn_raise, arg.answer);
    }
};
LOGIC(Bf_FzCell)
