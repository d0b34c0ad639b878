#include "AlertTxt.ui.h"
#include "Bench.h"
#include "engine/scene/Director.h"
#include "mvc/framework/init.h"

static const Figure cells("1000 cells are built from their layout text and filled", 20, "ms", [] {
    startServices();
    const ui::Ref<ui::Scene> scene(new ui::Scene);
    ui::director().replaceScene(scene);
    ui::director().frame(0);
    const double time = milliseconds([&] {
        for (int i = 0; i < 1000; ++i) {
            ModuleControl* cell = ModuleControl::create("AlertTxtLine");
            cell->init(AlertTxtLine{"The raid is open."});
            scene->addChild(cell);
        }
    });
    ui::director().end();
    return time;
});
