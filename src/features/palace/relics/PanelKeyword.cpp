/*
 * Keeps a state for each relic keyword, grouped by type, and lets the player edit these states in
 * a box. A click goes from a button through its group to the panel as a pair of indexes, changes
 * the shared filter and redraws every group from it. The filter's types and keywords keep their
 * order, so the indexes stay valid. Whoever opened the box hears of the result through the
 * callback on confirming.
 */
#include "features/palace/relics/PanelKeyword.h"

#include "ui/kit/lists/FillGrid.h"

using palace::Ids;
using palace::KeywordFilter;

KeywordFilter::KeywordFilter(const Ids& collected) {
  for (const auto& [name, ids] : EndlessPalaceData::Instance().HolyTypeDic) {
    types_.push_back({name, {}});
    // A keyword that the list lacks is disabled for the filter's whole life, as both Toggle and
    // SelectAll pass over it.
    for (const std::string& id : ids)
      types_.back().keywords.push_back({id, Has(collected, id) ? kOn : kDisabled});
  }
}

void KeywordFilter::Toggle(std::size_t type, std::size_t keyword) {
  State& state = types_.at(type).keywords.at(keyword).state;
  if (state != kDisabled) state = state == kOn ? kOff : kOn;
}

void KeywordFilter::SelectAll(bool on) {
  for (Type& type : types_) {
    for (Keyword& keyword : type.keywords) {
      if (keyword.state != kDisabled) keyword.state = on ? kOn : kOff;
    }
  }
}

Ids KeywordFilter::In(State state) const {
  Ids ids;
  for (const Type& type : types_) {
    for (const Keyword& keyword : type.keywords) {
      if (keyword.state == state) ids.push_back(keyword.id);
    }
  }
  return ids;
}

Ids KeywordFilter::Passing(Ids relics) const {
  const Ids selected = In(kOn);
  std::erase_if(relics, [&](const std::string& id) {
    const HolyModel* relic = EndlessPalaceData::Instance().GetHolyModelData(id);
    // One shared keyword is enough: a relic with A and B passes when B and C are selected, but not
    // when only C is. With nothing selected none passes.
    return !relic || std::ranges::find_first_of(relic->KeyWords, selected) == relic->KeyWords.end();
  });
  return relics;
}

void Keyword1::Init(const KeywordFilter::Keyword& keyword, Callback<> clicked) {
  ClickedEvent = std::move(clicked);
  const KeyWordHoly* record = EndlessPalaceData::Instance().GetKeyWordHolyData(keyword.id);
  mLabName->text = record ? record->Name : "";
  mLabName->SetAlpha(keyword.state == KeywordFilter::kDisabled ? 0.4f : 1);
  mBottoms.at(0)->Show(keyword.state == KeywordFilter::kDisabled);
  mBottoms.at(1)->Show(keyword.state != KeywordFilter::kDisabled);
  mBottoms.at(2)->Show(keyword.state == KeywordFilter::kOn);
}

float ConditionItem::Init(const KeywordFilter::Type& type, Callback<std::size_t> clicked) {
  constexpr float kHeading = 50;
  mLabName->text = type.name;
  FillGrid(mGird, KeywordPre, type.keywords,
           [&](Keyword1& button, const KeywordFilter::Keyword& keyword, int index) {
             // The button keeps this callback after Init has returned, hence the copy of clicked.
             button.Init(keyword, {this, [clicked, index] { clicked(index); }});
           });
  // Three rows of cells 40 high give 50 + 40 * 3 = 170.
  const float height = kHeading + mGird->cell->y * palace::RowsOf(type.keywords.size(), *mGird->perLine);
  mBottom->SetSize({mBottom->size().x, height});
  return height;
}

void PanelKeyword::Init(std::shared_ptr<KeywordFilter> filter, Callback<> confirmed) {
  KeywordStatusDic = std::move(filter);
  ConfirmCallBack = std::move(confirmed);
  while (AllKeywords.size() < KeywordStatusDic->types().size())
    AllKeywords.push_back(&mConditionPre->Create<ConditionItem>(mGirdParent));
  Redraw();
}

void PanelKeyword::Redraw() {
  constexpr float kGap = 6;
  float top = 0;
  for (std::size_t type = 0; type < AllKeywords.size(); ++type) {
    AllKeywords[type]->object().SetPosition({0, top, 0});
    // Groups run downwards: after heights of 170 and 90 the tops are at 0, -176 and -272.
    top -= kGap + AllKeywords[type]->Init(KeywordStatusDic->types()[type],
                                          {this, [this, type](std::size_t keyword) {
                                             KeywordStatusDic->Toggle(type, keyword);
                                             Redraw();
                                           }});
  }
  mSelAllObj->Show(KeywordStatusDic->allSelected());
}

void PanelKeyword::OnClikedSelAll() {
  // One keyword that is off is enough to make this select all; only with none off does it clear
  // them. Disabled ones play no part.
  KeywordStatusDic->SelectAll(!KeywordStatusDic->allSelected());
  Redraw();
}

void PanelKeyword::OnClickedConfirm() {
  ConfirmCallBack();
  Confirm();
}
