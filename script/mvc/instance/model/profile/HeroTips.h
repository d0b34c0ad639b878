#pragma once

struct HeroRecord;

// Tell the player what has changed about a hero.
void tellAttribute(const HeroRecord& hero, int property, int change);
void tellLevel(const HeroRecord& hero, int level);
void tellTalent(int property, int value);  // strength, intellect, leadership or agility
void tellBond(int bondId);                 // it has become active
