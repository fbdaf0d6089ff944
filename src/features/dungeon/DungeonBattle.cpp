/*
 * Runs the dungeon's floor window: Result reads the player's progress, builds the list up to the
 * next floor and selects that floor; a fight then takes the selected one, books what it brought
 * and reads the dungeon again. A click on a row changes the selection through SetLayer. Anger is
 * spent in a window of its own, after which OnRefresh reads the state once more.
 */
#include "features/dungeon/DungeonBattle.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "features/dungeon/AngerMain.h"
#include "features/dungeon/DungeonLists.h"
#include "features/dungeon/DungeonMain.h"
#include "features/exchange/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/WonCards.h"

namespace {

void Book(const Json& result) {
  battle::BookAward(result);
  BonusShow::AddAmounts(result["Award"], {"Cash", "Ticket"});
  QueueWonCards(result);
}

// An empty Json says that the floor has no condition, and Floors::Init tests for that.
Json ConditionOf(const Json& conditions, int floor) {
  for (const Json& condition : conditions) {
    if (condition["Layer"].integer() == floor) return condition;
  }
  return {};
}

}  // namespace

// A floor without a condition counts as finished unless it is next; one with a condition also
// needs it met, and shows m_spriteExtra until then.
void Floors::Init(int floor, const Json& condition, bool met, bool next) {
  m_n32Index = floor;
  m_IDlabelFloor->Format({std::to_string(floor)});
  m_IDlabelCondition = !condition;
  m_labelCondition->text = condition["Content"].text();
  m_spriteExtra = condition && !met;
  m_texFinish = (!condition || met) && !next;
  Common::setGrayColor(*m_sprite0, next);
}

void Floors::OnClickFloor() {
  object().GetAbove<DungeonBattle>()->SetLayer(m_n32Index);
}

void AngerBuff::SetBuffShow(Buff buff) {
  buff_ = std::move(buff);
  object().Show(!buff_.id.empty());
  ImgLoader::Show(m_TexBuff, buff_.id.empty() ? "" : "Imgs/anger/" + buff_.id);
}

Task<> AngerBuff::OnClickBuff() {
  auto box = co_await UISystem::OpenBox<AlphaBox>();
  box->Init("", "dialog_sclose");
  box->setInfoText(buff_.description);
}

void DungeonBattle::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Result();
}

void DungeonBattle::OnRefresh(Navigation&) {
  // Other returns to this window read nothing, since the flag is set by OnClickAnger and used up
  // here.
  if (std::exchange(m_bOpenAnger, false)) Result();
}

Task<> DungeonBattle::Result() {
  const auto answer = co_await AskToOpen(this, "dungeon.php?do=GetUserDungeon");
  const Json mine = answer["UserDungeon"], conditions = answer["DungeonConditions"];
  m_strCash = answer["RCash"].text();
  anger_ = mine["Anger"].integer();
  maxLayer = DungeonMain::FloorNumber(answer["MaxLayer"], maxLayer);
  // With 7 floors cleared of 120, last is 8 and row 8 is the next one; with 120 cleared, last
  // stays 120 and no row is next.
  const int cleared = DungeonMain::FloorNumber(mine["CurrentLayer"]), last = std::min(cleared + 1, maxLayer);
  m_objCurFloor->Show(cleared < maxLayer);
  m_labelCurFloor->text = last;
  // An absent id and 0 both mean no buff, which SetBuffShow expects as an empty id.
  const std::string buff = answer["BuffId"].text("0");
  m_buff->SetBuffShow({buff == "0" ? "" : buff, answer["Content"].text()});
  ShowRevives(mine["Resurrection"].integer());

  SetLayer(last);
  const std::vector<std::string> finished = Text::Split(mine["FinishedBoss"].text(), ",");
  m_Cycle->Init(last, [=, this](Floors& row, int index) {
    const int floor = index + 1;
    // Whole entries are compared, so a FinishedBoss of 10 doesn't mark floor 1.
    row.Init(floor, ConditionOf(conditions, floor), std::ranges::count(finished, std::to_string(floor)),
             floor > cleared);
    m_n32layer.Show(row, floor);
  });
  m_Cycle->ScrolBottom();
}

void DungeonBattle::ShowRevives(std::int64_t count) {
  m_n32Resurrect = count;
  m_strlabelCount->stringID = count < 0 ? "dungeonReviceNoTimes" : "dungeonReviceTimes$0";
  m_strlabelCount->Format({std::to_string(count)});
}

Task<> DungeonBattle::OnClickBattle() {
  const auto [won, result] = co_await battle::Fight(&BattleGroundBase::StartDungeonBattle,
                                                    std::to_string(m_n32layer.key().value_or(0)));
  if (!result) co_return;
  // The winnings are booked before the wait for the display, and the dungeon is read again once
  // this window is back on top.
  Book(result);
  co_await Reply<int>([](Callback<int> shown) { BonusShow::Show(std::move(shown)); });
  co_await OnTop(this);
  Result();
}

void DungeonBattle::OnClickHistory() {
  const std::string floor = std::to_string(m_n32layer.key().value_or(0));
  DebugLog::Log("layer= " + floor);
  OpenWindow(&dungeon::Records::Init, floor);
}

Task<> DungeonBattle::OnClickAdd() {
  if (!co_await AskWithRecharge("addResurrectionDesc$0", {m_strCash})) co_return;
  const auto answer = co_await Act(this, "dungeon.php?do=BuyResurrection", {}, AngerMain::PayCash);
  if (!answer) co_return;
  ShowRevives(SaturatedSum(m_n32Resurrect, 1));
  m_strCash = answer["NextCash"].text();
}

void DungeonBattle::OnClickAnger() {
  // Stays false if the window didn't open, so that nothing is read for it later.
  m_bOpenAnger = OpenWindow(&AngerMain::Init, anger_, m_buff->buff());
}
void DungeonBattle::OnClickShop() {
  CardExchange::Show(CardExchange::Module::CardShop);
}
void DungeonBattle::OnClickCardGroup() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}
