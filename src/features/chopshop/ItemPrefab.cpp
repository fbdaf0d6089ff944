/*
 * Fills one row of a point target: its state, its points and one reward. Init and InitJourney read
 * two shapes of the same data, with different status codes and keys, and share ShowState and
 * ShowReward. ShowReward passes cards and card chips on to ShowCard, which alone shows the sprite.
 */
#include "features/chopshop/ItemPrefab.h"

#include "core/DebugLog.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "platform/look/Look.h"
#include "ui/kit/common/Common.h"

void ItemPrefab::Init(const Json& target) {
  const std::string status = target["status"].text();
  // Here "1" is received and "2" is finished; "3" has no state text but shows a label of its own.
  ShowState(status == "1" ? "dwarfGot" : status == "2" ? "dwarfFin" : "", status == "1");
  m_UILabelUnAchievement->Show(status == "3");
  m_strlabelPoint->text = target["actPoint"].text() + " Point";
  ShowReward(target["reward"], false);
}

void ItemPrefab::InitJourney(const Json& target) {
  const std::string status = target["status"].text();
  // On the journey the unfinished state is "0", and it is told by the state text instead of the
  // extra label.
  ShowState(status == "1" ? "dwarfGot" : status == "0" ? "dwarfNotFin" : "", status == "1");
  m_UILabelUnAchievement->Hide();
  m_strlabelPoint->text = target["point"].text() + " Point";
  ShowReward(target["reward"], true);
}

void ItemPrefab::ShowState(std::string_view text, bool received) {
  m_strlabelStatus->text = Common::FillByKey(text);
  for (Label* label :
       {m_strlabelName.get(), m_strlabelPoint.get(), m_strlabelStatus.get(), m_strLabelPrefix.get()})
    label->color = received ? Look::kGood : Look::kBody;
}

// Of several rewards only the first in this order is shown.
void ItemPrefab::ShowReward(const Json& reward, bool journey) {
  // Cleared first, since several paths below write no name, such as a card that is not found.
  m_uiSprite->Hide();
  m_strlabelName->text = "";
  // Writes the text if the reward has the key and tells whether it did, so the || chains below
  // stop at the first match. A reward with both ticket and cash shows the ticket.
  const auto amount = [&](std::string_view key, std::string_view text) {
    if (reward.has(key)) m_strlabelName->text = Common::FillByKey(text, {reward[key].text()});
    return reward.has(key);
  };
  if (amount("coins", "activity1") || amount("ticket", "activity3")) return;
  if (reward.has("card")) return ShowCard(reward["card"][0], nullptr);
  if (amount("cash", "activity2") || (journey ? reward.has("honor") : amount("ContractTicket", "activity12")))
    return;
  if (reward.has(journey ? "cardChip" : "cardChips")) {
    // The journey keeps ids and counts in two parallel arrays, the shop in one array of objects.
    const Json count = journey ? reward["cardChipNum"][0] : reward["cardChips"][0]["num"];
    return ShowCard(journey ? reward["cardChip"][0] : reward["cardChips"][0]["chipId"], &count);
  }
  const Json first = reward["Prop"][0];
  if (const PropData* item = PropDataBase::Instance().GetPropDataForID(first["PropId"].text()))
    m_strlabelName->text = Common::FillByKey("activity10", {item->Name(), first["num"].text()});
}

// A null chips means a whole card; otherwise it points to the number of chips.
void ItemPrefab::ShowCard(const Json& id, const Json* chips) {
  // A missing id ends quietly, an unknown one is logged; both leave the sprite hidden.
  if (!id) return;
  const CardData* card = CardDataBase::Instance().GetCardForID(id.text());
  if (!card) return DebugLog::Log((chips ? "don't find Card chip " : "don't find Card ") + id.text());
  m_uiSprite->Show();
  m_strLabelPrefix->text = card->Star();
  m_strlabelName->text =
      chips ? fmt::format("{} {} X{}", Common::FillByKey("chip"), card->CardName(), chips->text())
            : fmt::format("{} {}", Text::Trim(Common::FillByKey("Award_4")), card->CardName());
}
