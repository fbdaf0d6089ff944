/*
 * Turns a battle's result into bonus names such as Card_12 or CardChip_12_3 and queues them,
 * passing over ids that the card table lacks.
 */
#include "ui/kit/rewards/WonCards.h"

#include "data/static/CardDataBase.h"
#include "ui/kit/rewards/BonusShow.h"

bool QueueWonCards(const Json& result) {
  const auto known = [](const Json& id) { return CardDataBase::Instance().GetCardForID(id.text()); };
  const int waiting = BonusShow::GetCount();
  for (const Json& id : result["AwardCards"]) {
    if (known(id)) BonusShow::AddBonus("Card_" + id.text());
  }
  for (const Json& chips : result["AwardChips"]) {
    if (known(chips["ChipId"]))
      BonusShow::AddBonus(fmt::format("CardChip_{}_{}", chips["ChipId"].text(), chips["Num"].text()));
  }
  // Compared with the count from before, so bonuses that were already waiting do not make it true.
  return BonusShow::GetCount() > waiting;
}
