/*
 * Does the run-time work behind components: finding operations and classes by name, converting
 * arguments, sending events and reading field values from text. Each name becomes a number in one
 * shared table, and a call compares these numbers along the component's chain of operation tables.
 * Classes enter a second table while statics are initialised, so both tables are made on first
 * use, whichever source comes first.
 */
#include "platform/scene/Component.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <mutex>

#include "platform/look/Look.h"
#include "platform/scene/Object.h"
#include "platform/values/Text.h"

Component::~Component() = default;

// Before creation only the flag is kept. Afterwards the component becomes active only if its
// object is also shown in the tree.
void Component::Enable(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (created_ && alive()) SetActive(enabled && object_->shownInTree());
}

// Goes from the most derived class to its bases, so an heir's operation hides one of the same name
// in a base.
CallTable::Invoke Component::FindCall(CallName name) const {
  for (const CallsOfClass* at = calls_; at; at = at->base) {
    if (CallTable::Invoke invoke = at->table.Find(name)) return invoke;
  }
  return nullptr;
}

// Puts itself at the head of the owner's chain and keeps the former head as `base`. Bases are
// constructed first, so the heirs' links end up in front.
CallsOfClass::CallsOfClass(Component* owner, const CallTable& operations)
    : table(operations), base(std::exchange(owner->calls_, this)) {}

CallTable::CallTable(std::initializer_list<Operation> operations) {
  for (const Operation& operation : operations) {
    CallName name(operation.name);
    entries_.push_back({name.id(), operation.invoke});
    // One of 64 bits stands for each name; the name numbered 1 gets bit 39. Find can refuse at
    // once when the bit is clear, but a set bit may come from another name, so it still compares
    // numbers.
    bits_ |= name.bit();
  }
}

namespace {
// The keys of `ids` are views into `texts`. A deque leaves its strings in place as it grows; a
// vector would move them and break the keys.
struct NameTable {
  std::unordered_map<std::string_view, std::uint32_t> ids;
  std::deque<std::string> texts;
};
NameTable& Names() {
  static NameTable table;
  return table;
}
std::map<std::string_view, const ComponentKind*>& Kinds() {
  static std::map<std::string_view, const ComponentKind*> kinds;
  return kinds;
}
}  // namespace

CallName::CallName(std::string_view text) {
  NameTable& table = Names();
  if (auto found = table.ids.find(text); found != table.ids.end()) {
    id_ = found->second;
    return;
  }
  // The number is the position that the text is about to take, so it must be read before the text
  // is added.
  id_ = static_cast<std::uint32_t>(table.texts.size());
  table.ids.emplace(table.texts.emplace_back(text), id_);
}
std::string_view CallName::text() const {
  return Names().texts[id_];
}

