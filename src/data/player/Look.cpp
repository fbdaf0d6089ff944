/*
 * Keeps what is known of the player in step with the server while his acts and the answers
 * overtake each other. Look::At sends a request, repeats it once if an act has crossed it, and
 * hands the answer on unless a later look was answered first. What failed or stayed crossed goes
 * into `doubts`, if it is one of kBooks, and starts LearnUntilKnown, which calls LearnBooks until
 * the set is empty. A doubt ends with an uncrossed answer in Look::At, or at sign-out.
 */
#include "data/player/Look.h"

#include <algorithm>
#include <map>
#include <set>
#include <vector>

#include "core/Session.h"
#include "data/player/Seams.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "data/static/Names.h"
#include "net/Deed.h"
#include "net/Seams.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace {

const std::string kProfile = "user.php?do=GetUserinfo";
const std::map<std::string, Task<bool> (*)(Asker)> kBooks{
    {kProfile, UserData::RequestUserInfo},
    {"card.php?do=GetUserCards", UserData::RequestUserCards},
    {"rune.php?do=GetUserRunes", UserData::RequestUserRunes},
    {"card.php?do=GetCardGroup", UserData::RequestUserCardGroup}};

std::set<std::string> doubts;
bool missing = false;  // what an act has brought, while there are doubts
bool unshown = false;  // the player has not been told of that
Task<> learning;       // runs while there are doubts
int lost = 0;          // answers that would have ended one, so far

int looks = 0;                        // so far
std::map<std::string, int> answered;  // the latest look at each thing that was

const AtSignOut kForget([] {
  doubts.clear();
  missing = unshown = false;
  answered.clear();
  Deed::lookPasses = 0;
});

// The pauses run 5, 10, 20, 40, 80, 160 and then 300 seconds. A battle is waited out first, since
// no profile but the first is taken during one.
Task<> LearnUntilKnown(Session&) {
  constexpr double kFirstPause = 5, kLongestPause = 300;  // seconds
  for (double pause = kFirstPause; !doubts.empty(); pause = std::min(2 * pause, kLongestPause)) {
    co_await Until([] { return !UserData::Instance().InBattle; });
    co_await RealSeconds(pause);
    co_await seams::LearnBooks(false);
  }
}

void Doubt(const std::string& operation) {
  if (!kBooks.contains(operation)) return;
  // Inserted before the loop starts, because the loop ends as soon as it finds the set empty.
  doubts.insert(operation);
  if (!learning.running()) learning = LearnUntilKnown(Session::Current());
}

void TellOfNew(const Known<UserCards>& cards, const Known<UserRunes>& runes) {
  int left = 10;  // as many as a pack holds; nobody wants to see hundreds pass
  const auto tell = [&left](const std::vector<std::string>& before, const std::vector<std::string>& now,
                            const auto& nameOf) {
    const std::set<std::string> known(before.begin(), before.end());
    for (const std::string& id : now) {
      // An empty name stands for a thing already owned, so it uses up none of the ten notices,
      // which cards and runes share.
      const std::string name = known.contains(id) ? "" : nameOf(id);
      if (!name.empty() && left-- > 0) seams::PopNotice("player.hasCome", {name});
    }
  };
  if (cards && UserData::Cards())
    tell(cards->GetUserCardIDs(), UserData::Cards()->GetUserCardIDs(),
         [](const std::string& id) { return NameOfCard(UserData::Cards()->GetUserCardInfo(id).CardId()); });
  if (runes && UserData::Runes())
    tell(runes->GetUserRuneIDs(), UserData::Runes()->GetUserRuneIDs(),
         [](const std::string& id) { return NameOfRune(UserData::Runes()->GetUserRuneInfo(id).RuneId()); });
}

}  // namespace

bool seams::KnowsBooks() {
  return !missing;
}

