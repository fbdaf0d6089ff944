/*
 * Runs the meditation page: it asks a master for finds, puts them into slots and settles them in a
 * deal. The server's answers drive the masters, the slots and the coins. While a guide has paused
 * the page, the same clicks put made-up records through the same drawing code and send no request.
 * m_n32AwardItemCnt is the next free slot, and acted_ tells Frame whether made-up finds must be
 * cleared once the pause ends.
 */
#include "features/exchange/runes/MuseMainInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/exchange/runes/RuneExchange.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"

namespace {

void TakeCoins(const GameServer::Response& answer) {
  UserInfo& player = *UserData::Info();
  // An answer without coins leaves the balance as it is.
  player.SetCoins(answer["Coins"].integer(player.Coins()));
}

Json Item(MuseItem::Type type, int value) {
  return Json::Object({{"Type", static_cast<int>(type)}, {"Value", value}, {"Num", 1}});
}

// What a meditation finds while a guide has it acted.
Json ActedJunk() {
  return Item(MuseItem::kJunk, 1);
}
Json ActedRune() {
  return Item(MuseItem::kRune, 3);
}
// Added only to the balance in the made-up deal, so the result shows a gain of 1200 while the
// player's coins stay the same.
constexpr int kActedCoins = 1200;

}  // namespace

void MuseMainInterface::Init() {
  m_objSwitch->object().Show(UserData::Info()->isCardUser());
  RequestInfo();
}

void MuseMainInterface::Refresh() {
  // The flag is taken and reset in one step, so one trip to the second window causes one request.
  if (std::exchange(stale_, false)) RequestInfo();
}

// Clears away what a skipped guide has acted. Between two steps of a guide the pause ends, too, but for less
// than a frame.
void MuseMainInterface::Frame() {
  // m_bStop is tested first, so that acted_ keeps its count for as long as the pause lasts.
  if (m_bStop || std::exchange(acted_, 0) == 0) return;
  ClearSlots();
  RequestInfo();
}

Task<> MuseMainInterface::RequestInfo() {
  const auto answer = co_await Ask(this, "meditation.php?do=Info");
  if (!answer) co_return Leave();
  TakeCoins(answer);
  ShowMasters(answer["NpcList"]);
  // AddItem appends at the counter, so without clearing first a repeated request would list the
  // same finds again.
  ClearSlots();
  for (const Json item : answer["AwardList"]) AddItem(item);
  GuideSystem::OnEvent(GuideEvent::EnterMuse, this);
}

void MuseMainInterface::ShowMasters(const Json& available) {
  // Masters are numbered from 1 by the server and from 0 here. With 1 and 3 available, index 2
  // ends up chosen. With none available the earlier choice stays, at first -1, which highlights
  // nobody.
  int highest = m_n32SelectNpcIndex, index = 0;
  for (const auto& master : m_masters) {
    bool there = false;
    for (const Json number : available) there = there || number.integer() == index + 1;
    master->m_objNpc = !there;
    master->m_objNpc1 = there;
    if (there) highest = index;
    ++index;
  }
  Select(highest);
}

void MuseMainInterface::ChangeSelect(int index) {
  // A player can choose only a master who is there. Select itself does not check, which lets the
  // guide's steps highlight one freely.
  if (m_masters.at(static_cast<std::size_t>(index))->m_objNpc1) Select(index);
}

void MuseMainInterface::Select(int index) {
  m_n32SelectNpcIndex = index;
  int each = 0;
  for (const auto& master : m_masters) master->Highlight = each++ == index;
}

void MuseMainInterface::AddItem(const Json& record) {
  const MuseItem item(record);
  if (m_n32AwardItemCnt < m_objPieces.size()) m_objPieces.at(m_n32AwardItemCnt)->Init(item);
  // Counts a find even when no slot is left to draw it, so the deal button and the end of a series
  // still follow what was won.
  ++m_n32AwardItemCnt;
  m_btnDeal->interactable = true;
  if (item.type == MuseItem::kFragment) GuideSystem::OnEvent(GuideEvent::GetPiece, this);
}

void MuseMainInterface::ClearSlots() {
  m_n32AwardItemCnt = 0;
  m_btnDeal->interactable = false;
  for (const auto& slot : m_objPieces) slot->Clear();
}

Task<> MuseMainInterface::OnClickMuse() {
  const Once once(this, "muse");
  GuideSystem::OnEvent(GuideEvent::GetMuseResult, this);
  // Read after the guide event, so a pause that the event brings about already applies to this
  // click.
  if (m_bStop) co_return ActMeditation();

  // Read once, so unticking the box during a series does not stop it.
  const bool repeats = m_objSwitch->checked && UserData::Info()->isCardUser();
  const Loading series(this);
  do {
    const auto answer =
        co_await Act(this, "meditation.php?do=Npc", {{"NpcId", m_n32SelectNpcIndex + 1}}, TakeCoins);
    if (!answer) co_return;
    // This also picks the highest master present, and the next round of a series goes to that one.
    // With four of ten slots filled, a series makes at most six requests.
    ShowMasters(answer["NpcList"]);
    AddItem(answer["AwardItem"]);
  } while (repeats && m_n32AwardItemCnt < m_objPieces.size());
}

// The first click finds junk, the second a rune and the second master. Further clicks add nothing.
void MuseMainInterface::ActMeditation() {
  ++acted_;
  if (acted_ == 1) AddItem(ActedJunk());
  if (acted_ != 2) return;
  AddItem(ActedRune());
  Select(1);
}

Task<> MuseMainInterface::OnClickHandle() {
  GuideSystem::OnEvent(GuideEvent::ClickButtonMuseHandle, this);
  // Taken before the request, because TakeCoins overwrites the balance and the result box needs
  // the old one to show the gain.
  const std::int64_t coins = UserData::Info()->Coins();
  if (m_bStop) {
    ShowDeal(Json::Object({{"Coins", coins + kActedCoins},
                           {"Sells", Json::Array({ActedJunk()})},
                           {"Rewards", Json::Array({ActedRune()})}}),
             coins);
    Select(0);
    // Without this reset, Frame would clear the slots and ask the server again when the pause
    // ends.
    acted_ = 0;
    co_return ClearSlots();
  }
  if (m_n32AwardItemCnt == 0) co_return;
  const auto answer = co_await Act(this, "meditation.php?do=Deal", {}, [](const auto& deal) {
    TakeCoins(deal);
    UserData::RequestUserRunes();
  });
  if (!answer) co_return;
  // Not awaited, so the slots are cleared and reloaded without waiting for the player to close the
  // box.
  ShowDeal(answer.Data(), coins);
  ClearSlots();
  RequestInfo();
}

// The deal is taken by value because the coroutine outlives its caller's answer while the box is
// open.
Task<> MuseMainInterface::ShowDeal(Json deal, std::int64_t coinsBefore) {
  const auto box = co_await UISystem::OpenBox<ShowHandleRusult>();
  box->Init(deal, coinsBefore);
  co_await box->Result();
  GuideSystem::OnEvent(GuideEvent::ClickMuseHandleResult, this);
}

void MuseMainInterface::OnClickExchange() {
  if (m_bStop) return;
  // A new window is made only if none is open under the second path, and then this page is marked
  // to reload on its next Refresh. Otherwise the page uses the window it lies in.
  stale_ = !UISystem::HasWindow(RuneExchange::kExchangePath);
  auto* window = stale_ ? UISystem::CreateWindow<RuneExchange>(RuneExchange::kExchangePath)
                        : object().GetAbove<RuneExchange>();
  if (window) window->OnClickExchange();
}
