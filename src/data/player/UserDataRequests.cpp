// What the server is asked of the player, what its answer replaces, and who is told.

#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/LegionList.h"
#include "data/player/Look.h"
#include "data/player/Seams.h"
#include "data/player/Thief.h"
#include "data/player/UserCardAlbum.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserEquips.h"
#include "data/player/UserFriends.h"
#include "data/player/UserLegion.h"
#include "data/player/UserRanks.h"
#include "data/player/UserRuneAlbum.h"
#include "data/player/UserRunes.h"
#include "net/GameServer.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"

using Answer = GameServer::Response;

// How the server is asked: each request names what a success replaces, and the operations of windows that any
// answer calls.
struct UserData::Requests {
  using Take = Look::Take;
  using Windows = std::vector<CallName>;

  // Serves the parts that are one record, which the pointer to member selects. An answer without
  // data still makes a record, from an empty object, so that the part is known to be empty rather
  // than unknown.
  template <class T>
  static Task<bool> Get(Asker asker, std::string operation, Known<T> UserData::* part, Windows tell,
                        Form form = {}) {
    auto replace = [part](const Answer& answer) {
      const Json data = answer.Data();
      // Only the replacement is left out: the old cards stay, and the windows are told all the
      // same.
      if (!data && std::is_same_v<T, UserCards>) return;  // other parts can be empty, but everybody has cards
      Instance().*part = std::make_shared<T>(data ? data : Json::Object());
      // Decks are made of cards and runes, so only these two parts concern them. When Follow
      // returns false, the decks are asked for anew, without waiting for them here.
      if constexpr (std::is_same_v<T, UserCards> || std::is_same_v<T, UserRunes>) {
        const auto& decks = Instance().cardGroup_;
        if (decks && !decks->Follow(*(Instance().*part))) RequestUserCardGroup();
      }
    };
    return Get(asker, std::move(operation), replace, std::move(tell), std::move(form));
  }
  template <class T>
  static Task<bool> Get(Asker asker, std::string operation, std::vector<T> UserData::* list) {
    // Clearing is part of taking the answer, so the old list stays in use while the request is
    // under way. No operation is named: the caller learns the outcome from the returned bool
    // alone.
    return Get(asker, std::move(operation), [list](const Answer& answer) {
      (Instance().*list).clear();
      for (Json item : answer.Data()) (Instance().*list).emplace_back(item);
    });
  }
  // The other two forms end here with a take of their own. It can also be called directly where an
  // answer needs more than the replacing of one part.
  static Task<bool> Get(Asker asker, std::string operation, Take take, Windows tell = {}, Form form = {}) {
    return Get(Instance(), asker, std::move(operation), std::move(take), std::move(tell), std::move(form));
  }

 private:
  static Task<bool> Get(UserData& owner, Asker asker, std::string operation, Take take, Windows tell,
                        Form form) {
    // The answer is taken before any window is called, so a window that is told can already read
    // the new part from UserData.
    const Answer answer = co_await Look::At(asker, std::move(operation), std::move(form), std::move(take));
    // The player who asked is gone, so the windows hear nothing, not even of a failure.
    if (answer.SignedOut()) co_return false;
    // Reached after failures as well; each window gets the answer itself and has to look at its
    // success.
    for (CallName window : tell) UISystem::BroadcastMessage(window, answer);
    co_return answer.Success();
  }
};

