/*
 * Builds a scene with one empty node per tag, both ends included, and makes it current before
 * Scene::onEnter runs.
 */
#include "mvc/instance/view/LayeredScene.h"

#include "base/Services.h"
#include "mvc/instance/command/Command.h"

LayeredScene::LayeredScene(ui::Name sceneName, int lowestTag, int highestTag) : Scene(sceneName) {
    for (int tag = lowestTag; tag <= highestTag; ++tag) addChild(new ui::Node, 0, tag)->setContentSize(getContentSize());
}

void LayeredScene::onEnter() {
    l_command->setCurrentScene(this);
    Scene::onEnter();
}
