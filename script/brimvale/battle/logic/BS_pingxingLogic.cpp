#include "BattleResult.ui.h"
#include "base/theme/Palette.h"

class BS_pingxingLogic : public BS_pingxingBase {
    void updateUI(bool isWin, bool isCrossTeam) override {
        static constexpr const char* texts[2][2] = {{"BS_pingxingLogic0", "BS_pingxingLogic1"}, {"BS_pingxingLogic2", "BS_pingxingLogic3"}};
        view->Text_result->setString(l_lang->getText(texts[isCrossTeam][isWin]));
        view->Text_result->setTextColor(isWin ? palette::gold : palette::grey);
    }
};
LOGIC(BS_pingxing)
