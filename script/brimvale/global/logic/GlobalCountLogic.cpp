#include <algorithm>

#include "GlobalCount.ui.h"

class GlobalCountLogic : public GlobalCountBase {
    int count = 1;

    void setView() override {
        for (ui::Button* step : {view->Button_sub10, view->Button_sub1, view->Button_add1, view->Button_add10})
            step->setLongClickEnabled(true);
    }
    void limit() override {
        if (arg.getMax) addTime(0);
    }
    void choose(int number) override {
        count = number;
        limit();
    }
    void updateView() override {
        view->Text_num->setString(count);
        if (arg.changed) arg.changed(count);
    }
    void addTime(int step) {
        const int wanted = count + step, most = arg.getMax();
        if (wanted > most && arg.exceeded) arg.exceeded(wanted);
        count = std::max(1, std::min(wanted, most));
        updateView();
    }
    void onButton_sub10Click() override { addTime(-10); }
    void onButton_sub1Click() override { addTime(-1); }
    void onButton_add1Click() override { addTime(1); }
    void onButton_add10Click() override { addTime(10); }
};
LOGIC(GlobalCount)
