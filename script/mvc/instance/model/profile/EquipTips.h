#pragma once

struct GCEnhanceEquipResultMessage;
struct GCEquipUpStarResultMessage;
struct GCGodWeaponRedRefineMessage;

// Tell the player how work on a piece has turned out.
void tellEnhancement(const GCEnhanceEquipResultMessage& result);
void tellStar(const GCEquipUpStarResultMessage& result);
void tellRedRefine(const GCGodWeaponRedRefineMessage& result);
