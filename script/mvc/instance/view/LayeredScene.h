#pragma once

#include "base/TagEnum.h"
#include "engine/scene/Director.h"

// A scene on which modules open: it has a child for each layer, lower tags beneath higher ones.
class LayeredScene : public ui::Scene {
public:
    explicit LayeredScene(ui::Name sceneName, int lowestTag = TagEnum::bgTag, int highestTag = TagEnum::adjustTag);

protected:
    void onEnter() override;
};
