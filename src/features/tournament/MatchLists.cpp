/*
 * Turns the tournament's record into lists of matches, from a day of the player's own to those of
 * his friends. Each window receives its part of the record when it opens and hands a smaller part
 * on, so moving between them asks the server for nothing.
 */
#include "features/tournament/MatchLists.h"

#include "battle/Battle.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace tournament;

namespace {

// Of a match's row: in the winners' group, in the losers' group, and without an opponent.
constexpr Color kAmongWinners{1, 0.86f, 0.6f, 1}, kAmongLosers{0.7f, 0.82f, 1, 1}, kUnopposed{1, 1, 1, 1};

}  // namespace

void DetailResultItem::Init(const Json& match) {
  const Json winner = match["Record"]["win"], loser = match["Record"]["lose"];
  m_left->Init(winner);
  m_right->Init(loser);
  // A match without a winner's entry counts as group 0 and gets the neutral colour, as does a
  // group other than 1 or 2.
  const std::int64_t group = winner.empty() ? 0 : loser["Group"].integer();
  m_background->color = group == 1 ? kAmongWinners : group == 2 ? kAmongLosers : kUnopposed;
  // The shared day has to be set before the rows are filled, since replays are offered for the
  // last day alone.
  m_replay = TournamentLogicData::Instance().day == kDays;
  video_ = match["Video"].text();
}

void DetailResultItem::OnClickPlay() {
  battle::Watch(video_);
}

void FriendInfoItem::Init(const Json& matches) {
  m_JsData = matches;
  // The last match tells how far the entrant came and what he won; an empty list has no last index
  // to read.
  const Json last = matches.empty() ? Json() : matches[matches.size() - 1];
  Show(matches[0]);
  m_status->stringID = GroupText(last["Group"]);
  m_status->object().Show(!m_status->stringID->empty());
  m_prize->text = last["Bonus"].text();
  m_prizeIcon->sprite = TournamentLogicData::Instance().kind->icon;
}

void FriendInfoItem::OnClickDetail() {
  OpenWindow(&FriendDetailGamesInterface::Init, m_JsData);
}

void DetailGamesInterface::Init(int day, const Json& record) {
  const Json matches = Day(record, day)["me"];
  // Having matches on day 1 is what counts as having entered. With some on day 1 and none on day
  // 2, day 2 shows cardfightOutMessage.
  const bool entered = !Day(record, 1)["me"].empty();
  m_status->stringID = entered ? "cardfightOutMessage" : "cardfightNotJoin";
  m_status->object().Show(!entered || matches.empty());
  friends_ = Day(record, day)["friend"];
  m_list->Init(matches, &DetailResultItem::Init);
}

void DetailGamesInterface::OnClickGames() {
  OpenWindow(&FriendGamesInterface::Init, friends_);
}

void FriendGamesInterface::LastResult() {
  m_button = false;
  m_title->stringID = "xiangxisaikuang";
}
