#include "mvc/framework/LayoutGame.h"

#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/theme/Styles.h"
#include "brimvale/language/Lang.h"
#include "engine/layout/Layout.h"
#include "engine/text/TextField.h"
#include "mvc/framework/ModuleControl.h"

static void dressText(ui::Text& text, const TextStyle& style) {
    text.setFontSize(style.size);
    text.setTextColor(style.color);
    text.setFontName(hostConfig.DEFAULT_FONTNAME);
}

static void dress(ui::Widget& widget, const ui::LayoutItem& item) {
    if (item.kind == "text") dressText(static_cast<ui::Text&>(widget), *textStyle(item.look));
    else if (item.kind == "field") dressText(static_cast<ui::TextField&>(widget).look(), *textStyle(item.look));
}

void useLayouts() {
    ui::Layout::game = {
        .dress = dress,
        .caption = [](ui::Widget& widget, const std::string& key) { l_lang->setString(&widget, key); },
        .module = [](const std::string& name) -> ui::Widget* { return ModuleControl::create(name); },
    };
}
