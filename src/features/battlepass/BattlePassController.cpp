/*
 * Sends the battle pass's requests and books their answers. Each operation goes through Post,
 * which reads the answer into a record and hands it to a booking function; for changes, PostChange
 * applies the record to UserBattlePassData first. Only then are the listeners triggered, so they
 * draw from the new data, and the received awards are shown last. A failed or unreadable answer
 * books nothing and comes back as a Result with a message.
 */
#include "features/battlepass/BattlePassController.h"

#include <map>

#include "net/Ask.h"
#include "net/IndepServices.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace battlepass {
namespace {

using enum eventName;
constexpr int kPassCoins = 2002;  // a type of awards

struct Listeners : PerPlayer<Listeners> {
  std::map<eventName, Callback<>> eventDic;
};

UserBattlePassData& Mine() {
  return UserBattlePassData::Instance();
}

// Unknown until the first answer.
std::optional<std::int64_t> Grade() {
  // No value differs from grade 0, so that loading the pass for the first time does not look like
  // a purchase.
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  return pass ? std::optional(pass->Roleinfo.Vip) : std::nullopt;
}

// `book` takes the answer's record. Any answer may be the first to tell that a grade has been bought.
template <class Record, class Book>
Task<Result> Post(Session&, std::string api, Json request, Asker asker, Record (*read)(const Json&),
                  Book book) {
  const auto answer = co_await Services().bpass.Post(std::move(api), std::move(request), asker);
  // `lost` tells a missing answer from a refusal, which lets a caller go on with the data it has.
  if (!answer) co_return Result{.error = answer.error(), .lost = ask::IsLost(answer)};
  std::optional<Record> record = rest::Answer(answer.data(), read);
  // `book` has not run yet, so the stored data stay as they were.
  if (!record) co_return Result{.error = Common::FillByKey("battlepass.unreadable")};
  // Has to be read before `book`, which may change it. From 0 to 1 awards are fetched; from
  // unknown to 1 they are not.
  const auto before = Grade();
  book(std::move(*record));
  if (before && before != Grade()) FetchAwards();  // the top grade brings awards at once
  co_return Result{.success = true};
}

template <class Then>
Task<Result> PostChange(std::string api, Json request, Then then) {
  return Post(Session::Current(), std::move(api), std::move(request), Asker::Actor, rest::One<Change>,
              [then](const Change& change) {
                // Comes before `then`, whose triggers make the screens read the stored data.
                Mine().Apply(change);
                then(change);
              });
}

// Claims one level on one track, or everything open when `all` is set; ReceiveAllLevelAward then
// passes 0 and Normal just to fill the other two fields.
Task<Result> ClaimLevels(std::int64_t level, Track track, bool all) {
  const Json request =
      Json::Object({{"level_id", level}, {"level_type", static_cast<int>(track)}, {"level_all", all}});
  return PostChange("/api/levelaward/claim", request, [](const Change& change) {
    // The awards are booked for the player before the screens are told and the awards shown.
    TakeAwards(rest::UiRecords(change.Awards));
    BattlePassController::Trigger({updateBattlePassBonusPage, updateCurrency, checkRedPointForBonus});
    rest::ShowReceived(change.Awards);
  });
}

}  // namespace

Task<Result> BattlePassController::GetAllBattlePassInfo(Asker asker) {
  // Replaces the whole stored pass and triggers nothing, so callers draw again themselves.
  return Post(Session::Current(), "/api/bpass/get", {}, asker, rest::One<BattlePassAllInfo>,
              [](BattlePassAllInfo pass) { Mine().Replace(std::move(pass)); });
}

Task<Result> BattlePassController::GetParticipateServerGroup() {
  return Post(Session::Current(), "/api/group/get", {}, Asker::Player, rest::List<ParticipateServerData>,
              [](auto servers) { Mine().ParticipateServer = std::move(servers); });
}

