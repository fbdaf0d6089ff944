/*
 * Drives the picker. init takes the mode, the offered pieces and the worn group; after that, a
 * change of kind, tier or order, or a confirmed choice of names, goes through showEquips, which
 * filters the offer anew and refills the grid. A touch on a tile comes back by CallAbove and moves
 * the focus, and ShowState derives the marks and buttons from the focus, the ticks, the group and
 * the mode. Wearing ends in a request to the server, the other modes in a broadcast of the choice.
 */
#include "features/equipment/SelectEquip.h"

#include "data/static/EquipDataBase.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"

using enum SelectEquip::SelectType;

namespace {

std::vector<const EquipData*> NamesOfKind(EquipType kind) {
  std::vector<const EquipData*> all = EquipDataBase::Instance().GetAllEquip();
  // The records give their kind as text, so the number of the enum is written out once to compare
  // with.
  const std::string type = std::to_string(static_cast<int>(kind));
  std::erase_if(all, [&](const EquipData* record) { return record->EquipType() != type; });
  return all;
}

// Shows the mark at the chosen place, counted from 0, and hides the others: of four marks, chosen
// = 2 leaves the third.
void MarkOne(const FieldList<Object>& marks, int chosen) {
  int index = 0;
  for (const auto& mark : marks) mark->Show(index++ == chosen);
}

}  // namespace

void SelectEquipItem::OnclickEquip() {
  object().CallAbove("OnSelectEquipItemCkick", this);
}

void SelectTypeName::Init(const EquipData& record, bool passes) {
  cardId = record.CardId();
  m_texName->text = record.Name();
  m_sprselect = passes;
  m_sprdisable = !passes;
}

void SelectTypeName::OnBtnClick() {
  object().CallAbove("SelectTypeNameCkick", this);
}

void SelectEquip::init(EquipType kind, SelectType mode, equipment::Items offered, equipment::Group group,
                       equipment::Items previous) {
  selectType = mode;
  offered_ = std::move(offered);
  group_ = std::move(group);
  m_obj_equipDetail->Tihuan = {this, &SelectEquip::onTiHuan};
  m_obj_equipDetail->XieXia = {this, &SelectEquip::onXieXia};
  m_obj_equipDetail->Closed = {this, &SelectEquip::ClosePanel};
  if (mode == roulian) {
    MultEquipItems = previous;
    revises_ = !previous.empty();
    // Worn pieces leave the offer here, before the first listing, so that the list does not hold
    // them out for melting.
    for (const UserEquipInfo& worn : group_.userEquip) equipment::Remove(offered_, worn.UserCardId());
  }
  // Filters and lists at once, so the mode, the offer and the group have to be set before it.
  onSelectEquipType(kind);
  if (mode != duanzao || previous.empty()) return;
  // The earlier piece gets the focus back only if the filter for this kind lists it; otherwise the
  // picker starts without one.
  for (const UserEquipInfo& item : filter_(offered_)) {
    if (item.UserCardId() == previous[0].UserCardId()) Focus(item);
  }
}

// The kind is set first because PassAllNames reads it from the filter to gather the names. The
// tier and the order outlast a change of kind, while the choice of names starts again with all of
// them.
void SelectEquip::onSelectEquipType(EquipType kind) {
  filter_.kind = kind;
  PassAllNames(true);
  filter_.Sort_type = names_;
  m_sprwuqi = kind == EquipType::wuqi;
  m_sprfangju = kind == EquipType::fangju;
  m_sprfujian = kind == EquipType::fujian;
  showEquips();
}

void SelectEquip::DropFocus() {
  focus_ = {};
  const bool asSlot = selectType == putong || selectType == duanzao;
  info->object().Show(asSlot);
  info->InitBg(static_cast<int>(filter_.kind));
  map->object().Show(!asSlot);
  map->initBg(selectType == zhuzao ? EquipMap::kPlan : EquipMap::kPiece);
  for (const UserEquipInfo& worn : group_.userEquip) {
    // When wearing, the slot shows the worn piece of this kind in place of the bare background.
    if (selectType == putong && worn.Type() == filter_.kind) info->init(worn, group_.userEquip, true);
  }
}

