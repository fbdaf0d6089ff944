/*
 * Turns server records into the rows of the lists. ShowPlayer fills what the player rows share and
 * keeps the record in m_JsData, from which later clicks take their ids, so a row must be filled
 * before it is clicked. Clicks on opponents and revenge entries go up as messages to the window,
 * while a past battle is replayed directly.
 */
#include "features/arenaking/fights/Rows.h"

#include "battle/Battle.h"
#include "features/arenaking/Mode.h"
#include "ui/kit/rewards/AwardTypes.h"

using enum award::Type;

namespace arenaking {

// Code 6 is read as chips, and a count of 3 is written "x 3".
const AwardForm kAwards{.codes = {{6, kChips}},
                        .shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem},
                        .countText = "x {}"};

void PlayerRow::ShowPlayer(const Json& record, std::string_view outcomeKey) {
  m_JsData = record;
  Show(record, {.uid = "OUid", .score = "Score"});
  if (m_labelWinRate) m_labelWinRate->text = record["WinRate"].text() + "%";
  // An outcome other than "1" or "2" shows neither flag.
  m_objWinFlag = record[outcomeKey].text() == "1";
  m_objFailFlag = record[outcomeKey].text() == "2";
}

// From zone 3, a next zone of 4 gives "top" and 4, and 2 gives "down" and 2; a missing one means
// staying. The arrow is chosen before the clamp, so a 0 seen from zone 1 still points down while
// the zone remains 1.
ZoneMove MoveOf(int zone, const Json& record) {
  const std::int64_t next = record["NextWarZone"].integer(zone);
  const std::string_view arrow = next > zone ? "top" : "down";
  return {next == zone ? "" : arrow, static_cast<int>(std::clamp<std::int64_t>(next, 1, kTopZone))};
}

}  // namespace arenaking

void GetOpponentItem::Init(const Json& record) {
  ShowPlayer(record, "Flag");
  m_strID = record["Opponent"].text();
  m_objWarZone->object().Show(record.has("WarZone"));
  if (record.has("WarZone")) m_objWarZone->sprite = arenaking::ZoneEmblem(record["WarZone"].integer());
  // Only a row without an id starts out marked.
  ShowSelected(m_strID.empty());
}

void GetOpponentItem::OnClickRecord() {
  if (!m_strID.empty()) object().CallAbove("OnClickThieve", m_strID);
}

void GetOpponentItem::OnCancelSelect(const std::string& selectedId) {
  // Each row hears the chosen id, so the one marked before loses its mark. The row without an id
  // skips this and keeps its own.
  if (!m_strID.empty()) ShowSelected(selectedId == m_strID);
}

void ArenakingRankItem::Init(int zone, const Json& record) {
  ShowPlayer(record);
  const arenaking::ZoneMove move = arenaking::MoveOf(zone, record);
  m_objWarZoneUp->object().Show(!move.arrow.empty());
  if (!move.arrow.empty()) m_objWarZoneUp->sprite = std::string(move.arrow);
  m_labelWarZone->stringID = arenaking::ZoneName(move.zone);
}

void ArenakingFightRecordItem::Init(const Json& record) {
  ShowPlayer(record, "IsWin");
  m_labelChallenger->text = record["Challenger"].text();
  m_labelTime->text = record["Time"].text();
}

void ArenakingFightRecordItem::OnClickRecord() {
  if (!m_JsData["BattleId"].text().empty()) battle::Watch(m_JsData["Url"].text());
}

void ArenakingRevengeListItem::OnClickRecord() {
  // A record without an opponent has nobody to fight, so the click does nothing.
  if (m_JsData.has("Opponent"))
    object().CallAbove("NetSRevenge", m_JsData["Opponent"].text(), Object::Receiver::Needed);
}

void ArenakingRankAwardsItem::Init(int zone, const std::string& range, const Json& award) {
  // Lines for a range of places also arrive with a zone, kTopZone, so the empty range is what
  // tells a zone's award apart.
  const bool ofZone = range.empty() && zone >= 1 && zone <= arenaking::kTopZone;
  m_labelRankNum->text = range;
  m_objSprZone->object().parent()->Show(ofZone);
  if (ofZone) {
    m_objSprZone->sprite = arenaking::ZoneEmblem(zone);
    m_objSprLabel->stringID = arenaking::ZoneName(zone);
  }
  // Works on a copy, since kAwards is shared and anyCard is meant for these lines only.
  AwardForm form = arenaking::kAwards;
  form.anyCard = true;
  m_award->Show(award, form);
}
