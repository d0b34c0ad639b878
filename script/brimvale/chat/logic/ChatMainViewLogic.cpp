#include <array>
#include <cmath>
#include <map>
#include <utility>

#include "ChatMainView.ui.h"
#include "GlobalTab.ui.h"
#include "Item.ui.h"
#include "brimvale/enum/kChatScope.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/chat.h"
#include "profile/Profile_Cwar.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Role.h"

class ChatMainViewLogic : public ChatMainViewBase {
    static constexpr std::array scopes{kChatScope::EVERYBODY, kChatScope::GUILD, kChatScope::COUNTRY, kChatScope::PRIVATE};
    std::map<int, std::vector<ChatCell>> lines;  // the oldest first
    int scope = kChatScope::EVERYBODY;
    std::string whisper;  // waits for the number of the one who is to hear it
    std::string spoken;   // by the player, a moment ago

    void setView() override {
        on(GC_CACHE_CHATS, [this](auto& cache) {
            auto& said = lines[cache.scope];
            said.clear();
            for (const auto& line : cache.chatInfos) said.push_back({line.fromRole, "", line.content});
            if (cache.scope == scope) showLines();
        });
        on(GC_CHAT_MSG, [this](auto& line) { hear(line); });
        on(GC_CHAT_PLAYER_INFO_RESULT, [this](auto& player) {
            const std::string words = std::exchange(whisper, "");
            if (words.empty()) return;
            if (player.findRoleUUID == 0) return alert("ChatMainViewLogic5");
            say(words, kChatScope::PRIVATE, player.findRoleUUID, player.findRoleName);
        });
        on(g_signal_ChangeScope, [this](int chosen) { choose(chosen); });
        on(g_signal_ClearCountryScope, [this] {
            lines[kChatScope::COUNTRY].clear();
            showLines();
        });
        on({g_signal_BlackList_Added_Back, g_signal_BlackList_Delete_Back}, [this] { showLines(); });
    }
    // What was said while the chat was closed, or a fight went on.
    void updateView() override {
        for (const int each : scopes) send(CG_CACHE_CHATS{each});
        choose(scope);
    }

    void choose(int chosen) {
        scope = chosen;
        const auto place = std::ranges::find(scopes, scope) - scopes.begin();
        std::vector<std::string> names;
        for (size_t tab = 0; tab < scopes.size(); ++tab) names.push_back(l_lang->getText(formatText("ChatMainViewLogic%d", {tab})));
        view->Tabs_scopes->update({names, [this](int tab) { choose(scopes[tab - 1]); }, static_cast<int>(place) + 1});
        view->Img_name->setVisible(scope == kChatScope::PRIVATE);
        showLines();
    }

    void showLines(bool toEnd = true) {
        auto shown = lines[scope];
        std::erase_if(shown, [](const ChatCell& line) { return l_profile->friend_->isPlayerInBlackList(line.player.charId); });
        view->Text_none->setVisible(shown.empty());
        asynLoadListView(view->ListView_lines, std::move(shown), [](auto& line) { return create(line); }, {.onDone = [this, toEnd] {
                             if (toEnd) view->ListView_lines->jumpToBottom();
                         }});
    }

    void hear(const GCChatMsgMessage& line) {
        constexpr size_t most = 50;
        auto& said = lines[line.scope];
        const bool isOwn = line.fromRole.charId == l_profile->role->getRoleUUID();
        said.push_back({line.fromRole, isOwn ? line.toRole.name : "", line.content});
        if (said.size() > most) said.erase(said.begin());
        if (isOwn && view->Field_words->getString() == spoken) view->Field_words->setString("");
        const bool readsOldLines = view->ListView_lines->getContentOffset().y < -20;
        if (line.scope == scope) showLines(isOwn || !readsOldLines);
    }

    void onBtn_sayClick() override {
        const std::string& words = view->Field_words->getString();
        if (words.empty()) return;
        if (scope != kChatScope::PRIVATE) return say(words, scope, 0, "");
        const std::string& name = view->Field_name->getString();
        if (name.empty()) return alert("ChatMainViewLogic4");
        whisper = words;
        send(CG_REQUEST_CHAT_PLAYER_INFO{name});
    }
    void say(const std::string& words, int to, int64_t toId, const std::string& toName) {
        const auto& role = *l_profile->role;
        spoken = words;
        send(CG_CHAT_MSG{false, words, toName, toId, role.getName(), role.getRoleUUID(), to, ""});
        rest(view->Btn_say, GC_CHAT_MSG);
    }
};
LOGIC(ChatMainView)

class ChatCellLogic : public ChatCellBase {
    void updateView() override {
        constexpr float widest = 480;
        view->Item_head->update(PlayerHead::of(arg.player));
        view->Text_name->setString(arg.to.empty() ? arg.player.name : l_lang->getText("ChatCellLogic0", {arg.player.name, arg.to}));
        view->Text_words->setContentSize({});
        view->Text_words->setString(arg.content);
        if (view->Text_words->getContentSize().width > widest) view->Text_words->setContentSize({widest, 0});
        place(arg.player.charId == l_profile->role->getRoleUUID());
    }
    // The head and the words stay at the top.
    void place(bool isOwn) {
        constexpr float head = 54, toWords = 62;
        const ui::Size bubble = view->Img_bubble->getContentSize();
        const float width = view->getContentSize().width, height = std::ceil(std::max(head, bubble.height + 4));
        view->setContentSize({width, height});
        GlobalFunc::markRow(view->Img_bubble, isOwn);
        view->Img_bubble->setPosition(isOwn ? width - toWords - bubble.width / 2 : toWords + bubble.width / 2, height - bubble.height / 2);
        view->Item_head->setPosition(isOwn ? width - head : 0, height - head);
    }
};
LOGIC(ChatCell)
