#pragma once

#include <string>
#include <vector>

#include "platform/Callback.h"
#include "platform/Time.h"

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

// The screen.
void StartLoading();
void OnLoadOK(const Component* source);  // what it has waited for has come
bool HubIsRoot();                        // the player is in the game, not signing in
void PopBox(std::string id, std::string text,
            Callback<int> closed = {});  // a text takes the place of the id's
void PopNotice(std::string id, std::vector<std::string> values);
void PopBuyEnergy();

}  // namespace seams
