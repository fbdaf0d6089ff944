/*
 * Brings awards as the server writes them into the one form that CommonReward gets, and shows them
 * as rows. RewardEntry::Join first merges certain and lucky awards into one list; Init then fills
 * a row from an entry and keeps the number that the select button reports. A row never decides
 * about its selection: the window around calls ShowSelected once it knows.
 */
#include "ui/kit/items/PropGiftBagBoxRewards.h"

#include "data/static/PropDataBase.h"
#include "ui/kit/Seams.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

// The first key that is present wins, even when its text is empty; later keys are not tried then.
std::string FirstOf(const Json& record, std::initializer_list<const char*> keys) {
  for (const char* key : keys) {
    if (record.has(key)) return record[key].text();
  }
  return {};
}

// Servers write awards in several ways, and this is the one that icons know. Absent for what is no award.
Json Usual(Json record) {
  // Only one wrapper is taken off, and only if it is an object. A plain value under "Reward"
  // leaves the record as it is.
  for (const char* key : {"Award", "award", "Reward", "reward"}) {
    if (!record[key].isObject()) continue;
    record = record[key];
    break;
  }
  const std::string type = FirstOf(record, {"AwardType", "award_type", "Type", "type"});
  const std::string value = FirstOf(record, {"AwardValue", "award_value", "Value", "value", "Id", "id"});
  if (type.empty() || value.empty()) return {};
  Json usual = Json::Object({{"AwardType", type}, {"AwardValue", value}});
  usual.set("AwardNum", FirstOf(record, {"AwardNum", "award_num", "Num", "num", "Count", "count"}));
  for (const char* key : {"CardNum", "SkillNew", "Level", "ContractCondition"}) {
    if (!record[key].text().empty()) usual.set(key, record[key]);
  }
  return usual;
}

}  // namespace

std::vector<RewardEntry> RewardEntry::Join(const Json& fixed, const Json& random) {
  std::vector<RewardEntry> all;
  for (const Json& award : fixed) all.push_back({award, static_cast<int>(all.size()), true});
  // ConsumeIndex starts again at zero for the lucky awards: three fixed and two random ones get 0,
  // 1, 2 and 0, 1. It therefore names an award only together with IsFixed.
  const int first = static_cast<int>(all.size());
  for (const Json& award : random) all.push_back({award, static_cast<int>(all.size()) - first, false});
  return all;
}

void PropGiftBagBoxRewards::Init(const RewardEntry& entry, int number, bool canBeChosen) {
  const Json award = Usual(entry.AwardData);
  selectNum = number;
  // Emptied for anything but an item, so that a row used again does not keep the last id.
  // OnClickCard tells by it which description to show.
  propId_ = award["AwardType"].text() == award::kItem ? award["AwardValue"].text() : "";
  m_reward->Init(award, false);
  m_texFiexd->Show(entry.IsFixed);
  m_texRandom->Show(!entry.IsFixed);
  m_pobjSelectBtn->Show(canBeChosen);
  // Init leaves a row unselected, so a caller that restores a selection has to call ShowSelected
  // after it.
  ShowSelected(false);
}

void PropGiftBagBoxRewards::ShowSelected(bool selected) {
  m_spr_SelectIcon->Show(selected);
  m_spr_Bg->sprite = selected ? "rowSelected" : "row";
  m_pobjSelectBtnBG->sprite = selected ? "buttonGood" : "button";
  m_labTitle->text = Common::FillByKey(selected ? "ui_awardContent_exchangeCard_YiXuanZe" : "HD_SELECT");
}

void PropGiftBagBoxRewards::OnClickCard() {
  if (propId_.empty()) return m_reward->OnClickCard();
  // A bag, too, is only described: its own window may be the one that is open.
  const PropData* prop = PropDataBase::Instance().GetPropDataForID(propId_);
  if (prop) seams::ShowObjInfo(prop->Name(), prop->Description());
}