bool ComponentKind::Register(const ComponentKind& kind) {
  // Registering the same kind again is harmless; only a different kind under a taken name is
  // refused. The table keeps the address, so a kind must last as long as the table is used.
  if (!Kinds().emplace(kind.name, &kind).second && Kinds()[kind.name] != &kind) {
    throw std::logic_error(fmt::format("two component classes are named {}", kind.name));
  }
  return true;
}
std::string_view ComponentKind::NameOf(const std::type_info& type) {
  // __cxa_demangle allocates with malloc, hence std::free. It gives null on failure, and then the
  // raw name serves.
  const std::unique_ptr<char, decltype(&std::free)> plain(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  std::string name = plain ? plain.get() : type.name();
  constexpr std::string_view kUnnamed = "(anonymous namespace)::";
  for (std::size_t at; (at = name.find(kUnnamed)) != name.npos;) name.erase(at, kUnnamed.size());
  return CallName(name).text();  // which is kept for good
}
const ComponentKind* ComponentKind::Find(std::string_view name) {
  auto found = Kinds().find(name);
  return found == Kinds().end() ? nullptr : found->second;
}
std::vector<std::string_view> ComponentKind::Names() {
  std::vector<std::string_view> names;
  for (auto& [name, kind] : Kinds()) names.push_back(name);
  return names;
}

double Arg::number() const {
  if (auto* whole = std::any_cast<std::int64_t>(&value_)) return static_cast<double>(*whole);
  if (auto* real = std::any_cast<double>(&value_)) return *real;
  if (auto* flag = std::any_cast<bool>(&value_)) return *flag;
  throw Mismatch(typeid(double));
}
std::int64_t Arg::whole() const {
  // A whole number is returned directly, as a detour through double would lose digits beyond 2^53.
  // Other numbers are cut towards zero: 2.9 gives 2, and true gives 1.
  auto* whole = std::any_cast<std::int64_t>(&value_);
  return whole ? *whole : static_cast<std::int64_t>(number());
}
WrongArg Arg::Mismatch(const std::type_info& wanted) const {
  if (!value_.has_value()) return WrongArg("called without its argument");
  return WrongArg(fmt::format("called with an argument of the wrong kind ({} for {})", value_.type().name(),
                              wanted.name()));
}

// Joins the front of the component's list of fields, which therefore runs from the last one
// constructed to the first.
FieldBase::FieldBase(Component* of, const char* fieldName)
    : owner(*of), name(fieldName), next(std::exchange(of->fields_, this)) {}

void FieldBase::Missing() const {
  throw Gone(fmt::format("{} is not bound, or has been destroyed", name));
}
void FieldBase::Written() {
  // Values written before the component is created are not reported.
  if (owner.created_) owner.SettingChanged();
}

void Event::Set(Object& to, std::string_view call, Arg with) {
  target = &to;
  operation = call;
  arg = std::move(with);
}
void Event::Clear() {
  target = nullptr;
  operation.clear();
  arg = {};
  also = nullptr;
}
void Event::Send(const Arg& own) const {
  also();
  // An argument set with the event wins over the sender's own, which is used only when none was
  // set.
  if (target && !operation.empty())
    target->Call(operation, arg.empty() ? own : arg, Object::Receiver::Needed);
}
bool Event::Read(std::string_view text) {
  operation = text;
  return true;
}

namespace field {

namespace {
template <class T>
bool Take(const std::optional<T>& value, T& out) {
  // `out` keeps its old value when the text could not be read.
  if (value) out = *value;
  return value.has_value();
}
}  // namespace

bool Parse(std::string_view text, double& out) {
  return Take(Text::Real(text), out);
}
bool Parse(std::string_view text, std::int64_t& out) {
  return Take(Text::Whole(text), out);
}
bool Parse(std::string_view text, bool& out) {
  // Unlike the numbers, this overwrites `out` even on failure, with false.
  out = text == "true" || text == "yes" || text == "1";
  return out || text == "false" || text == "no" || text == "0";
}
bool Parse(std::string_view text, std::string& out) {
  out = text;
  return true;
}
// Answers the position of `text` in the list `names`: "b" in "a b c" gives 1. An unknown text
// returns false and leaves the number of names in `out`, here 3.
bool ParseName(std::string_view text, std::string_view names, int& out) {
  std::vector<std::string> all;
  Parse(names, all);
  auto found = std::ranges::find(all, text);
  out = static_cast<int>(found - all.begin());
  return found != all.end();
}
bool Parse(std::string_view text, Color& out) {
  return Take(Look::Named(text), out) || Color::Parse(text, out);
}
// Splits at blanks, tabs and line ends, and runs of them count as one. It cannot fail: an empty
// text gives an empty list.
bool Parse(std::string_view text, std::vector<std::string>& out) {
  out.clear();
  while (true) {
    std::size_t from = text.find_first_not_of(" \n\t");
    if (from == text.npos) return true;
    text.remove_prefix(from);
    std::size_t end = std::min(text.find_first_of(" \n\t"), text.size());
    out.emplace_back(text.substr(0, end));
    text.remove_prefix(end);
  }
}
bool Parse(std::string_view text, std::vector<float>& out) {
  std::vector<std::string> parts;
  Parse(text, parts);
  out.clear();
  for (const std::string& part : parts) {
    double number = 0;
    // What was read before the bad part stays in `out`: "1 x 3" leaves just 1.
    if (!Parse(part, number)) return false;
    out.push_back(static_cast<float>(number));
  }
  return true;
}
bool Parse(std::string_view text, std::vector<Vec2>& out) {
  std::vector<float> parts;
  // Checked before `out` is touched, so a failure leaves the old points. "0 0 10 5" gives two
  // points, and an empty text gives none.
  if (!Parse(text, parts) || parts.size() % 2 != 0) return false;
  out.clear();
  for (std::size_t i = 0; i < parts.size(); i += 2) out.push_back({parts[i], parts[i + 1]});
  return true;
}
bool Parse(std::string_view text, Vec3& out) {
  std::vector<float> parts;
  if (!Parse(text, parts) || parts.size() < 2 || parts.size() > 3) return false;
  out = {parts[0], parts[1], parts.size() == 3 ? parts[2] : 0};
  return true;
}
bool Parse(std::string_view text, Rect& out) {
  std::vector<float> parts;
  if (!Parse(text, parts) || parts.size() != 4) return false;
  out = {parts[0], parts[1], parts[2], parts[3]};
  return true;
}
// Read as a Vec3, so a third number is accepted if it is zero: "3 4 0" passes, "3 4 5" does not.
bool Parse(std::string_view text, Vec2& out) {
  Vec3 point;
  bool read = Parse(text, point) && point.z == 0;
  if (read) out = point.xy();
  return read;
}

}  // namespace field
