/*
 * Asks the server for the fights of one map and shows each as a row with an attacker and a
 * defender. Init keeps the map id and loads the list with an empty name; a search asks again with
 * the same id and a chosen name. Both end in Show, which refills the list and puts it back to its
 * start.
 */
#include "features/legionwar/legionRecordInterface.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

constexpr const char* kOperation = "legionattack.php?do=GetFightRecords";

void LegionRecordSide::Init(const Json& record, const std::string& side, bool won) {
  m_name->text = record[side + "NickName"].text();
  m_legion->text = record[side + "LegionName"].text();
  ImgLoader::Show(m_head,
                  Common::GetCardHeadPath(record[side + "Avatar"].text(), record[side + "Sex"].text()));
  win = won;
  lose = !won;
}

void legionRecord::Init(const Json& record) {
  // Win is told from the attacker's view, so the defender gets the opposite: "1" marks the left
  // side as winner and the right as loser, and other text does the reverse.
  const bool attackerWon = record["Win"].text() == "1";
  m_left->Init(record, "attack", attackerWon);
  m_right->Init(record, "defend", !attackerWon);
  replay_ = record["fightResult"].text();
}

void legionRecord::OnClickPlay() {
  battle::Watch(replay_);
}

Task<> legionRecordInterface::Init(std::string mapId) {
  m_strId = mapId;
  Show((co_await AskToOpen(this, kOperation, {{"MapId", mapId}, {"NickName", ""}}))["legionFightInfo"]);
}

void legionRecordInterface::Show(const Json& records) {
  // The callback holds the records by value, so it does not depend on the answer that the caller
  // passed in.
  m_Cycle->Init(static_cast<int>(records.size()),
                [records](legionRecord& row, int index) { row.Init(records[index]); });
  m_Cycle->ResetPosition();
}

Task<> legionRecordInterface::OnClickSearch() {
  const auto box = co_await UISystem::OpenBox<legionwar::Search>();
  const int choice = co_await box->Result();
  if (choice == 0) co_return;
  const std::string name =
      choice == 1 ? UserData::Info()->NickName() : std::string(Text::Trim(*box->m_input->text));
  const auto answer = co_await Ask(this, kOperation, {{"MapId", m_strId}, {"NickName", name}});
  // A failed answer leaves the former list in place.
  if (answer) Show(answer["legionFightInfo"]);
}