Task<Result> BattlePassController::ReceiveLevelAward(std::int64_t level, Track track) {
  return ClaimLevels(level, track, false);
}
Task<Result> BattlePassController::ReceiveAllLevelAward() {
  return ClaimLevels(0, Track::Normal, true);
}

// Claims a stage of the servers' bonus. The answer names neither awards nor coins, so they are read from the
// stage.
Task<Result> BattlePassController::ReceiveFullServiceBonus(std::size_t stage) {
  const Json request = Json::Object({{"global_id", static_cast<int>(stage)}});
  return PostChange("/api/globalaward/claim", request, [stage](const Change& change) {
    const BattlePassAllInfo* pass = UserBattlePassData::Pass();
    // `stage` counts from 0 and comes from the caller, while the pass may have changed during the
    // request, hence the check. Outside the list, the answer's own awards are used.
    const bool known = pass && stage < pass->GlobalAward.AwardStages.size();
    const Awards awards = known ? pass->GlobalAward.AwardStages[stage].Awards : change.Awards;
    // An answer with Roleinfo has already been through Apply, and adding the coins as well could
    // count them twice. Without it, a stage that gives 50 of type 2002 adds 50 coins.
    if (!change.Roleinfo) Mine().AddCoins(rest::AmountOf(awards, kPassCoins));
    Trigger({updateCurrency, checkRedPointForFullServiceBonus});
    rest::ShowReceived(awards);
  });
}

Task<Result> BattlePassController::ReceiveTaskBonus(Daily task) {
  return PostChange("/api/quest/claim", Json::Object({{"quest_id", task.QuestId}}), [task](const Change&) {
    // Marked first, so that the red dots triggered next no longer count this task. The lambda
    // holds its own copy of the task, as the caller's may be gone when the answer arrives.
    Mine().MarkTaskClaimed(task.QuestId);
    Trigger({updateTaskLevel, checkRedPointForTaskPage, checkRedPointForTask, checkRedPointForBonus,
             updateCurrency, checkRedPointForFullServiceBonus});
    rest::ShowReceived(task.Awards);
  });
}

Task<Result> BattlePassController::BuyBattlePassLevel(std::int64_t levels) {
  return PostChange("/api/bpass/levelpurchase", Json::Object({{"level_purchase", levels}}),
                    [](const Change& change) {
                      // Takes the price off the player's stones: 300 books -300. A negative figure
                      // books 0, so a purchase can never add stones.
                      TakeAward(award::kInoriStones, -std::max<std::int64_t>(change.stoneConsume, 0));
                      Trigger({updateCurrency, updateBattlePassBonusPage, updateTaskLevel,
                               checkRedPointForBonus, refreshShopProduct, checkRedPointForFullServiceBonus});
                      if (!change.Awards.empty()) FetchAwards();
                    });
}

Task<Result> BattlePassController::ExchangeGoods(std::int64_t productId, std::int64_t amount) {
  const Json request = Json::Object({{"product_id", productId}, {"product_num", amount}});
  return PostChange("/api/store/buy", request, [](const Change& change) {
    Trigger({updateCurrency, refreshShopProduct, checkRedPointForShop});
    rest::ShowReceived(change.Awards);
  });
}

void BattlePassController::OpenMessageBox(const std::string& message) {
  if (!message.empty()) GeneralMessageBoxController::Pop("", message);
}

// Listeners

void BattlePassController::AddListener(eventName event, Callback<> action) {
  Callback<>& listener = Listeners::Instance().eventDic[event];
  // Keeps a listener that is still valid and ignores the new one. Whoever wants to take over an
  // event must remove the old listener first.
  if (!listener) listener = std::move(action);
}
void BattlePassController::RemoveListener(eventName event) {
  Listeners::Instance().eventDic.erase(event);
}
void BattlePassController::RemoveAllListener() {
  Listeners::Instance().eventDic.clear();
}
void BattlePassController::Trigger(std::initializer_list<eventName> events) {
  for (eventName event : events)
    Log::Guard("a part of the battle pass",
               [listener = Listeners::Instance().eventDic[event]] { listener(); });
}

}  // namespace battlepass
