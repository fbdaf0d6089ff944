#include "features/palace/PalaceBoxes.h"

namespace {

// Each label stands in a tag, which hides when there is no keyword for it.
void NameKeywords(auto& labels, const palace::Ids& ids, auto find) {
  for (std::size_t index = 0; index < labels.size(); ++index) {
    const auto* keyword = index < ids.size() ? (EndlessPalaceData::Instance().*find)(ids[index]) : nullptr;
    labels.at(index)->object().parent()->Show(keyword);
    if (keyword) labels.at(index)->text = keyword->Name;
  }
}

}  // namespace

void KeywordInfo::Init(const std::string& name, const std::string& info) {
  mNameLab->text = name;
  mInfoLab->EndlessPalaceInit(info);
}

void HolyKeywordInfo::Init(const KeyWordHoly* keyword) {
  if (!keyword) return Confirm();
  mLabName->text = keyword->Name;
  mLabInfo->HolyKeywordInit(keyword->Description);
  NameKeywords(mLabkeys, keyword->KwLeIDs, &EndlessPalaceData::GetKeyWordLevelData);
}

void HolyInfo::Init(const HolyModel* relic) {
  if (!relic) return Confirm();
  mLabName->text = relic->Name;
  mLabInfo->text = relic->Description;
  NameKeywords(mLabkeys, relic->KeyWords, &EndlessPalaceData::GetKeyWordHolyData);
}

void PalaceTipWindow::Init(const std::string& title, const std::string& info, const std::string& left,
                           const std::string& right, Callback<int> clicked) {
  mLabTitle->Show(!title.empty());
  mLine->Show(!title.empty());
  mLabTitle->text = title;
  mLabInfo->text = info;
  mLabLeftbtn->text = left;
  mLabRightbtn->text = right;
  callBack = std::move(clicked);
}

void PalaceTipWindow::Answer(int button) {
  std::exchange(callBack, nullptr)(button);
  Confirm();
}
