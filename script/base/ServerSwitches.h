#pragma once

#include <string>
#include <string_view>

// What the server switches on and off for everybody. Set before login; each reader says what an unset one means.
enum class Switch : char { unset, off, on };

// By name, as the list of areas and the command line have them: "1" is on, "0" off. False: there is no such switch.
bool setSwitch(std::string_view name, std::string_view value);

inline Switch MESSAGECRYPTO{};              // requests are numbered and carry a check byte, unless off
inline Switch CLOSE_REFRESH_SWITCH{};       // on: refresh requests are not counted by the day
inline Switch SHIELDEMOJISWITCH{};          // off: texts keep characters that the fonts may lack
inline Switch GOLD_COST_CONFIRM{};          // on: ask before gold is spent
inline Switch LOCAL_PUSH_SWITCH{};          // off: no local notifications
inline Switch ANTIADDICTIONSWITCH{};        // on: guests may play for a limited time
inline Switch GO_MARKET_SWITCH{};           // on: ask for a rating in the store
inline Switch WEI_XIN_SHARE_SWITCH{};       // on: rewards for sharing
inline Switch CMB_ACTION{};                 // on: the partner bank's page
inline Switch SHOW_GUIDE_BATTLE{};          // on: new players may begin with a battle
inline Switch CHOOSEOLDUSERSWITCH{};        // on: an alert asks the player to choose an old account
inline bool LOCAL_CHECKDOT_SWITCH = false;  // red dots are worked out here

inline std::string GAMENNOTICEURL;         // the page of notices
inline std::string WEBCHARGE;              // "10": payment on the web
inline std::string SHIELDDEVICELIST;       // devices to keep out of reports, with commas
inline std::string NEEDSHIELDPLAPORMLIST;  // platforms likewise: 1 desktops, 2 Android, 3 iOS
inline std::string CMB_URL_STATE;          // of the partner bank: what its button says
inline std::string CMB_URL1, CMB_URL2;     // the end of its page's address, and the beginning
