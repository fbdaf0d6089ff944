/*
 * Plays the game behind the HTTP and chat servers from JSON answers in a folder. An answer is
 * loaded when first asked for and then kept in answers_, where operations change it, so it is the
 * player's state as well. Perform joins the stored answer with the C++ operation of that name and
 * compares the watched parts to learn whether the request did something. Changes and GoOn carry
 * the state over to another Game, and guests are games of their own that point to their home.
 */
#include "sample/Game.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <fstream>
#include <iterator>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

constexpr std::string_view kStates = "states";  // beside the operations

// A list may begin with {"defaults": {...}}: members that each of its objects has unless it says otherwise.
void SpreadDefaults(Json node) {
  // [{"defaults": {"Level": 1}}, {"Id": 2}, {"Id": 3, "Level": 5}] becomes [{"Id": 2, "Level": 1},
  // {"Id": 3, "Level": 5}]. The first object must have no other member. Each value is cloned, or a
  // change to one item would show in the others.
  if (node.isArray() && node[0].isObject() && node[0].size() == 1 && node[0].has("defaults")) {
    const Json defaults = node[0]["defaults"];
    node.erase(std::int64_t{0});
    for (Json item : node)
      for (const auto& [name, value] : defaults.members())
        if (!item.has(name)) item.set(name, value.clone());
  }
  // Goes deeper after the defaults are spread, so lists inside the copied values are treated too.
  if (node.isArray())
    for (const Json item : node) SpreadDefaults(item);
  else
    for (const auto& [name, value] : node.members()) SpreadDefaults(value);
}

// "expects" lists the fields of a request; one that may be missing ends in "?".
void CheckFields(const Json& expects, const Fields& fields) {
  // Starts with all fields and strikes out the expected ones, repeats included; what is left was
  // not expected.
  Fields unknown = fields;
  for (const Json each : expects) {
    std::string name = each.text();
    const bool optional = name.ends_with('?');
    if (optional) name.pop_back();
    if (!optional && !fields.has(name)) throw Complaint(fmt::format("the field \"{}\" is missing", name));
    std::erase_if(unknown, [&](const auto& field) { return field.first == name; });
  }
  if (!unknown.empty())
    throw Complaint(fmt::format("the field \"{}\" is unknown here", unknown.front().first));
}

}  // namespace

Json Game::Perform(const Request& request) {
  const Json stored = Load(request.operation);
  // An answer set by Replace is told as it stands, without the C++ operation. Otherwise either
  // one, a file or an operation, is enough.
  const Operation operation =
      replaced_.contains(request.operation) ? nullptr : Operations::Find(request.operation);
  if (!stored && !operation)
    throw Complaint(fmt::format("there is no answer yet: write {}", PathOf(request.operation)));
  // Checked before the operation runs, so a refused request leaves the game unchanged.
  if (stored.has("expects")) CheckFields(stored["expects"], request.fields);

  acted_ = false;
  watched_.clear();
  watches_ = operation;
  Call call{request, *this, Json::Object(), player()};
  for (const auto& [name, value] : stored.members())
    if (name != "expects") call.answer.set(name, value);
  // Energy is compared around the operation: from 30 to 24 reports 6 as spent, while a gain
  // reports nothing. Did runs while changes are still watched, so what it alters counts as well.
  const std::int64_t energy = call.player.Amount("Energy");
  if (operation) operation(call);
  if (const auto spent = energy - call.player.Amount("Energy"); spent > 0) Did(*this, "SpendEnergy", spent);
  // Switched off before the comparison: a now function that loads an answer would otherwise add to
  // watched_ in the middle of the loop.
  watches_ = false;
  // What it has written into its own answer is only what it tells.
  acted_ = call.acts.value_or(std::ranges::any_of(watched_, [&request](const auto& part) {
    // The operation may settle the matter itself through call.acts, which then outweighs this
    // comparison.
    return part.first != request.operation && part.second.now().dump() != part.second.before;
  }));
  return call.answer;
}

void Game::Watch(std::string_view name, std::function<Json()> now) {
  // The first look at a part in a request counts; a later one might already see it changed. The
  // state is kept as text because a Json shares its value with the stored answer and would change
  // along with it.
  if (watches_ && !watched_.contains(name)) watched_.emplace(name, Watched{now().dump(), now});
}

Json Game::Answer(std::string_view operation) {
  const Json answer = Load(operation);
  if (!answer) throw Complaint(fmt::format("there is no answer yet: write {}", PathOf(operation)));
  return answer;
}

// A replaced answer also switches off the C++ operation of that name and is left out of Changes.
void Game::Replace(std::string_view operation, const Json& answer) {
  SpreadDefaults(answer);
  answers_.insert_or_assign(std::string(operation), answer);
  replaced_.emplace(operation);
}

// Another Game supplies the answers to compare with, so only those that differ are written. The
// savers add what is kept outside the answers, under the name in kStates.
Json Game::Changes(Game& first) {
  Json changes = Json::Object();
  for (const auto& [operation, answer] : answers_)
    if (!replaced_.contains(operation) && answer != first.Load(operation)) changes.set(operation, answer);
  for (const auto& [name, save] : savers_) saved_.set(name, save());
  changes.set(kStates, saved_);
  return changes;
}

