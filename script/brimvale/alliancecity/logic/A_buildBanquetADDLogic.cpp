#include "A_buildBanquetADD.ui.h"
#include "AttributeList.ui.h"
#include "engine/platform/Log.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildBanquetADDLogic : public A_buildBanquetADDBase {
    void setView() override {
        on(g_signal_BuildingDinner_DetailInfo, [this] { updateView(); });
    }
    void updateView() override {
        const auto more = l_profile->alliancecityext->getMsgBuildingDinnerDetailInfo().addBonusPres;
        std::vector<AttributeLine> parts;
        for (const std::string& name : l_lang->getTexts("A_buildBanquetADDLogic", 0, 3)) {
            const double percent = parts.size() < more.size() ? more[parts.size()] : 0;
            parts.push_back({.name = name, .value = percent, .tag = "%", .symbol = "+", .whole = 100});
        }
        view->Node_parts->update({parts, {}});
        view->Text_ADDnumTotal->setString(formatText("+%d%%", {l_profile->alliancecityext->getAddDinnerBonus()}));
    }
};
LOGIC(A_buildBanquetADD)
