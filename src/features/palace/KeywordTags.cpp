/*
 * Fills the tags of relic and scene keywords from the palace tables, and pairs a scene keyword
 * with its description. A status number picks the background of a tag and makes its name pale at
 * 0. LevelKeywordInfo sets up its Keyword3 first, reads the description back from it and then
 * passes each status on.
 */
#include "features/palace/KeywordTags.h"

#include "features/palace/EndlessPalaceControl.h"

void Keyword2::Init(const std::string& id) {
  ID = id;
  const KeyWordHoly* keyword = EndlessPalaceData::Instance().GetKeyWordHolyData(id);
  mLabName->text = keyword ? keyword->Name : "";
}

void Keyword2::SetBottomStatus(int type) {
  if (type < 0 || type > 2) return;
  mBottom1->Show(type == 0);
  mBottom2->Show(type == 1);
  mBottom3->Show(type == 2);
  SetLabAlpha(type == 0 ? Keyword3::kPale : 1);
}

void Keyword2::OnClickedSelf() {
  EndlessPalaceControl::ShowHolyKeywordInfo(ID);
}

int Keyword3::StatusOf(const std::string& id, const palace::Ids& activated) {
  // Activation is tested first, so an id that is in both lists gives 2.
  return palace::Has(activated, id)                                        ? 2
         : palace::Has(EndlessPalaceData::Instance().canActiveLvKwIDs, id) ? 1
                                                                           : 0;
}

void Keyword3::Init(int type, const std::string& id, int status) {
  ID = id;
  Type = type;
  const KeyWordLevel* keyword = EndlessPalaceData::Instance().GetKeyWordLevelData(id);
  if (!keyword) return object().Destroy();
  // A copy, so the tag does not depend on the table staying as it is.
  Data = *keyword;
  mLabName->text = keyword->Name;
  SetStatus(status);
}

void Keyword3::SetStatus(int status) {
  Status = status;
  // A status without a background of its own, such as -1, hides them all; cmp_equal compares it
  // correctly with the unsigned index.
  for (std::size_t index = 0; index < mBottoms.size(); ++index)
    mBottoms.at(index)->Show(std::cmp_equal(index, status));
  mLabName->color = Color{1, 1, 1, status == 0 ? kPale : 1};
}

void Keyword3::OnClickedSelf() {
  if (Type != 0 && Data) EndlessPalaceControl::ShowObjInfo(Data->Name, Data->Description);
}

void LevelKeywordInfo::Init(const std::string& id, int status) {
  ID = id;
  mKeyword->Init(0, id, status);
  description_ = mKeyword->GetDes();
  SetStatus(status);
}

void LevelKeywordInfo::SetStatus(int status) {
  mLabInfo->LevelKeywordInit(description_, status);
  // The tag destroys itself when the table lacks its keyword, so it may be gone by now.
  if (mKeyword.get()) mKeyword->SetStatus(status);
}
