/*
 * Runs the entrance window of the abyss. OnLoad asks the service for the season and books the
 * answer in UserAbyssData; the drawing methods read the booked data, so booking has to come before
 * redrawing. The poll and the refill countdown both lead to GetDynamicInfo, which books new
 * figures and restarts the countdown. Selecting a layer decides which entry button shows, and
 * entering leads on to the map. Frame moves the two background walls along with the list.
 */
#include "features/abyss/hub/CrystalAbyssMain.h"

#include "data/static/SkillDataBase.h"
#include "features/abyss/Rules.h"
#include "features/abyss/entries/CrystalAbyssAbnormalEntry.h"
#include "features/abyss/entries/CrystalAbyssDiary.h"
#include "features/abyss/hub/CrystalAbyssTianxuanBlessings.h"
#include "features/abyss/ranks/CrystalAbyssAdventureChart.h"
#include "features/abyss/ranks/CrystalAbyssRankingAward.h"
#include "features/abyss/ranks/CrystalAbyssReceiveReward.h"
#include "features/abyss/run/CrystalAbyssMapUI.h"
#include "features/abyss/shop/CrystalAbyssShop.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace abyss;

namespace {

constexpr float kRowHeight = 58, originalBaseHight = 5760, originalTopHight = 8320;
constexpr int kRowsInView = 8, LocatePreposeNum = 3, MaxLevelCount = 140;
constexpr double kPollSeconds = 180;
constexpr std::string_view kPoll = "poll";
constexpr Color kWhite{1, 1, 1, 1}, kDim{101 / 255.f, 101 / 255.f, 101 / 255.f, 1};
constexpr Color kLockedTitle{156 / 255.f, 156 / 255.f, 156 / 255.f, 1};
constexpr Color kSelectedTitle{66 / 255.f, 31 / 255.f, 17 / 255.f, 1};

// Only the first theme is named in the hub. Null means that there is none or that the skill table
// lacks it.
const SkillData* Theme() {
  const std::vector<int> themes = UserAbyssData::abyssData.theme_ids();
  return themes.empty() ? nullptr : SkillDataBase::Instance().GetSkillData(std::to_string(themes[0]));
}

// Stacks one piece per cell height until the wall is covered: a height of 1000 with cells of 300
// takes four. The cell height must be above zero for the loop to end.
void BuildWall(Grid& wall, const Template& crystals, float height) {
  for (float y = 0; y < height; y += wall.cell->y) crystals.Create(&wall.object());
}

// A share of 1 lifts the wall by its height less the screen's, so the taller top wall travels
// farther than the base for the same share. Frame calls this constantly, hence the position is
// written only when it changes.
void Raise(Grid& wall, float height, float share) {
  const Vec3 at = wall.object().position();
  const float y = std::clamp(share, 0.f, 1.f) * (height - UISystem::Height());
  if (at.y != y) wall.object().SetPosition({at.x, y, at.z});
}

void Dim(Sprite& arrow, bool dim) {
  // Red alone tells the two colours apart, 101/255 against 1.
  if (const Color color = dim ? kDim : kWhite; arrow.color->r != color.r) arrow.color = color;
}

}  // namespace

void LayerTemp::Init(const AbyssRecordsData& layer, int index, int deepestCleared) {
  m_Data = layer;
  m_index = index;
  object().SetName(fmt::format("Level{}", layer.level()));
  m_title->text = layer.name();
  // A run in progress outranks the stored state: it hides the cleared mark and changes the status
  // icon. Otherwise that icon marks open layers beyond the deepest cleared one: with 12 cleared,
  // an open 13 has it and an open 9 does not.
  const Entry entry = GetLayerBattleStatus(layer, UserAbyssData::abyssLayerInstanceData());
  const bool running = entry == Entry::Continue;
  m_spriteSuo->Show(entry == Entry::Unreachable);
  m_spriteComplete->Show(layer.state() == AbyssRecordsData::Cleared && !running);
  m_spriteStatus->Show(running ||
                       (layer.state() == AbyssRecordsData::Open && layer.level() > deepestCleared));
  m_spriteStatus->sprite = running ? "icon_duizhan" : "icon_lock_up";
}

