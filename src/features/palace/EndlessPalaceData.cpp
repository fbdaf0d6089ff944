/*
 * Turns JSON about the endless palace into typed records and answers questions about them. Three
 * tables keyed by id hold relics, relic keywords and scene keywords. Relic statuses and the
 * keywords of a relic list are looked up there, so the relic table has to be read before either is
 * set. From relics the path leads to their keywords, then through the relations of each keyword to
 * scene keywords, narrowed to those of a given scene. Home data is merged field by field into what
 * is held, while reading a table replaces it whole.
 */
#include "features/palace/EndlessPalaceData.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/rewards/TakeAwards.h"

using palace::Has;
using palace::Ids;
using palace::Supply;

namespace {

int Whole(const Json& value, int otherwise = 0) {
  return Narrow(value.integer(otherwise));
}

// Anything but an array gives an empty list, so callers that must tell a missing list from an
// empty one have to test the field first.
Ids Texts(const Json& list) {
  Ids texts;
  if (!list.isArray()) return texts;
  for (Json entry : list) texts.push_back(entry.text());
  return texts;
}

// Keeps the order of first appearance and also drops repeats within `more`, because `ids` grows
// while it is checked: adding 2, 3, 3 to 1, 2 gives 1, 2, 3.
void AddNew(Ids& ids, const Ids& more) {
  for (const std::string& id : more) {
    if (!Has(ids, id)) ids.push_back(id);
  }
}

// Of "1_2,3_4", the entries that have so many parts.
std::vector<Ids> Entries(const Json& text, std::size_t parts) {
  std::vector<Ids> entries;
  for (const std::string& entry : Text::Split(text.text(), ",")) {
    // An entry with another number of parts is dropped whole: for two parts, "1_2,3_4_5" leaves
    // only 1 and 2. Whoever reads the result can rely on the length of each entry.
    if (Ids split = Text::Split(entry, "_"); split.size() == parts) entries.push_back(std::move(split));
  }
  return entries;
}

void ReadSupply(Supply& supply, const Json& terms) {
  // Missing terms leave the supply untouched, but terms that are there replace all five numbers,
  // with 0 for one that they lack.
  if (!terms) return;
  supply = {Whole(terms["Max"]), Whole(terms["Now"]), Whole(terms["BuyNum"]), Whole(terms["Price"]),
            Whole(terms["buyType"])};
}

std::string NowOfMax(const Supply& supply) {
  return fmt::format("{}/{}", supply.Now, supply.Max);
}

template <class Entry>
void ReadTable(std::map<std::string, Entry>& table, const Json& body) {
  // Pointers that the lookups gave out into this table end here, so they must not be kept across a
  // new reading. Of two entries with the same id, emplace keeps the first.
  table.clear();
  for (auto [id, entry] : body["data"].members()) table.emplace(id, Entry(entry));
}

auto* Lookup(auto& table, const std::string& id) {
  const auto found = table.find(id);
  return found == table.end() ? nullptr : &found->second;
}

}  // namespace

HolyModel::HolyModel(const Json& entry)
    : PropId(entry["PropId"].text()),
      Name(entry["Name"].text()),
      Price(entry["Price"].text()),
      Description(entry["Description"].text()),
      KeyWords(Texts(entry["KeyWords"])),
      Status(Whole(entry["status"])) {}

KeyWordLevel::KeyWordLevel(const Json& entry)
    : ID(Whole(entry["Id"])),
      Name(entry["Name"].text()),
      Launchtype(entry["Launchtype"].text()),
      Launchcondition(entry["Launchcondition"].text()),
      AffectValue(entry["AffectValue"].text()),
      AffectValue2(entry["AffectValue2"].text()),
      Description(entry["Desc"].text()) {}

KeyWordHoly::KeyWordHoly(const Json& entry)
    : ID(Whole(entry["Id"])),
      Name(entry["Name"].text()),
      Description(entry["Desc"].text()),
      KwLeIDs(Text::Split(entry["Relation"].text(), "_")) {}