Task<bool> UserData::RequestUserRanks(Asker asker) {
  // Asks for 150 places from the first on, that is ranks 1 to 150.
  return Requests::Get(asker, "arena.php?do=GetRankUsers", &UserData::ranks_, {"OnGetUserRanks"},
                       {{"Amount", 150}, {"StartRank", 1}});
}
Task<bool> UserData::RequestThieves(Asker asker) {
  return Requests::Get(asker, "arena.php?do=GetThieves", &UserData::thieves_, {"OnGetThieves"});
}
Task<bool> UserData::RequestLegion(Asker asker) {
  return Requests::Get(asker, "legion.php?do=GetUserLegion", &UserData::legion_, {"OnGetUserLegion"});
}
Task<bool> UserData::RequestLegionList(Asker asker) {
  // Both are read when the request is made, so LegionsOp must name the page beforehand. Pages
  // count from 1: page 3 with 20 legions each starts at 20 * (3 - 1) = 40.
  const int page = LegionsOp::Instance().m_n32CurListPage, amount = LegionsOp::Instance().m_n32GetAmount;
  return Requests::Get(asker, "legion.php?do=GetLegions", &UserData::legions_, {"OnGetLegionList"},
                       {{"Start", amount * (page - 1)}, {"Amount", amount}});
}
Task<bool> UserData::RequestFriendList(Asker asker) {
  return Requests::Get(asker, "friend.php?do=GetFriends", &UserData::friends_,
                       {"OnGetUserFriends", "OnRequestFriendList"});
}
Task<bool> UserData::RequestUserCards(Asker asker) {
  // The same operation as in StreamRequestCards, but the set is made in one go instead of over
  // several frames, and other windows' operations are called: OnGetUserCards, after a failure too.
  return Requests::Get(asker, "card.php?do=GetUserCards", &UserData::cards_, {"OnGetUserCards"});
}
Task<bool> UserData::RequestUserRunes(Asker asker) {
  return Requests::Get(asker, "rune.php?do=GetUserRunes", &UserData::runes_, {"OnGetUserRunes"});
}
Task<bool> UserData::RequestUserCardAlbum(Asker asker) {
  return Requests::Get(asker, "card.php?do=GetUserCardIds", &UserData::cardAlbum_, {"OnGetUserCardAlbum"});
}
Task<bool> UserData::RequestUserRuneAlbum(Asker asker) {
  return Requests::Get(asker, "rune.php?do=GetUserRuneIds", &UserData::runeAlbum_, {"OnGetUserRuneAlbum"});
}
Task<bool> UserData::RequestAppellation() {
  return Requests::Get(Asker::Client, "user.php?do=GetGlory", &UserData::appellation_);
}
Task<bool> UserData::RequestCamp(Asker asker) {
  return Requests::Get(asker, "GodGrace.php?do=GodGraceCamps", &UserData::cemp_);
}

Task<bool> UserData::RequestUserCardGroup(Asker asker) {
  // Has a take of its own because the answer brings the limits of the contract slots along with
  // the decks, and the default deck must be set again afterwards.
  const auto take = [](const Answer& answer) { Instance().OnAckUserCardGroup(answer.Data()); };
  return Requests::Get(asker, "card.php?do=GetCardGroup", take, {"OnGetUserCardGroup"});
}
Task<bool> UserData::RequestUserEquip(Asker asker) {
  // The equipment lies under "info" in the body, so Data() is not used. The broadcast stands
  // within the take, not in the list of operations, and so comes only when an answer is taken.
  return Requests::Get(asker, "equip.php?do=UserEquip", [](const Answer& answer) {
    Instance().equips_ = std::make_shared<UserEquips>(answer.Body["info"]);
    UISystem::BroadcastMessage("OnGetUserEquips", answer);
  });
}

// Nobody reads the answer: the server only wants to be asked.
Task<bool> UserData::BattleGroundInfo() {
  return Requests::Get(Asker::Client, "FightScenes.php?do=Default", [](const Answer&) {});
}
Task<bool> UserData::BattleGuideInfo() {
  // Keeps just the "Infos" of the answer. No window is told; they find them in BattleGUideDate.
  return Requests::Get(Asker::Client, "mapstage.php?do=GetMapFightInfos",
                       [](const Answer& answer) { Instance().BattleGUideDate = answer.Data()["Infos"]; });
}
void UserData::RequestUserActivity() {
  seams::InitUserActivity();
}

namespace {

// The list of words that players may not use. Only a changed one comes along; its check sum, which tells the
// server what this device has, goes back as it came, with its quotation marks.
void OnSensitive(const Json& data) {
  const Json list = data["WordInfo"];
  // Must be read before the type is stored below, or no answer would ever be the first. Type "2"
  // marks a changed list.
  const bool first = !Preferences::Has("WordDataType"), changed = data["Type"].text() == "2";
  bool& isNew = UserData::Instance().isRequestSuccess;
  if (first) {
    // Here only the presence of this entry counts, as the sign that an answer has come before;
    // later types are not written.
    Preferences::SetText("WordDataType", data["Type"].dump());
  } else if (!changed) {
    isNew = false;
  }
  // The first list is stored whatever its type, later ones only when changed. Without an object in
  // WordInfo the stored words and their check sum stay as they are, and so still belong together.
  if (list.isObject() && (first || changed)) {
    Preferences::SetText("WordDataMD5", list["md5"].dump());
    Preferences::SetText("WordData", list["words"].dump());
    // A first list replaces nothing, so the flag is left as it was.
    if (!first) isNew = true;
  }
  // Runs after each answer, changed or not, and only once the new words have been stored.
  LanguageSystem::Instance().Sensitive().init(true);
}

}  // namespace

Task<bool> UserData::RequestSensitive() {
  // True without asking: a caller that awaits this goes on as after a success.
  if (*GameClient::Instance().m_strLocale != "ZH_CN") co_return true;  // other servers keep no list
  co_return co_await Requests::Get(Asker::Client, "Sensitive.php?do=GetMinGanCi",
                                   [](const Answer& answer) { OnSensitive(answer.Data()); }, {},
                                   {{"key_md5", Preferences::Text("WordDataMD5")}});
}
