#include "brimvale/global/model/ServerLabel.h"

#include "base/Services.h"
#include "engine/text/Text.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"

void showServerName(ui::Text* label, int serverId) {
    l_profile->asg->getServerName(
        [label = ui::Weak(label)](const std::string& name) {
            if (label) label->setString(name);
        },
        serverId);
}
