#include "mvc/framework/LayoutGame.h"

#include "base/Services.h"
#include "base/theme/Styles.h"
#include "brimvale/language/Lang.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/text/TextField.h"
#include "engine/widget/Button.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/ModuleControl.h"

static void dressWidget(ui::Widget& widget, const ui::LayoutItem& item) {
    if (item.kind == "text") return dress(static_cast<ui::Text&>(widget), *textStyle(item.look));
    if (item.kind == "field") return dress(static_cast<ui::TextField&>(widget).look(), *textStyle(item.look));
    if (item.kind == "button") return dress(static_cast<ui::Button&>(widget), item.look);
    const std::string picture = "image/ui/" + item.look + ".png";
    if (item.kind == "list") return static_cast<ui::ListView&>(widget).setStripe(ui::pictures().find(picture));
    if (item.kind == "check") return static_cast<ui::CheckBox&>(widget).loadTextures(picture, "image/ui/common/tick.png");
    static_cast<ui::ImageView&>(widget).loadTexture(picture);
}

void useLayouts() {
    ui::Text::onLight = inkOnPaper;
    ui::Layout::game = {
        .dress = dressWidget,
        .caption = [](ui::Widget& widget, const std::string& key) { l_lang->setString(&widget, key); },
        .module = [](const std::string& name) -> ui::Widget* { return ModuleControl::create(name); },
    };
}
