#pragma once

#include <functional>

#include "GameTest.h"
#include "PracticeServer.h"
#include "mvc/framework/SignalListener.h"
#include "network/MessageService.h"

// The whole client and the practice server, with a real connection between them. Their time passes in `comes`, as fast as they can:
//
//     practice.obey("cut GC_ROLE_LIST");
//     login();
//     EXPECT_TRUE(comes([] { return isOpen("Globalyesorno"); }));
class PracticeTest : public GameTest, protected SignalListener {
protected:
    explicit PracticeTest(ui::Size screen = {960, 540});
    ~PracticeTest() override;

    bool comes(const std::function<bool()>& happened, float seconds = 40);  // waits for it

    // As the login screens do, with a role of that name if there is none yet
    void login(const std::string& account = "anna");
    static bool isInGame();
    void enter();  // the same, and waits until all is there

    void fightOut();  // the fight that begins: skips to its end, and leaves its result

    PracticeServer practice;
};
