#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/AppellationInfo.h"
#include "data/player/GraceFromGodInfo.h"
#include "data/player/Known.h"
#include "platform/Component.h"
#include "platform/Json.h"
#include "platform/Time.h"

class LegionList;
class ThievesInfo;
class UserCardAlbum;
class UserCardGroups;
class UserCards;
class UserEquips;
class UserFriends;
class UserInfo;
class UserLegion;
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
// Who wants to go on in the same place awaits it: `if (!co_await UserData::RequestUserCards()) co_return;`
class UserData : public Component {
 public:
  static UserData& Instance();

  static const Known<UserInfo>& Info();
  static const Known<UserStages>& Stages();
  static const Known<UserStages>& HardStages();  // of the nightmare maps
  static const Known<UserCards>& Cards();  // these three are the arena king's while useArenaKingCardGroups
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

  // What the server is asked for, and the operation that tells its answer.
  static Task<bool> RequestUserInfo();       // OnGetUserInfo
  static Task<bool> RequestUserRanks();      // OnGetUserRanks
  static Task<bool> RequestThieves();        // OnGetThieves
  static Task<bool> RequestLegion();         // OnGetUserLegion
  static Task<bool> RequestLegionList();     // OnGetLegionList; the page that LegionsOp names
  static Task<bool> RequestUserCardGroup();  // OnGetUserCardGroup
  static Task<bool> RequestUserCards();      // OnGetUserCards
  static Task<bool>
  StreamRequestCards();                   // CardJsonStreamParseFinished, after a success; for very many cards
  static Task<bool> RequestUserEquip();   // OnGetUserEquips, after a success
  static Task<bool> RequestUserRunes();   // OnGetUserRunes
  static Task<bool> RequestFriendList();  // OnGetUserFriends and OnRequestFriendList
  static Task<bool> RequestUserCardAlbum();  // OnGetUserCardAlbum
  static Task<bool> RequestUserRuneAlbum();  // OnGetUserRuneAlbum
  static Task<bool> RequestAppellation();    // these tell nobody
  static Task<bool> RequestCamp();
  static Task<bool> RequestSensitive();
  static Task<bool> BattleGroundInfo();
  static Task<bool> BattleGuideInfo();
  static void RequestUserActivity();
  static void StartRequestUserInfo();  // from now on profile and ranks every 300 s, until logout

  // The server's clock. It goes on between answers, whatever happens to the device's.
  static Clock::Date Now();     // as the server's own wall shows it; counts from the year 1 before any answer
  static std::int64_t Epoch();  // seconds since 1970, with Now taken as this device's local time
  static void SetNow(Clock::Date now);

  static void Clear();  // the player signs out

  bool InBattle = false;  // a battle is on screen: newer profiles wait until it is over
  bool useArenaKingCardGroups = false;
  bool hasNewSignAward = false;   // one of the daily sign-in awards waits
  bool isRequestSuccess = false;  // the list of sensitive words has just been replaced
  bool IsBandID = false;
  std::string CDN_URL;  // where pictures and packages come from
  std::string MyFaction, MyCrossServerFaction;

  CALLS(UserData)

 private:
  Known<UserInfo> info_;
  Known<UserStages> stages_, hardStages_;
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
