#include "Biography_hard.ui.h"
#include "Heroes.tables.h"
#include "Rewards.ui.h"
#include "brimvale/Biography/model/BiographyFunc.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Dovran.h"

class Biography_hardLogic : public Biography_hardBase {
    Profile_Dovran& biographies = *l_profile->dovran;
    int difficulty = biographies.getHardIndex(), bracket = biographies.getLevelIndex();

    void updateView() override {
        for (int i = 1; i <= view->Difficulty_.size(); ++i)
            view->Difficulty_[i - 1]->update({std::to_string(i), i == difficulty, [this, i] { choose(i, bracket); }});
        for (int i = 1; i <= view->Bracket_.size(); ++i) {
            const double level = heroes_DovrandelLevelTemplateVO.getLevelLowerLimit(i);
            view->Bracket_[i - 1]->update(
                {l_lang->getText("Biography_hardLogic0", {level}), i == bracket, [this, i] { choose(difficulty, i); }});
        }
        view->ListView_1->update({BiographyFunc::prizesOf(BiographyFunc::rowOf(arg.checkpoint, difficulty, bracket))});
    }
    void choose(int newDifficulty, int newBracket) {
        difficulty = newDifficulty;
        bracket = newBracket;
        updateView();
    }
    void onButton_14Click() override {
        biographies.setHardIndex(difficulty);
        biographies.setLevelIndex(bracket);
        send(CG_SET_DIFFICULTY_OR_LEVEL{static_cast<int8_t>(difficulty), bracket});
        close();
    }
};
LOGIC(Biography_hard)

class Biography_choiceLogic : public Biography_choiceBase {
    void updateView() override {
        view->Text_name->setString(arg.name);
        GlobalFunc::markRow(view->Image_choice, arg.isChosen);
    }
    void onImage_choiceClick() override {
        if (arg.choose) std::function(arg.choose)();  // which fills this one anew
    }
};
LOGIC(Biography_choice)
