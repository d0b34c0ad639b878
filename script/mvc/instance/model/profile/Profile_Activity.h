#pragma once

#include "profile/Store.h"

class Profile_Activity : public BaseStore {};
