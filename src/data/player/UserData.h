#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/AppellationInfo.h"
#include "data/player/CrossServerInfo.h"
#include "data/player/GraceFromGodInfo.h"
#include "data/player/Known.h"
#include "data/player/UserPeakOfTheWar.h"
#include "net/Asker.h"
#include "platform/scene/Component.h"
#include "platform/system/Time.h"
#include "platform/values/Json.h"

class LegionList;
class ThievesInfo;
class UserCardAlbum;
class UserCardGroups;
class UserCardInfo;
class UserCards;
class UserEquips;
class UserFriends;
class UserInfo;
class UserLegion;
class UserMapHardStates;
class UserRanks;
class UserRuneAlbum;
class UserRunes;
class UserStages;

// The player's own things, as the game server has last told them. Windows read them here and keep no copies;
// include the header of what you read:
//
//   m_labCoins->text = UserData::Info()->Coins();
//   if (UserData::Cards()) ShowCards();          // null before the first answer
//
// A request asks the server anew. Its answer replaces that part whole, and is then told to all open windows
// by a call of the operation that stands beside the request; of a failure, too, so that nobody waits in vain:
//
//   void Mail::OnLoad(Navigation&) { UserData::RequestFriendList(); }
//   void Mail::OnGetUserFriends(const GameServer::Response& answer);   // listed in CALLS
//
// Who wants to go on in the same place awaits it. A window that the player has opened by it says so, and he
// is told of a failure: `if (!co_await UserData::RequestUserCards(Asker::Player)) co_return Close();`
class UserData : public Component {
 public:
  static UserData& Instance();

  static const Known<UserInfo>& Info();
  static std::string Uid();  // empty before the profile is known
  static const Known<UserStages>& Stages();
  static const Known<UserStages>& HardStages();  // of the nightmare maps
  static const Known<UserMapHardStates>& MapHardStates();
  static const Known<UserCards>& Cards();
  static const Known<UserRunes>& Runes();
  static const Known<UserCardGroups>& CardGroup();  // the decks
  static const Known<UserCardAlbum>& CardAlbum();
  static const Known<UserRuneAlbum>& RuneAlbum();
  static const Known<UserEquips>& Equips();
  static const Known<UserFriends>& Friends();
  static const Known<UserLegion>& Legion();
  static const Known<LegionList>& Legions();
  static const Known<ThievesInfo>& Thieves();
  static const Known<UserRanks>& Ranks();                    // the best of the arena
  static const std::vector<AppellationInfo>& Appellation();  // titles
  static const std::vector<GraceFromGodInfo>& Cemp();        // camps that bless cards
  static GraceFromGodInfo FindForID(std::string_view camp);  // false for an unknown one

  // What the server is asked for, by the client itself unless they are told otherwise, and the operation that
  // tells the answer.
  static Task<bool> RequestUserInfo(Asker = {});    // OnGetUserInfo, and OnUpdateUserInfo after a success
  static Task<bool> RequestUserRanks(Asker = {});   // OnGetUserRanks
  static Task<bool> RequestUserStage(Asker = {});   // OnStageLoaded, with the success, and OnRequestUserStage
  static Task<bool> RequestThieves(Asker = {});     // OnGetThieves
  static Task<bool> RequestLegion(Asker = {});      // OnGetUserLegion
  static Task<bool> RequestLegionList(Asker = {});  // OnGetLegionList; the page that LegionsOp names
  static Task<bool> RequestUserCardGroup(Asker = {});  // OnGetUserCardGroup
  static Task<bool> RequestUserCards(Asker = {});      // OnGetUserCards
  static Task<bool> StreamRequestCards();              // CardJsonStreamParseFinished, after a success
  static Task<bool> RequestUserEquip(Asker = {});      // OnGetUserEquips, after a success
  static Task<bool> RequestUserRunes(Asker = {});      // OnGetUserRunes
  static Task<bool> RequestFriendList(Asker = {});     // OnGetUserFriends and OnRequestFriendList
  static Task<bool> RequestUserCardAlbum(Asker = {});  // OnGetUserCardAlbum
  static Task<bool> RequestUserRuneAlbum(Asker = {});  // OnGetUserRuneAlbum
  static Task<bool> RequestAppellation();              // these tell nobody
  static Task<bool> updateMapHardState();
  static Task<bool> RequestCamp(Asker = {});
  static Task<bool> RequestSensitive();
  static Task<bool> BattleGroundInfo();
  static Task<bool> BattleGuideInfo();
  static void RequestUserActivity();
  static void StartRequestUserInfo();  // from now on profile and ranks every 300 s, until logout

