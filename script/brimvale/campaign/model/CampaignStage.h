#pragma once

#include <string>

#include "brimvale/global/model/Items.h"
#include "profile/Campaign.h"

// What the screens of the campaign and of the elite campaign share.
Campaign& campaignOf(bool isElite);
void openCampaignStage(bool isElite, int chapter, int stage);

// A stage, by its chapter's number and its own key: what the tables say of it, and how far the player is there.
struct CampaignStage {
    Campaign& campaign;
    int chapter, id;

    RaidState state() const;
    bool isOpen() const;
    std::string name() const;
    int boss() const;              // the hero who waits there; 0: nobody whom one has to know
    int enemy() const;             // whose picture stands for the army
    int fightsLeft() const;        // today
    int sweeps() const;            // at once, as often as the food lasts
    int resetCost() const;         // in gold, to fight there again today; 0: it can't be had
    Items cost(int fights) const;  // food
    Items loot() const;
    Items box() const;  // what the boss leaves

private:
    int cell(const char* column) const;
};