void SelectEquip::showEquips() {
  // Indexed by Filter::Order, so the entries must stand in the order of that enum.
  constexpr const char* kOrders[] = {"UI_Equip_huodexianhoushunxu", "UI_Equip_xlcddg", "UI_Equip_xlcgdd"};
  const EquipLook::Tier* tier = EquipLook::TierOf(filter_.Sort_level);
  m_strIdLevel->stringID = std::string(tier ? tier->caption : "UI_Equip_quanbu");
  m_strIdIndex->stringID = kOrders[filter_.Sort_Get];
  // The tier is itself the place of its mark, with the mark for any tier at 0.
  MarkOne(m_tierMarks, filter_.Sort_level);
  MarkOne(m_orderMarks, filter_.Sort_Get);
  ShowPanel(nullptr);

  const equipment::Items listed = filter_(offered_);
  // Without this, the buttons could still put on or tick a piece that the filters have hidden.
  if (!HoldsEquip(listed, focus_)) DropFocus();
  FillGrid(m_gridItem, m_entry, listed, [](SelectEquipItem& view, const UserEquipInfo& item) {
    view.data = item;
    view.Show(item);
  });
  m_drgpanelItems->ResetPosition();
  // Comes last, because it walks the tiles that FillGrid has filled and reads the focus that may
  // just have been dropped.
  ShowState();
}

// When wearing, neither view changes: the slot goes on showing what is worn, and the details of
// the focused piece wait for onDetail.
void SelectEquip::Focus(const UserEquipInfo& item) {
  focus_ = item;
  if (selectType == duanzao) info->init(item, group_.userEquip, false);
  if (selectType == roulian || selectType == zhuzao) map->initDetail(item);
  ShowState();
}

// The marks of the list and the buttons.
void SelectEquip::ShowState() {
  const bool wearing = selectType == putong, melting = selectType == roulian;
  for (SelectEquipItem* view : m_gridItem->object().AllBelow<SelectEquipItem>()) {
    const UserEquipInfo& item = view->data;
    // The focus is tested first, so that an empty one lights no tile.
    const bool focused = focus_ && item.UserCardId() == focus_.UserCardId();
    const bool ticked = HoldsEquip(MultEquipItems, item);
    view->m_sprborderLight = focused;
    view->m_sprframeLight = focused || ticked;
    view->m_texGou = ticked;
    view->m_texYizb = (wearing || selectType == duanzao) && HoldsEquip(group_.userEquip, item);
    view->m_texLock = melting && item.Lock();
    view->m_texTip = selectType == zhuzao && equipment::IsAffordable(item);
  }
  const bool worn = HoldsEquip(group_.userEquip, focus_), ticked = HoldsEquip(MultEquipItems, focus_);
  // This button and the next do not ask for a focus, which is why their handlers go through
  // NeedFocus.
  m_btn_TiHuan = wearing && !worn;
  m_btn_XieXia = wearing && worn;
  m_btn_XiangQing = wearing;
  m_btn_XuanZeQueren = !wearing;
  // Each of these two pairs shows one button once there is a focus: a ticked piece without a lock
  // offers to take back the tick and to lock.
  m_btn_XuanZhong = melting && focus_ && !ticked;
  m_btn_QuXiaoXuanZhong = melting && focus_ && ticked;
  m_btn_SuoDing = melting && focus_ && !focus_.Lock();
  m_btn_QuXiaoSuoDing = melting && focus_ && focus_.Lock();
}

bool SelectEquip::NeedFocus() {
  if (!focus_) AlphaBox::Tell("UI_Equip_qxxzyjzb");
  return static_cast<bool>(focus_);
}

// Keeps at most one of the four panels open, as each is hidden unless it is the given one.
// closesPanel is bound only while a panel is open.
void SelectEquip::ShowPanel(Object* panel) {
  for (Object* each : {m_obj_Level.get(), m_obj_Index.get(), m_obj_Name.get(), &m_obj_equipDetail->object()})
    each->Show(each == panel);
  closesPanel = panel ? Callback<>(this, &SelectEquip::ClosePanel) : Callback<>();
}

// Melting hands over the ticked pieces, the other modes the focused one. An empty choice is
// refused unless melting began with an earlier one: if that held three pieces and all are
// unticked, the empty list goes out and clears it.
void SelectEquip::onSureSelect() {
  equipment::Items chosen = MultEquipItems;
  if (selectType != roulian && focus_) chosen = {focus_};
  if (chosen.empty() && !revises_) {
    AlphaBox::Tell("UI_Equip_qxxzyjzb");
    return;
  }
  UISystem::BroadcastMessage("OnSureSelectEquips", chosen);
  OnClickClose();
}

