/*
 * Loads the fight records, shows the player's totals from the first entry and makes a row for each
 * of the others. A clicked row reports its index to SelectRecord, and the window finds the row by
 * that index in m_objRecords. Filtering therefore hides rows and never removes them. The buttons
 * act on the selected row's uid, and after a battle the list is loaded again.
 */
#include "features/records/Menu_FightRecord.h"

#include "battle/Battle.h"
#include "core/LanguageSystem.h"
#include "core/framework/TimeUtil.h"
#include "features/profile/Offers.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/choice/SelectGroup.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr SelectGroup::Entry m_strRecordClass[] = {
    {"Label_all", 0}, {"Label_ziqc", 1}, {"Label_pwz", 2}, {"xiuxianmoshi", 3}, {"jingjimoshi", 4}};

std::string KindId(const std::string& type) {
  // Kind 0 means all and is no type of a fight, so it is passed over. Type "2" gives "Label_pwz";
  // an unknown type gives an empty id, for which Init clears the label.
  for (const auto& [textId, kind] : m_strRecordClass)
    if (kind != 0 && type == std::to_string(kind)) return std::string(textId);
  return {};
}

std::string WinRate(const Json& player) {
  const auto count = [&](const char* name) {
    // The limits rule out negative counts and keep Win * 100 from overflowing. 7 wins of 9 give
    // 700 / 9 = 77%, rounded down; a total of 0 shows "--" and avoids the division.
    return std::clamp<std::int64_t>(player[name].integer(), 0, INT32_MAX);
  };
  if (!player) return {};
  return count("Total") == 0 ? "--" : fmt::format("{}%", count("Win") * 100 / count("Total"));
}

std::string When(const Json& time) {
  // A time that is not a whole number leaves the label empty.
  if (!Text::Whole(time.text())) return {};
  return ZFramework::Utilities::TimeUtil::Format(Common::GetTime(time.text()),
                                                 Common::FillByKey("records.time"));
}

void ShowHead(Texture* head, const Json& player) {
  ImgLoader::Show(head, player ? Common::GetCardHeadPath(player["Avatar"].text(), player["Sex"].text()) : "");
}

}  // namespace

void FightRecord::Init(const Json& entry, int index) {
  m_JsData = entry;
  index_ = index;
  m_labelTime->text = When(entry["Time"]);
  m_labelName->text = entry["NickName"].text();
  m_labelLevel->text = entry["Level"].text();
  m_labelRate->text = WinRate(entry);
  m_labelCnt->text = entry["Total"].text();
  ShowHead(m_objHeaderTex, entry);
  // Both the boolean true and the text "1" count as a win; anything else shows a defeat.
  const bool won = entry["IsWin"] == Json(true) || entry["IsWin"].text() == "1";
  m_objBattleResult->path = LanguageSystem::PictureWithWords(won ? "text/text_win" : "text/text_lose");
  const std::string kind = KindId(GetRecordType());
  m_objRecordType->stringID = kind;
  if (kind.empty()) m_objRecordType->SetText("");
}

void FightRecord::OnClickRecord() {
  object().GetAbove<Menu_FightRecord>()->SelectRecord(index_);
}

void FightRecord::OnClickPlay() {
  // Selects the row too, so that the window's buttons then refer to the fight being watched.
  OnClickRecord();
  battle::Watch(m_JsData["Url"].text());
}

void FightRecord::OnClickAvatar() {
  PlayerInfo::ShowOther(GetUid(), true);
}

void Menu_FightRecord::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Fill();
}

Task<> Menu_FightRecord::Fill() {
  const auto answer = co_await AskToOpen(this, "record.php?do=GetFightRecord");
  Show(answer["FightRecords"]);
}

// The list begins with the player.
void Menu_FightRecord::Show(const Json& list) {
  const Json me = list[0];
  m_objName->text = me["NickName"].text();
  m_objLevel->text = me["Level"].text();
  m_objRate->text = WinRate(me);
  m_objCnt->text = me["Total"].text();
  ShowHead(m_objHeaderTex, me);

  std::vector<Json> fights;
  // Entry 0 is the player, so row 0 shows entry 1.
  for (std::size_t i = 1; i < list.size(); ++i) fights.push_back(list[i]);
  // Dropped while the old rows are still there: the key is an index into m_objRecords and would
  // point at nothing once that is cleared.
  SelectRecord(std::nullopt);
  m_objRecords.clear();
  FillGrid(m_objGrids, m_objFightRecord, fights, [this](FightRecord& row, const Json& entry, int index) {
    row.Init(entry, index);
    m_objSelectRecord.Show(row, index);
    m_objRecords.emplace_back(&row);
  });
  OnClickRecordClass(0);
}

void Menu_FightRecord::OnClickRecordClass(int kind) {
  kind_ = kind;
  for (const auto& row : m_objRecords)
    row->object().Show(kind == 0 || row->GetRecordType() == std::to_string(kind));
  // A selected row that the filter hides loses the selection, so that the buttons cannot act on a
  // fight out of sight.
  if (m_objSelectRecord.key() && !m_objRecords[*m_objSelectRecord.key()]->object().shown())
    SelectRecord(std::nullopt);
  m_objGrids->Reposition();
  m_objDraagablePanel->ResetPosition();
}

void Menu_FightRecord::SelectRecord(std::optional<int> row) {
  m_objSelectRecord.Select(row);
  for (const Ref<Button>& button : m_forSelected) button->interactable = !SelectedUid().empty();
}

std::string Menu_FightRecord::SelectedUid() const {
  return m_objSelectRecord.key() ? m_objRecords[*m_objSelectRecord.key()]->GetUid() : "";
}

Task<> Menu_FightRecord::OnClickBattle() {
  // Taken before the wait, during which the selection can change.
  const std::string uid = SelectedUid();
  if (uid.empty()) co_return;
  co_await battle::Fight(&BattleGroundBase::StartFreeBattle, uid, false);
  SelectRecord(std::nullopt);
  co_await Fill();
}

Task<> Menu_FightRecord::OnClickFriendApply() {
  const std::string uid = SelectedUid();
  if (!uid.empty() && co_await Act(this, "friend.php?do=Apply", {{"FUid", uid}}))
    AlphaBox::Tell("已发送好友申请");
}

Task<> Menu_FightRecord::OnClickClass() {
  OnClickRecordClass(co_await SelectGroup::Choose(m_strRecordClass, kind_));
}
