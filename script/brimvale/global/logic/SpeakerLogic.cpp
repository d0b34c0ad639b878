#include <random>

#include "GlobalTalk.ui.h"
#include "brimvale/global/model/Words.h"

class SpeakerLogic : public SpeakerBase {
    std::string words;

    void updateView() override {
        if (words == wordsOf(arg.words)) return;  // he goes on as before
        words = wordsOf(arg.words);
        view->removeAllChildren();
        static std::mt19937 random(std::random_device{}());
        speak(static_cast<float>(std::uniform_int_distribution(5, 10)(random)), says);
    }

    // After a while he says it, is silent for twice as long, and says it again.
    enum Beat { says, stops, rests };
    void speak(float pause, Beat beat) {
        after(pause, [this, pause, beat] {
            view->removeAllChildren();
            if (words.empty()) return;
            if (beat == says) view->addChild(create(GlobalTalk{words}));
            speak(pause, beat == rests ? says : static_cast<Beat>(beat + 1));
        });
    }
};
LOGIC(Speaker)
