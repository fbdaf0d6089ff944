/*
 * Lists relics as rows that can be narrowed by keyword and, in some panels, picked. List drops
 * relics without a record, builds a new filter and fills the grid, where the virtual ShowRow lets
 * each kind of panel set up its own rows. A subclass that starts with a selection fills selList
 * before List, because pruning, filtering and marking rows all read it. A later pick only repaints
 * the rows, while a confirmed filter fills the grid again.
 */
#include "features/palace/relics/RelicPanels.h"

#include "net/Ask.h"
#include "platform/widgets/ScrollPanel.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

using palace::Has;
using palace::Ids;

void RelicRow::ShowRelic(const HolyModel& relic) {
  ID = relic.PropId;
  mName->text = relic.Name;
  Common::LoadPropImg(ID, mHeadIcon);
  keywords.clear();
  FillGrid(mGird_keyword, keywordPre, EndlessPalaceData::Instance().KeywordsOf({ID}),
           [this](Keyword2& tag, const std::string& id) {
             tag.Init(id);
             tag.SetBottomStatus(0);
             keywords.push_back(&tag);
           });
}

void RelicRow::ShowBright(bool bright) {
  for (const auto& tag : keywords) tag->SetLabAlpha(bright ? 1 : Keyword3::kPale);
}

void ShengwuItem1::Init(const HolyModel& relic, bool selected, Callback<std::string> clicked) {
  ShowRelic(relic);
  ClickedCallBack = std::move(clicked);
  // Comes after ShowRelic, since it also sets the brightness of the tags collected there.
  SetSelStatus(selected);
}

void ShengwuItem1::InitInBag(const HolyModel& relic) {
  Init(relic, false, {});
  // Overrides the dim look that Init has just set. Status 3 is bright under the mask; status 5 is
  // dim with the new mark.
  Highlight(relic.Status >= 1 && relic.Status <= 3);
  mBlackMask->Show(relic.Status == 3);
  mNew->Show(relic.Status == 5);
}

void ShengwuItem1::Highlight(bool on) {
  mBottom1->Show(!on);
  mBottom2->Show(on);
  ShowBright(on);
}

void ShengwuItem1::SetSelStatus(bool selected) {
  mSelObj->Show(selected);
  Highlight(selected);
}

void ShengwuItem1::SetKeywordStatus(const Ids& sceneKeywords, const Ids& activated) {
  if (sceneKeywords.empty()) return;
  for (const auto& tag : keywords) {
    const Ids related = EndlessPalaceData::Instance().Related(tag->ID, sceneKeywords);
    // Only the first related keyword is looked up in activated: none related gives 0, a first one
    // not activated 1, an activated one 2.
    tag->SetBottomStatus(related.empty() ? 0 : Has(activated, related.front()) ? 2 : 1);
  }
}

void RelicPanel::List(Ids relics, const Ids& keywords) {
  relics_ = std::move(relics);
  // He may have some of an earlier season.
  for (Ids* ids : {&relics_, &selList})
    std::erase_if(*ids, [](auto& id) { return !EndlessPalaceData::Instance().GetHolyModelData(id); });
  keywordDic = std::make_shared<palace::KeywordFilter>(keywords);
  InitItems();
}

// A filter hides none that is picked.
void RelicPanel::InitItems() {
  Ids shown = relics_;
  const Ids passing = keywordDic->Passing(relics_);
  // Erasing from a copy keeps the order of relics_. With a, b and c listed, only b passing and c
  // picked, b and c are shown.
  std::erase_if(shown, [&](const std::string& id) { return !Has(passing, id) && !Has(selList, id); });
  FillGrid(mGird, shengwuPre, shown, [this](RelicRow& row, const std::string& id) {
    // Not null: List has removed the ids without a record.
    ShowRow(row, *EndlessPalaceData::Instance().GetHolyModelData(id));
  });
  mGird->Reposition();
  mGird->object().GetAbove<ScrollPanel>()->ToStart();
}

Task<> RelicPanel::OnClickedKeyword() {
  // The box edits a copy, so that cancelling leaves the current filter as it was.
  const auto edited = std::make_shared<palace::KeywordFilter>(*keywordDic);
  if (auto box = co_await UISystem::OpenBox<PanelKeyword>())
    box->Init(edited, {this, [this, edited] {
                         keywordDic = edited;
                         InitItems();
                       }});
}

void RelicPanel::Pick(const std::string& id, int limit, std::string_view fullText) {
  // Erasing doubles as the test: a picked relic goes back even at the limit. With a limit of 3 and
  // three picked, a fourth is refused and the list stays the same.
  if (std::erase(selList, id) == 0) {
    if (std::ssize(selList) < limit) {
      selList.push_back(id);
    } else {
      EndlessPalaceControl::ShowMsgBox(palace::Say(fullText));
    }
  }
  for (auto* item : mGird->object().AllBelow<ShengwuItem1>()) item->SetSelStatus(Has(selList, item->ID));
}

void PanelShengwu::Init() {
  const auto& data = EndlessPalaceData::Instance();
  List(data.curHolyList, data.curHolyKwList);
}

void PanelShengwu::ShowRow(RelicRow& row, const HolyModel& relic) {
  dynamic_cast<ShengwuItem1&>(row).InitInBag(relic);
}

void PanelChooseShengwu::Init() {
  const auto& data = EndlessPalaceData::Instance();
  selList = data.selHolyList;
  List(data.curHolyList, data.curHolyKwList);
  // Comes after List, which may have dropped picks without a record.
  UpdateNum();
}

void PanelChooseShengwu::ShowRow(RelicRow& row, const HolyModel& relic) {
  dynamic_cast<ShengwuItem1&>(row).Init(relic, Has(selList, relic.PropId),
                                        {this, &PanelChooseShengwu::OnItemClicked});
}

void PanelChooseShengwu::OnItemClicked(const std::string& id) {
  Pick(id, EndlessPalaceData::Instance().TakeHolyNumMax, "Palace_ChooseHolyMax");
  UpdateNum();
}

void PanelChooseShengwu::UpdateNum() {
  mLabNum->text = fmt::format("({}/{})", selList.size(), EndlessPalaceData::Instance().TakeHolyNumMax);
}

Task<> PanelChooseShengwu::OnClickedSave() {
  const std::string count = std::to_string(selList.size());
  if (!co_await EndlessPalaceControl::AskFirst("", palace::Say("Palace_ChooseHolyTip", count))) co_return;
  const auto saved = co_await EndlessPalaceControl::OnClickedHolyChooseConfirm(this, selList);
  // A failure that is not a lost one asks again, with the picks still in selList.
  if (saved)
    OnClickedClose();
  else if (!ask::IsLost(saved))  // else the palace loads anew, without this panel
    OnClickedSave();
}
