/*
 * Collects cards to decompose, sends them off and shows what they gave. The picks live in
 * m_CardData, which the card chooser also gets, and DynamisAddCards redraws them after each
 * change. The day's allowance and the milestones live in DecInfo, which NetDecCards fetches and
 * ShowInfo draws. An empty DecInfo means that the allowance is not known, and no card can be
 * chosen until it is.
 */
#include "features/exchange/cards/CardDecompose.h"

#include "data/player/UserData.h"
#include "features/exchange/cards/FragResult.h"
#include "features/growth/Offers.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/TakeAwards.h"

void DecomposeMilestone::Show(const exchange::Milestone& milestone, std::int64_t decomposed) {
  num->text = milestone.count;
  gemNUm->text = milestone.gems;
  SuipianNum->text = milestone.chips;
  // Meeting the count exactly is enough: with a milestone at 50, the fiftieth card reaches it.
  const bool reached = decomposed >= milestone.count;
  check = !reached;
  checkreach = reached;
  Mask = reached;
}

void CardDecompose::Init() {
  // Both rules must be set before DynamisAddCards, which drops refused picks. The first decides
  // whether a card is listed at all, the second gives the reason why a listed one cannot be taken.
  m_CardData.m_IsCanShowCallback = [](const std::string& id, bool) {
    return exchange::IsListedToDecompose(id);
  };
  m_CardData.refusal = [](const std::string& id) {
    return exchange::IsDecomposable(id) ? growth::RefuseLocked(id) : "exchange.notDecomposable";
  };
  m_CardData.m_strIDs.clear();
  DynamisAddCards();
  ShowInfo();
  NetDecCards();
}

Task<> CardDecompose::NetDecCards() {
  const auto answer = co_await Ask(this, "cardchip.php?do=GetDecInfo");
  if (!answer) co_return;
  DecInfo = answer.Body;
  ShowInfo();
}

void CardDecompose::ShowInfo() {
  const std::int64_t decomposed = DecInfo["info"]["decNum"].integer();
  m_pobjDecoNum->text = DecInfo["info"]["decNum"].text();
  m_pobjReminNum->text =
      DecInfo ? Common::FillByKey("UI_FragDecompose_ReminNum") + DecInfo["info"]["DayDec"].text() : "";

  const std::vector<exchange::Milestone> milestones = exchange::Milestones(DecInfo["award"]);
  std::int64_t goal = 0;
  for (std::size_t i = 0; i < Items.size(); ++i) {
    Items.at(i)->object().Show(i < milestones.size());
    if (i >= milestones.size()) continue;
    Items.at(i)->Show(milestones[i], decomposed);
    // After the loop this is the count of the last milestone shown, which is the full length of
    // the bar. With a goal of 120, 30 cards fill a quarter; more than 120 stay at full, and
    // without milestones the bar is empty.
    goal = milestones[i].count;
  }
  m_bar->fill =
      goal > 0 ? std::clamp(static_cast<float>(decomposed) / static_cast<float>(goal), 0.f, 1.f) : 0;
}

void CardDecompose::DynamisAddCards() {
  // Refused picks go first, so that the grid and both counts agree with what OnDecompose will
  // send.
  m_CardData.DropRefused();
  Json ids = Json::Array();
  for (const std::string& id : m_CardData.m_strIDs) ids.push(id);
  m_DynamisObj_Card->Refill(ids, &PreyCardRune::Init);
  m_pobjHasSelect->text = fmt::format("{} {}", Common::FillByKey("UI_FragDecompose_HasSelect"), ids.size());
  m_pobjCanGetNum->text = std::to_string(ids.size());
}

Task<> CardDecompose::OnClickSelectCard() {
  // An allowance that is missing is asked for again here; if that fails too, the chooser stays
  // closed.
  if (!DecInfo) co_await NetDecCards();
  if (!DecInfo) co_return;
  if (leftToday() < 1) {
    AlphaBox::Tell("UI_FragDecompose_kxzdwl");
    co_return;
  }
  // The limit is the smaller of today's allowance and ten, and the tip names the one that binds:
  // 25 left allow 10 with the tip for one go, 6 left allow 6 with the tip for the day. Exactly 10
  // left also use the day's tip.
  SelectBase::Open(m_CardData, SelectBase::InterfaceType::eCardMaterial,
                   {.maxSelect = static_cast<int>(std::min(leftToday(), kMostAtOnce)),
                    .maxSelectTips = leftToday() > kMostAtOnce ? "UI_FragDecompose_kxzdsx"
                                                               : "UI_FragDecompose_kxzdsxcgkfj"});
}

void CardDecompose::OnRemoveCard(const std::string& id) {
  std::erase(m_CardData.m_strIDs, id);
  DynamisAddCards();
}

Task<> CardDecompose::OnDecompose() {
  if (m_CardData.m_strIDs.empty()) {
    AlphaBox::Tell("Decnotarget");
    co_return;
  }
  // One precious card is enough for the question, which is asked once for the whole lot.
  if (std::ranges::any_of(m_CardData.m_strIDs, exchange::IsPreciousToDecompose) &&
      !co_await AgreeCancelBox::Ask("COLOR5decomposeTips"))
    co_return;
  // The picks are checked again, as a card may have become refused since it was picked or while
  // the question was open. That can leave none, hence the second test for emptiness.
  DynamisAddCards();
  const exchange::Ids picked = m_CardData.m_strIDs;
  if (picked.empty()) co_return;
  const auto answer = co_await Act(this, "cardchip.php?do=DecCards",
                                   {{"UserCardIds", Text::Join(picked, "_")}}, [] { FetchAwards(); });
  if (!answer) {
    // After a failure the picks stay, so the player can try again.
    UserData::RequestUserInfo();
    co_return;
  }
  m_CardData.m_strIDs.clear();
  DynamisAddCards();
  OpenWindow(&FragResult::Init, answer.Body["info"]);
  DecInfo = {};  // fewer are left today: who chooses asks again when this look fails
  NetDecCards();
}

void CardDecompose::OnExplain() {
  rulsInfo->Show();
  // While the rules are open, the window's closing hook leads to OnIntroduce, which hides them.
  // OnIntroduce has to empty the hook again, or it would still point at the hidden panel.
  object().GetAbove<UIWindow>()->closesPanel = {this, &CardDecompose::OnIntroduce};
}

void CardDecompose::OnIntroduce() {
  rulsInfo->Hide();
  object().GetAbove<UIWindow>()->closesPanel = {};
}
