/*
 * Shows a short text that floats over the game scene for a moment. showTips finds or makes a
 * holder on the tips layer and uses it again, so a newer text takes the place of the older. While
 * a tip is up finishShowTipsTag is false, and the signal bus holds back the hints that wait for
 * quiet.
 */
#include "mvc/framework/Tips.h"

#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "base/widget/RichLabel.h"
#include "brimvale/global/model/FreePlace.h"
#include "engine/scene/Director.h"
#include "engine/widget/ImageView.h"
#include "mvc/framework/Framework.h"
#include "network/Session.h"

namespace CommonUtil {

// What floats in the middle of the screen: it holds the label.
class TipHolder : public ui::Node {
public:
    TipHolder() {
        setDefaultAnchor({0.5f, 0.5f});
        onLife([](ui::Life event) {
            if (event == ui::Life::cleanup) l_framework->finishShowTipsTag = true;  // the scene ended before the tip did
        });
    }

    void show(const std::string& text) {
        label->setString(text);
        const ui::Size size = label->getLabelSize();
        // The plate is larger than the text: 200 by 30 becomes 256 by 54.
        const ui::Size room{size.width + 56, size.height + 24};
        label->setPosition(0, size.height);
        plate->setContentSize(room);
        plate->setPosition(size.width / 2, size.height / 2);
        setContentSize(size);
        setVisible(false);  // what was there before takes no place
        setPosition(findFreePlace(room, ui::director().screen.center()));
        setScale(0.6f, 1);
        setVisible(true);

        l_framework->finishShowTipsTag = false;
        // Stops the older tip's sequence, whose last call would otherwise report the end while the
        // new text is still up. The new one takes 1.5 s: 0.3 and 0.2 to scale, 1 to stand.
        stopAllActions();
        run(ui::sequence(ui::scaleTo(0.3f, 1.2f), ui::scaleTo(0.2f, 1), ui::delay(1), ui::hide(),
                         ui::call([] { l_framework->finishShowTipsTag = true; })));
    }

private:
    // Built before the label and so the earlier child, which puts it beneath the text.
    ui::ImageView* plate = addChild(new ui::ImageView("image/ui/common/tip.png"));
    RichLabel* label =
        addChild(RichLabel::create({.fontSize = 24, .fontColor = {255, 0, 0}, .dimensions = {600, 50}, .textAlign = ui::AlignX::center}));
};

static TipHolder& holderOn(ui::Node& layer) {
    for (auto& child : layer.getChildren())
        if (auto* holder = dynamic_cast<TipHolder*>(child.get())) return *holder;
    return *layer.addChild(new TipHolder);
}

void showTips(const std::string& text) {
    // Emptied even when no tip can be shown.
    showTipList.clear();
    const ui::Scene* scene = ui::director().runningScene();
    if (!scene || !scene->isNamed("GameScene") || !session.isServerDataSyncDone()) return;
    if (ui::Node* layer = scene->getChildByTag(TagEnum::tipsTag)) holderOn(*layer).show(text);
}

std::string colored(ui::Color color, const std::string& text) {
    return "[fontColor=" + converRGB2Hex(color) + " fontSize=24]" + text + "[/fontColor]";
}

}  // namespace CommonUtil
