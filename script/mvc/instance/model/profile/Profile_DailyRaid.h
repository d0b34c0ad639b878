#pragma once

#include "profile/Store.h"

class Profile_DailyRaid : public BaseStore {};
