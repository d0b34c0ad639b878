#pragma once

#include <map>
#include <vector>

#include "network/godWeapon.h"
#include "network/item.h"

struct AtlasFragment {
    BagItem item;          // in the bag
    bool isInUse = false;  // it makes a weapon that a hero wears or that rests in the atlas
};

// A hall of the atlas as it stands on the screen: with fragments that the player has fed and the server hasn't heard of yet.
class Atlas {
public:
    explicit Atlas(int atlasId) : id(atlasId) { refresh(); }
    const int id;

    using Record = GCUpdateGodWeaponAtlasInfoMessage::GodWeaponAtlasMsgInfo;
    const Record& record() const;                                                     // as the server told it last, or an empty one
    int starRow(int star) const { return id * 10'000 + star; }                        // of godweapon_GodWeaponAtlasTemplateVO
    int getFed() const { return fed; }                                                // to this star
    int getCost() const;                                                              // of this star
    int getMissing() const;                                                           // but no more than are fed in one go
    bool isCurFullLevel() const { return fed >= getCost(); }                          // the star can rise
    bool isActive() const { return record().activate; }                               // all its places have weapons
    bool isAtEnd() const { return isActive() && record().maxStar <= record().star; }  // for a higher star its weapons need more

    std::vector<AtlasFragment> getFragments() const;  // that halls take and that are left, the least precious first

    void feed(const BagItem& fragment, int count = 1);
    bool isFeeding() const { return !waiting.empty(); }
    bool send();     // what has been fed. False: it was dropped, since it lies there no more.
    void refresh();  // as the server has it

private:
    struct Portion {
        int templateId = 0, count = 0;
    };
    std::map<int, Portion> waiting;  // by places in the bag
    int fed = 0;
};