// Wearing

void SelectEquip::onDetail() {
  if (!NeedFocus()) return;
  m_obj_equipDetail->initDetail(focus_, group_.userEquip);
  ShowPanel(&m_obj_equipDetail->object());
}

void SelectEquip::onTiHuan() {
  if (NeedFocus()) SetWorn(group_.Wearing(focus_));
}

void SelectEquip::onXieXia() {
  if (NeedFocus()) SetWorn(group_.Without(focus_));
}

// Takes the ids by value, because the callers pass a temporary and do not wait for the end. The
// window closes only on success, so after a refusal the player can choose again.
Task<> SelectEquip::SetWorn(std::string ids) {
  if (co_await Act(this, "equip.php?do=SetEquitGroup", {{"GroupId", group_.groupId}, {"Cards", ids}}))
    OnClickClose();
}

// Melting

void SelectEquip::onXuanZhong() {
  // A locked piece is refused, and a missing focus or a piece already ticked adds nothing, so no
  // piece is ticked twice here.
  if (focus_.Lock())
    AlphaBox::Tell("UI_Equip_zbbsd");
  else if (focus_ && !HoldsEquip(MultEquipItems, focus_))
    MultEquipItems.push_back(focus_);
  ShowState();
}

void SelectEquip::onQuxiaoXuanZhong() {
  equipment::Remove(MultEquipItems, focus_.UserCardId());
  ShowState();
}

void SelectEquip::onSuoding() {
  // The counterpart of the test in onXuanZhong: a ticked piece has to be unticked before it can be
  // locked.
  if (HoldsEquip(MultEquipItems, focus_))
    AlphaBox::Tell("UI_Equip_zbbxz");
  else
    setLockUnLock(true);
}

Task<> SelectEquip::setLockUnLock(bool lock) {
  if (!focus_) co_return;
  // The focus may move while the answer is awaited, so the callback holds the piece that was asked
  // for.
  const auto answer = co_await Act(this, "card.php?do=LockCard",
                                   {{"Lock", lock ? "1" : "0"}, {"UserCardId", focus_.UserCardId()}},
                                   [item = focus_, lock] { UserEquipInfo(item).SetLock(lock); });
  // Focusing again redraws the details and the buttons after the change. The focus is tested once
  // more, as it may have been dropped during the wait.
  if (answer && focus_) Focus(focus_);
}

// Filters

void SelectEquip::ChooseTier(int tier) {
  filter_.Sort_level = tier;
  showEquips();
}

void SelectEquip::ChooseOrder(equipment::Filter::Order order) {
  filter_.Sort_Get = order;
  showEquips();
}

void SelectEquip::OnSelectZhonglei() {
  ShowPanel(m_obj_Name);
  // The panel edits a copy that reaches the filter only by OnClickNameConfirm. Closing it
  // otherwise leaves the list as it was, and the next opening starts from the filter again.
  names_ = filter_.Sort_type;
  refreshZhongLei();
  m_name_drgpanelItems->ResetPosition();
}

void SelectEquip::SelectTypeNameCkick(SelectTypeName& name) {
  // A touch turns the name over: erase gives 0 if the name was not in the set, and then it is put
  // in.
  if (!names_.erase(name.cardId)) names_.insert(name.cardId);
  refreshZhongLei();
}

void SelectEquip::OnClickNameConfirm() {
  filter_.Sort_type = names_;
  showEquips();
}

void SelectEquip::PassAllNames(bool pass) {
  names_.clear();
  if (pass) {
    for (const EquipData* record : NamesOfKind(filter_.kind)) names_.insert(record->CardId());
  }
  refreshZhongLei();
}

void SelectEquip::refreshZhongLei() {
  // OnClickNameSelectAll reads this mark to decide what to do, so with even one name ticked its
  // button clears them all, and with none it ticks them all.
  m_tex_SelectAll = names_.empty();
  m_tex_CancelSelectAll = !names_.empty();
  FillGrid(m_name_gridItem, m_name, NamesOfKind(filter_.kind),
           [this](SelectTypeName& name, const EquipData* record) {
             name.Init(*record, names_.contains(record->CardId()));
           });
}
