#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "network/boardEvent.h"
#include "profile/Profile_Zhuanpan.h"

// One of the prize wheels of the fair.
struct Wheel {
    Profile_Zhuanpan::Roulette roulette = Profile_Zhuanpan::MAIN;
    int freeCounter = 0, paidCounter = 0;  // of spins; the second is also the number of their price list
    int growth = 1;                        // what a spin adds to the pot
    int coin = 0;                          // the currency that a spin takes besides gold

    static constexpr int sectors = 8;
    int prizeIn(int sector) const { return (roulette - 1) * sectors + sector + 1; }  // sectors count from 0
    static int sectorOf(int prize) { return static_cast<int>((static_cast<unsigned>(prize) - 1) % sectors); }
    int64_t pot() const;
    int freeSpins() const;

    // Of one spin the pointer shows where it stops. Later wheels tell the prizes of several instead.
    bool isOneSpin(const GCRichRouletteResultMessage& result) const;

    // What spins have won that began when the pot held so much. The server decides where a wheel stops and pays, but often leaves it to
    // the client to find out how much of the pot that was.
    std::vector<BonusEntry> listPrizes(const GCRichRouletteResultMessage& result, int64_t pot) const;

private:
    int tenthsOfPot(const BonusEntry& prize) const;
};

// A game with one or two of them, and all in which their screens differ.
struct WheelGame {
    const char* screen;
    int game;
    std::vector<Wheel> wheels;

    static const WheelGame& of(std::string_view screen);
};
