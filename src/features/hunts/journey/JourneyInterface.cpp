/*
 * Shows the journey's boss list, the player's rank and points, and the next award. Refresh drives
 * it: one answer fills the rows, resets the selection and is kept in part as m_JsNextAward, which
 * ShowNextAward and OnClickCard read later. A row's button opens a panel over this window, and
 * that panel calls Refresh when it is left, so the list is loaded again after a claim.
 */
#include "features/hunts/journey/JourneyInterface.h"

#include "data/static/CardDataBase.h"
#include "features/hunts/HuntRules.h"
#include "features/hunts/journey/FriendContribution.h"
#include "features/hunts/journey/JourneyPanels.h"
#include "features/hunts/journey/JourneyRanks.h"
#include "features/hunts/journey/JourneyShow.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardTypes.h"

using enum award::Type;

void JourneyEle::setThief(const Json& entry) {
  m_n32ID = entry["UserJourneyId"].text();
  m_labName->text = hunts::GradedName(entry["JourneyName"].text(), entry["Grade"].integer()).value_or("");
  m_state->Show(entry);
  m_btnGet = entry["enableAward"].text() == "1";
  if (m_btnGet) m_state->HideFleeState();
  m_labLevel->text = entry["Level"].text();
  m_labRound->text = entry["Round"].text();
  m_labFinder->text = entry["NickName"].text();
  m_labLastAttacker->text = entry["LastAttackerName"].text();
  Common::LoadCardHead(entry["JourneyAvatar"].text(), m_texHead);
}

void JourneyEle::OnClickGet() {
  // The panel is laid over the whole window, not over the row, and later finds JourneyInterface
  // above itself to refresh it.
  HuntPanel::Over<JourneykillPoint>(object().GetAbove<JourneyInterface>()->object()).Init(m_n32ID);
}

void JourneyInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Refresh();
}

Task<> JourneyInterface::Refresh() {
  const auto answer = co_await AskToOpen(this, "Journey.php?do=GetUserJourneysStatus");
  const Json status = answer["journeyList"], bosses = status["journeyList"];
  // The old selection is dropped before the rows are refilled. The first boss takes it below, so
  // an earlier choice does not outlast a refresh.
  m_strSelectThief.Select(std::nullopt);
  FillGrid(m_gridBosses, m_row, bosses, [this](JourneyEle& row, const Json& entry, int index) {
    row.setThief(entry);
    m_strSelectThief.Show(row, row.id());
    if (index == 0) m_strSelectThief.Select(row.id());
  });
  m_objNobody = bosses.empty();
  m_btnDetail->interactable = !bosses.empty();
  m_labRank->text = status["userPointRank"].text();
  m_labPoints->text = status["userPoints"].text();
  m_labNextPoint->Format({status["nextPoint"].text()});
  m_JsNextAward = status["nextPointAward"];
  ShowNextAward();
  // The status already holds the cards, so CreateItem is called directly instead of Init, which
  // would ask the server.
  if (status.has("actCards") && !closesPanel) HuntPanel::Over<JourneyRule>(object()).CreateItem(status);
}

void JourneyInterface::ShowNextAward() {
  // One key, value, serves as both amount and id here; the award's type tells which it is.
  static const AwardForm kForm{.type = "type",
                               .amount = "value",
                               .id = "value",
                               .count = "num",
                               .shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem},
                               .countText = "X{}",
                               .anyCard = true};
  const NamedAward award(m_JsNextAward, kForm);
  m_nextAward->object().Show(award.known());
  m_nextAward->Show(m_JsNextAward, kForm);
  m_nextAward->m_labCount->Show(award.type != kCard && award.type != kChips);
}

void JourneyInterface::OnClickDetail() {
  if (const auto& id = m_strSelectThief.key()) OpenWindow(&JourneyShow::Init, *id);
}

void JourneyInterface::OnClickPointAward() {
  HuntPanel::Over<JourneyPointAward>(object()).Init();
}

void JourneyInterface::OnClickCard() {
  const CardData* card = CardDataBase::Instance().GetCardForID(m_JsNextAward["value"].text());
  // The type must be tested too: value is an amount for other awards, so 500 coins could match a
  // card with the id 500.
  if (card && m_JsNextAward["type"].text() == kCard) CardRuneDetailsWindow::ShowBaseCard(card);
}

void JourneyInterface::OnClickRank() {
  OpenWindow<JourneyRankInterface>();
}
void JourneyInterface::OnClickFriendContribution() {
  OpenWindow<FriendContribution>();
}
