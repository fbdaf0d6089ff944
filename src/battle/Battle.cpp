/*
 * Opens battles and books what they bring into the player's data. FightBy opens the window, gives
 * the start operation a callback and waits for the reported end. The caller then passes the result
 * to BookStage or BookAward, which both finish in Book. Booking adds coins and takes energy off,
 * so a result must be booked only once.
 */
#include "battle/Battle.h"

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace battle {
namespace {

// "123" of "Card_123" and of "CardChip_123_5".
std::string FirstValue(const std::string& bonus) {
  const std::vector<std::string> pieces = Text::Split(bonus, "_");
  return pieces.size() > 1 ? pieces[1] : std::string();
}

void TakeExperience(const Json& told, UserInfo& player) {
  const auto exp = Text::Whole(told["Exp"].text());
  if (!exp) return;
  player.SetExp(*exp);
  // Without "PrevExp" the old bounds stay, both of them, while the experience itself is already
  // set.
  const auto previous = Text::Whole(told["PrevExp"].text());
  if (!previous) return;
  player.SetPrevExp(*previous);
  player.SetNextExp(told["NextExp"].integer());
}

bool Book(const Json& experience, const Json& level, std::int64_t coins, int energy) {
  UserInfo& player = *UserData::Info();
  TakeExperience(experience, player);
  player.SetCoins(SaturatedSum(player.Coins(), coins));
  player.SetEnergy(player.Energy() - energy);
  // The new level is only compared, not stored: 10 told to a player at 9 gives true.
  return level.integer() > player.Level();
}

// Answers with the coins that it holds.
std::int64_t TakeBonus(const std::string& bonus) {
  // "Coins_500" gives 500, and an amount that is no number counts as 0. Coins return here and so
  // are not queued for BonusShow.
  if (bonus.starts_with("Coins")) return Text::Whole(FirstValue(bonus)).value_or(0);
  if (bonus.empty() || bonus.starts_with("Exp")) return 0;
  // The prefix also matches "CardChip_123_5"; in both forms the second piece, 123, is looked up as
  // the card.
  if (bonus.starts_with("Card") && UserData::Cards()) {
    if (const CardData* card = CardDataBase::Instance().GetCardForID(FirstValue(bonus)))
      UserData::Cards()->SetMaxStar(card->Star());
  }
  BonusShow::AddBonus(bonus);
  return 0;
}

}  // namespace

BattleGroundBase* Open() {
  return UISystem::CreateWindow<BattleGroundBase>(BattleGroundBase::kPath);
}

Task<End> FightBy(Start start) {
  if (ask::OnlyLearns(nullptr)) throw Cancelled();
  // If no window opens, the callback is dropped unanswered, which cancels the waiting task.
  co_return co_await Reply<End>([&](Callback<End> report) {
    if (BattleGroundBase* window = Open())
      start(*window, {Forever, [report](bool won, const Json& result) { report({won, result}); }});
  });
}

void Watch(const std::string& url) {
  if (BattleGroundBase* window = Open()) window->StartStageRecord(url);
}

bool BookStage(const Json& result, int energy) {
  if (!result || !UserData::Info()) return false;
  std::int64_t coins = 0;
  // A list that is missing is skipped. "Coins_100" in "Bonus" and "Coins_50" in "FirstBonusWin"
  // make 150.
  for (const char* list : {"Bonus", "FirstBonusWin", "addBonus"}) {
    if (!result[list].isArray()) continue;
    for (Json bonus : result[list]) coins = SaturatedSum(coins, TakeBonus(bonus.text()));
  }
  return Book(result, result["UserLevel"], coins, energy);
}

void BookAward(const Json& result, int energy) {
  if (!result || !UserData::Info()) return;
  const Json user = result["User"];
  FetchThings(result["Award"]);
  // On a new level the profile is requested here, whereas BookStage leaves that to its caller.
  if (Book(user, user["Level"], result["Award"]["Coins"].integer(), energy)) UserData::RequestUserInfo();
}

}  // namespace battle
