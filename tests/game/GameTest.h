#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/platform/Device.h"
#include "mvc/framework/Module.h"

// Runs the whole client without a window, as a player uses it:
//
//     auto* trial = open(Trial{});
//     tap(trial->Btn_Start);
//     advance(1);
//     EXPECT_TRUE(isOpen("TrialResult"));
//
// An error in the log fails the test, unless the test has taken it with takeErrors(). Leaving the client and opening links are
// only noted down.
class GameTest : public testing::Test, Device {
protected:
    explicit GameTest(ui::Size screen = {960, 540});
    ~GameTest() override;
    void TearDown() override;

    template <class T>
    requires requires { T::module; }
    typename T::Control* open(const T& argument) { return dynamic_cast<typename T::Control*>(open(T::module, Argument(argument))); }
    static BaseControl* open(const std::string& module, const Argument& argument = {});
    static bool isOpen(const std::string& module);

    static void showScene();             // a new game scene, with nothing on it
    static void tap(ui::Node* widget);   // fails the test when a player could not
    static void advance(float seconds);  // in frames of 1/60 s

    static std::string takeErrors();
    bool hasQuit = false;
    std::vector<std::string> openedLinks;

private:
    void openLink(const std::string& address) override { openedLinks.push_back(address); }
    void quit() override { hasQuit = true; }
};
