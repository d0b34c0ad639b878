#pragma once

// Whom a guild's notice is for: its members, or those who look for a guild. The numbers are the server's.
struct kGuildNoticeType {
    enum { kInnerNotice, kOuterNotice };
};
