/*
 * Runs the panel for the first purchase, from the hub's entrance to the claim. RequestWelfareData
 * is at the centre: it reads the state, sets the buttons, fills the awards and shows or hides the
 * entrance. It runs when the panel is made, on each opening, after a visit to the shop, and from
 * Refresh as long as nothing is known. The chest and its stars run beside this in two endless
 * loops, which share m_bBoxShaking.
 */
#include "features/welfare/FirstPayController.h"

#include <algorithm>

#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "net/Ask.h"
#include "net/Loading.h"
#include "platform/system/Time.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/navigation/ShortcutButtons.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/NamedAward.h"

using enum award::Type;

namespace {

// Amount and id are read from the same fields: one value is the id of a card or rune, but the
// number of coins or crystals.
NamedAward ReadWelfare(const Json& award) {
  return NamedAward(award, {.type = "AwardType WelfareType",
                            .amount = "AwardValue WelfareId",
                            .id = "AwardValue WelfareId",
                            .codes = {{1, kCard}, {2, kRune}, {4, kCoins}, {5, kDiamonds}},
                            .shown = {kCoins, kDiamonds, kTickets, kCard, kRune}});
}

}  // namespace

void FirstPayController::CreateIn(Object& place) {
  ResourceSystem::Load<Layout>("GUI/MainInterface/FirstPay")->Create(&place);
}
void FirstPayController::Open() {
  if (FirstPayController::current) FirstPayController::current->OnClickBtnFirstPay();
}

void FirstPayController::Refresh() {
  if (current && !current->known_) current->RequestWelfareData(Asker::Client);
}

void FirstPayController::Created() {
  current = this;
  // The closed state, from which OnClickBtnFirstPay starts its motions and to which CloseFirstPay
  // returns.
  m_objMask->SetAlpha(0);
  m_objContent->SetScale(0);
  m_objFirstPayPanel->Hide();
  PlayBox();
  Sparkle();
  RequestWelfareData(Asker::Client);
}

Task<bool> FirstPayController::RequestWelfareData(Asker asker) {
  m_bInLoading = true;
  const auto answer = co_await GameServer::Request("shop.php?do=GetWelfare", {}, asker);
  m_bInLoading = false;
  const Json welfares = answer.Data()["PayWelfare"];
  // known_ stays false here, so the next Refresh asks again.
  if (!welfares) co_return false;

  known_ = true;
  // If an entry has the id 1001, its "Get" and "Award" replace these two values. If none has, the
  // whole answer is taken as the award list of a purchase not yet made.
  Json awards = welfares;   // of the first purchase alone, or a list with that among others
  std::string state = "0";  // not bought; 1: bought, 2: received
  for (const Json& welfare : welfares) {
    if (welfare["Id"].text() != FirstPayID) continue;
    state = welfare["Get"].text();
    awards = welfare["Award"];
    break;
  }
  m_objBtnRecharge->Show(state == "0");
  m_objBtnRecieve->Show(state == "1");
  const auto isKnown = [](const Json& award) { return ReadWelfare(award).known(); };
  // A bought gift is offered whatever it holds, and a received one never. Before the purchase at
  // least one award must be of a kind that ReadWelfare knows.
  const bool offered = state == "1" || (state != "2" && std::ranges::any_of(awards, isKnown));
  if (MainInterface::Instace) MainInterface::Instace->ShowFirstPay(offered);
  if (offered) ShowAwards(awards);
  co_return offered;
}

void FirstPayController::ShowAwards(const Json& awards) {
  m_bigAward->Init(awards[0]);
  for (std::size_t i = 0; i < m_smallAwards.size(); ++i) {
    // The first award has the big place, so the small ones start at index 1: four awards fill the
    // big place and three small ones, and the rest are hidden.
    const Json award = awards[i + 1];
    m_smallAwards[i]->object().Show(static_cast<bool>(award));
    m_smallAwards[i]->Init(award);
  }
  m_gridSmall->Reposition();
}