PalaceNPC::PalaceNPC(const Json& entry)
    : ID(Whole(entry["Id"])),
      Difficulty(Whole(entry["Difficulty"])),
      Cards(Entries(entry["Cards"], 3)),
      ConCards(Entries(entry["ConCards"], 4)),
      Equips(Entries(entry["Equips"], 5)),
      Runes(Entries(entry["Runes"], 2)) {}

PalaceLevelData::PalaceLevelData(const Json& entry)
    : ID(entry["Id"].text()),
      Name(entry["Name"].text()),
      Type(entry["Type"].text()),
      ActionPower(Whole(entry["ActionPower"])),
      LiftPoint(Whole(entry["LiftPoint"])),
      Fight(Whole(entry["Fight"])),
      IsBoss(Whole(entry["IsBoss"])),
      keyIds(Texts(entry["KeyId"])) {
  // Without "Npc" the optional stays empty, which is how a scene without an enemy is told apart.
  if (entry["Npc"]) NPC.emplace(entry["Npc"]);
}

void EndlessPalaceData::InitHomeData(const Json& data) {
  if (!data) return;
  Log::Info("palace: " + data.dump());
  const Json power = data["InitPower"];
  // The present value is passed as the fallback, here and below, so a field that is missing keeps
  // what it had.
  Describe = power["desc"].text(Describe);
  HolySpirit_Max = Whole(power["HolySpirit"]["Max"], HolySpirit_Max);
  HolySpirit_Now = Whole(power["HolySpirit"]["Now"], HolySpirit_Now);
  ReadSupply(Ticket, power["Ticket"]);
  ReadSupply(LifePoint, power["LifePiont"]);
  ReadSupply(ActionPower, power["ActionPower"]);
  ActivityTime = data["activityTime"].text(ActivityTime);
  TakeHolyNumMax = Whole(data["TakeHolyMax"], TakeHolyNumMax);
  EquipHolyNumMax = Whole(data["EquipHolyMax"], EquipHolyNumMax);
  // Tested first because Texts turns a missing list into an empty one, which would wipe the
  // selection.
  if (data["Holy"]) selHolyList = Texts(data["Holy"]);
  if (data["SenceKeyId"]) {
    // AddNew only adds, so the old keywords have to go first. It is used here for dropping
    // duplicates.
    canActiveLvKwIDs.clear();
    AddNew(canActiveLvKwIDs, Texts(data["SenceKeyId"]));
  }
  // A layer that is missing or cannot be read counts as no run. The scenes are then cleared,
  // because ReadLayer may have filled some slots before it gave up.
  InChallenge = ReadLayer(data["CurrentLayer"]);
  if (!InChallenge) PalaceLevelDatas = {};
}

bool EndlessPalaceData::ReadLayer(const Json& layer) {
  const Json scenes = layer["currentSence"];
  // The size is checked against the three slots before the loop indexes them by scene; a fourth
  // scene refuses the whole layer.
  if (!layer["layerId"] || !scenes.isArray() || scenes.size() > PalaceLevelDatas.size()) return false;
  LayerNow = layer["layerId"].text();
  PalaceLevelDatas = {};
  for (std::size_t slot = 0; slot < scenes.size(); ++slot) {
    const Json scene = scenes[slot];
    // Skipping leaves the slot empty without moving later scenes up: a scene, an empty one and
    // another scene fill slots 0 and 2.
    if (scene.empty()) continue;
    if (!scene["Id"] || !scene["Fight"] || !scene["Type"]) return false;
    PalaceLevelDatas[slot].emplace(scene);
  }
  return true;
}

void EndlessPalaceData::InitHolyData(const Json& body) {
  ReadTable(allHolyDic, body);
}
void EndlessPalaceData::InitKwLevelData(const Json& body) {
  ReadTable(allKwLevelDic, body);
}
void EndlessPalaceData::InitKwHolyData(const Json& body) {
  ReadTable(allKwHolyDic, body);
}

