#include "brimvale/scene/Arrival.h"

#include "HomeMainView.ui.h"
#include "base/Services.h"
#include "brimvale/scene/EveningValley.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "mvc/instance/command/Command.h"

// The home's valley goes up with all that stands in it. Behind it lies the evening as it was seen from the gate, which is higher, so
// that no gap is seen above.
void arriveAtHome() {
    constexpr float lighting = 0.3f, sinking = 0.6f;
    auto* home = dynamic_cast<HomeMainView::Control*>(l_command->getModuleByName(HomeMainView::module));
    if (!home) return;
    ui::Node* valley = home->Node_valley;
    const town::Valley gate = EveningValley::valley();
    const ui::Vec2 rise{0, gate.stage.lowered * gate.stage.scale()};

    auto* evening = valley->addChild(new ui::Sprite(gate.picture()), -1);
    evening->setAnchorPoint({0, 0});
    evening->setPosition(rise);
    valley->setPosition(valley->getPosition() - rise);
    valley->run(ui::sequence(ui::delay(lighting), ui::moveBy(sinking, rise)));
    evening->run(ui::sequence(ui::delay(lighting + sinking), ui::removeSelf()));
    for (const auto& part : valley->getChildren()) {
        if (part.get() == evening) continue;
        part->setCascadeOpacity(true);
        part->setOpacity(0);
        part->run(ui::fadeIn(lighting));
    }
}