Task<> FirstPayController::OnClickBtnFirstPay() {
  // The flag is set by requests made in the background too, so a touch during one of them does
  // nothing.
  if (m_bInLoading) co_return;
  // Taken before the request, to be compared with what is there after it.
  const Ref<Object> guide = UISystem::Dialogue();
  {
    // The braces end the loading display before the panel opens; it ends as well when the request
    // brings nothing.
    Loading loading(this);
    if (!co_await RequestWelfareData(Asker::Player)) co_return;
  }
  if (UISystem::Dialogue() != guide) co_return;  // one has begun, and points at what this would cover
  m_objFirstPayPanel->Show();
  object().GetAbove<UIWindow>()->closesPanel = {this, &FirstPayController::CloseFirstPay};
  Tween::Alpha(m_objMask, 0.75f, 0.2);
  Tween::Scale(m_objContent, 1, 0.2);
}

Task<> FirstPayController::CloseFirstPay() {
  object().GetAbove<UIWindow>()->closesPanel = {};
  Tween::Alpha(m_objMask, 0, 0.2);
  // The panel is hidden only after this has ended, or the shrinking would not be seen.
  co_await Tween::Scale(m_objContent, 0, 0.2);
  m_objFirstPayPanel->Hide();
}

Task<> FirstPayController::OnClickBtnRecharge() {
  ButtonCharge::OpenShop();
  co_await OnTop(this);
  RequestWelfareData(Asker::Client);  // the award may be due now
}

void AddWelfareBonuses(const Json& data) {
  // The index is the award's type: type 4 with value 500 becomes "Coins_500". Type 0 and types
  // past the end are skipped, and a negative one turns into a huge index and is skipped too.
  constexpr std::array<std::string_view, 6> kKinds{"", "Card", "Rune", "Ticket", "Coins", "Cash"};
  for (const Json& award : data.has("Award") ? data["Award"] : Json::Array({data})) {
    const auto kind = static_cast<std::size_t>(award["AwardType"].integer());
    if (kind > 0 && kind < kKinds.size())
      BonusShow::AddBonus(fmt::format("{}_{}", kKinds[kind], award["AwardValue"].text()));
  }
}

Task<> FirstPayController::OnClickBtnRecieve() {
  const auto answer = co_await Act(this, "shop.php?do=RecieveAward", {{"type", 1}, {"id", FirstPayID}},
                                   [](const auto& told) { AddWelfareBonuses(told.Data()); });
  if (!answer || !answer.Data()) co_return;
  m_objBtnRecieve->Hide();
  // Waits until BonusShow calls back, so the panel closes after the awards have been seen, and the
  // entrance goes last.
  co_await Reply<int>([](Callback<int> shown) { BonusShow::Show(std::move(shown)); });
  co_await CloseFirstPay();
  if (MainInterface::Instace) MainInterface::Instace->ShowFirstPay(false);
}

// The chest. Its motions stand still while the panel is closed.

Task<> FirstPayController::PlayBox() {
  const double move = m_bBoxCoverMoveTime;
  co_await Seconds(Random::Real(0, 3));
  for (;;) {
    m_tweenBox->Reset();
    // Sparkle plays no star while this is set.
    m_bBoxShaking = true;
    co_await m_tweenBox->Play();
    m_bBoxShaking = false;
    co_await Seconds(0.1);
    Tween::Rotation(m_objBoxCover, {}, move).ease(Ease::InOutQuad);
    co_await Tween::Alpha(m_objLight, 1, move).ease(Ease::InOutQuad);
    Tween::Alpha(m_objLight, 0.6f, 0.6).style(TweenStyle::BackAndForth);
    co_await Seconds(Random::Real(3, 6));
    Tween::Rotation(m_objBoxCover, m_vecBoxCoverClose, move).ease(Ease::InOutQuad);
    Tween::Alpha(m_objLight, 0, move).ease(Ease::InOutQuad);
    // With a move of 0.6 this waits 1.8 to 2.6 seconds, so the cover has closed before the next
    // shaking starts.
    co_await Seconds(Random::Real(3 * move, 2.6));
  }
}

Task<> FirstPayController::Sparkle() {
  for (;;) {
    co_await Seconds(Random::Real(0.3, 2.5));
    if (!m_bBoxShaking && !m_stars.empty())
      m_stars[static_cast<std::size_t>(Random::Whole(0, static_cast<int>(m_stars.size())))]->Play();
  }
}

// An award

void WelfareAward::Init(const Json& award) {
  const NamedAward shown = ReadWelfare(award);
  shown.Draw(*m_reward);
  // Cards and runes are named without a number, and so is an award of an unknown kind.
  const bool counted = shown.known() && shown.type != kCard && shown.type != kRune;
  m_labName->text = counted ? fmt::format("{} x{}", shown.name, shown.count) : shown.name;
}
