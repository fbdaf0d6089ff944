/*
 * Shows the entry window for the two tournaments and carries out the action that each panel
 * offers. Load asks for both states at once and hands each panel its part; the panel turns the
 * state into an Action, which OnClickCheckIn later carries out. The chosen kind and the status go
 * into the shared TournamentLogicData, where the windows opened from here can read them.
 */
#include "features/tournament/TournamentMainInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tournament/DealWindows.h"
#include "features/tournament/TournamentInfoInterface.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/time/Duration.h"

namespace {

using Status = TournamentLogicData::Status;
// The order is that of the numbers in the answer, from 0 for kRunning to 5 for kClosed.
// TournamentPanel::Init also tests the range from first to last, so a new state has to lie between
// them or move that test.
enum State { kRunning, kOpen, kEntered, kOver, kTooFew, kClosed };  // "isApply"

}  // namespace

void TournamentMainInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

Task<> TournamentMainInterface::Load() {
  const auto answer = co_await AskToOpen(this, "melee.php?do=GetInfo");
  m_coin->Init(tournament::kCoins, answer[tournament::kCoins.key]);
  m_cash->Init(tournament::kCash, answer[tournament::kCash.key]);
}

void TournamentPanel::Init(const tournament::Kind& kind, const Json& info) {
  kind_ = &kind;
  info_ = info;
  for (const Ref<Sprite>& icon : m_icons) icon->sprite = kind.icon;
  // The lambda holds kind by reference and kind_ points to it, so the kind must outlive the panel.
  m_fee->Show(info["EntryFee"],
              [&kind](const UserInfo& player) { return player.OriginalData()[kind.currency].integer(); });
  // A missing state becomes -1, which is outside the known range, so the state text stays hidden.
  const std::int64_t state = info["isApply"].integer(-1);
  const bool open = state == kOpen || state == kEntered, known = state >= kRunning && state <= kClosed;
  m_winner = open;
  m_state->object().Show(known && !open);
  m_state->stringID = state == kRunning ? "bisaireliejinxingzhong"
                      : state == kOver  ? "bisaiyijieshu"
                                        : "bisaiweikaiqi";
  if (open) {
    Offer(state == kOpen ? Action::Apply : Action::SeeDeck);
    ShowWinner();
  } else if (known && state != kClosed) {
    // Running, over and too few all come here; ShowMatches answers the last of them with a
    // message.
    Offer(Action::SeeMatches);
  }
}

void TournamentPanel::Offer(Action action) {
  // Indexed by Action, so the captions must keep the order Apply, SeeDeck, SeeMatches.
  constexpr const char* kCaptions[] = {"rect_mashangbaoming", "rect_chakancansaikazu",
                                       "rect_liaojiesaikuang"};
  action_ = action;
  m_action->stringID = kCaptions[static_cast<int>(action)];
}

void TournamentPanel::ShowWinner() {
  const std::string name = info_["Winner"].text();
  m_winnerName->text = name;
  m_placeholder = name.empty();
  m_winnerHead->Show(!name.empty());
  if (!name.empty())
    ImgLoader::Show(m_winnerHead, Common::GetCardHeadPath(info_["Avatar"].text(), info_["Sex"].text()));
  m_prize->text = info_["Bonus"].text();
  // The remaining seconds become a fixed moment, from which Frame works out the rest anew. With
  // the clock at 1000 and a countdown of 90, begins_ is 1090, and at 1030 the label shows 60
  // seconds.
  begins_ = Time::Real() + info_["CountDown"].real();
}

void TournamentPanel::Frame() {
  m_countdown->text = ShortTime(Time::SecondsTo(begins_));
}

Task<> TournamentPanel::OnClickCheckIn() {
  // Set before any window opens, since TournamentInfoInterface::Init takes its prize icons from
  // this kind.
  TournamentLogicData::Instance().kind = kind_;
  if (action_ == Action::Apply) co_return co_await Apply();
  if (action_ == Action::SeeMatches) co_return co_await ShowMatches();
  OpenWindow(&TournamentCardGroupInterface::Init, UserData::Info()->UID(), false);
  TournamentLogicData::Instance().status = Status::HasDeckView;
}

Task<> TournamentPanel::Apply() {
  if (UserData::Info()->Level() < tournament::kEntryLevel)
    co_return co_await AlphaBox::Tell("cardfightLevelReject");
  if (!co_await AgreeCancelBox::Ask(kind_->applyQuestion)) co_return;
  // Kind and fee are copied into the closure, so booking needs neither the panel nor info_. A fee
  // of 500 is booked as a gain of -500.
  const auto book = [kind = kind_, fee = info_["EntryFee"].integer()] {
    UserData::Info()->Gain(kind->currency, -fee);
  };
  const auto answer = co_await Act(this, "melee.php?do=Apply", {{"type", kind_->type}}, book);
  // Without an answer the panel goes on offering to apply.
  if (!answer) co_return;
  Offer(Action::SeeDeck);
  TournamentLogicData::Instance().status = Status::Applied;
  tournament::Deal deal;
  deal.Take(answer.Data());
  OpenWindow(&ChangeCardsInterface::SetCards, deal);
}

Task<> TournamentPanel::ShowMatches() {
  // This state comes from the last load, so no request is needed to turn the player away.
  if (info_["isApply"].integer() == kTooFew) co_return co_await AlphaBox::Tell("cardFightNotEnoughPeople");
  const auto answer = co_await Ask(this, "melee.php?do=GetRecord", {{"type", kind_->type}});
  if (!answer) co_return;
  if (answer.Data().empty()) co_return co_await AlphaBox::Tell("noCardFightTips");
  TournamentLogicData::Instance().status = Status::Watching;
  if (tournament::Day(answer.Data(), 1)) OpenWindow(&TournamentInfoInterface::Init, answer.Data());
}

void TournamentPanel::OnClickDetail() {
  auto& window = *object().GetAbove<UIWindow>();
  auto& box = m_rules->Create<EventDetailInterface>(&window.object());
  window.closesPanel = {&box, &EventDetailInterface::OnClickSure};
  box.object().SetPosition({0, 0, -50});
  box.Init(info_["Details"].text());
}

void EventDetailInterface::Init(const std::string& rules) {
  // The first line gets its indent from the literal in front, the others from the separator:
  // "a<br>b" becomes "  a", a line break and "  b".
  m_label->text = "  " + Text::Join(Text::Split(rules, "<br>"), "\r\n  ");
}
