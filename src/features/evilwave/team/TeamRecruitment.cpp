/*
 * Leads the player through the rounds of picking: a round is asked for, its cards are dealt to the
 * slots, and the pick is sent. The answer to a pick already carries the next round, which Take
 * stores in round_ while the old cards still move; OnMoveCardEnd then has Offer deal it. The
 * boosts live outside the window, so that loading anew sends the same ones.
 */
#include "features/evilwave/team/TeamRecruitment.h"

#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "features/evilwave/season/EvilWave.h"
#include "features/evilwave/team/SelectCards.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr const char* kRound = "evilWave.php?do=EnterSelect";
constexpr double kBetweenCards = 0.5;  // seconds
evilwave::Boosts state;
const AtSignOut kForget([] { state = {}; });

std::int64_t RerollCost() {
  return evilwave::Centre().ConsumePropInfos.ResetSelectCardNum;
}

}  // namespace

void TeamRecruitment::Init(evilwave::Boosts boosts) {
  state = boosts;
  OpenWindow<TeamRecruitment>();
}

void TeamRecruitment::OnLoad(Navigation&) {
  LoadAnew();
}

void TeamRecruitment::LoadAnew() {
  m_labCost->text = Common::FillByKey("evilwave.costs", {std::to_string(RerollCost())});
  Form form;
  if (state.extraChoice) form.Add("AddCardSelect", 1);
  if (state.strongerPool) form.Add("StrengThenCardGroup", 1);
  ShowRound(Act(this, kRound, form));
}

Task<> TeamRecruitment::ShowRound(Task<GameServer::Response> asked) {
  const auto answer = co_await asked;
  // Only a failure before the first round leaves the screen. A later one, such as a failed reroll,
  // keeps the round that is on show.
  if (!answer && !round_) co_return EvilWave::Return();  // there is nothing to choose from
  if (!answer) co_return;
  Take(answer.Data());
  Offer();
}

void TeamRecruitment::Take(const Json& round) {
  round_ = round;
  m_completePanel = round["curRoundEnd"].flag();
  m_choosePanel = !m_completePanel;
}

void TeamRecruitment::Offer() {
  m_labRounds->text = round_["curRound"].text() + "/" + round_["allRound"].text();
  const Json offer = round_["OptionalCardIds"];
  std::vector<std::string> ids = Text::Pieces(offer.isText() && !m_completePanel ? offer.text() : "", "_");
  // Ids beyond the number of slots are not dealt.
  const int dealt = static_cast<int>(std::min(ids.size(), m_animationCards.size()));
  for (int i = 0; auto& slot : m_animationCards) {
    slot->object().Show(i < dealt);
    // Centres the row around 0. With a spacing of 240, three cards stand at -240, 0 and 240, and
    // four at -360, -120, 120 and 360.
    slot->object().SetPosition({(static_cast<float>(2 * i + 1 - dealt) / 2) * *spacing, 0, 0});
    if (i < dealt)
      slot->Init(ids[static_cast<std::size_t>(i)], kBetweenCards * i, i);
    else
      slot->MoveCardEndpos({}, animationCard::kPlain);
    ++i;
  }
}

Task<> TeamRecruitment::OnSelectCard(animationCard::Pick pick) {
  const auto answer = co_await Act(this, "evilWave.php?do=SelectCard",
                                   {{"CardId", pick.first}, {"round", round_["curRound"].text()}});
  if (!answer) co_return;
  Take(answer.Data());
  // Offer is not called here, as it would replace the cards before they have moved. Each slot gets
  // the picked id, not just the one that was clicked.
  for (auto& slot : m_animationCards) slot->MoveCardEndpos(pick.first, pick.second);
}

void TeamRecruitment::OnClickSelectedCard() {
  const Json team = round_["SelectedCardIds"];
  // An empty array stands for a team without cards, because absent cards would make SelectCards
  // ask the server.
  SelectCards::Open({.type = evilwave::ContentType::SelectedNomal, .cards = team ? team : Json::Array()});
}

void TeamRecruitment::OnClickReRecruitment() {
  // The tokens are compared before anything is sent; exactly the cost is enough. The reroll
  // request carries its own flag and not the boosts.
  if (evilwave::Run().PropNum < RerollCost())
    evilwave::TellOfLack(*this);
  else
    ShowRound(Act(this, kRound, {{"ResetSelectCard", 1}}));
}

void TeamRecruitment::OnClickStart() {
  OpenWindow<EvilWaveMap>();
}

void TeamRecruitment::OnClickClose() {
  EvilWave::Return();
}