  // What other answers tell of these parts.
  void OnAckUserinfo(const Json& data);
  static void UpdateThieves(const Json& data);
  static void UpdateLegion(const Json& data);
  static void UpdateEquips(const Json& equips);
  static void ChangeCard(std::string_view userCardId, const std::function<void(UserCardInfo&)>& change);
  static void UpdateCard(std::string_view userCardId, int level, int exp);
  static void UpdateCard(std::string_view userCardId, std::string_view skill);  // learned by evolution
  static void UpdateRune(std::string_view userRuneId, int level, int exp);

  // The arena king fights with cards, runes and decks of its own, which Cards, Runes and CardGroup tell to
  // the windows of the mode.
  static const Known<UserCards>& ArenaKingCards();
  static const Known<UserRunes>& ArenaKingRunes();
  static const Known<UserCardGroups>& ArenaKingCardGroup();
  static void setArenakingCards(const Json& cards);     // {"1": card, "2": card}
  static void setArenakingRunes(std::string_view ids);  // "101_102"
  static void setArenakingCardGroup(std::string_view defaultDeck, const Json& decks);

  // Lets the player pay to wait no longer for the next fight. The answer is told by OnBuyThievesTime,
  // OnBuyBossTime, OnBuyFreeBattleTime and OnBuyRankBattleTime.
  enum class ECoolTimeType { ThievesTime, BossTime, FreeBattle, RankBattle };
  static Task<> RequestBuyTime(ECoolTimeType type, double until);  // by Time::Real()

  // The server's own wall, for its dates, which name no time zone; its stamps are compared with Clock::NowMs.
  // It goes on between answers, whatever happens to the device's, and counts from the year 1 before any.
  static Clock::Date Now();
  static void SetNow(Clock::Date now);

  // Slots for contract cards: how many the player's level opens, and the level that opens the next; 1 when
  // all are open.
  static int ContractOpenNum();
  static int ContractOpenNextLevel();
  Json ConCardLimit = Json::Object();  // slot "1" to "n": its level

  // What features tell each other.
  bool InBattle = false;          // a battle is on screen: newer profiles are not wanted
  bool hasNewSignAward = false;   // one of the daily sign-in awards waits
  bool isRequestSuccess = false;  // the list of words that players may not use has just changed
  std::string CDN_URL;            // where pictures come from
  Json BattleGUideDate;           // what is to be said about single fights
  int m_n32TagLevel_Card = 0, m_n32TagLevel_Rune = 0;  // up to which the player has seen new slots open

  // Wars of factions. The two records are empty while there is none.
  std::string MyFaction, MyCrossServerFaction;
  CrossServerInfo CrossServer;
  UserPeakOfTheWar PeakOfTheWarData;

  // What this device remembers of hints that the player has seen.
  std::vector<std::string> PomptIdList, BattleGuideList;
  void SavePomptIDArray() const;
  bool ReadPomptIDArray();  // false, and an empty list, when nothing is stored
  void SaveStageIDArray() const;
  bool ReadStageIDArray();

  // What the player has done here once: worn a certain look, been active for a whole day, explored
  // tirelessly.
  static bool isHaveHarmoniousProp();
  static bool isActiveNum();
  static bool isExploreNum();
  static bool isHarmoniousUser() { return isActiveNum() && isExploreNum(); }

  static void Clear();  // the player signs out

  void Created() override;
  void Frame() override;
  CALLS(UserData)

 private:
  struct Requests;
  struct StageLoad;
  Task<bool> LoadUserInfo(Asker asker);
  Task<bool> LoadCardStream();
  void OnAckUserCardGroup(const Json& data);
  void SetDefaultDeck();

  Known<UserInfo> info_;
  Known<UserStages> stages_, hardStages_;
  Known<UserMapHardStates> mapHardStates_;
  Known<UserCards> cards_, arenaKingCards_;
  Known<UserRunes> runes_, arenaKingRunes_;
  Known<UserCardGroups> cardGroup_, arenaKingCardGroup_;
  Known<UserCardAlbum> cardAlbum_;
  Known<UserRuneAlbum> runeAlbum_;
  Known<UserEquips> equips_;
  Known<UserFriends> friends_;
  Known<UserLegion> legion_;
  Known<LegionList> legions_;
  Known<ThievesInfo> thieves_;
  Known<UserRanks> ranks_;
  std::vector<AppellationInfo> appellation_;
  std::vector<GraceFromGodInfo> cemp_;

  std::int64_t serverTime_ = Clock::FromUtc({.year = 1});  // in ms since 1970 on the server's own wall
  double serverTimeAt_ = 0;                                // on the device's counter
};
