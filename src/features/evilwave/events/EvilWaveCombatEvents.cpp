/*
 * Runs a step that is a fight: it shows both line-ups, lets the player fill slots from the team,
 * call a support card for props, and start the battle. Init draws the whole window from one block
 * and runs again with the answer to each support request, so the server's latest step decides what
 * is seen. A chosen team lives in the window until the fight sends its ids. After a victory
 * control goes back to the map, which may lead straight into the next step.
 */
#include "features/evilwave/events/EvilWaveCombatEvents.h"

#include "battle/Battle.h"
#include "core/framework/FlagText.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/events/EvilWaveRecruitEvent.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "features/evilwave/team/SelectCards.h"
#include "net/Ask.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/lists/FillGrid.h"

using evilwave::Run;

namespace {

// Keeps a number from the server from creating an unreasonable amount of slots.
constexpr std::int64_t kMostSlots = 60;

// "23_15_104": the card, its level and its new skill.
UserCardInfo CardOf(const std::string& text) {
  std::vector<std::string> parts = Text::Split(text, "_");
  // Makes sure that all three parts exist: "23" alone becomes a card with an empty level and no
  // new skill. Just level "15" counts as evolved.
  parts.resize(3);
  return UserCardInfo(UserCardInfo::Values{.userCardId = "0",
                                           .baseCardId = parts[0],
                                           .level = Text::IntOr(parts[1]),
                                           .isEvolution = parts[1] == "15",
                                           .newSkill = parts[2]});
}

// The ids of these cards in their order, each once.
std::vector<std::string> IdsOf(const std::vector<UserCardInfo>& cards) {
  std::vector<std::string> ids;
  for (const UserCardInfo& card : cards) {
    // Keeps the first place of an id, so 7, 9, 7 gives 7, 9. The search is linear, which is enough
    // for a team limited to 60 slots.
    if (std::ranges::count(ids, card.UserCardId()) == 0) ids.push_back(card.UserCardId());
  }
  return ids;
}

}  // namespace

void EvilWaveCombatCardSocket::Init(const UserCardInfo& card, bool showSkill) {
  BackObj = !card;
  CardSocketObj->object().Show(!BackObj);
  if (card) CardSocketObj->Init(card, showSkill, false);
}

void EvilWaveCombatCardSocket::OnClickSocket() {
  // An empty place opens the selection for the whole team, not for this one slot.
  if (BackObj)
    object().GetAbove<EvilWaveCombatEvents>()->OnClickSelectCards();
  else
    CardSocketObj->OnClickDetail();
}

void EvilWaveCombatEvents::LoadAnew() {
  EvilWaveMap::ReturnAnew();
}

void EvilWaveCombatEvents::Init(const Json& block) {
  const Json step = block["stepInfo"];
  TitleLabel->text = evilwave::Centre().CurrentSectionData.StepInfo.StepName;
  ShowSupport(step);
  ShowSide(*Def_CardGrid, *Def_CardCout, step["DefCards"], false);
  // Must come after ShowSupport, which sets both flags from this step. With support called and
  // chosen, the last card of the player's side is marked as the support card.
  ShowSide(*My_CardGrid, *My_CardCount, step["AtkCards"], isAddCardTimes && isSelectAddCard);

  const std::int64_t least = step["minAtkCardsNum"].integer(), most = step["maxAtkCardsNum"].integer();
  minSelectCount = static_cast<int>(std::clamp<std::int64_t>(least, 0, kMostSlots));
  if (most < least) return Log::Error("后台返回的最小数量大于最大数量");
  slots_ = static_cast<int>(std::clamp<std::int64_t>(most, 0, kMostSlots));
  // A new state of the step empties the slots, so the player picks the team again after support
  // has arrived.
  team_.clear();
  ShowSlots();
}

void EvilWaveCombatEvents::ShowSupport(const Json& step) {
  propNum = step["AddCardsPropNum"].integer();
  ConsumePropNumLabel->text = Common::FillByKey("evilwave.costs", {std::to_string(propNum)});
  SupportBtn = FlagText(step["AddCards"]) == "True";
  // These three are carried over from earlier blocks: a step that leaves a field out does not undo
  // what an earlier one said.
  if (step.has("ExtraCards")) selectCardDate = step["ExtraCards"];
  isAddCardTimes |= step.has("AddCardTimes");
  isSelectAddCard |= step["SelectAddCard"].text() == "1";
  // "0" means that support is paid for but not yet picked, so the choice opens by itself, also
  // when the player comes back to the step later.
  if (step["SelectAddCard"].text() == "0") OnCanSelectCard();
  // The index follows the order of the SupportBtnState objects: 1 while support has not been
  // called, 0 once a card is chosen, 2 while the choice is still open.
  const std::size_t state = !isAddCardTimes ? 1 : isSelectAddCard ? 0 : 2;
  for (std::size_t i = 0; i < SupportBtnState.size(); ++i) SupportBtnState[i]->Show(i == state);
}

void EvilWaveCombatEvents::ShowSide(Grid& grid, Label& count, const Json& cards, bool lastSupports) {
  count.text = fmt::format("{}/12", cards.size());
  FillGrid(&grid, m_socket, cards, [&](EvilWaveCombatCardSocket& socket, const Json& card, int index) {
    socket.Init(CardOf(card.text()), true);
    socket.IsSupportCard = lastSupports && std::cmp_equal(index + 1, cards.size());
  });
}

