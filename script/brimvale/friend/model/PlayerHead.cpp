/*
 * Makes the head of a player, with a tap that opens his details where there are any to show.
 */
#include "brimvale/friend/model/PlayerHead.h"

#include "FriendDetailView.ui.h"
#include "base/Services.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

Item PlayerHead::of(const RoleBrief& player) {
    Item head{.isshowdetail = false, .icon = player.icon, .quality = player.quality};
    // An id of 0 gets no tap either. The callback holds a copy of the player, since the record may
    // be gone by then.
    if (player.charId && player.charId != l_profile->role->getRoleUUID())
        head.callback = [player] { l_command->createModule(FriendDetailView::module, FriendDetailView{player}); };
    return head;
}