void Game::GoOn(const Json& changes) {
  for (const auto& [operation, answer] : changes.members()) {
    if (operation == kStates) {
      saved_ = answer;
    } else if (Json stored = Load(operation)) {
      for (const auto& [name, value] : answer.members())
        if (name != "expects") stored.set(name, value);
    }
  }
}

// A player who already has a game gets that same one. A new guest starts from the same folder and
// then takes on the name, record and level that Someone gives for the uid.
Game& Game::Guest(const std::string& uid) {
  if (Game* known = PlayedBy(uid)) return *known;
  const Json who = Someone(*this, uid);
  Game& guest = *(guests_[uid] = std::make_unique<Game>(folder_));
  guest.home_ = this;
  for (const char* name : {"Uid", "NickName", "Avatar", "Sex", "Rank", "Win", "Lose"})
    guest.player().profile().set(name, who[name].text());
  BeOfLevel(guest, who["Level"].integer());
  // The guest's friends come from the same file and may include the guest. That entry is turned
  // into the player at home.
  if (Json self = Find(guest.Data("friend.php?do=GetFriends")["Friends"], "Uid", uid))
    self.set("Uid", player().id());
  guest.Answer("httpService.do?do=getUsedGameServers")["returnObjs"]["GAME_SERVER"][0].set("roleInfo",
                                                                                           who["NickName"]);
  guest.Data("login.php?do=PassportLogin").set("Uid", uid);
  return guest;
}

// Asks by way of home_, so a guest's game finds the home player and the other guests, too.
Game* Game::PlayedBy(std::string_view uid) {
  if (uid == home_->player().id()) return home_;
  const auto guest = home_->guests_.find(uid);
  return guest == home_->guests_.end() ? nullptr : guest->second.get();
}

// "card.php?do=GetCardGroup" lies in card.php/GetCardGroup.json, and "kanban.php?" in kanban.php/index.json.
std::string Game::PathOf(std::string_view operation) const {
  std::string path(operation);
  if (const std::size_t query = path.find("?do="); query != path.npos) path.replace(query, 4, "/");
  if (path.ends_with('?')) path.replace(path.size() - 1, 1, "/index");
  // The name comes from a request and becomes a path. With these characters and without "..", it
  // cannot climb out of folder_. The parameter is unsigned because isalnum is undefined for
  // negative values.
  const bool plain = std::all_of(path.begin(), path.end(), [](unsigned char c) {
    return std::isalnum(c) || c == '/' || c == '.' || c == '_' || c == '-';
  });
  if (!plain || path.find("..") != path.npos) throw Complaint("an operation with an unusual name");
  return fmt::format("{}/{}.json", folder_, path.substr(path.find_first_not_of('/')));
}

Json Game::Load(std::string_view operation) {
  if (const auto known = answers_.find(operation); known != answers_.end()) {
    // The captured Json shares the stored value, so calling it later shows what has changed since.
    Watch(operation, [answer = known->second] { return answer; });
    return known->second;
  }
  const std::string path = PathOf(operation);
  std::ifstream file(path, std::ios::binary);
  // A missing file gives an empty Json and is not remembered, so a file written later is found by
  // the next call.
  if (!file) return {};
  Json answer;
  try {
    answer = Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  } catch (const JsonError& problem) {
    throw Complaint(fmt::format("{}: {}", path, problem.what()));
  }
  SpreadDefaults(answer);
  Watch(operation, [answer] { return answer; });
  return answers_.emplace(operation, answer).first->second;
}

std::string FillIn(Game& game, std::string_view answer, const std::map<std::string, std::string>& server,
                   const Fields& fields) {
  std::string filled;
  for (;;) {
    const std::size_t start = answer.find("${");
    const std::size_t end = start == answer.npos ? start : answer.find('}', start);
    // Copies the text up to the placeholder. Without another "${", or when one has no "}", the
    // whole rest is copied as it is.
    filled += answer.substr(0, end == answer.npos ? end : start);
    if (end == answer.npos) return filled;
    const std::string name(answer.substr(start + 2, end - start - 2));
    answer.remove_prefix(end + 1);
    // "${left 3}" hands the 3 to SecondsLeft and puts the result in as a bare number.
    if (constexpr std::string_view kLeft = "left "; name.starts_with(kLeft)) {
      filled += std::to_string(SecondsLeft(game, Json(name.substr(kLeft.size())).integer(1)));
      continue;
    }
    // The server's own values come before fields of the same name in the request.
    const auto known = server.find(name);
    if (known == server.end() && !fields.has(name))
      throw Complaint(fmt::format("the field \"{}\" is missing", name));
    // Dumping escapes the value for JSON, and the outer quotes are cut off since the text goes
    // inside the answer's own: a"b becomes a\"b. What is put in is not searched for placeholders
    // again.
    const std::string quoted = Json(known == server.end() ? fields[name] : known->second).dump();
    filled += std::string_view(quoted).substr(1, quoted.size() - 2);
  }
}

}  // namespace sample
