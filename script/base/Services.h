#pragma once

// The services of the client, each bound once at start-up, in the order in which they need one another.
// They are named here without their definitions: a source includes the header of each service that it calls.
class Lang;
class SoundManager;
class Framework;
class Command;
class GlobalConfig;
class MessageService;
class MsgSendAndRevFunc;
class Profile;
class Cfg2Profile;
class SdkManager;
class GuideModel;
class LoadingView;

inline Lang* l_lang = nullptr;                      // texts by key
inline SoundManager* l_soundMananegr = nullptr;     // music, effects and their switches
inline Framework* l_framework = nullptr;            // signals and panels
inline Command* l_command = nullptr;                // opens and closes screens
inline GlobalConfig* l_global = nullptr;            // measures of the home screen, the chosen game server
inline MessageService* l_messageService = nullptr;  // connection to the game server
inline MsgSendAndRevFunc* l_msgSender = nullptr;    // requests out, events in
inline Profile* l_profile = nullptr;                // the player's state
inline Cfg2Profile* l_cfg2profile = nullptr;        // the game's tables
inline SdkManager* l_sdk = nullptr;                 // the phone's store: login, payment, notifications
inline GuideModel* l_guideModel = nullptr;          // tutorial
inline LoadingView* l_loadingView = nullptr;        // "please wait"