void LayerTemp::SetSelected(bool selected) {
  m_objSelect->Show(selected);
  m_title->color = selected                                     ? kSelectedTitle
                   : m_Data.state() == AbyssRecordsData::Locked ? kLockedTitle
                                                                : kWhite;
  m_objYuandian->color = selected ? kDim : kWhite;
}

void LayerTemp::OnClickSelef() {
  if (m_Data.state() != AbyssRecordsData::Locked)
    object().GetAbove<CrystalAbyssMain>()->OnSelectLayer(m_index);
}

void CrystalAbyssMain::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  BuildWall(*bg_shuijingshenyuan_base, *m_baseCrystals, originalBaseHight);
  BuildWall(*bg_shuijingshenyuan_top, *m_topCrystals, originalTopHight);
  getAbyss();
}

void CrystalAbyssMain::OnAtop(const Navigation&) {
  // The first call only clears the flag that getAbyss waits for; the data is drawn there. Later
  // calls mean that the player has come back from another window.
  if (std::exchange(m_firstEnter, false)) return;
  if (season())
    RefreshData();
  else
    OnClickClose();  // the settlement was left, or has brought no new season
}

Task<> CrystalAbyssMain::getAbyss() {
  const Json data = co_await Need(Service::GetAbyss());
  UserAbyssData::ResetAbyssData(data["abyss"]);
  if (season()) {
    RefreshData();
    RestartRefill();
  }
  // The season is drawn at once, but opening a window over this one or closing it waits until the
  // hub has been on top.
  co_await Until([this] { return !m_firstEnter; });
  const AbyssSettleData settle(data["settle"]);
  // A settlement to be shown goes first, and OnSettled begins the season afterwards, so the theme
  // does not open over it.
  if (settle.need_settle()) {
    if (auto* window = OpenWindow<CrystalAbyssReceiveReward>())
      window->Init(settle, {this, &CrystalAbyssMain::OnSettled});
  } else if (!season()) {
    Log::Error("The crystal abyss has told of no season");
    OnClickClose();
  } else if (!settle) {
    BeginSeason();
  }
}

void CrystalAbyssMain::OnSettled() {
  // Without a new season nothing is drawn here, and OnAtop closes the hub.
  if (!season()) return;
  // Forgetting the selection makes RefreshData focus a layer of the new season instead of keeping
  // the old row number.
  selected_ = -1;
  RefreshData();
  BeginSeason();
}

void CrystalAbyssMain::BeginSeason() {
  // The season can begin more than once in the same window, so the former poll is dropped before a
  // new one starts.
  Cancel(kPoll);
  Every(0, kPollSeconds, [this] { GetDynamicInfo(); }, kPoll);
  if (!season().show_theme()) OnClickAbnormalEntry();
}

Task<> CrystalAbyssMain::GetDynamicInfo() {
  Once once(this, "dynamic info");
  Json info;
  do {  // during a battle the answer holds its awards already, which are added at its end
    co_await OnTop(this);
    const auto answer = co_await Service::GetDynamicInfo();
    if (!answer) co_return;
    info = answer.data();
  } while (!isTopWindow());
  UserAbyssData::BookDynamicInfo(info);
  SetBrawnNum();
  RestartRefill();
}

// Counts down to the next energy update. When the time is up GetDynamicInfo asks for new figures
// and calls this again, which keeps the cycle going. With no seconds left to count the timer is
// switched off and shows dashes.
void CrystalAbyssMain::RestartRefill() {
  TimeCountdown& refill = *BriefIntroductionBrawnLeftTime;
  const int seconds = season().next_update_seconds();
  refill.SetCallback({this, [this] { GetDynamicInfo(); }});
  refill.setTime(seconds, "mm:ss");
  refill.Enable(seconds > 0);
  if (seconds < 1) refill.m_labelTimeTxt->SetText("--:--");
}

void CrystalAbyssMain::SetBrawnNum() {
  m_brawnNum->text = OutOf(season().energy(), season().energy_limit());
}

