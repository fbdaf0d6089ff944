/*
 * Fills a scene's card and the panel that opens from it, then enters the scene or skips it. A
 * click on the card waits for GetCurHolyData, then opens the panel with the same scene data. In
 * the panel, selList holds the picked relics: each click on one recomputes activedIDs from it, and
 * the keyword lines, tags and relic rows are redrawn from the result. Entering equips the picks
 * before the scene starts.
 */
#include "features/palace/scenes/PalaceLevel.h"

#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

using palace::Ids;
using Control = EndlessPalaceControl;

static void ShowTag(Keyword3& tag, const std::string& id) {
  tag.Init(1, id, Keyword3::StatusOf(id));
}

void PalaceLevel::Init(const PalaceLevelData& scene) {
  Data = scene;
  mLabName->text = scene.Name;
  ImgLoader::Show(mCardIcon, fmt::format("Imgs/Palace/{}/{}", LanguageSystem::lang(), scene.Type));
  FillGrid(mGird, mKeywordPre, scene.keyIds, [](Keyword3& tag, const std::string& id) { ShowTag(tag, id); });
  mSkipBtn->Show(scene.IsBoss == 0);
}

Task<> PalaceLevel::OnClickedCard() {
  // std::exchange gives the old value, so a second click before the NextTick callback ends here
  // and opens no second panel.
  if (std::exchange(isClickCard, true)) co_return;
  GameClient::NextTick({this, [this] { isClickCard = false; }}, 1);
  if (!co_await Control::GetCurHolyData(this, Control::kForScene)) co_return;
  Control::ShowLevelInfo(object().GetAbove<UIWindow>()->object()).Init(*Data);
}

void PalaceLevel::OnClickedSkip() {
  auto* home = object().GetAbove<UIEndlessPalace>();
  home->Reload(Control::SkipLevel(home, Data->ID));
}

void PalaceLevelInfo::Init(const PalaceLevelData& scene) {
  Data = scene;
  const auto& data = EndlessPalaceData::Instance();
  Ids relics = data.curHolyList, keywords = data.curHolyKwList;
  // Both lists are copies, so erasing here leaves EndlessPalaceData's own lists whole.
  std::erase_if(keywords, [&](const std::string& id) { return data.Related(id, scene.keyIds).empty(); });
  std::erase_if(relics, [&](const std::string& id) {
    // The null test must come first: an id without a model is dropped and not dereferenced.
    const HolyModel* relic = data.GetHolyModelData(id);
    return !relic || !relic->equippable();
  });
  List(std::move(relics), keywords);

  mLabName->text = scene.Name;
  ImgLoader::Show(mTexBanner,
                  fmt::format("Localization/{}/textures/text/{}", LanguageSystem::lang(),
                              scene.Fight == 0 ? "feizhandoushijian_banner" : "zhandoushijian_banner"));
  FillGrid(mGird_Info, mLevelKeywordInfo, scene.keyIds,
           [](LevelKeywordInfo& line, const std::string& id) { line.Init(id, Keyword3::StatusOf(id)); });
  FillGrid(mGirdLvKw, lvKwPre, scene.keyIds, [](Keyword3& tag, const std::string& id) { ShowTag(tag, id); });
  mTabs->tabs().at(kLineup)->object().Show(scene.Fight == 1);
  // A fight without an NPC still fills the lineup, from an empty PalaceNPC.
  if (scene.Fight == 1) mEnemyLineup->Init(scene.NPC.value_or(PalaceNPC(Json())));
  mTabs->Choose(kDetail);
}

void PalaceLevelInfo::UpdatePage(int page) {
  mGirdLvKw->object().Show(page != kDetail);
  // Icons follow selList by position: with 2 picks and 3 icons, icons 0 and 1 load a picture and
  // icon 2 is hidden. Picks beyond the number of icons are not drawn.
  for (std::size_t index = 0; index < mHolyIcons.size(); ++index) {
    mHolyIcons.at(index)->Show(index < selList.size());
    if (index < selList.size()) Common::LoadPropImg(selList[index], &*mHolyIcons.at(index));
  }
}

void PalaceLevelInfo::ShowRow(RelicRow& row, const HolyModel& relic) {
  // The cast is to a reference, so a row of another type throws std::bad_cast: the panel's rows
  // must be ShengwuItem1.
  auto& item = dynamic_cast<ShengwuItem1&>(row);
  item.Init(relic, palace::Has(selList, relic.PropId), {this, &PalaceLevelInfo::OnItemClicked});
  item.SetKeywordStatus(Data->keyIds, activedIDs);
}

void PalaceLevelInfo::OnItemClicked(const std::string& id) {
  Pick(id, EndlessPalaceData::Instance().EquipHolyNumMax, "Palace_EquipHolyMax");
  UpdataKeywordStatus();
}

void PalaceLevelInfo::UpdataKeywordStatus() {
  // Comes before the loops, which all read activedIDs. ShowRow reads it too, so a row filled later
  // shows the same state.
  activedIDs = EndlessPalaceData::Instance().Activated(selList, Data->keyIds);
  for (auto* line : object().AllBelow<LevelKeywordInfo>())
    line->SetStatus(Keyword3::StatusOf(line->ID, activedIDs));
  for (auto* tag : mGirdLvKw->object().AllBelow<Keyword3>())
    tag->SetStatus(Keyword3::StatusOf(tag->ID, activedIDs));
  for (auto* item : object().AllBelow<ShengwuItem1>()) item->SetKeywordStatus(Data->keyIds, activedIDs);
}

Task<> PalaceLevelInfo::OnClickedEnter() {
  // Without picks nothing is sent to equip. If equipping fails, the panel stays open and the scene
  // is not entered.
  if (!selList.empty() && !co_await Control::EquipHoly(this, selList)) co_return;
  if (Data->Fight == 1) {
    Control::Instance().StartBattle(Data->ID);
  } else if (!co_await Control::StartNotBattle(this, Data->ID, Data->Type)) {
    co_return;
  }
  OnClickedClose();
}
