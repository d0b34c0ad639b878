#pragma once

#include "network/treasure.h"
#include "profile/Store.h"

struct TreasurePieceState {
    using Formula = GCTreasurePiecesListMessage::Formulas;
    std::vector<Formula> formulas;
    int robTime = 0;
};

inline constexpr Signal<> g_signal_UPDATE_GRAB_TREASURE_MAIN_PANEL{"UPDATE_GRAB_TREASURE_MAIN_PANEL"};
inline constexpr Signal<> g_signal_UPDATE_ROB_TIME_AVOID{"UPDATE_ROB_TIME_AVOID"};

// Treasures that the player can make of pieces, which players rob from each other.
class Profile_TreasurePiece : public Store<TreasurePieceState> {
public:
    Profile_TreasurePiece();
    using TreasurePieceState::Formula;
    using Pieces = decltype(Formula::pieces);

    void pieceListSort();  // the best treasures first, and of these, what is complete
    const std::vector<Formula>& getPieceList() { return pieceListSort(), formulas; }
    int getPieceCnt(int pieceId) const;
    int getRobTime() const { return robTime; }    // until then, nobody can rob the player
    static bool checkFull(const Pieces& pieces);  // none is missing
    bool isShowRedWarn() const;                   // some treasure can be made
};
