/*
 * Carries out the choices of a scene that need more than a plain action. GetEventHandle picks the
 * handle by the step's name, and DoHandle stores the window, the form and the block before it
 * calls Begin. Meditation and rest first open a card selection, whose confirmation starts the
 * request; the next map needs no card and goes to EvilWaveMap at once. After a success the
 * counters are booked locally and the scene's buttons are built again.
 */
#include "features/evilwave/events/Handles.h"

#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/events/EvilWaveSelectEvent.h"
#include "features/evilwave/events/EvilWaveSkillMeditate.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "features/evilwave/team/SelectCards.h"
#include "net/Ask.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"
#include "ui/kit/navigation/OpenWindow.h"

using evilwave::Centre;
using evilwave::ContentType;
using evilwave::Run;

namespace {

// Washes the skill of one card. Each meditation makes the next one dearer.
class EvilWaveMeditateEventHandle : public EvilWaveEventHandleBase {
  void Begin() override {
    SelectCards::Open({.type = ContentType::Meditate,
                       .cost = needCons(),
                       .OnConfirm = {this, &EvilWaveMeditateEventHandle::WashSkill}});
  }

  std::int64_t needCons() const { return m_sectionData["stepInfo"]["NeedCoins"].integer(); }

  // Works on a copy, so m_choice stays as it was and can serve for the next card and for the undo
  // form.
  Form WashForm(const UserCardInfo& card, bool mindful) const {
    Form form = m_choice;
    form.Add("StrengByProp", mindful ? "1" : "0");
    form.Add("UserCardId", card.UserCardId());
    return form;
  }

  Task<> WashSkill(Ref<SelectCards> box, std::vector<UserCardInfo> cards) {
    if (cards.empty()) co_return;
    const bool mindful = box->isMindfulMeditation();
    // Both amounts are fixed before the request, because the step's price is raised further down.
    // Props are charged for a mindful meditation only, on top of the tokens.
    const std::int64_t tokens = needCons(), props = mindful ? Centre().ConsumePropInfos.WashSkillPropNum : 0;
    const auto answer =
        co_await Act(box, "evilWave.php?do=WashCardSkill", WashForm(cards[0], mindful), [tokens, props] {
          Run().Tokens -= tokens;
          Run().PropNum -= props;
        });
    if (!answer) co_return;

    Json step = m_sectionData["stepInfo"];
    // The second part of StepValue is the rise in price: with "1_20" a price of 50 becomes 70. If
    // that part is missing or not a whole number, the price stays at 50.
    const auto values = Text::Split(step["StepValue"].text(), "_");
    step.set("NeedCoins",
             std::to_string(tokens + (values.size() > 1 ? Text::Whole(values[1]).value_or(0) : 0)));
    m_sendlayer->ReInitButton();
    // The box may have been closed during the wait.
    if (box) box->Confirm();

    const std::string oldSkill = answer["oldSkill"].text();
    // The undo goes to the same address as the meditation, told apart by OldCardSkill, and never
    // asks for props.
    Form undo = WashForm(cards[0], false);
    undo.Add("OldCardSkill", oldSkill);
    OpenWindow(&EvilWaveSkillMeditate::Init, undo, cards[0], oldSkill, answer["newSkill"].text());
  }
};

// Makes one tired card usable again.
class EvilWaveRevertEventHandle : public EvilWaveEventHandleBase {
  static constexpr double kBetweenRequests = 0.5;  // seconds

  void Begin() override {
    SelectCards::Open({.type = ContentType::RevertConfirm,
                       .cost = Centre().CurrentSectionData.StepInfo.NeedCoins,
                       .OnConfirm = {this, &EvilWaveRevertEventHandle::Revert}});
  }

  Task<> Revert(Ref<SelectCards> box, std::vector<UserCardInfo> cards) {
    // After a request at 10.0 a tap at 10.3 is dropped, and one at 10.5 passes. The time is noted
    // before the wait, so a quick double tap sends one request.
    if (cards.empty() || Time::Now() - lastReqTime < kBetweenRequests) co_return;
    lastReqTime = Time::Now();
    Form form = m_choice;
    form.Add("UserCardId", cards[0].UserCardId());
    const auto answer =
        co_await Act(box, "evilWave.php?do=ChangeUserCardStatus", form, [](const auto& rested) {
          auto& run = Run();
          // One more card is usable, but never more than the team has: 3 of 5 becomes 4, while 5
          // of 5 stays 5.
          run.EnableCardCount =
              std::max<std::int64_t>(std::min<std::int64_t>(run.EnableCardCount + 1, run.SumCardCount), 0);
          // The tokens must go first, since the next call replaces the block from which this price
          // is read.
          run.Tokens -= Centre().CurrentSectionData.StepInfo.NeedCoins;
          Centre().CurrentSectionData.InitFromJsonData(
              rested["stepInfo"]);  // a whole block, despite its name
        });
    if (!answer) co_return;
    if (box) box->Confirm();
    m_sendlayer->ReInitButton();
    (co_await UISystem::OpenBox<RevertTipBox>())->Init(cards[0].CardId());
  }

  // Lets the first request pass even at time 0.
  double lastReqTime = -kBetweenRequests;
};

class EvilWaveNextMapEventHandle : public EvilWaveEventHandleBase {
  void Begin() override { EvilWaveMap::Instance->GoToNextMap(m_choice); }
};

}  // namespace

// The name must match exactly. Null tells the window to send the choice as a plain action.
std::unique_ptr<EvilWaveEventHandleBase> EvilWaveEventHandleBase::GetEventHandle(std::string_view nextStep) {
  if (nextStep == step_meditate) return std::make_unique<EvilWaveMeditateEventHandle>();
  if (nextStep == step_revert) return std::make_unique<EvilWaveRevertEventHandle>();
  if (nextStep == step_nextMap) return std::make_unique<EvilWaveNextMapEventHandle>();
  return nullptr;
}

void EvilWaveEventHandleBase::DoHandle(EvilWaveSelectEvent& sendlayer, Form choice, Json sectionData) {
  m_sendlayer = &sendlayer;
  m_choice = std::move(choice);
  m_sectionData = std::move(sectionData);
  Begin();
}
