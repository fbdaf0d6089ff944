/*
 * Lets the player recruit cards for tokens and reroll the offers for props. The window keeps the
 * section's block, draws the offers from it, and sends each choice with a form built from it. A
 * successful request changes the shared run's counters and then redraws everything, so prices are
 * compared with the tokens that are left. The offer item also serves the choice of a support card,
 * where it shows a plain button instead of a price.
 */
#include "features/evilwave/events/EvilWaveRecruitEvent.h"

#include "data/static/Names.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/HeldOfNeeded.h"

using evilwave::Run;

namespace {

constexpr std::string_view kMystical = "0", kOpen = "1", kRecruited = "2";  // an offer's "Status"

}  // namespace

void EvilWaveRecruitCardItem::Init(const Json& offer, Callback<> recruit) {
  take_ = std::move(recruit);
  const std::string status = offer["Status"].text();
  // For any other status the card stays empty and the item is drawn as a mystery, so the id is not
  // given away.
  ShowCard(status == kOpen || status == kRecruited ? evilwave::TeamCard(offer["CardId"].text())
                                                   : UserCardInfo());
  RecruitButton = status == kOpen;
  MysticalButton = status == kMystical;
  RecruitedIconObj = status == kRecruited;
  // The price of a card already recruited is shown plainly; the others are set against the tokens
  // in hand, which is why Init must run again after each payment.
  ConsAmountLabel->text =
      status == kRecruited ? offer["Price"].text() : PriceText(offer["Price"], Run().Tokens);
}

void EvilWaveRecruitCardItem::SupportSelectCard(const std::string& cardId, const std::string& skillNew,
                                                Callback<> select) {
  take_ = std::move(select);
  // Unlike a recruit, a support card comes with its own new skill, which the details then show
  // too.
  ShowCard(evilwave::TeamCard(cardId, skillNew));
  CoinObj = false;
  SelectButton = true;
}

void EvilWaveRecruitCardItem::ShowCard(UserCardInfo card) {
  // The card is kept for OnClickTip, which does nothing for a mystery because the card is empty.
  card_ = std::move(card);
  m_mystical = !card_;
  CardBgTexture->Show(!m_mystical);
  m_labName->text = card_ ? NameOfCard(card_.CardId()) : "";
  if (card_) Common::LoadCardImg(card_.CardId(), CardBgTexture);
}

void EvilWaveRecruitCardItem::OnClickTip() {
  if (card_) CardRuneDetailsWindow::ShowUserCard(card_);
}

void EvilWaveRecruitEvent::LoadAnew() {
  EvilWaveMap::ReturnAnew();
}

void EvilWaveRecruitEvent::Init(const Json& block) {
  TitleLabel->text = Run().LastBuildingName;
  const Json step = block["stepInfo"];
  // A block without offers leaves the window and the stored block as they were, apart from the
  // title.
  if (!step["RecruitInfo"]) return;
  m_SectionData = block;
  // The mere presence of the field tells that the offers have been rerolled; its value is not
  // read. The reroll is then no longer offered.
  Refreshed = step.has("ResetCardTimes");
  CanRefresh = !Refreshed;
  ResetCardTips->text =
      Common::FillByKey(Refreshed ? "EvilWave_Recruit_Refreshed" : "EvilWave_Recruit_Refresh");
  ResetCardPropNum->text = Common::FillByKey("evilwave.costs", {std::to_string(RerollCost())});
  FillGrid(ContentGrid, m_item, step["RecruitInfo"],
           [this](EvilWaveRecruitCardItem& item, const Json& offer, int index) {
             // Each item holds its own copy of the offer, since Recruit replaces the list in
             // m_SectionData while it still needs the old one.
             item.Init(offer, {this, [this, offer, index] { Recruit(offer, index); }});
           });
}

std::int64_t EvilWaveRecruitEvent::RerollCost() const {
  // The step's own price comes first; without one, the season's general price holds.
  return m_SectionData["stepInfo"]["ResetCardPropNum"].integer(
      evilwave::Centre().ConsumePropInfos.ResetCardPropNum);
}

Task<> EvilWaveRecruitEvent::Recruit(Json offer, int index) {
  // Read from the offer as it was when clicked. An open one brings its card into the team;
  // choosing one in another state costs its price but adds no card.
  const bool joins = offer["Status"].text() == kOpen;
  Form form = evilwave::StepForm(m_SectionData);
  form.Add("ChooseId", index);
  const auto answer =
      co_await Act(this, "evilWave.php?do=RecruitCards", form, [joins, price = offer["Price"].integer()] {
        Run().Tokens -= price;
        // A bool added as a number: 1 when the card joins, 0 otherwise.
        Run().SumCardCount += joins;
        Run().EnableCardCount += joins;
      });
  if (!answer) co_return;
  // Just the offers are exchanged, so the rest of the block, such as the reroll price, is kept. If
  // the answer has no offers, the old ones are drawn again with the new token count.
  if (const Json offers = answer["stepInfo"]["RecruitInfo"])
    m_SectionData["stepInfo"].set("RecruitInfo", offers);
  Init(m_SectionData);
  if (joins) (co_await UISystem::OpenBox<EvilWaveRecruitSuccess>())->Init(offer["CardId"].text());
}

Task<> EvilWaveRecruitEvent::OnClickRefresh() {
  // Fixed before the question, so that the price shown is the one deducted.
  const std::int64_t cost = RerollCost();
  if (!co_await PropConsumeBox::Ask(
          Common::FillByKey("EvilWave_Recruit_Refresh_Rules", {std::to_string(cost)}),
          {.prop = evilwave::kProp,
           .no = Common::FillByKey("EvilWave_Recruit_Refresh_Cancel"),
           .yes = Common::FillByKey("DailyTask_ConfirmReset")}))
    co_return;
  Form form = evilwave::StepForm(m_SectionData);
  // Rerolling uses the same request as recruiting; this field tells them apart, and the choice of
  // 0 is sent along with it.
  form.Add("resetCards", "1");
  form.Add("ChooseId", 0);
  const auto answer =
      co_await Act(this, "evilWave.php?do=RecruitCards", form, [cost] { Run().PropNum -= cost; });
  // Here the answer is a whole block and replaces the stored one, whereas Recruit merges its
  // answer in.
  if (answer) Init(answer.Data());
}

// Leaving sends an action for the step through the map, while CloseWindow goes back to the map
// without telling the server.
void EvilWaveRecruitEvent::OnClickLeave() {
  Form form = evilwave::StepForm();
  form.Add("ChooseId", 0);
  EvilWaveMap::Instance->DoActionOperation(form);
}

void EvilWaveRecruitEvent::CloseWindow() {
  EvilWaveMap::Return();
}

void EvilWaveRecruitSuccess::Init(const std::string& cardId) {
  CardName->text = Common::FillByKey("EvilWave_Recruit_Success_Tip", {NameOfCard(cardId)});
}
