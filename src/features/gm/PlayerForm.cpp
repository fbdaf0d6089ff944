/*
 * Converts between the text a developer types and the JSON record of a player. Get() parses the
 * fields into a record and stores it, and Init() reads that record back and writes the fields in
 * the same notation. Whether the side is switched on is kept under a key of its own and passed on
 * to the rows. Init() must come first, because the side it sets is part of both keys.
 */
#include "features/gm/PlayerForm.h"

#include "platform/files/Preferences.h"
#include "platform/values/Text.h"

namespace {

constexpr int kAvatar = 2, kHeroLevel = 100, kCardLevel = 15, kRuneLevel = 4, kFirstOwnId = 10001;

using Parts = std::vector<std::string>;

// Removes spaces only: "12, 13_5" becomes "12,13_5".
std::string WithoutBlanks(std::string_view text) {
  return Text::Replace(text, " ", "");
}

// An empty field is answered before Split, so it means an empty list and not one unreadable entry.
Parts Entries(const std::string& field) {
  return field.empty() ? Parts() : Text::Split(field, ",");
}

// A record for each entry; absent when one cannot be read.
Json ReadList(const TextInput& input, Json (*read)(const Parts& parts, std::int64_t id, std::size_t ownId)) {
  // One bad entry makes the whole list absent, while an empty field gives an empty array. Own ids
  // follow the position in the list: the first record gets 10001, the second 10002.
  Json list = Json::Array();
  for (const std::string& entry : Entries(WithoutBlanks(*input.text))) {
    const Parts parts = Text::Split(entry, "_");
    const auto id = parts.empty() ? std::nullopt : Text::Whole(parts[0]);
    const Json record = id ? read(parts, *id, kFirstOwnId + list.size()) : Json();
    if (!record) return {};
    list.push(record);
  }
  return list;
}

// The skill is optional and stays text, unchecked. With skillAt 1, "300_77" gives the skill "77"
// and "300" gives null.
Json CardWithSkill(const Parts& parts, std::size_t skillAt, std::int64_t id, std::size_t ownId) {
  return Json::Object({{"UserCardId", ownId},
                       {"CardId", id},
                       {"Level", kCardLevel},
                       {"SkillNew", skillAt < parts.size() ? Json(parts[skillAt]) : Json(nullptr)},
                       {"Evolution", 1}});
}

Json ReadCard(const Parts& parts, std::int64_t id, std::size_t ownId) {
  return CardWithSkill(parts, 1, id, ownId);
}

Json ReadContract(const Parts& parts, std::int64_t id, std::size_t ownId) {
  // A missing condition counts as 0, but one that is typed must be a whole number. "300_2_77" has
  // condition 2 and skill "77"; "300_x" is refused.
  const auto condition = Text::Whole(parts.size() > 1 ? parts[1] : "0");
  if (!condition) return {};
  Json contract = CardWithSkill(parts, 2, id, ownId);
  contract.set("ContractCondition", *condition);
  return contract;
}

Json ReadRune(const Parts&, std::int64_t id, std::size_t ownId) {
  return Json::Object({{"RuneId", id}, {"UserRuneId", ownId}, {"Level", kRuneLevel}});
}

// These members of each record as they are typed; without members, the list's own texts.
std::string Written(const Json& list, std::initializer_list<const char*> members = {}) {
  // Empty members are left out, so a card without a skill comes back as "300" and not "300_". The
  // order of the members must match what the readers expect. ReadContract stores a condition for
  // every contract, which keeps the skill in third place.
  Parts entries;
  for (const Json record : list) {
    Parts parts;
    for (const char* member : members)
      if (!record[member].text().empty()) parts.push_back(record[member].text());
    entries.push_back(members.size() ? Text::Join(parts, "_") : record.text());
  }
  return Text::Join(entries, ",");
}

}  // namespace

void PlayerFormInputController::Set(bool enabled) {
  Enabled = enabled;
  TextInput& input = *object().GetBelow<TextInput>();
  input.Enable(enabled);
  spriteGrayCover->Show(!enabled);
  const float light = enabled ? 1 : 0.5f;
  for (Label* label : {&*input.label, &*labelTitle}) label->color = Color{light, light, light, 1};
}

void PlayerForm::Init(std::string side) {
  Side = std::move(side);
  const Json player = Json::TryParse(Preferences::Text(Key()));
  // With nothing usable stored, the fields and the switch stay as the scene has them.
  if (!player.isObject()) return;
  inputHP->text = player["HP"].text();
  inputHeroSpells->text = Written(player["HeroSpells"]);
  inputRunes->text = Written(player["Runes"], {"RuneId"});
  inputContracts->text = Written(player["Contracts"], {"CardId", "ContractCondition", "SkillNew"});
  inputCards->text = Written(player["Cards"], {"CardId", "SkillNew"});
  // A side that has never been switched counts as enabled.
  const bool enabled = Preferences::Whole(Key() + "enabled", 1) != 0;
  checkEnabled->checked = enabled;
  SetState(enabled);
}

Json PlayerForm::Get() {
  Json player = Json::Object({{"Uid", 0},
                              {"NickName", nullptr},
                              {"Sex", 0},
                              {"Avatar", kAvatar},
                              {"Level", kHeroLevel},
                              {"HP", 0},
                              {"RemainHP", 0},
                              {"Auto", false},
                              {"no_shuffle", !*checkShuffleOrNot->checked},
                              {"Cards", nullptr},
                              {"Runes", nullptr},
                              {"Contracts", nullptr},
                              {"HeroSpells", nullptr}});
  // A side that is switched off yields this bare record, with null lists and no HP. It is not
  // stored, so the last typed player is kept.
  if (!Enabled) return player;

  // Both start from the same field. Text that is no whole number gives 0 here and does not refuse
  // the player.
  for (const char* name : {"HP", "RemainHP"})
    player.set(name, Text::Whole(WithoutBlanks(*inputHP->text)).value_or(0));
  player.set("HeroSpells", Json::Array());
  for (const std::string& spell : Entries(*inputHeroSpells->text)) player["HeroSpells"].push(spell);
  for (const auto& [name, list] : {std::pair{"Runes", ReadList(*inputRunes, ReadRune)},
                                   {"Contracts", ReadList(*inputContracts, ReadContract)},
                                   {"Cards", ReadList(*inputCards, ReadCard)}}) {
    // Leaves before anything is stored, so an unreadable list cannot overwrite the last good
    // player.
    if (!list) return {};
    player.set(name, list);
  }
  Preferences::SetText(Key(), player.dump());
  Preferences::Save();
  return player;
}

void PlayerForm::SetState(bool enabled) {
  Enabled = enabled;
  // Each input sits below its own row controller, which is found by searching upwards from the
  // input.
  for (TextInput* input : {&*inputHP, &*inputHeroSpells, &*inputRunes, &*inputContracts, &*inputCards})
    input->object().GetAbove<PlayerFormInputController>()->Set(enabled);
  Preferences::SetWhole(Key() + "enabled", enabled);
  Preferences::Save();
}
