#pragma once

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/platform/Device.h"
#include "engine/platform/SecretStore.h"
#include "mvc/framework/Module.h"
#include "network/Message.h"
#include "tests/ErrorLog.h"

class MessageService;
class TestServer;

// Runs the whole client without a window, as a player uses it who is in the game:
//
//     auto* trial = open(Trial{});
//     tap(trial->Btn_Start);
//     EXPECT_TRUE(sent(CG_REFRESH_SHOP{3}));
//     receive(GCShopInfoMessage{.shopType = 3});
//     EXPECT_TRUE(isOpen("TrialResult"));
//
// An error in the log fails the test, unless the test has taken it with takeErrors(). Leaving the client and opening links are
// only noted down.
class GameTest : public testing::Test, Device, SecretStore, ErrorLog {
protected:
    explicit GameTest(ui::Size screen = {960, 540});
    ~GameTest() override;
    void TearDown() override;

    template <class T>
    requires requires { T::module; }
    typename T::Control* open(const T& argument) { return dynamic_cast<typename T::Control*>(open(T::module, Argument(argument))); }
    static BaseControl* open(const std::string& module, const Argument& argument = {});
    static bool isOpen(const std::string& module);

    // A module that the client has opened by itself, or null: tap(opened<Globalyesorno>()->Button_no)
    template <class T>
    static typename T::Control* opened() {
        return dynamic_cast<typename T::Control*>(openedModule(T::module));
    }

    // The cells of one kind in a list or any other widget, in their order: tap(cells<CShopCell>(shop).at(0)->Btn_buy)
    template <class T>
    static std::vector<typename T::Control*> cells(const ui::Node* holder) {
        std::vector<typename T::Control*> found;
        for (const auto& child : holder->getChildren()) {
            if (auto* cell = dynamic_cast<typename T::Control*>(child.get())) found.push_back(cell);
            for (auto* cell : cells<T>(child.get())) found.push_back(cell);
        }
        return found;
    }

    static void showScene();                       // a new game scene, with nothing on it
    static void tap(ui::Node* widget);             // fails the test when a player could not
    static void press(ui::Node* widget);           // the same, after the server has answered what was asked before
    static void tapThere(const ui::Node* widget);  // the same, but whatever lies over it takes the tap
    static void advance(float seconds);            // in frames of 1/60 s
    void sleep(int seconds) { clock += seconds; }  // the device does, and shows no frames; else its clock stands still
    static std::string floatingText();             // the newest of the messages that float by

    // The server's part. Both ways lead through the client's real connection, only without a network.
    template <class Event>
    void receive(const Event& event) {
        receive(Event::layout, &event);
    }
    testing::AssertionResult sent(const RequestRecord& request);  // and not yet asked for; other requests don't matter

    static std::string takeErrors();
    bool hasQuit = false;
    std::vector<std::string> openedLinks;
    std::map<std::string, std::string> secrets;  // in the system's safe
    TestServer* server;

private:
    static BaseControl* openedModule(const std::string& module);
    void receive(const EventLayout& layout, const void* event);
    void showPage(const std::string& address) override { openedLinks.push_back(address); }
    void quit() override { hasQuit = true; }
    long long time() const override { return clock; }
    void read(const std::string& name, Receiver done) override { done(secrets[name]); }
    void write(const std::string& name, const std::string& secret) override { secrets[name] = secret; }

    long long clock = Device::time() / 86400 * 86400 + 2 * 3600;  // 10 o'clock in the game: no day ends while a test goes on
};
