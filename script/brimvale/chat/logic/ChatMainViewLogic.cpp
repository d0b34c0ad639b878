#include <array>
#include <map>

#include "ChatMainView.ui.h"
#include "GlobalTab.ui.h"
#include "Item.ui.h"
#include "brimvale/enum/kChatScope.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/chat.h"
#include "profile/Profile_Cwar.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Role.h"

class ChatMainViewLogic : public ChatMainViewBase {
    static constexpr std::array scopes{kChatScope::EVERYBODY, kChatScope::GUILD, kChatScope::COUNTRY, kChatScope::PRIVATE};
    std::map<int, std::vector<ChatCell>> lines;  // the oldest first
    int scope = kChatScope::EVERYBODY;

    void setView() override {
        on(GC_CACHE_CHATS, [this](auto& cache) {
            auto& said = lines[cache.scope];
            said.clear();
            for (const auto& line : cache.chatInfos) said.push_back({line.fromRole, "", line.content});
            showLines();
        });
        on(GC_CHAT_MSG, [this](auto& line) { hear(line); });
        on(GC_CHAT_PLAYER_INFO_RESULT,
           [this](auto& player) { player.findRoleUUID ? say(player.findRoleUUID, player.findRoleName) : alert("ChatMainViewLogic5"); });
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

    void showLines() {
        auto shown = lines[scope];
        std::erase_if(shown, [](const ChatCell& line) { return l_profile->friend_->isPlayerInBlackList(line.player.charId); });
        view->Text_none->setVisible(shown.empty());
        asynLoadListView(view->ListView_lines, std::move(shown), [](auto& line) { return create(line); },
                         {.onDone = [this] { view->ListView_lines->jumpToBottom(); }});
    }

    void hear(const GCChatMsgMessage& line) {
        constexpr size_t most = 50;
        auto& said = lines[line.scope];
        const bool isOwn = line.fromRole.charId == l_profile->role->getRoleUUID();
        said.push_back({line.fromRole, isOwn ? line.toRole.name : "", line.content});
        if (said.size() > most) said.erase(said.begin());
        if (isOwn) view->Field_words->setString("");
        if (line.scope == scope) showLines();
    }

    void onBtn_sayClick() override {
        if (view->Field_words->getString().empty()) return;
        if (scope != kChatScope::PRIVATE) return say(0, "");
        const std::string& name = view->Field_name->getString();
        if (name.empty()) return alert("ChatMainViewLogic4");
        send(CG_REQUEST_CHAT_PLAYER_INFO{name});
    }
    void say(int64_t toId, const std::string& toName) {
        const auto& role = *l_profile->role;
        send(CG_CHAT_MSG{false, view->Field_words->getString(), toName, toId, role.getName(), role.getRoleUUID(), scope, ""});
        rest(view->Btn_say, GC_CHAT_MSG);
    }
};
LOGIC(ChatMainView)

class ChatCellLogic : public ChatCellBase {
    void updateView() override {
        view->Item_head->update(PlayerHead::of(arg.player));
        view->Text_name->setString(arg.to.empty() ? arg.player.name : l_lang->getText("ChatCellLogic0", {arg.player.name, arg.to}));
        view->Text_words->setString(arg.content);
        const float height = view->Text_words->getContentSize().height + 26;
        view->setContentSize({view->getContentSize().width, std::max(view->getContentSize().height, height)});
    }
};
LOGIC(ChatCell)
