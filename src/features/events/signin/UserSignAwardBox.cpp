/*
 * Shows the month's sign-in awards as a grid of twenty days and flags those the player has
 * reached. ShowSignAward fetches the rows itself and waits for the root window, while
 * OfferSignAward gets them from its caller. Both go through Open, which awaits the box and then
 * has Init build the cells. Init appends its cells, so it is meant to run once for each box.
 */
#include "features/events/signin/UserSignAwardBox.h"

#include "core/DebugLog.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"
#include "features/events/Offers.h"
#include "net/GameServer.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardKind.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using enum award::Type;

constexpr int kDaysInRow = 5;
constexpr float kPitch = 114.5f;

// The rows and the source are taken by value, since the coroutine goes on after its caller has
// returned.
Task<> Open(Session&, Json rows, std::string source, UILayer::ZOrder layer) {
  auto box = co_await UISystem::OpenBox<UserSignAwardBox>(std::string(UserSignAwardBox::kPath), layer);
  box->Init(rows, std::move(source));
}

Task<> FetchAndOpen(Session& player) {
  const auto answer = co_await GameServer::Request("activity.php?do=SigninAwardinfo");
  if (!answer) co_return;
  co_await Until([] { return UISystem::TopWindow() == UISystem::RootWindow(); });  // where the player is, too
  // Cleared only here, so a failed request leaves the flag set.
  UserData::Instance().hasNewSignAward = false;
  Open(player, answer.Data(), "Auto", UILayer::Layer_MessageBox_High);
}

// It may lie among the messages, which a logout leaves, and still wait behind one of them.
const AtSignOut kClose([] {
  auto* box = UISystem::FindMessageBox<UserSignAwardBox>();
  if (!box) return;
  box == UISystem::TopMessageBox() ? UISystem::DestroyMessageBox(box) : box->object().DestroyNow();
});

void Place(Object& head) {
  head.SetScale({0.95f, 0.95f, 1});
  head.SetPosition({0, 0, -1});
}

}  // namespace

void events::ShowSignAward() {
  FetchAndOpen(Session::Current());
}
void events::OfferSignAward(const Json& rows) {
  // The box opens later, so it gets its own copy of rows that the caller may still change.
  Open(Session::Current(), rows.clone(), "Activity", UILayer::Layer_MessageBox_Low);
}

void UserSignAwardBox::Init(const Json& rows, std::string source) {
  if (!rows) return DebugLog::Log("UserSignAward Data: null");
  DebugLog::Log("UserSignAward Data:" + rows.dump());
  m_strSource = std::move(source);
  m_strlabMonth->Format({Common::FillByKey(fmt::format("ui_month_{}", UserData::Now().month))});

  // Rows may come in any order and with gaps, so they are sorted by day first. Days outside 1 to
  // 20 are dropped, and of two rows for one day the later wins. A day without a row still gets a
  // cell with its number.
  Json byDay[kDays];
  for (const Json& row : rows) {
    const std::int64_t day = row["LoginTimes"].integer();
    if (day >= 1 && day <= kDays) byDay[day - 1] = row;
  }
  const int signedIn = UserData::Info() ? UserData::Info()->LoginTimes() : 0;
  for (int i = 0; i < kDays; ++i) {
    auto& cell = m_objCommonAwardPrefab->Create<UserSignAwardItem>(m_objGrid);
    m_objAwards.emplace_back(&cell);
    // Five days make a row, and rows go downwards. Day 8 has i = 7, so it lies in column 2 and row
    // 1, at x = 229 and y = -114.5.
    cell.object().SetPosition(
        {static_cast<float>(i % kDaysInRow) * kPitch, static_cast<float>(i / kDaysInRow) * -kPitch, -1});
    cell.m_labDay->text = i + 1;
    cell.Init(byDay[i]["AwardType"].text(), byDay[i]["AwardValue"].text());
    // With three sign-ins, days 1 and 2 get a still flag and day 3 a moving one. With none, no day
    // is flagged; with more than twenty, all are flagged and none moves.
    if (i + 1 < signedIn) cell.ShowFlag();
    if (i + 1 == signedIn) cell.SetAnimation();
  }
}

void UserSignAwardBox::OnClick() {
  UISystem::DestroyMessageBox(this);
}

// A day

void UserSignAwardItem::Init(const std::string& type, const std::string& value) {
  if (type == kCoins || type == kDiamonds || type == kTickets) {
    AwardKind::Find(type)->Draw(*m_objGoods, *m_texItem);
  } else if (type == kCard || type == kChips) {
    // Cards and chips both carry a card's ID as their value. Chips show the same head, drawn as a
    // fragment.
    CardObject* card = CardObject::Create(CardObject::Type::Head, &object());
    card->Init(CardDataBase::Instance().GetCardForID(value));
    card->showWait = false;
    card->isFragment = type == kChips;
    Place(card->object());
  } else if (type == kRune) {
    RuneObject* rune = RuneObject::Create(RuneObject::Type::Head, &object());
    rune->Init(RuneDataBase::Instance().GetRuneForID(value));
    Place(rune->object());
  } else if (type == kItem || type == kInoriStones) {
    m_texItem->Show();
    // Only an item's value names its picture; the stones use a fixed one.
    Common::LoadPropImg(type == kItem ? value : "00", m_texItem);
  }
}

void UserSignAwardItem::SetAnimation() {
  ShowFlag();
  m_objFlag->Play();
}
