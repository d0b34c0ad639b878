#include "NoticeTicker.ui.h"
#include "base/widget/RichLabel.h"
#include "profile/Profile_Login.h"

class NoticeTickerLogic : public NoticeTickerBase {
    bool running = false;

    void setView() override {
        on(g_signal_GC_SYS_NOTICE, [this] { showNext(); });
    }
    void updateView() override { showNext(); }

    void showNext() {
        auto& notices = l_profile->login->getSystemNoticList();
        if (running) return;
        running = !notices.empty();
        view->Img_plate->setVisible(running);
        if (!running) return;
        const auto [text, color] = notices.back();  // the oldest
        notices.pop_back();
        run(text, color);
    }

    void run(const std::string& text, ui::Color color) {
        constexpr float speed = 90;  // points a second
        auto* label = view->Panel_track->addChild(RichLabel::create({.fontSize = 16, .fontColor = color, .text = text}));
        const ui::Size track = view->Panel_track->getContentSize(), size = label->getLabelSize();
        label->setPosition(track.width, (track.height + size.height) / 2);
        label->run(ui::sequence(ui::moveBy((track.width + size.width) / speed, {-track.width - size.width, 0}), ui::call([this, label] {
                                    label->removeFromParent();
                                    running = false;
                                    showNext();
                                })));
    }
};
LOGIC(NoticeTicker)
