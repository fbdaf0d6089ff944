/*
 * Fills the bracket window from one match record and moves between its day pages. Init lays the
 * pages side by side, one screen width apart, and ends by selecting the last page shown. Tabs and
 * finished drags also go through SelectDay, so day_, the tab looks and the panel's resting place
 * change together. The record is kept in m_JsData because SelectDay and the games button read it
 * again.
 */
#include "features/tournament/TournamentInfoInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tournament/DealWindows.h"
#include "features/tournament/MatchLists.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace tournament;

void TournamentEntrant::Init(const Json& entrant) {
  m_person = !entrant.empty();
  m_nobody = entrant.empty();
  Show(entrant);
  // The group label is optional, so a layout without it is done here.
  if (!m_group) return;
  const std::int64_t group = entrant["Group"].integer();
  m_group->object().Show(group == 1 || group == 2);
  m_group->stringID = GroupText(entrant["Group"]);
}

void TournamentEntrant::OnClickDeck() {
  if (!uid().empty()) OpenWindow(&TournamentCardGroupInterface::Init, uid(), true);
}

void TournamentInfoInterface::Init(const Json& record) {
  m_JsData = record;
  m_fScreenWidth = UISystem::Width();
  m_panel->panel().clipSize = Vec2{m_fScreenWidth, m_panel->panel().clipSize->y};
  m_panel->onDragFinished = {this, &TournamentInfoInterface::OnDragFinished};
  for (const Ref<Sprite>& icon : m_prizeIcons) icon->sprite = TournamentLogicData::Instance().kind->icon;

  int day = 0, last = 1;
  for (const Ref<Object>& page : m_pages) {
    // The increment serves both lines: the first page stands at x 0 and then asks for day 1, the
    // second stands one width further and asks for day 2.
    page->SetPosition({m_fScreenWidth * static_cast<float>(day++), 0});
    page->Show(static_cast<bool>(Day(record, day)));
    if (page->shown()) last = day;
  }
  const Json first = Day(record, 1)["ExtData"], second = Day(record, 2)["ExtData"],
             champion = Day(record, 3)["ExtData"]["Champion"];
  m_first->Init(first);
  m_winNum->text = first["WinNum"].text();
  m_loseNum->text = first["LoseNum"].text();
  for (auto [places, key] : {std::pair{&m_winners, "WinList"}, {&m_losers, "LoseList"}}) {
    int index = 0;
    for (const Ref<TournamentEntrant>& place : *places) place->Init(second[key][index++]);
  }
  m_champion->Init(champion);
  m_championPrize->text = champion["Bonus"].text();

  const Standing standing = StandingOf(record);
  m_status->stringID = standing.status;
  m_prize->text = standing.prize;
  m_ownDeck->interactable = standing.entered;
  SelectDay(last);
}

void TournamentInfoInterface::SelectDay(int day) {
  // A day without data leaves day_ alone, but the rest still runs, so the panel springs back to
  // the page it came from.
  if (Day(m_JsData, day)) day_ = day;
  int each = 0;
  for (const Ref<Button>& button : m_days) {
    const bool shown = ++each == day_;
    button->interactable = static_cast<bool>(Day(m_JsData, each));
    button->background()->sprite = shown ? "tabSelected" : "tab";
    button->object().SetPosition({button->object().position().x, shown ? -10.f : 0.f});
  }
  Vec3 target = m_panel->object().position();
  target.x = RestingX();
  m_panel->SpringTo(target);
}

void TournamentInfoInterface::OnDragFinished() {
  const float way = RestingX() - m_panel->object().position().x;
  // With a width of 640, day 2 rests at -640. Dropped at -1000, way is 360, more than half the
  // width, so day 3 is next; dropped at -900, way is 260 and day 2 stays. One drag moves by one
  // day at most.
  SelectDay(std::abs(way) <= m_fScreenWidth / 2 ? day_ : way > 0 ? day_ + 1 : day_ - 1);
}

void TournamentInfoInterface::OnClickMyGames() {
  TournamentLogicData::Instance().day = day_;
  if (day_ < kDays)
    OpenWindow(&DetailGamesInterface::Init, day_, m_JsData);
  else if (auto* list = OpenWindow(&FriendGamesInterface::Init, Day(m_JsData, day_)["last4"]))
    list->LastResult();
}

void TournamentInfoInterface::OnClickCardsInfo() {
  OpenWindow(&TournamentCardGroupInterface::Init, UserData::Info()->UID(), true);
}
