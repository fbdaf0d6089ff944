/*
 * Fills the palace's message boxes. The boxes for a relic and for a relic keyword share one helper
 * that turns ids into a grid of names, and the question box hands the chosen button to a callback
 * before it closes.
 */
#include "features/palace/PalaceBoxes.h"

#include "ui/kit/lists/FillGrid.h"

namespace {

void NameKeywords(const auto& box, const palace::Ids& ids, auto find) {
  std::vector<std::string> names;
  // Ids that the table lacks are left out, so the grid can have fewer cells than there are ids.
  for (const std::string& id : ids)
    if (const auto* keyword = (EndlessPalaceData::Instance().*find)(id)) names.push_back(keyword->Name);
  FillGrid(box.m_gridNames, box.m_name, names,
           [](Label& label, const std::string& name) { label.text = name; });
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
  NameKeywords(*this, keyword->KwLeIDs, &EndlessPalaceData::GetKeyWordLevelData);
}

void HolyInfo::Init(const HolyModel* relic) {
  if (!relic) return Confirm();
  mLabName->text = relic->Name;
  mLabInfo->text = relic->Description;
  NameKeywords(*this, relic->KeyWords, &EndlessPalaceData::GetKeyWordHolyData);
}

void PalaceTipWindow::Init(const std::string& title, const std::string& info, const std::string& left,
                           const std::string& right, Callback<int> clicked) {
  // Without a title, the line that belongs to it is hidden too.
  mLabTitle->Show(!title.empty());
  mLine->Show(!title.empty());
  mLabTitle->text = title;
  mLabInfo->text = info;
  mLabLeftbtn->text = left;
  mLabRightbtn->text = right;
  callBack = std::move(clicked);
}

void PalaceTipWindow::Answer(int button) {
  // The callback is taken out of the box before it runs, and the box closes only after it has
  // returned.
  std::exchange(callBack, nullptr)(button);
  Confirm();
}
