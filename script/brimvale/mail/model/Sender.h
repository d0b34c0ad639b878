#pragma once

#include <string>

#include "profile/Profile_Mails.h"

bool isFromPlayer(const MailInfo& mail);

// "From Maud Hollis, level 42"; empty when a letter doesn't tell.
std::string senderLine(const MailInfo& mail);
