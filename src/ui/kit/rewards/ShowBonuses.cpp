/*
 * Queues the bonuses in their order and turns the callback of BonusShow::Show into something that
 * a coroutine can await.
 */
#include "ui/kit/rewards/ShowBonuses.h"

#include "ui/kit/rewards/BonusShow.h"

Task<> ShowBonuses(std::vector<std::string> bonuses) {
  for (std::string& bonus : bonuses) BonusShow::AddBonus(std::move(bonus));
  co_await Reply<int>([](Callback<int> shown) { BonusShow::Show(std::move(shown)); });
}
