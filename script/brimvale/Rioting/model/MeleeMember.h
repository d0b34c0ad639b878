#pragma once

#include <cstdint>
#include <string>

// A member of one of the two guilds that meet.
struct MeleeMember {
    int64_t roleId = 0;
    std::string roleName;
    int quality = 0, icon = 0;
    int64_t roleAtk = 0;
    int rank = 0;
    int maxStars = -1;  // that were taken from him; -1: he is of the own guild

    template <class Record>
    static MeleeMember of(const Record& record) {
        MeleeMember member{record.roleId, record.roleName, record.quality, record.icon, record.roleAtk, record.rank};
        if constexpr (requires { record.maxStars; }) member.maxStars = record.maxStars;
        return member;
    }
};