void CrystalAbyssMain::RefreshData() {
  const AbyssData data = season();
  m_endTime->text = RealmTime(data.challenge_end_time());
  m_weekUpperLimit->text = OutOf(data.abcrystal_week(), data.abcrystal_week_limit());
  m_Info1->text = data.story().desc_main();
  m_Info2->text = data.story().desc_sub();
  m_crystalNum->text = std::to_string(data.abcrystal());
  SetBrawnNum();
  AbnormalEntryName->object().parent()->Show(Theme() != nullptr);
  if (Theme()) AbnormalEntryName->text = Theme()->Name();

  const AbyssRecordsData deepest = UserAbyssData::DeepestCleared();
  m_DeepestArrive->text = deepest.level() ? Common::FillByKey("CrystalAbyss_DeepestArrive", {deepest.name()})
                                          : Common::FillByKey("CrystalAbyss_no_record");
  // The rows are gathered anew on each refresh, so that rows_ matches the list now on show.
  rows_.clear();
  FillGrid(m_LayerTempGrid, m_LayerTemp, data.layers(),
           [&](LayerTemp& row, const AbyssRecordsData& layer, int index) {
             row.Init(layer, index, deepest.level());
             rows_.push_back(&row);
           });
  // A selection that still fits the list survives the refresh; otherwise LayerToFocus picks the
  // layer.
  SetLevelPos(selected_ >= 0 && selected_ < std::ssize(rows_) ? selected_ : LayerToFocus(data));
}

void CrystalAbyssMain::SetLevelPos(int index) {
  OnSelectLayer(index);
  // Leaves three rows above the chosen one: index 10 scrolls to 7 * 58 = 406. Index 1 would give
  // -116, which ScrollTo raises to 0.
  ScrollTo(static_cast<float>(index - LocatePreposeNum) * kRowHeight);
}

void CrystalAbyssMain::LocationBattleLevel() {
  SetLevelPos(LayerToFocus(season()));
}

void CrystalAbyssMain::OnSelectLayer(int index) {
  // An index past the end becomes -1, for which no row is marked and an empty layer is shown.
  selected_ = index < std::ssize(rows_) ? index : -1;
  for (int i = 0; i < std::ssize(rows_); ++i) rows_[i]->SetSelected(i == selected_);
  const AbyssRecordsData layer = selected_ < 0 ? AbyssRecordsData() : rows_[selected_]->m_Data;
  m_CurreAbyssName->text = layer.name();
  m_FastestRecord->text = layer.best_record() ? Common::FillByKey("CrystalAbyss_FastestRecordNum",
                                                                  {std::to_string(layer.best_record())})
                                              : Common::FillByKey("CrystalAbyss_FastestRecordNone");
  m_LowestCllect->text = std::to_string(layer.low_abcrystal());

  const Entry entry = GetLayerBattleStatus(layer, run());
  // The two entry buttons exclude each other: one shows the energy price of a new run, the other
  // continues a run or, greyed out, says why the layer cannot be entered. Without a layer the
  // second stays hidden too.
  btn_EnterAbyssConsume->object().Show(entry == Entry::Enter);
  btn_EnterAbyssConsumeLabel->text = std::to_string(season().consume_energy());
  btn_EnterAbyss->object().Show(layer && entry != Entry::Enter);
  btn_EnterAbyss->interactable = entry == Entry::Continue;
  btn_EnterAbyss->SetText(Common::FillByKey(entry == Entry::Continue ? "CrystalAbyss_ContinueDeeper"
                                            : entry == Entry::OtherRunOpen
                                                ? "CrystalAbyss_HasIncompleteDeeper"
                                                : "CrystalAbyss_UnableDeeper"));
}

float CrystalAbyssMain::listEnd() const {
  // With 20 rows the list ends at (20 - 8) * 58 = 696. Eight rows or fewer fit the view and give
  // 0.
  return std::max(static_cast<float>(std::ssize(rows_) - kRowsInView) * kRowHeight, 0.f);
}

void CrystalAbyssMain::ScrollTo(float y) {
  m_LayerTempPanel->MoveTo({0, std::clamp(y, 0.f, listEnd())});
}
void CrystalAbyssMain::OnUpBtn() {
  ScrollTo(scrolled() - kRowHeight);
}
void CrystalAbyssMain::OnDownBtn() {
  ScrollTo(scrolled() + kRowHeight);
}

