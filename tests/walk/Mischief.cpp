/*
 * Draws from one seeded generator whether a request is answered well, gets a whole fault, or has
 * its answer spoilt in a few places. FaultFor must run before Change for the same request, since
 * it leaves its decision in a flag that Change reads. Both add what they did to one text, which
 * gathers until it is taken. Spoil walks down the answer at random and alters it in place.
 */
#include "walk/Mischief.h"

using sample::Fault;

std::optional<Fault> Mischief::FaultFor(const sample::Request& request) {
  static constexpr std::pair<Fault, const char*> kFaults[] = {
      {Fault::Late, "late"},       {Fault::Late, "late"},       {Fault::Late, "late"},
      {Fault::Twice, "twice"},     {Fault::Garbage, "garbage"}, {Fault::Status500, "status 500"},
      {Fault::HangUp, "cut"},      {Fault::Refusal, "refused"}, {Fault::Refusal, "refused"},
      {Fault::Failure1, "type 1"}, {Fault::Failure2, "type 2"}, {Fault::Failure3, "type 3"},
      {Fault::Failure4, "type 4"}};
  // What was troubled often is mostly left alone, or the walk would never get past the sign-in.
  int& before = troubles_[request.operation];
  // In thousandths: at rate 0.8 an operation's first request is troubled with a chance of 800 in
  // 1000. After 17 troubles 3000 / 20 reaches the floor of 150, so 120 in 1000 remain.
  const bool troubled = static_cast<double>(Below(1000)) < rate_ * std::max(150, 3000 / (3 + before));
  before += troubled;
  // Two troubled answers in three are spoilt by Change instead of failing as a whole.
  spoils_ = troubled && Below(3);
  if (!troubled || spoils_) return {};
  // The repeated entries are weights: Late has three chances in 13, Refusal two.
  const auto [fault, name] = kFaults[Below(std::size(kFaults))];
  if (fault == Fault::Late && sample::Server::Late().answers > 0) return {};  // two would arrive in any order
  deeds_ += fmt::format(" [{}: {}]", request.operation, name);
  return fault;
}

void Mischief::Change(const sample::Request& request, Json answer) {
  if (!spoils_) return;
  std::string places;
  const Json content = answer.has("returnObjs") ? answer["returnObjs"] : answer["data"];
  // Spoiling may remove members, so emptiness is tested each time: Spoil divides by the
  // container's size.
  for (std::size_t count = 1 + Below(8); count > 0 && !answer.empty(); --count)
    places += " " + Spoil(content.empty() || !Below(20) ? answer : content);
  deeds_ += fmt::format(" [{}:{}]", request.operation, places);
}

// A text of so many letters.
static std::string Long(std::string_view letters, int times = 100'000) {
  std::string text;
  for (int i = 0; i < times; ++i) text += letters;
  return '"' + text + '"';
}

// Tells what it has done: "data.Cards.3.Level=-1".
std::string Mischief::Spoil(Json container) {
  static const std::string kOdd[] = {"null",
                                     "\"\"",
                                     "0",
                                     "-1",
                                     "7",
                                     "2147483648",
                                     "9223372036854775807",
                                     "-9223372036854775808",
                                     "1e300",
                                     "0.5",
                                     "true",
                                     "[]",
                                     "{}",
                                     "[null, [1], {}]",
                                     R"("odd")",
                                     R"("1_,_|;")",
                                     R"("<b>[ff0000]{0}$9%s../\n")",
                                     "1000000",
                                     Long("W"),
                                     Long("1"),
                                     Long("one, "),
                                     Long("a\u0301\u0e48"),
                                     Long("\\n"),
                                     Long("<b style='display:table'>", 50),
                                     Long("<b style='float:left'>", 50),
                                     R"("${server.http}/public/images/odd/restart.jpg")",
                                     R"("${server.http}/public/images/odd/joins.png")"};
  // The container must not be empty.
  const auto index = static_cast<std::int64_t>(Below(container.size()));
  const Json value = container[index];
  std::string key = std::to_string(index);
  std::int64_t at = 0;
  for (const auto& member : container.members()) {
    if (container.isObject() && at++ == index) key = member.key;
  }

  if (value.isArray() && value[0].isObject() && !Below(3)) {  // every record of a list in the same way
    // Each record starts from the same state of the generator, so records of like shape lose or
    // change the same field. The place told is that of the last one filled.
    const std::mt19937 same = chance_;
    std::string place;
    for (const Json record : value) {
      chance_ = same;
      if (!record.empty()) place = Spoil(record);
    }
    return key + ".*." + place;
  }
  // Seven times in eight it goes deeper, so that mostly single fields are hit, not whole branches.
  if (!value.empty() && Below(8)) return key + "." + Spoil(value);
  if (value.isArray() && !value.empty() && Below(2)) {
    Json list = value;
    // The list shares its content with the answer, so pushing is enough. Clones keep a later
    // change to one record out of its copies.
    for (std::size_t more = 1 + Below(20); more > 0; --more) list.push(list[Below(list.size())].clone());
    return key + "+";
  }
  if (!Below(5) ||
      value.text().find("${server.") != std::string::npos) {  // no request is to leave this machine
    container.isObject() ? container.erase(key) : container.erase(index);
    return key + "-";
  }
  const std::string& odd = kOdd[Below(std::size(kOdd))];
  container.isObject() ? container.set(key, Json::Parse(odd)) : container.set(index, Json::Parse(odd));
  // Cut, as some odd values have 100,000 letters and more.
  return key + "=" + odd.substr(0, 40);
}
