#pragma once

// The offices of a guild, the highest last. The numbers are the server's.
struct kGuildPrivilege {
    enum { kMember, kViceChairman, kChairman };
};
