#pragma once

// What CG_ATTACK_TARGET_POSITION and CG_MOVE_GROUND call things.
namespace BattleFieldAttack {

enum Target { player = 1, guild, npc };
enum Npc { drill = 1, trial, master };  // the last are attacked with a request of their own
enum Cost { free, gold };

}  // namespace BattleFieldAttack
