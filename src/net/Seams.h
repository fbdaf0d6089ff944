#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Callback.h"
#include "platform/scene/Calls.h"
#include "platform/scene/Task.h"
#include "platform/system/Time.h"
#include "platform/values/Json.h"

class Component;

// What the roads to the servers ask of rooms above them, which define it.
namespace seams {

// The player.
struct Passport {
  std::string UserName, Timestamp, Key, Uid;
  std::string GameServerIP;  // the address of the chosen game server
};
Passport SavedPassport();
std::string PlayerUid();  // in the game; empty before the profile is known
void SetServerTime(const Clock::Date& now);
void CheckIdentity(Callback<> mayPlay);  // minors may play at certain hours only
// Asks for what is in doubt of profile, cards, runes and decks. After a lost answer everything is in doubt,
// and the player is told of the cards and runes that it would have shown.
enum class Books { Known, InDoubt, OutOfReach };
Task<Books> LearnBooks(bool answerLost);
bool KnowsBooks();  // nothing is missing that the player has done

// The screen.
void StartLoading();
void OnLoadOK(const Component* source);  // what it has waited for has come
bool HubIsRoot();                        // the player is in the game, not signing in
// The text replaces the id's. Nothing happens while the player has a box with the same message before him.
void PopBox(std::string id, std::string text, Callback<int> closed = {});
void PopNotice(std::string id, std::vector<std::string> values);
void PopBuyEnergy();
Callback<> LoadAnew(const Component* asker);  // brings what he shows up to date, as Ask tells
const Component* TopLoader();  // the uppermost window that can; what lies above shows what it was given

// The chat: who the player is in it,
struct ChatAddress {
  std::string ip, port;
};
ChatAddress SavedChatAddress();  // of the chosen game server; empty before one is chosen
std::string PlayerNickName();
std::string CrossServerUid();  // both as the players of other servers see them
std::string CrossServerNickName();
int PlayerLegion();           // 0: none
std::string PlayerFaction();  // empty: none
std::string PlayerCrossServerFaction();
bool IsBlackListed(const std::string& uid);

// what its news change for the player,
void RequestUserInfo();
void OnPurchase();  // goods have arrived that were paid elsewhere
void RequestUserRanks();
void SetPlayerLegion(const Json& legion);
void OnBossStart();
void OnSalary();
void OnFriendApply();
void OnThief();

// and what it shows.
std::string FillByKey(std::string_view id, const std::vector<std::string>& values = {});
std::optional<std::string> CardName(const std::string& id);
std::optional<std::string> RuneName(const std::string& id);
void BroadcastMessage(CallName operation, const Arg& arg = {});

// Live battles and the co-op maze use the connection of the main chat: they register their messages when it
// is made, and invitations to a live battle run out frame by frame.
void RegisterLiveMessages();
void UpdateLiveBattle();

}  // namespace seams
