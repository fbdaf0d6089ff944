/*
 * Shows the territories on a map of sheets and leads from a touched one to the fitting box.
 * Refresh fetches the state into m_JsData, and both the map and the decision in NoticeOf are drawn
 * from that copy. A touch either tells a notice or opens a box for signing up or for entering the
 * battle. Boxes find this window through GetAbove, so they must be created below it, which Open
 * does.
 */
#include "features/legionwar/LegionsBattle.h"

#include <ranges>

#include "core/ResourceSystem.h"
#include "data/static/MapDataBase.h"
#include "features/legionwar/BattleRoomInterface.h"
#include "features/legionwar/legionRecordInterface.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/text/Verbatim.h"

static constexpr std::size_t kOnSheet = 6;

void LegionBattleInterface_MapData::Init(const Json& record, bool recordMode) {
  m_JsData = record;
  m_bRecord = recordMode;
  const std::string status = record["Status"].text();
  const bool fought = status == "3" || status == "4";
  // Without both an id other than "0" and a name, the territory counts as held by nobody.
  const bool held = record["LegionId"].text("0") != "0" && !record["LegionName"].text().empty();
  m_labelMapName->text = LegionsBattle::FindMapName(record["Id"].text());
  m_labelLegionname->text = record["LegionName"].text();
  if (held) m_emblem->Show(record);
  // The holder mark and the battle mark exclude each other, and record mode hides both in favour
  // of the record button.
  m_holder = held && !fought && !recordMode;
  m_uiSpriteBattle = fought && !recordMode;
  m_btnRecord = record && recordMode;
}

void LegionBattleInterface_MapData::OnClick() {
  if (!m_bRecord) object().GetAbove<LegionsBattle>()->OnClickArea(m_JsData);
}

void LegionBattleInterface_MapData::OnClickRecord() {
  OpenWindow(&legionRecordInterface::Init, m_JsData["Id"].text());
}

std::string LegionsBattle::FindMapName(const std::string& id) {
  const MapData* map = MapDataBase::Instance().GetMapData(id);
  return map ? map->Name() : "";
}

Json LegionsBattle::Territory(const Json& info, std::string_view id) {
  for (const Json& territory : info) {
    if (territory["Id"].text() == id) return territory;
  }
  return {};
}

std::vector<Json> LegionsBattle::Places(const Json& info) {
  // Starts with six empty places, so a missing id leaves a gap instead of moving the others up. If
  // an id from 1 to 6 comes twice, the later entry wins.
  std::vector<Json> places(kOnSheet);
  for (const Json& territory : info) {
    const std::int64_t id = territory["Id"].integer();
    if (id >= 1 && std::cmp_less_equal(id, kOnSheet))
      places[id - 1] = territory;
    else
      places.push_back(territory);
  }
  // Rounds up to full sheets: ids 1, 3 and 9 give seven places, which become twelve.
  // ShowTerritories relies on this when it divides by kOnSheet.
  places.resize((places.size() + kOnSheet - 1) / kOnSheet * kOnSheet);
  return places;
}

// The order of the checks decides which notice wins. An empty id tells OnClickArea to go on by
// status, and for a status it doesn't handle nothing happens.
LegionsBattle::Notice LegionsBattle::NoticeOf(const Json& territory, const Json& data) {
  if (!territory) return {.id = "corpsMapInfo3"};
  const std::string status = territory["Status"].text();
  const Json attacker = territory["AttackLegion"], defender = territory["DefendLegion"], me = data["uinfo"];
  if (status == "2") {
    return {"corpsMapInfo4",
            {territory["Time"].text(), Verbatim(attacker["Name"].text()), attacker["Coins"].text(),
             Verbatim(defender["Name"].text()), defender["Coins"].text()}};
  }
  if (status == "4") return {.id = "corpsMapInfo2"};
  if (status == "5" || status == "6") return {.id = "corpsMapInfo1"};
  if (status != "1") return {};

  const std::string legion = me["LegionId"].text("0"), duty = me["Duty"].text();
  if (legion == "0") return {.id = "corpsMapInfo5"};
  // A legion that already holds a territory, this one or another, is told so before its sign-up is
  // looked at.
  for (const Json& other : data["info"]) {
    if (other["LegionId"].text() == legion) return {.id = "corpsMapInfo8"};
  }
  if (me["IsBaoming"].flag()) return {"corpsMapInfo6", {FindMapName(me["MapId"].text())}};
  // Duties 1 and 2 get the empty id and so reach the sign-up list; others are only told a notice.
  return {.id = duty == "1" || duty == "2" ? "" : "corpsMapInfo7"};
}

void LegionsBattle::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Refresh();
}

void LegionsBattle::LoadAnew() {
  // Open boxes hold their own copy of a territory, or its id, which the new data would not reach.
  for (LegionBox* box : object().AllBelow<LegionBox>()) box->object().DestroyNow();
  Refresh();
}

Task<> LegionsBattle::Refresh() {
  m_JsData = (co_await AskToOpen(this, "legionattack.php?do=info")).Data();
  // The mode is passed on, so a refresh doesn't throw the player out of the records.
  ShowTerritories(m_bRecord);
  std::vector<std::string> lines;
  // Anything but an array counts as no schedule, which leaves the text empty and hides m_schedule.
  for (const Json& next : m_JsData["next"].isArray() ? m_JsData["next"] : Json()) {
    const std::string id = next["Id"].text();
    lines.push_back(
        fmt::format("{}  {}", Territory(m_JsData["info"], id) ? FindMapName(id) : "", next["Time"].text()));
  }
  legionBattleTimeInfo->text = fmt::format("{}", fmt::join(lines, "\n"));
  m_schedule->Show(!lines.empty());
}

