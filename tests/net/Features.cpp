#include "net/Features.h"

#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "ui/kit/Seams.h"

Features& Features::Instance() {
  static Features features;
  return features;
}

namespace seams {

Passport SavedPassport() {
  return Features::Instance().passport;
}
std::string PlayerUid() {
  return Features::Instance().uid;
}
void SetServerTime(const Clock::Date& now) {
  Features::Instance().serverTime = now;
}
void CheckIdentity(Callback<> mayPlay) {
  if (!Features::Instance().refusesMinors) mayPlay();
}
bool HubIsRoot() {
  return Features::Instance().inHub;
}
bool InBattle() {
  return Features::Instance().inBattle;
}
void PopBuyEnergy() {
  ++Features::Instance().energyBoxes;
}

ChatAddress SavedChatAddress() {
  return Features::Instance().chat;
}
std::string PlayerNickName() {
  return Features::Instance().nickName;
}
int PlayerLegion() {
  return Features::Instance().legion;
}
std::string PlayerFaction() {
  return Features::Instance().faction;
}
bool IsBlackListed(const std::string& uid) {
  return Features::Instance().blackList.contains(uid);
}
void RequestUserInfo() {
  Features::Instance().news += "profile ";
}
void RequestUserRanks() {
  Features::Instance().news += "ranks ";
}
void SetPlayerLegion(const Json& legion) {
  Features::Instance().legion = static_cast<int>(legion["LegionId"].integer());
}
void OnBossStart() {
  Features::Instance().news += "boss ";
}
void OnSalary() {
  Features::Instance().news += "salary ";
}
void OnFriendApply() {
  Features::Instance().news += "friend ";
}
void OnThief() {
  Features::Instance().news += "thief ";
}
std::optional<std::string> CardName(const std::string& id) {
  if (id == "12") return "Ember Knight";
  return {};
}
void RegisterLiveMessages() {
  ++Features::Instance().liveSetUps;
}
void UpdateLiveBattle() {
  ++Features::Instance().liveSteps;
}

}  // namespace seams

// A stand-in here would hide the real one from all tests.
TEST(Features, StandInOnlyForWhatIsNotBuilt) {
  auto read = [](const char* path) {
    std::ifstream file(path);
    return std::string(std::istreambuf_iterator<char>(file), {});
  };
  const std::string standIns = read("tests/net/Features.cpp"), notYet = read("src/app/NotYet.cpp");
  ASSERT_FALSE(notYet.empty());
  const std::regex definition(R"(\n[\w:<>]+ (\w+\())");
  for (std::sregex_iterator at(standIns.begin(), standIns.end(), definition), end; at != end; ++at) {
    std::string name = (*at)[1];
    EXPECT_NE(notYet.find(" " + name), std::string::npos) << name << ") is built now: remove its stand-in";
  }
}
