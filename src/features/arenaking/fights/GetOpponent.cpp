/*
 * Loads the opponents and the player's standing, keeps the one selected opponent and starts the
 * battle against him. A clicked row reports its id up to OnClickThieve, which stores it and sends
 * it down again so that the rows can update their marks. Each load clears the selection, and the
 * fight button works only while there is one.
 */
#include "features/arenaking/fights/GetOpponent.h"

#include "features/arenaking/Mode.h"
#include "features/arenaking/fights/Lists.h"
#include "features/arenaking/fights/Rows.h"
#include "features/arenaking/fights/Spoils.h"
#include "platform/values/Numbers.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

constexpr std::size_t kMostOpponents = 3;

}  // namespace

void GetOpponent::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

Task<> GetOpponent::Load() {
  const auto answer = co_await arenaking::AskOrGoBack(*this, "arenaking.php?do=GetOpponent");
  // The old id belongs to the list about to be replaced.
  Select({});
  std::vector<Json> opponents;
  // Opponents are read by the keys "1", "2" and "3", not from 0. Five entries still give three
  // rows, two give two.
  for (std::size_t n = 1; n <= std::min(answer["Opponents"].size(), kMostOpponents); ++n)
    opponents.push_back(answer["Opponents"][std::to_string(n)]);
  FillGrid(m_gridParent, m_objThieveElement, opponents, &GetOpponentItem::Init);

  const Json fightInfo = answer["UserFightInfo"];
  m_labelCurRank->text = fightInfo["Rank"].text();
  m_labelCurPoint->text = fightInfo["Score"].text();
  ShowZone(fightInfo);
  ShowStanding(fightInfo);
}

void GetOpponent::ShowZone(const Json& fightInfo) {
  m_WarZone = Narrow(fightInfo["WarZone"].integer(1));
  m_warzonename1->stringID = arenaking::ZoneName(m_WarZone);
  m_warPicZone->sprite = arenaking::ZoneEmblem(m_WarZone);
  // Without a NextWarZone the current zone is the default, so the mark stays hidden.
  m_warUp->Show(fightInfo["NextWarZone"].integer(m_WarZone) > m_WarZone);

  // A player in kTopZone has no zone above him, so its name and reward are hidden and ZoneName is
  // not asked for kTopZone + 1.
  const bool hasNext = m_WarZone < arenaking::kTopZone;
  const Json reward = fightInfo["NextZoneReward"][0];
  m_warzonename2->object().parent()->Show(hasNext);
  if (hasNext) m_warzonename2->stringID = arenaking::ZoneName(m_WarZone + 1);
  m_objNext->Show(hasNext && NamedAward(reward, arenaking::kAwards).known());
  if (m_objNext->shown()) m_nextAward->Show(reward, arenaking::kAwards);
}

void GetOpponent::OnClickThieve(const std::string& id) {
  Select(id);
  object().CallBelow("OnCancelSelect", id);
}

void GetOpponent::Select(const std::string& id) {
  m_strSelect = id;
  m_btnFight->interactable = !id.empty();
}

Task<> GetOpponent::OnClickFight() {
  if (m_strSelect.empty()) co_return;
  const battle::End end = co_await battle::Fight(&BattleGroundBase::StartArenakingBattle, m_strSelect);
  // Without a result, or when BookSpoils returns false, no bonus is shown and the window stays
  // open.
  if (!end.result || !arenaking::BookSpoils(end)) co_return;
  BonusShow::Show({this, [this](int) {
                     // Another window may lie on top when the bonus reports back; then this one
                     // stays open.
                     if (isTopWindow()) OnClickClose();
                   }});
}

void GetOpponent::OnClickRank() {
  OpenWindow(&ArenakingRank::Init, m_WarZone, true);
}

void GetOpponent::OnClickBattleList() {
  OpenWindow<ArenakingFightRecord>();
}

void GetOpponent::OnClickRevengeList() {
  OpenWindow<ArenakingRevengeList>();
}