void LegionsBattle::ShowTerritories(bool recordMode) {
  m_bRecord = recordMode;
  m_btnRecords->Show(!recordMode);
  const std::vector<Json> places = Places(m_JsData["info"]);
  FillGrid(m_gridSheets, m_sheet, std::views::iota(std::size_t{0}, places.size() / kOnSheet),
           [&](Object& sheet, std::size_t index) {
             std::size_t place = index * kOnSheet;
             // A sheet must not hold more than kOnSheet of these areas, or the last sheet would
             // read past the end of places.
             for (auto* area : sheet.AllBelow<LegionBattleInterface_MapData>()) {
               area->Init(places[place++], recordMode);
               // The index has already moved on, so names count from 1: the first area of the
               // second sheet is territory7.
               area->object().SetName(fmt::format("territory{}", place));
             }
           });
}

// Takes the territory by value, since it is still needed after the wait for the list of legions.
Task<> LegionsBattle::OnClickArea(Json territory) {
  const Notice notice = NoticeOf(territory, m_JsData);
  if (!notice.id.empty()) {
    AlphaBox::Tell(notice.id, notice.values);
  } else if (territory["Status"].text() == "3") {
    Open<JoinOrWatchInterface>().Init(territory, m_JsData["uinfo"]);
  } else if (territory["Status"].text() == "1") {
    const auto answer = co_await Ask(this, "legionattack.php?do=bmlist", {{"Id", territory["Id"].text()}});
    if (answer) Open<SignUpBattleInterface>().Init(answer.Data(), territory);
  }
}

Object& LegionsBattle::Open(std::string_view path) {
  return ResourceSystem::Load<Layout>(path)->Create(m_boxes);
}

void LegionsBattle::Magnify(bool magnify) {
  m_targetTran->SetScale(magnify ? 2 : 1);
  // Vertical dragging is allowed only while the map is magnified. The position is reset as well,
  // so a map dragged downwards doesn't stay there at normal size.
  m_scroll->dragScale = Vec2{1, magnify ? 1.f : 0.f};
  m_scroll->MoveTo({});
  m_MaxScale->Show(!magnify);
  m_MinScale->Show(magnify);
}

// Goes back one level at a time: an open box first, then record mode, and the window last.
void LegionsBattle::OnEscape() {
  LegionBox* box = m_boxes->GetBelow<LegionBox>();
  box ? box->OnClickBack() : OnBackButton();
}

void LegionsBattle::OnBackButton() {
  if (m_bRecord) return ShowTerritories(false);
  UISystem::Backward(this);
}

// The boxes

void SignUpBattleInterface::Init(const Json& legions, const Json& territory) {
  // Kept for OnClickSure, which hands it to the box where the coins are entered.
  territory_ = territory;
  m_label_time->text = territory["Time"].text();
  m_labelMapName->text = LegionsBattle::FindMapName(territory["Id"].text());
  FillGrid(m_objGrid, m_objLabelLegionNamePrefab, legions,
           [](Label& name, const Json& legion) { name.text = legion["LegionName"].text(); });
}

void SignUpBattleInterface::OnClickSure() {
  // The next box is opened before this one closes, because the window is found through this
  // object.
  object().GetAbove<LegionsBattle>()->Open<SignUpMoneyInterface>().Init(territory_);
  OnClickBack();
}

Task<> SignUpMoneyInterface::OnClickSure() {
  if (m_Input->text->empty()) {
    AlphaBox::Tell("corps_input_price");
    co_return;
  }
  if (!co_await Act(this, "legionattack.php?do=baoming",
                    {{"Id", territory_["Id"].text()}, {"Coins", *m_Input->text}}))
    co_return;
  AlphaBox::Tell("corpsSignSuccess", {territory_["Time"].text()});
  // Fetches the state again, so that the next touch is judged with the new sign-up. It isn't
  // awaited, and the box closes at once.
  object().GetAbove<LegionsBattle>()->Refresh();
  OnClickBack();
}

void JoinOrWatchInterface::Init(const Json& territory, const Json& player) {
  mapId_ = territory["Id"].text();
  m_labelMapName->text = LegionsBattle::FindMapName(mapId_);
  bool takesPart = false;
  for (auto [key, emblem, name] : {std::tuple{"AttackLegion", m_left.get(), m_labelLeftLegionName.get()},
                                   {"DefendLegion", m_right.get(), m_labelRightLegionName.get()}}) {
    const Json side = territory[key];
    // A side without a legion is left blank. The skip also keeps a player whose LegionId is "0"
    // from matching an empty side and being offered to join.
    if (side["LegionId"].text("0") == "0") continue;
    emblem->Show(side);
    name->text = side["Name"].text();
    takesPart = takesPart || side["LegionId"].text() == player["LegionId"].text();
  }
  m_ButtonJoin->Show(takesPart);
  // Comes after Show, so the layout takes account of whether the join button is there.
  m_buttons->Reposition();
}

void JoinOrWatchInterface::Enter(bool join) {
  OpenWindow(&BattleRoomInterface::Init, mapId_, join);
  OnClickBack();
}
