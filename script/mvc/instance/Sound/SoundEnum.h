#pragma once

// The sounds, by the names of their files. An empty one is not heard.
namespace SoundEnum {

inline constexpr const char* LOGIN_SCENE = "image/sound/login.mp3";
inline constexpr const char* GAME_SCENE = "image/sound/main.mp3";
inline constexpr const char* BUTTON_CLICK = "image/sound/click.mp3";

inline constexpr const char* BATTLE_SCENE_PVE = "image/sound/pve.mp3";
inline constexpr const char* BATTLE_SCENE_PVP = "image/sound/pvp.mp3";
inline constexpr const char* BATTLE_SCENE_RAID = "image/sound/raid.mp3";
inline constexpr const char* BATTLE_ON_HURT = "";
inline constexpr const char* BATTLE_BLOW = "image/sound/blow.mp3";
inline constexpr const char* BATTLE_LUCKY_BLOW = "image/sound/luckyblow.mp3";
inline constexpr const char* BATTLE_SKILL = "";
inline constexpr const char* BATTLE_BIG_SKILL = "image/sound/skill.mp3";
inline constexpr const char* BATTLE_ON_KILL = "image/sound/sacrifice.mp3";

inline constexpr const char* OpenMusic_NONE = "";
inline constexpr const char* OpenMusic_WINDOW = "";
inline constexpr const char* OpenMusic_TIP = "";
inline constexpr const char* CloseMusic_NONE = "";
inline constexpr const char* CloseMusic_CLOSE = "";
inline constexpr const char* CloseMusic_BACK = "";

}  // namespace SoundEnum
