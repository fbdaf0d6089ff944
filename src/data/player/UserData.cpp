#include "data/player/UserData.h"

#include <algorithm>

#include "platform/Stage.h"

UserData& UserData::Instance() {
  static Ref<UserData> instance;
  if (!instance) instance = Stage::Find<UserData>();
  if (!instance) instance = &Object::Create("UserData").Add<UserData>();
  return *instance;
}

const Known<UserInfo>& UserData::Info() {
  return Instance().info_;
}
const Known<UserStages>& UserData::Stages() {
  return Instance().stages_;
}
const Known<UserStages>& UserData::HardStages() {
  return Instance().hardStages_;
}
const Known<UserCardAlbum>& UserData::CardAlbum() {
  return Instance().cardAlbum_;
}
const Known<UserRuneAlbum>& UserData::RuneAlbum() {
  return Instance().runeAlbum_;
}
const Known<UserEquips>& UserData::Equips() {
  return Instance().equips_;
}
const Known<UserFriends>& UserData::Friends() {
  return Instance().friends_;
}
const Known<UserLegion>& UserData::Legion() {
  return Instance().legion_;
}
const Known<LegionList>& UserData::Legions() {
  return Instance().legions_;
}
const Known<ThievesInfo>& UserData::Thieves() {
  return Instance().thieves_;
}
const Known<UserRanks>& UserData::Ranks() {
  return Instance().ranks_;
}
const std::vector<AppellationInfo>& UserData::Appellation() {
  return Instance().appellation_;
}
const std::vector<GraceFromGodInfo>& UserData::Cemp() {
  return Instance().cemp_;
}

const Known<UserCards>& UserData::Cards() {
  const UserData& my = Instance();
  return my.useArenaKingCardGroups ? my.arenaKingCards_ : my.cards_;
}
const Known<UserRunes>& UserData::Runes() {
  const UserData& my = Instance();
  return my.useArenaKingCardGroups ? my.arenaKingRunes_ : my.runes_;
}
const Known<UserCardGroups>& UserData::CardGroup() {
  const UserData& my = Instance();
  return my.useArenaKingCardGroups ? my.arenaKingCardGroup_ : my.cardGroup_;
}

GraceFromGodInfo UserData::FindForID(std::string_view camp) {
  auto found = std::ranges::find(Cemp(), camp, &GraceFromGodInfo::Id);
  return found == Cemp().end() ? GraceFromGodInfo() : *found;
}
