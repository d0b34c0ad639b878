#pragma once

#include "base/Services.h"
#include "mvc/framework/Framework.h"
#include "profile/Profile_Role.h"

// The player as a test needs him: a RoleProperty, as the server tells it.
inline void setRole(int property, int value, Framework& framework = *l_framework) {
    GCPropertyChangedNumberMessage change{.roleType = 1, .properties = {{property, value}}};
    framework.messageHandout(GC_PROPERTY_CHANGED_NUMBER, change);
}
