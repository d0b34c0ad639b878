#include "brimvale/homemain/logic/HomeEntry.h"

#include "base/Services.h"
#include "base/theme/Palette.h"
#include "brimvale/language/Lang.h"
#include "engine/widget/Button.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

HomeEntry::HomeEntry(ui::Button& b) : feature(homeFeature(b.getName().text())), button(b) {
    const ui::Size size = button.getContentSize();
    lock = button.addChild(new ui::ImageView("image/ui/common/badge.png"));
    lock->setContentSize({84, 26});
    lock->setPosition(size.width / 2, size.height / 2);
    level = lock->addChild(new ui::Text("", 16, palette::white));
    level->setPosition(42, 13);
}

bool HomeEntry::isOpen() const { return !feature.func || l_profile->common->isGameFuncOpen(feature.func); }

// The role level that opens a function; 0: it takes something else.
static int openingLevel(const Profile_Common::GameFunc* func) {
    const bool known = func && !func->conditions.empty() && func->conditions[0].type == 1;
    return known ? std::max(0, func->conditions[0].param) : 0;
}

void HomeEntry::refresh() {
    const auto& common = *l_profile->common;
    const auto* func = common.getGameFuncInfo(feature.func);
    const bool allowed = feature.sysFunc < 0 || common.checkSysFuncIsOpen(feature.sysFunc);
    const int opening = isOpen() ? 0 : openingLevel(func);
    button.setVisible(allowed && (!func || !func->hide || common.isGameFuncPreviewOpen(feature.func)));
    button.setGray(!isOpen());
    lock->setVisible(opening > 0);
    level->setString(l_lang->getText("HomeMainViewLogic1", {opening}));
}

bool HomeEntry::hasNews() const { return feature.warn && isOpen() && l_profile->isLit(*feature.warn); }