void EndlessPalaceData::InitKwHolyTypeData(const Json& data) {
  HolyTypeDic.clear();
  if (!data.isArray()) return;
  for (Json type : data) {
    // A value of "4_5_4" becomes 4, 5. Types keep their order of arrival, and two with the same
    // name stay separate entries.
    AddNew(HolyTypeDic.emplace_back(type["TypeName"].text(), Ids()).second,
           Text::Split(type["value"].text(), "_"));
  }
}

void EndlessPalaceData::InitCurHolyData(const Json& data) {
  Ids ids;
  for (auto [id, relic] : data.members()) {
    const auto status = Text::Whole(relic["status"].text());
    // One status that is no number empties the whole list, though statuses already set for earlier
    // relics stay in the table.
    if (!status) return SetCurHolyList({});
    SetHolyStatus(ids.emplace_back(id), static_cast<int>(*status));
  }
  SetCurHolyList(std::move(ids));
}

const HolyModel* EndlessPalaceData::GetHolyModelData(const std::string& id) const {
  return Lookup(allHolyDic, id);
}
const KeyWordHoly* EndlessPalaceData::GetKeyWordHolyData(const std::string& id) const {
  return Lookup(allKwHolyDic, id);
}
const KeyWordLevel* EndlessPalaceData::GetKeyWordLevelData(const std::string& id) const {
  return Lookup(allKwLevelDic, id);
}

void EndlessPalaceData::SetHolyStatus(const std::string& id, int status) {
  if (HolyModel* relic = Lookup(allHolyDic, id)) relic->Status = status;
}

// Both lists change together here. The keywords are worked out from the relic table as it is now,
// so reading that table again later does not refresh them.
void EndlessPalaceData::SetCurHolyList(Ids ids) {
  curHolyList = std::move(ids);
  curHolyKwList = KeywordsOf(curHolyList);
}

void EndlessPalaceData::SetLevelAwardData(const Json& award) {
  // Every call adds the amounts to the profile again, so call it once for each award that arrives;
  // showing the award should read LevelAwardData instead.
  LevelAwardData = award;
  UserInfo& player = *UserData::Info();
  for (const char* currency : {"Coins", "Cash", "Ticket", "ContractTicket", "DragonGlass"})
    player.Gain(currency, award[currency].integer());
  FetchThings(award);
}

Ids EndlessPalaceData::KeywordsOf(const Ids& relics) const {
  Ids keywords;
  for (const std::string& id : relics) {
    if (const HolyModel* relic = GetHolyModelData(id)) AddNew(keywords, relic->KeyWords);
  }
  return keywords;
}

Ids EndlessPalaceData::Related(const std::string& keyword, const Ids& sceneKeywords) const {
  const KeyWordHoly* record = GetKeyWordHolyData(keyword);
  Ids related = record ? record->KwLeIDs : Ids();
  // The result keeps the order of the relic keyword's relations: relations 1, 2, 5 in a scene with
  // 5, 1 give 1, 5. An unknown keyword gives none.
  std::erase_if(related, [&](const std::string& id) { return !Has(sceneKeywords, id); });
  return related;
}

Ids EndlessPalaceData::Activated(const Ids& relics, const Ids& sceneKeywords) const {
  Ids activated;
  // Two relic keywords may relate to the same scene keyword; AddNew lists it once.
  for (const std::string& keyword : KeywordsOf(relics)) AddNew(activated, Related(keyword, sceneKeywords));
  return activated;
}

Supply& EndlessPalaceData::supply(Supply::Kind kind) {
  // Returns the held supply itself, so changes through the reference last. Any kind other than the
  // first two ends at ActionPower.
  return kind == Supply::kTicket ? Ticket : kind == Supply::kLifePoint ? LifePoint : ActionPower;
}

std::string EndlessPalaceData::GetTicketDisplay() const {
  return NowOfMax(Ticket);
}
std::string EndlessPalaceData::GetLifePointDisplay() const {
  return NowOfMax(LifePoint);
}
std::string EndlessPalaceData::GetActionPowerDisplay() const {
  return NowOfMax(ActionPower);
}
