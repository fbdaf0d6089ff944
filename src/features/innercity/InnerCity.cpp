/*
 * Connects the buildings of the town with the windows they open, and keeps a name plate at each
 * named building. EnterUI hooks the callbacks of every InnerItem and records plate and pivot in
 * names_. From then on a turn of the ring calls UpdadeUI, which moves the plates, and a click goes
 * through the table kBuildings to its handler. Some handlers check the player's level before they
 * open anything.
 */
#include "features/innercity/InnerCity.h"

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/equipment/Offers.h"
#include "features/tutorial/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {

using enum InnerBtnType;

// Rows are looked up by kind, so their order is free, but a second row of the same kind would
// never be found.
constexpr struct Building {
  InnerBtnType kind;
  std::string_view chs, en;
  void (InnerCity::*open)();
} kBuildings[] = {
    {Btn_CardRuneUI, "强化学院", "Enchant Card", &InnerCity::OnClickCardRune},
    {Btn_ContractUI, "契约公会", "Contract Card", &InnerCity::OnClickContract},
    {Btn_SellStoryUI, "卡牌交易所", "Card Exchange", &InnerCity::OnClickSell},
    {Btn_ArenaUI, "竞技场", "Arena", &InnerCity::OnClickArenan},
    {Btn_ChopShopUI, "兽人商店", "Chop Shop", &InnerCity::OnClickChopShopBtn},
    {Btn_WorshipUI, "荣耀排行", "Merit", &InnerCity::OnClickWorship},
    {Btn_RuneStrengUI, "符文尖塔", "Temple", &InnerCity::OnClickRuneStrengthen},
    {Btn_LegionUI, "军团", "Clan", &InnerCity::OnClickLegionButton},
    {Btn_EquipUI, "装备锻冶所", "Brelvans Gears", &InnerCity::OnClickEquip},
};

const Building* Find(InnerBtnType kind) {
  // Null, the default kind of an InnerItem, has no row, so callers must be ready for a null
  // pointer.
  const Building* found = std::ranges::find(kBuildings, kind, &Building::kind);
  return found == std::end(kBuildings) ? nullptr : found;
}

// A player who is not there yet is told so.
bool HasReached(int level, std::string refusal) {
  // The limit itself is enough: with 7, level 6 is refused and level 7 passes. While the player's
  // record is absent, the answer is a refusal.
  if (UserData::Info() && UserData::Info()->Level() >= level) return true;
  GeneralMessageBoxController::Pop(std::move(refusal));
  return false;
}

}  // namespace

void InnerCity::OnLoad(Navigation&) {
  GuideSystem::OnEvent(GuideEvent::CilckMainMenu);
  GuideSystem::OnEvent(GuideEvent::EnterStrengthRoom);
  // Hidden while the window loads; OnAtop shows it again.
  _Scenes->object().Hide();
  EnterUI();
}

void InnerCity::OnIndexChanged(bool shown) {
  EnableBtn(shown);
  // HideLabel hands its argument straight to Show, so true makes the plates visible.
  HideLabel(shown);
}

void InnerCity::EnterUI() {
  _Scenes->updateUI = {this, &InnerCity::UpdadeUI};
  const bool english = LanguageSystem::lang() == "en";
  for (InnerItem* item : btn_parent->AllBelow<InnerItem>()) {
    item->OnBtnClick = {this, &InnerCity::OnClickBtn};
    item->OnBtnEnterClick = {this, [this](InnerBtnType kind) { OnEnterUpBtn(true, kind); }};
    item->OnBtnClickUp = {this, [this](InnerBtnType kind) { OnEnterUpBtn(false, kind); }};
    // The item gets the window's own factors, so that a building and its plate shrink alike when
    // pressed.
    item->ratio = ratio;
    item->normalScale = normalScale;
    item->body->SetScale(normalScale);

    const std::string name = GetTypeName(item->_type);
    // The callbacks are already set, so a building without a name can still be clicked; it only
    // lacks a plate.
    if (name.empty()) continue;
    Object& label = (english ? *_pregabLabel_en : *_prefabLabel).Create(btn_namelist);
    // InnerBox finds a building by the name of the touched object. The plate must bear the
    // building's name, or a tap on it would find nothing.
    label.SetName(item->object().name());
    label.GetBelow<Label>()->text = name;
    names_[item->_type] = {&label, item->object().Child(english ? "pivot_en" : "pivot")};
  }
  // The ring's first projection, in Created, does not call updateUI. Without this call the plates
  // would stay where they were created until the first drag.
  UpdadeUI();
}

void InnerCity::UpdadeUI() {
  // The pivot's place is converted into the coordinates of the plates' parent, and its depth is
  // dropped.
  for (const auto& [kind, name] : names_) name.label->SetPosition(name.pivot->PointIn(*btn_namelist).xy());
}

void InnerCity::OnEnterUpBtn(bool pressed, InnerBtnType kind) {
  // The check keeps operator[] from adding an entry with a null label for a building without a
  // plate. With the default settings a pressed plate has the scale 0.9 * 1.05 = 0.945.
  if (names_.contains(kind)) names_[kind].label->SetScale(pressed ? ratio * normalScale : *normalScale);
}

void InnerCity::EnableBtn(bool enabled) {
  _Scenes->object().Show(enabled);
}

std::string InnerCity::GetTypeName(InnerBtnType kind) {
  const Building* building = Find(kind);
  if (building && LanguageSystem::lang() == "chs") return std::string(building->chs);
  if (building && LanguageSystem::lang() == "en") return std::string(building->en);
  return {};
}

void InnerCity::OnClickBtn(InnerBtnType kind) {
  const Building* building = Find(kind);
  if (!building) return;
  HideLabel(true);
  (this->*building->open)();
}

void InnerCity::OnClickCardRune() {
  if (!HasReached(7, "openGrowthByLevel")) return;
  // The tutorial hears of this step only when the level check has let the player in.
  GuideSystem::OnEvent(GuideEvent::EnterStrengthCard);
  UISystem::CreateWindow("GUI/CardAwake/UISelectCardWindow");
}

void InnerCity::OnClickContract() {
  UISystem::CreateWindow("GUI/StrengthenRoom/ContractCard");
}

void InnerCity::OnClickSell() {
  UISystem::CreateWindow("GUI/StrengthenRoom/CardExchangeAll");
}

void InnerCity::OnClickArenan() {
  if (HasReached(11, "openArenaByLevel")) UISystem::CreateWindow("GUI/Arena/Arena");
}

void InnerCity::OnClickChopShopBtn() {
  UISystem::CreateWindow("GUI/ChopShop/ChopShop");
}

void InnerCity::OnClickWorship() {
  UISystem::CreateWindow("GUI/RankList/RankMain");
}

void InnerCity::OnClickRuneStrengthen() {
  if (HasReached(21, "openTempleByLevel"))
    UISystem::CreateWindow("GUI/StrengthenRoom/Rune/RuneTowerWindowPrefab");
}

void InnerCity::OnClickLegionButton() {
  UISystem::CreateWindow("GUI/Society/legion/LegionTab");
}

Task<> InnerCity::OnGetUserEquips() {
  return HeroEquip::Open(this);
}
