#include "mvc/instance/MvcEngine.h"

#include <algorithm>

#include "base/GlobalConfig.h"
#include "base/PanelEnum.h"
#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/widget/ImageView.h"
#include "mvc/framework/BaseControl.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Leaving.h"
#include "mvc/instance/view/Arrival.h"
#include "mvc/instance/view/BgEnum.h"

static ui::Node* findLayer(int tag) {
    ui::Scene* scene = ui::director().runningScene();
    if (!scene) return nullptr;
    constexpr int holderOfLayers = 999;  // that some scenes have
    ui::Node* holder = scene->getChildByTag(holderOfLayers);
    ui::Node* layer = holder ? holder->getChildByTag(tag) : nullptr;
    return layer ? layer : scene->getChildByTag(tag);
}

bool MvcEngine::isInFront(const BaseControl& control) const {
    if (!control.getParent()) return true;
    const auto& layer = control.getParent()->drawOrder();
    return std::none_of(std::ranges::find(layer, &control) + 1, layer.end(), [this](const ui::Node* over) {
        const auto* other = dynamic_cast<const BaseControl*>(over);
        return other && getModuleByName(other->name) == other;  // one that is closing doesn't count
    });
}

void MvcEngine::createModule(const std::string& name, const Argument& argument) {
    if (const auto open = modules.find(name); open != modules.end()) {
        if (open->second && currentModule.empty() && isInFront(*open->second.get())) return open->second->show(argument);
        destoryModule(name);
    }
    const ModuleConfigEntry& entry = *findModule(name);
    ui::Node* layer = findLayer(entry.layerTag);
    if (!layer) return printError("addView(), layerTag= %s, moduleName= %s", entry.layerTag, name);

    useSheets(entry);
    const ui::Ref<BaseControl> control(entry.control(name));
    const ui::Size screen = ui::director().screen.size(), size = control->getContentSize();
    control->setPosition((screen.width - size.width) / 2, (screen.height - size.height) / 2);
    const auto closed = [&] { return getModuleByName(name) != control.get(); };
    modules[name] = control.get();
    control->isPanel = entry.panelType != 0;
    control->isTransitionFinished = !control->isPanel;
    control->init(argument);
    if (closed()) return;
    putBackground(*control, entry.bgType, *layer);
    layer->addChild(control);
    if (closed()) return;
    currentModule = name;
    if (control->isPanel) return startPanel(*control, entry.panelType);
    arrive(*control, darkensScreen(entry.bgType));
    control->after(1 / 30.f, [name] { l_guideModel->trigger(GuideModel::Condition::PANEL_OPEN, name); });
}

BaseControl* MvcEngine::getModuleByName(const std::string& name) const {
    const auto open = modules.find(name);
    return open == modules.end() ? nullptr : open->second.get();
}

void MvcEngine::putBackground(BaseControl& control, int bgType, ui::Node& layer) {
    const char* layout = getBgByType(bgType);
    if (!layout) return;
    control._sys_bg = layer.addChild(ui::createLayout(layout));
    if (auto* picture = dynamic_cast<ui::ImageView*>(seekNodeByName(control._sys_bg.get(), "Img_inside")))
        picture->loadTexture(formatText("image/ui/global/%s/inside.png", {findModule(control.name)->district}));
    auto* ground = dynamic_cast<ui::Widget*>(seekNodeByName(control._sys_bg.get(), "panel_black"));
    if (!ground) return;
    ground->setTouchEnabled(true);  // nothing beneath takes touches
    control.setTouchEnabled(true);  // a tap on the module is none beside it
    l_command->pushModule(control.name);
    if (closesOnTap(bgType)) bindEventCallBack(ground, [name = control.name] { leaveModule(name); });
}

void MvcEngine::startPanel(BaseControl& control, int panelType) {
    constexpr float top = GlobalConfig::HOME_TOP_HEIGHT, bottom = GlobalConfig::HOME_BOTTOM_HEIGHT;
    const float full = ui::director().screen.height;
    const auto fit = [&](float from, float to) { l_framework->setPanelSize(control, to - from, (from + to) / 2); };
    const auto center = [&](float height) { fit((full - height) / 2, (full + height) / 2); };
    control.panelType = panelType;
    control.isTransitionFinished = true;
    switch (panelType) {
        case PANEL_ALERT: return center(control.getContentSize().height);
        case PANEL_FULL: return fit(0, full);
        case PANEL_SHOW_TOP: return fit(0, full - top);
        case PANEL_SHOW_BOTTOM: return fit(bottom, full);
        case PANEL_SHOW_TOP_AND_BOTTOM: return fit(bottom, full - top);
        default: return center(GlobalConfig::MAIN_PANEL_HEIGHT);
    }
}

std::vector<std::string> MvcEngine::getAllModule() const {
    std::vector<std::string> names;
    for (auto& [name, control] : modules) names.push_back(name);
    return names;
}

void MvcEngine::destoryModule(const std::string& name) {
    if (currentModule == name) currentModule.clear();
    close(name);
}

void MvcEngine::close(const std::string& name) {
    const auto open = modules.find(name);
    if (open == modules.end()) return;
    const ui::Ref<BaseControl> control(open->second.get());
    modules.erase(open);
    if (control) control->destoryModule();
    l_framework->panelClosed();
    giveBackSheets(*findModule(name));
}

void MvcEngine::destoryModuleAll() {
    for (const std::string& name : getAllModule())
        if (name != "Guide") close(name);
}

void MvcEngine::destoryModuleOnLayer(int layerTag) {
    for (const std::string& name : getAllModule()) {
        const ModuleConfigEntry& entry = *findModule(name);
        if (entry.layerTag != layerTag) continue;
        BaseControl* control = getModuleByName(name);
        if (control && entry.isHide)
            control->hide();
        else
            close(name);
    }
}

// Sheets

static std::string framesOf(const std::string& sheet) { return "image/ui/" + sheet + ".plist"; }

void MvcEngine::useSheets(const ModuleConfigEntry& entry) {
    for (const std::string& sheet : entry.plist) {
        ++SpriteFramesNumTab[sheet];
        ui::pictures().addSheet(framesOf(sheet), "image/ui/" + sheet + ".pvr.ccz");
    }
}

void MvcEngine::giveBackSheets(const ModuleConfigEntry& entry) {
    for (const std::string& sheet : entry.plist)
        if (--SpriteFramesNumTab[sheet] == 0) ui::pictures().removeSheet(framesOf(sheet));
}
