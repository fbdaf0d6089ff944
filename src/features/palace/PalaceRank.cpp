/*
 * Shows the palace's ranking and the awards for ranges of ranks. Each window asks for its data
 * when it loads, waits for the answer and gives its list a function that fills a row by index. An
 * award row keeps its JSON entry, because a touch later reads from it which card to show.
 */
#include "features/palace/PalaceRank.h"

#include "data/static/CardDataBase.h"
#include "features/palace/scenes/Lineup.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/EmptyList.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/NamedAward.h"

using enum award::Type;

// The amount and the id are both read from "value", while the number of pieces comes from "num".
static const AwardForm kRankAwards{
    .type = "type",
    .amount = "value",
    .id = "value",
    .count = "num",
    .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kContractTickets, kDragonGlass},
    .anyCard = true};

void PalaceRank::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  GetRank(0);
}

Task<> PalaceRank::GetRank(int start) {
  const auto answer = co_await AskToShow(this, "palace.php?do=Rank", {{"StartRank", start}});
  const Json ranks = answer ? answer["Ranks"] : Json();
  // The old selection goes before the new rows are drawn, as it belongs to the previous list.
  selItem.Select(std::nullopt);
  // Only an answer that came and holds no ranks ends here. A failed one goes on with zero rows and
  // reports its failure at the end.
  if (answer && ranks.empty()) co_return EmptyList::HasCome(LC->m_objGrids->object());
  // `ranks` is captured by value, so the rows can still be filled after this coroutine has ended.
  LC->Init(static_cast<int>(ranks.size()), [this, ranks](RankRow& row, int index) {
    row.Show(ranks[index]);
    selItem.Show(row, row.uid());
  });
  EmptyList::HasCome(LC->m_objGrids->object(), answer.Success());
}

void PalaceRank::OnClickedRankAward() {
  OpenWindow<PalaceRankAwards>();
}

void PalaceRankAwardItem::Init(const Json& entry) {
  if (!entry) return;
  m_JsData = entry;
  m_labelRankNum->text = entry["range"]["start"].text() + "~" + entry["range"]["end"].text();
  const NamedAward award(entry, kRankAwards);
  award.Draw(*m_reward);
  m_reward->btn->Hide();
  // Cards and runes are single awards; chips are not, but get a name of their own as well.
  const bool single = award.type == kCard || award.type == kRune, named = single || award.type == kChips;
  m_strlabelType->text = named ? award.Caption() : award.name;
  m_lblAwardDetailName->text =
      named ? Common::GetAwardNameByAwardType(award.type, entry["value"].text(), "") : "";
  // A card or rune reads "x 1" whatever "num" says, and another known award with a count of 5
  // reads "x 5". An unknown one shows no count.
  m_lblAwardCount->text = !award.known() ? "" : single ? "x 1" : "x " + award.count;
}

void PalaceRankAwardItem::OnClickTex() {
  const std::string type = m_JsData["type"].text(), skill = m_JsData["SkillNew"].text();
  if ((type != kCard && type != kChips) || m_JsData["id"].text().empty()) return;
  const CardData* card = CardDataBase::Instance().GetCardForID(m_JsData["value"].text());
  // With a contract condition, the one skill of the entry is passed as the last argument of
  // ShowCard, otherwise as the one before it.
  const bool contract = m_JsData.has("ContractCondition");
  if (!card) {
    // The card is looked up by "value"; if that finds nothing, "id" is used instead.
    CardRuneDetailsWindow::ShowBaseCard(m_JsData["id"].text());
  } else if (type == kChips) {
    CardRuneDetailsWindow::ShowBaseCard(card);
  } else {
    palace::ShowCard(*card, Narrow(m_JsData["Level"].integer()), contract ? "" : skill,
                     contract ? skill : "");
  }
}

void PalaceRankAwards::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  Fill();
}

Task<> PalaceRankAwards::Fill() {
  // The operation is virtual, so a derived window changes the request and keeps the rest of Fill.
  const auto answer = co_await AskToOpen(this, operation());
  mLabRank->text = answer["UserRank"].text("0");
  const Json awards = answer["RankAward"];
  LC->Init(static_cast<int>(awards.size()),
           [awards](PalaceRankAwardItem& row, int index) { row.Init(awards[index]); });
}