Task<seams::Books> seams::LearnBooks(bool answerLost) {
  if (!UserData::Info()) co_return Books::Known;  // the player is not in the game yet
  const Ref<Session> session = &Session::Current();
  // One limit of 15 seconds for both waits below: for acts to end, and for the answers.
  const double end = Time::Real() + 15;
  const auto isLate = [end] { return Time::Real() >= end; };
  if (answerLost) {
    missing = unshown = true;
    for (const auto& [operation, request] : kBooks) Doubt(operation);
    BroadcastMessage("OnNewChips");  // who shows them asks for them
  }
  const bool inArenaKing = ArenaKingIsOnTop();
  // These copies keep the sets as they were before the requests, for TellOfNew to compare with the
  // new ones.
  const auto cards = UserData::Cards();
  const auto runes = UserData::Runes();
  co_await Until([&] { return isLate() || Deed::underWay == 0; });
  if (!session) co_return Books::InDoubt;
  const int lostBefore = lost;
  std::vector<Task<bool>> asked;
  // Goes through a copy, because answers erase from `doubts` and failures insert into it.
  for (const std::string& operation : std::set(doubts)) asked.push_back(kBooks.at(operation)(Asker::Client));
  co_await Until([&] { return isLate() || std::ranges::none_of(asked, &Task<bool>::running); });
  if (!session) co_return Books::InDoubt;
  if (unshown && !inArenaKing && !ArenaKingIsOnTop()) TellOfNew(cards, runes);  // that mode has its own
  // Stays set while a doubt is left, so that a later round can still tell of what came.
  unshown &= !doubts.empty();
  if (doubts.empty()) co_return Books::Known;
  // Out of reach means that time ran out or an answer was lost in this round; otherwise answers
  // came, but something is still in doubt.
  co_return isLate() || lost != lostBefore ? Books::OutOfReach : Books::InDoubt;
}

Look::Look(std::string operation) : operation_(std::move(operation)), number_(++looks), done_(Deed::done) {}

bool Look::IsCrossed() const {
  return Deed::done != done_;
}
bool Look::IsTheLatest() const {
  // A first look finds 0 here, and numbers start at 1. If look 5 is answered before look 4, this
  // holds 5 and look 4 is turned down.
  int& latest = answered[operation_];
  if (number_ < latest) return false;
  latest = number_;
  return true;
}

Task<GameServer::Response> Look::At(Asker asker, std::string operation, Form form, Take take) {
  const Ref<Session> session = &Session::Current();
  const bool isProfile = operation == kProfile;
  const auto actsNow = [isProfile] { return isProfile && Deed::underWay > 0; };
  Look look(operation);
  auto answer = co_await GameServer::Request(operation, form, asker);
  // A failed request is not repeated here; it goes on to become a doubt.
  if (answer && (look.IsCrossed() || actsNow())) {
    constexpr double kPatience = 3;  // seconds
    const double end = Time::Real() + kPatience;
    if (isProfile) Deed::lookPasses = end;
    co_await Until([&] { return !session || !actsNow() || Time::Real() >= end; });
    // Made anew before the second request, so that only acts from here on cross it and its number
    // is the latest.
    if (session) look = Look(operation);
    if (session) answer = co_await GameServer::Request(operation, std::move(form), asker);
    if (isProfile) Deed::lookPasses = 0;
  }
  if (!session) co_return GameServer::Response::Failed(GameServer::kSignedOut);
  const bool isTooEarly = look.IsCrossed() || actsNow() || UserData::Instance().InBattle;
  // The very first profile is taken even when early, as there is none yet that it could disturb.
  const bool counts = !isProfile || !isTooEarly || !UserData::Info();
  if (!answer || !counts) {
    Doubt(operation);
    lost += answer.NetError() && kBooks.contains(operation);
  } else {
    // A crossed answer for something other than the profile is still taken below, but the doubt
    // stays, so it will be asked for again.
    look.IsCrossed() ? Doubt(operation) : void(doubts.erase(operation));
    missing &= !doubts.empty();
    // A fault in a part must not keep windows waiting.
    if (look.IsTheLatest()) Log::Guard(operation, [&] { take(answer); });
  }
  co_return answer;
}