void EvilWaveCombatEvents::ShowSlots() {
  std::vector<UserCardInfo> slots = team_;
  // Pads the team with empty cards: 3 chosen for 5 slots leave the last two empty and clickable.
  slots.resize(static_cast<std::size_t>(slots_));
  FillGrid(My_Select_CardGrid, m_socket, slots,
           [this](EvilWaveCombatCardSocket& socket, const UserCardInfo& card, int index) {
             socket.Init(card, false);
             // The first places up to the minimum are marked, whether filled or not; with a
             // minimum of 2 these are the places 0 and 1.
             socket.TipObject = index < minSelectCount;
           });
  EnableCombatButtonBg = ready();
  UnableCombatButtonBg = !ready();
}

void EvilWaveCombatEvents::OnClickSelectCards() {
  SelectCards::Open({.type = evilwave::ContentType::FightSelect,
                     .MinSelectedCount = 0,
                     .MaxSelectedCount = slots_,
                     .chosen = IdsOf(team_),
                     .OnConfirm = {this, [this](Ref<SelectCards> box, std::vector<UserCardInfo> cards) {
                                     box->Confirm();
                                     team_ = std::move(cards);
                                     ShowSlots();
                                   }}});
}

Task<> EvilWaveCombatEvents::OnClickSupport() {
  // Taken before the waits, so that the price the player agreed to is also the one compared and
  // deducted, even if Init sets another meanwhile.
  const std::int64_t cost = propNum;
  if (!co_await PropConsumeBox::Ask(Common::FillByKey("EvilWave_Recruit_SupportTips", {std::to_string(cost)}),
                                    {.prop = evilwave::kProp,
                                     .no = Common::FillByKey("EvilWave_Recruit_Refresh_Cancel"),
                                     .yes = Common::FillByKey("EvilWave_Recruit_Refresh_Ok")}))
    co_return;
  // Checked after the question, so a player short of props sees the price first and is then
  // offered the shop.
  if (Run().PropNum < cost) co_return co_await evilwave::TellOfLack(*this);
  const auto answer = co_await Act(this, "evilWave.php?do=AddFightCards", evilwave::StepForm(),
                                   [cost] { Run().PropNum -= cost; });
  // The answer is a complete block, which brings the new line-up and the cards to choose from.
  if (answer) Init(answer.Data());
}

Task<> EvilWaveCombatEvents::OnCanSelectCard() {
  if (selectCardDate) (co_await UISystem::OpenBox<EvilWaveSelectSupportCard>())->init(selectCardDate);
}

Task<> EvilWaveCombatEvents::OnClickFight() {
  // With a minimum of 0 an empty team may fight as well.
  if (!ready()) co_return co_await AlphaBox::Tell("EvilWave_Combat_NoCard_Tip");
  // The ids of the team are sent in slot order, joined as in "12_40_7".
  const auto [won, result] =
      co_await battle::Fight(&BattleGroundBase::StartEvilWaveBattle, Text::Join(IdsOf(team_), "_"));
  // After a defeat or a fight that did not take place, the window stays open with its team.
  if (!won) co_return;
  // Anything other than "true" in any case, also a missing field, means that the step is finished.
  const bool goesOn = Text::Lower(result["extraEvIlAcation"].text()) == "true";
  if (!goesOn) EvilWaveMap::Instance->SetUpdate(false);
  EvilWaveMap::Return();
  if (!goesOn) co_return;
  const auto& block = evilwave::Centre().CurrentSectionData;
  EvilWaveMap::Instance->SetUpdate(false);  // cards have tired, also if the next step is left undone
  // Clicks the section the player is standing on, so that its next step opens without the player
  // having to find it on the map.
  EvilWaveMap::Instance->ClickSection(block.X, block.Y);
}

void EvilWaveCombatEvents::OnClickClose() {
  EvilWaveMap::Return();
}

void EvilWaveSelectSupportCard::init(const Json& cards) {
  FillGrid(m_gridCards, m_item, cards, [this](EvilWaveRecruitCardItem& item, const Json& card, int position) {
    // The server is told the position in the list, not the card's id, so the grid has to keep the
    // order in which the cards came.
    item.SupportSelectCard(card["CardID"].text(), card["SkillNew"].text(),
                           {this, [this, position] { SendSelectCard(position); }});
  });
}

Task<> EvilWaveSelectSupportCard::SendSelectCard(int position) {
  Form form = evilwave::StepForm();
  form.Add("SelectCardId", position);
  // The line-up learns of the pick also when this box has been closed meanwhile.
  const auto answer = co_await Act(this, "evilWave.php?do=SelectFightCards", form, [](const auto& picked) {
    // The window of the fight may be gone by now; then there is nothing to draw.
    if (auto* combat = UISystem::FindWindow<EvilWaveCombatEvents>()) combat->Init(picked.Data());
  });
  // After a failed request the box stays, and the player can choose again.
  if (answer) Confirm();
}

void EvilWaveSelectSupportCard::OnRule() {
  CommonRole::Show(5);
}
