#include "brimvale/cwar/model/CWarFunc.h"

#include "Globalyesorno.ui.h"
#include "War.tables.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"

bool CWarFunc::isBeside(int city, int other) { return war_CityPathTemplateVO.getId(city * 100 + other) != 0; }

void CWarFunc::spendGold(std::function<void()> buy) {
    l_command->createModule(Globalyesorno::module, Globalyesorno{.dis = l_lang->getText("CwarMainViewLogic8"), .callback = std::move(buy)});
}