void CrystalAbyssMain::Frame() {
  // Dividing by at least 132 * 58 = 7656 avoids a division by zero and keeps a short list from
  // lifting the walls all the way: 40 rows end at 1856, a share of about 0.24.
  const float share = scrolled() / std::max(listEnd(), (MaxLevelCount - kRowsInView) * kRowHeight);
  Raise(*bg_shuijingshenyuan_base, originalBaseHight, share);
  Raise(*bg_shuijingshenyuan_top, originalTopHight, share);
  Dim(*m_UpSprite, scrolled() - kRowHeight <= 0);
  Dim(*m_DownSprite, scrolled() + kRowHeight > listEnd());
}

Task<> CrystalAbyssMain::OnClickEnterAbyss() {
  if (selected_ < 0) co_return;
  // A copy, because a refresh during the request may replace the rows.
  const AbyssRecordsData layer = rows_[selected_]->m_Data;
  if (GetLayerBattleStatus(layer, run()) == Entry::Enter) {
    const auto answer = co_await Act(
        this, [&] { return Service::EnterLayer(layer.level()); },
        [](const auto& told) { UserAbyssData::BookEntry(told.data()); });
    // The map needs a run, so it stays closed if the request failed or no run was booked.
    if (!answer || !run()) co_return;
    SetBrawnNum();
    // Entering costs energy, so a countdown that stood still may have to start again. One that is
    // running goes on undisturbed.
    if (BriefIntroductionBrawnLeftTime->NowTime() < 1) RestartRefill();
  } else if (GetLayerBattleStatus(layer, run()) != Entry::Continue) {
    // Continue alone passes on to the map without a request; all other states end here.
    co_return;
  }
  OpenWindow(&CrystalAbyssMapUI::RefreshMapUIData, layer.name());
}

Task<> CrystalAbyssMain::OnClickAddBrawn() {
  auto box = co_await UISystem::OpenBox<AgreeCancelRechargeBox>();
  box->Init("CrystalAbyss_buyAbyssAbility",
            {std::to_string(season().energy_delta()), std::to_string(season().next_energy_cost())});
  // Any result but 1 leaves the energy unbought.
  if (co_await box->Result() != 1) co_return;
  const auto answer = co_await Act(
      this, [] { return Service::BuyEnergy(); },
      [](const auto& told) { UserAbyssData::BookEnergy(told.data()); });
  if (!answer) co_return;
  SetBrawnNum();
  // Only when the energy has reached its limit while the countdown still runs is the timer set
  // anew and the service asked for the current figures.
  if (season().energy() < season().energy_limit() || BriefIntroductionBrawnLeftTime->NowTime() < 1) co_return;
  RestartRefill();
  GetDynamicInfo();
}

void CrystalAbyssMain::OnClickTianxuanBlessing() {
  OpenWindow<CrystalAbyssTianxuanBlessings>();
}
void CrystalAbyssMain::OnClickRankReward() {
  OpenWindow<CrystalAbyssRankingAward>();
}
void CrystalAbyssMain::OnClickBillboard() {
  OpenWindow<CrystalAbyssAdventureChart>();
}
void CrystalAbyssMain::OnClickUnionShop() {
  OpenWindow<CrystalAbyssShop>();
}
void CrystalAbyssMain::OnClickDiary() {
  OpenWindow<CrystalAbyssDiary>();
}
void CrystalAbyssMain::OnClickAbnormalEntry() {
  // BeginSeason calls this too, so a season without a known theme opens nothing.
  if (Theme()) OpenWindow<CrystalAbyssAbnormalEntry>();
}

void CrystalAbyssMain::OnClickShowBriefIntroductionBrawn() {
  BriefIntroductionBrawnInfo->text = Common::FillByKey(
      "CrystalAbyss_MainBriefBrawnInfo",
      {std::to_string(season().consume_energy()), std::to_string(season().energy_restore())});
  Introduce(true);
}

void CrystalAbyssMain::Introduce(bool energy) {
  BriefIntroductionBrawn->Show(energy);
  BriefIntroductionCrystal->Show(!energy);
  BriefIntroduction->Show();
  // Set while the panel is open and emptied again by OnClickShowBriefIntroduction, so the two must
  // stay paired.
  closesPanel = {this, &CrystalAbyssMain::OnClickShowBriefIntroduction};
}

void CrystalAbyssMain::OnClickShowBriefIntroduction() {
  BriefIntroduction->Hide();
  closesPanel = {};
}
