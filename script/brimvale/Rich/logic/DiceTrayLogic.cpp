#include "MuniuliumatMainView.ui.h"
#include "engine/platform/Log.h"

class DiceTrayLogic : public DiceTrayBase {
    static constexpr float toss = 1.2f;  // how long a single die rolls

    static void show(ui::ImageView* die, int face) {
        if (face < 1 || face > 6) return;  // it goes on rolling
        die->stopAllActions();
        die->setRotation(0);
        die->loadTexture(formatText("image/ui/icon/dice%d.png", {face}));
    }

    static void spin(ui::ImageView* die) {
        die->stopAllActions();
        die->run(ui::eachFrame([die, age = 0.f](float seconds) mutable {
            age += seconds;
            die->setRotation(age * 540);
            die->loadTexture(formatText("image/ui/icon/dice%d.png", {static_cast<int>(age * 10) * 5 % 6 + 1}));
        }));
    }

    // Of ten, each rolls for a second when the one before it has come to rest.
    void roll(std::vector<int> faces) override {
        const bool isOne = faces.size() < 2;
        view->stopAllActions();
        view->Img_die->setVisible(true);
        view->Grid_dice->setVisible(false);
        spin(view->Img_die);
        if (isOne) return view->after(toss, [this, faces] { show(view->Img_die, faces.empty() ? 0 : faces[0]); });
        for (int i = 0; i < std::ssize(view->Die_); ++i) {
            ui::ImageView* die = view->Die_[i];
            die->setVisible(false);
            const float start = toss + static_cast<float>(i);
            view->after(start, [this, die] {
                view->Img_die->setVisible(false);
                view->Grid_dice->setVisible(true);
                die->setVisible(true);
                spin(die);
            });
            view->after(start + 1, [die, face = i < std::ssize(faces) ? faces[static_cast<size_t>(i)] : 0] { show(die, face); });
        }
    }
};
LOGIC(DiceTray)
