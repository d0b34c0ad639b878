#include "GlobalHeadUP.ui.h"
#include "Item.ui.h"
#include "Login.ui.h"
#include "base/TagEnum.h"
#include "brimvale/common/model/Country.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/login.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Login.h"

class LoginRolesLogic : public LoginRolesBase {
    void setView() override {
        view->But_back->update({[] { l_profile->login->showLoginScene(); }});
        on(g_signal_GC_LOGIN_NOTIC_FINISHED, [this] { close(); });
    }
    void updateView() override {
        asynLoadListView(view->ListView_1, arg.roles, [](const RoleInfo& role) { return create(LoginRoleCell{role}); });
    }
};
LOGIC(LoginRoles)

class LoginRoleCellLogic : public LoginRoleCellBase {
    void updateView() override {
        const RoleInfo& role = arg.role;
        view->ProjectNode_1->update({.type = TagEnum::HERO, .id = role.icon, .isshowdetail = false});
        view->Text_name->setString(role.name);
        view->Text_about->setString(l_lang->getText("LoginRoleCellLogic0", {role.level, countryName(role.country)}));
    }
    void onImage_1Click() override { send(CG_ROLE_ENTER{arg.role.roleUUID}); }
};
LOGIC(LoginRoleCell)
