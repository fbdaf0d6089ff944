#pragma once

#include <optional>
#include <string>

#include "platform/scene/Task.h"
#include "platform/values/Json.h"

class Object;

// What the hub asks of features that it does not know, which define it; app/NotYet.cpp stands in for those
// that are not built.
namespace seams {

// The store.
void CheckPendingOrders();  // purchases that a channel's own shop has not confirmed
void LoadPayChannels();
void ShowVipShop();  // the treasure shop at its first page
bool HasPrayed();    // the player has paid for prayers in this run

// The tutorial.
enum class GuideEvent { EnterMainUI = 2, CilckMainMenu = 57 };
void InitGuideData();
void OnGuideEvent(GuideEvent event);
bool GuideTalks();    // its white dialog is up: nobody else may speak to the player now
void GuideToDecks();  // goes on when it has waited for the player's return
void EndGuideToDecks();

// The chat's window, perhaps with a whisper to a friend.
void OpenChat(const std::string& uid = {});
void CloseChat();

// Activities.
void ShowSignAward();  // what a new day has brought
void ShowActivities();
Task<> RefreshActivities();
bool HasActivityNotes();  // there is something new
void ShowActivityCenter();
Task<bool> HasActivityCenter();  // it has a module that is open

// The battle pass: nothing while there is none, else whether something waits in it.
Task<std::optional<bool>> BattlePassNews();
Task<bool> PrepareBattlePass();  // its goods and state, for its window; false: the player has been told why

// The xeno front's season and the player's blessings in it, which its window expects to be there.
void KnowXenoFront(const Json& season, const Json& blessings);

void ShowMyself();  // the player's profile

// The welfare of the first purchase. Its panel is made in a place over the hub when the hub opens, and asks
// by itself whether there is something to have: MainInterface::ShowFirstPay shows the entrance that opens it.
void InitFirstPay(Object& place);
void OpenFirstPay();

}  // namespace seams
