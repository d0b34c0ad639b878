#include "WeaponBookGroupMainIN.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/global/model/GlobalFunc.h"

class WeaponBookGroupPracticeUpLogic : public WeaponBookGroupPracticeUpBase {
    int before = -1;  // the count that was shown last

    static std::string write(AttributeLine line, int times) {
        line.value *= times;
        return line.valuestr();
    }

    void updateView() override {
        const bool grows = before >= 0 && arg.count > before;
        before = arg.count;
        for (int place = 0; place < view->Row_.size(); ++place) {
            const bool isThere = place < std::ssize(arg.once);
            view->Row_[place]->setVisible(isThere);
            if (!isThere) continue;
            const auto& line = arg.once[place];
            view->Text_bingli[place]->setString(line.name);
            view->Text_binglijuti[place]->setString(write(line, arg.count) + " / " + write(line, arg.cost));
            GlobalFunc::setPart(view->LoadingBar_[place], arg.count, arg.cost);
            if (grows) playBarEffect(view->Image_179_[place]);
        }
    }

    static void playBarEffect(ui::Node* bar) {
        auto* light = bar->addChild(EffectManager("2").play(1, 10, true, [] {}).node.get());
        light->setPosition(bar->getContentSize().width / 2, bar->getContentSize().height / 2);
        light->setScale(0.9f);
    }
};
LOGIC(WeaponBookGroupPracticeUp)
