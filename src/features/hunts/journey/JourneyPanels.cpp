/*
 * Fills the panels laid over the journey's windows: the rules with their cards, the points for a
 * fallen boss, and the targets for points. Those that ask the server in Init close themselves when
 * the request fails. On leaving, a panel looks up the window above it, refreshes it and then
 * closes.
 */
#include "features/hunts/journey/JourneyPanels.h"

#include "core/DebugLog.h"
#include "data/static/CardDataBase.h"
#include "features/chopshop/Offers.h"
#include "features/hunts/journey/JourneyInterface.h"
#include "features/hunts/journey/JourneyShow.h"
#include "net/Ask.h"
#include "platform/look/Look.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/ShowBonuses.h"

bool JourneyCard::Init(const std::string& id) {
  cardid = id;
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  if (!card) {
    // The ids come straight from the server's list, so one without a card hides its cell rather
    // than showing it half filled.
    object().Hide();
    DebugLog::LogError("don't find Card  " + id);
    return false;
  }
  m_labHint->text = card->CardName();
  Common::LoadCardHead(id, m_texHead);
  return true;
}

Task<> JourneyCard::OnClickTex() {
  if (const auto details = co_await CardRuneDetailsWindow::ShowBaseCard(cardid)) details->ShowActSubscript();
}

Task<> JourneyRule::Init() {
  const auto answer = co_await Ask(this, "Journey.php?do=GetRules");
  answer ? CreateItem(answer.Data()) : Close();
}

void JourneyRule::CreateItem(const Json& told) {
  FillGrid(m_gridCards, m_cell, told["actCards"],
           [](JourneyCard& cell, const Json& id) { cell.Init(id.text()); });
}

void JourneyRule::OnClickClose() {
  // The panel also opens over JourneyInterface; no JourneyShow is found there, and it just closes.
  if (auto* boss = object().GetAbove<JourneyShow>()) boss->RefreshJourneyInfo();
  Close();
}

Task<> JourneykillPoint::Init(std::string bossId) {
  // The order must match m_captions and m_values, which are filled by the same index.
  constexpr const char* kLines[] = {"kill", "finder", "mvp", "lastAttack", "card"};
  constexpr int kHighestGrade = 5;

  const auto answer = co_await Act(this, "Journey.php?do=GetJourneyPointReward", {{"userJourneyId", bossId}},
                                   [](const auto& told) { hunts::BookTargets(told.Data()); });
  if (!answer) co_return Close();
  const Json points = answer["pointAward"], boss = answer["bossInfo"];
  for (std::size_t line = 0; line < std::size(kLines); ++line) {
    // A missing line counts as 0: its caption is muted and its value left blank, while a 30 is
    // written out and its caption takes the good colour.
    const std::string value = points[kLines[line]].text("0");
    m_captions[line]->label().color = value != "0" ? Look::kGood : Look::kMuted;
    m_values[line]->text = value != "0" ? value : "";
  }
  m_labTotal->text = points["totalPoint"].text();
  if (const auto title = hunts::GradedName(boss["NickName"].text(), boss["Grade"].integer(), kHighestGrade))
    m_labTitle->text = *title;
  // Kept for Leave, which shows them when the panel is closed.
  reached_ = hunts::ReachedTargets(answer.Data());
}

Task<> JourneykillPoint::Leave() {
  // Leave waits on the bonuses with the panel still open, so a second click could otherwise start
  // it again.
  Once once(this, "leave");
  co_await ShowBonuses(reached_);
  object().GetAbove<JourneyInterface>()->Refresh();
  Close();
}

Task<> JourneyPointAward::Init() {
  const auto answer = co_await Ask(this, "Journey.php?do=GetPointsAchievedStatus");
  if (!answer) co_return Close();
  FillGrid(m_gridTargets, m_row, answer["pointStatus"], &ItemPrefab::InitJourney);
}

void JourneyPointAward::OnClickClose() {
  object().GetAbove<JourneyInterface>()->Refresh();
  Close();
}
