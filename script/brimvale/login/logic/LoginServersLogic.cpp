#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "Login.ui.h"
#include "base/util/Records.h"
#include "brimvale/login/model/ServerLook.h"
#include "network/LoginProxy.h"

class LoginServersLogic : public LoginServersBase {
    void setView() override {
        on(g_signal_Load_ServerList_Finish, [this] { updateView(); });
    }
    void updateView() override {
        const auto* own = LoginProxy::getSelectServer().area;
        show(own ? own : LoginProxy::getAreaData());
    }

    void show(const LoginProxy::Area* area) {
        view->Row_servers->setVisible(!LoginProxy::AREA_DATA.empty());
        view->Node_none->setVisible(LoginProxy::AREA_DATA.empty());
        view->ListView_area->removeAllItems();
        for (const auto& each : LoginProxy::AREA_DATA)
            view->ListView_area->pushBackCustomItem(create(GlobalTab{each.name, &each == area, [this, id = each.id] { showArea(id); }}));
        view->ListView_server->removeAllItems();
        if (!area) return;
        for (const auto& server : area->servers)
            view->ListView_server->pushBackCustomItem(
                create(LoginServerCell{server.name, std::atoi(server.status.c_str()), [this, server] { choose(server); }}));
    }
    void showArea(const std::string& id) { show(findBy(LoginProxy::AREA_DATA, &LoginProxy::Area::id, id)); }  // it may have gone

    void choose(const LoginProxy::Server& server) {
        LoginProxy::changeServer(server);
        emit(g_signal_Change_Current_Server);
        close();
    }
};
LOGIC(LoginServers)

class LoginServerCellLogic : public LoginServerCellBase {
    void updateView() override {
        const auto [color, name] = serverLook(arg.status);
        view->Text_name->setString(arg.name);
        view->Text_status->setString(name);
        view->Img_status->setColor(color);
    }
    void onImage_1Click() override { arg.callback(); }
};
LOGIC(LoginServerCell)
