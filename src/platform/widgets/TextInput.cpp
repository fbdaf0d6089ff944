/*
 * Edits one line of text, of which the label shows only the stretch that fits. Clicks, typed text
 * and keys move the caret or go through Replace, which writes the text setting; SettingChanged
 * then sends change. ShowText follows and chooses the visible stretch anew. One reference, shared
 * by all inputs, says which has the focus. Positions count characters, and only the helpers here
 * turn them into bytes.
 */
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"
#include "platform/widgets/ControlParts.h"
#include "platform/widgets/Controls.h"

using namespace ControlParts;

namespace {

constexpr std::string_view kDot = "•";

// The caret counts characters. These turn that into bytes.
std::size_t Length(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) Text::Next(text);
  return count;
}
std::size_t Offset(std::string_view text, std::size_t characters) {
  std::string_view rest = text;
  // Stops at the end, so a count that is too large gives the whole length. In "a•b" two characters
  // are 4 bytes, as the dot takes 3.
  for (; characters > 0 && !rest.empty(); --characters) Text::Next(rest);
  return text.size() - rest.size();
}
std::string_view Part(std::string_view text, std::size_t from, std::size_t to) {
  // Needs `from` <= `to`. The result points into `text`, which has to outlive it.
  std::size_t start = Offset(text, from);
  return text.substr(start, Offset(text, to) - start);
}

// The first number from `low` to `high` for which `holds` is true, when it stays true from there on.
template <class F>
std::size_t FirstWhere(std::size_t low, std::size_t high, F&& holds) {
  // Halves the range at each try. `high` itself is not tested: it is the answer when nothing below
  // it holds.
  while (low < high) {
    std::size_t middle = (low + high) / 2;
    if (holds(middle))
      high = middle;
    else
      low = middle + 1;
  }
  return low;
}

Ref<TextInput>& Writing() {
  static Ref<TextInput> input;
  return input;
}

// The one that follows, in the order of the layout, among those that stand together.
TextInput* Next(TextInput& input) {
  // Climbs to the closest ancestor with at least two inputs below it; after the last comes the
  // first. An input that is alone gets itself back, and Tab then changes nothing.
  for (const Object* around = input.object().parent(); around; around = around->parent()) {
    const std::vector<TextInput*> all = around->AllBelow<TextInput>(true);
    if (all.size() < 2) continue;
    const auto next = std::ranges::find(all, &input) + 1;
    return next == all.end() ? all.front() : *next;
  }
  return &input;
}

}  // namespace

TextInput* TextInput::Focused() {
  return Writing();
}
bool TextInput::focused() const {
  return Writing() == this;
}

void TextInput::Focus(bool focus) {
  // Focus(false) on an input without the focus ends here, so it can't take the focus from another.
  if (focus == focused() || (focus && !active())) return;
  // Changed before anything is redrawn, because ShowText asks focused() whether to show the caret.
  Ref<TextInput> before = std::exchange(Writing(), focus ? this : nullptr);
  if (before && before != this) before->ShowText();
  caret_ = Length(*text);
  ShowText();
  Input::ShowKeyboard(focus);
}

void TextInput::Configure(const Attributes& attributes) {
  std::string_view picture = attributes.Get("sprite", "input");
  if (object().childCount() > 0) return;
  Vec2 size = TakeSize(object(), attributes, {300, 48});
  AddSprite(object(), "background", picture, size);
  label = &AddLabel(object(), "label", size.y * 0.45f, 0, Pivot::Left);
  label->object().SetPosition({16 - size.x / 2, 0});
}

void TextInput::Created() {
  if (!label) label = object().GetBelow<Label>();
  if (label) {
    // Kept before ShowText recolours the label for the hint or the focus.
    plain_ = label->color;
    label->marks = false;
    label->shrink = false;
    label->lineWidth = 0;
  }
  // Until this is set SettingChanged does nothing, so the initial text is not sent as a change.
  told_ = text;
  ShowText();
}

void TextInput::Disabled() {
  Focus(false);
}

void TextInput::OnClick() {
  // Comes first, as it may change first_, from which the click is measured below.
  Focus();
  if (!label || text->empty()) return;
  // Between the two letters that are nearest.
  float x = Input::PositionIn(*label->object().parent()).x - TextStart();
  std::string shown = Shown();
  std::size_t after = FirstWhere(first_, Length(shown),
                                 [&](std::size_t end) { return WidthOf(Part(shown, first_, end)) > x; });
  // With letters 10 wide and x = 14, `after` is two letters on: 14 - 10 is less than 20 - 14, so
  // the caret goes after the first.
  bool left =
      after > first_ && x - WidthOf(Part(shown, first_, after - 1)) < WidthOf(Part(shown, first_, after)) - x;
  caret_ = left ? after - 1 : after;
  ShowText();
}

void TextInput::OnText(std::string_view typed) {
  std::string added;
  // The limit counts UTF-16 units, so a character outside the basic plane takes two. Zero or less
  // means no limit.
  int room = limit > 0 ? limit - static_cast<int>(Text::Utf16Length(*text)) : std::numeric_limits<int>::max();
  while (!typed.empty()) {
    std::string_view before = typed;
    char32_t point = Text::Next(typed);
    std::string_view character = before.substr(0, before.size() - typed.size());
    // A byte that is no valid UTF-8 is told from a typed U+FFFD by its length, as the real one has
    // three bytes.
    bool broken = point == 0xFFFD && character.size() == 1;
    if (point < 0x20 || point == 0x7F || broken) continue;
    room -= static_cast<int>(Text::Utf16Length(character));
    // Ends at the first character that doesn't fit, so that no shorter one behind it slips in.
    if (room < 0) break;
    added += character;
  }
  Replace(caret_, caret_, added);
}

void TextInput::OnKey(std::string_view key) {
  std::size_t length = Length(*text);
  if (key == "Backspace" && caret_ > 0) return Replace(caret_ - 1, caret_, {});
  if (key == "Delete" && caret_ < length) return Replace(caret_, caret_ + 1, {});
  if (key == "Escape") return Focus(false);
  if (key == "Tab") return Next(*this)->Focus();
  if (key == "Return") {
    // Remembered before submit, whose listeners may empty the text. An empty line is submitted,
    // too.
    const bool written = !text->empty();
    Focus(false);
    submit.Send(*text);
    // Whoever has taken the text away, as a chat does, waits for the next line.
    if (written && text->empty() && !Input::HasScreenKeyboard()) Focus();
    return;
  }
  if (key == "Left" && caret_ > 0)
    --caret_;
  else if (key == "Right" && caret_ < length)
    ++caret_;
  else if (key == "Home")
    caret_ = 0;
  else if (key == "End")
    caret_ = length;
  else
    return;
  ShowText();
}

void TextInput::Replace(std::size_t from, std::size_t to, std::string_view with) {
  std::string now(Part(*text, 0, from));
  now += with;
  now += Part(*text, to, Length(*text));
  // Replacing 1 to 2 of "abcd" by "xy" gives "axycd" and caret 3. It is set only after the text is
  // written, since SettingChanged puts the caret at the end.
  std::size_t caret = from + Length(with);
  text = now;
  if (*text != now) return;  // whoever heard of the change has written something else
  caret_ = caret;
  ShowText();
}

void TextInput::SettingChanged() {
  if (!told_) return;
  caret_ = Length(*text);
  ShowText();
  if (*told_ == *text) return;
  // Noted before sending, so that a listener who writes the text again is compared with the new
  // one.
  told_ = text;
  change.Send(*text);
}

std::string TextInput::Shown() const {
  if (!password) return text;
  std::string dots;
  // One dot for each character, so caret_ and first_ fit both the text and its dots.
  for (std::size_t i = Length(*text); i > 0; --i) dots += kDot;
  return dots;
}

float TextInput::WidthOf(std::string_view part) {
  // Measuring overwrites what the label shows, so whoever calls this has to end with ShowText or
  // set the label's text again.
  label->text = std::string(part);
  return label->textSize().x;
}

// Where the label's text begins, in the space that the label stands in.
float TextInput::TextStart() const {
  return label->object().position().x + label->area().left * label->size().x;
}

// As much of the text as fits, with the caret in sight.
void TextInput::ShowText() {
  if (!label) return;
  std::string shown = Shown();
  // Without the focus the caret counts as 0, which shows the text from its beginning.
  std::size_t length = Length(shown), caret = focused() ? std::min(caret_, length) : 0;
  Rect box = object().Need<TouchArea>().box();
  // From the start of the text to the right edge, less a margin of 12: with the edge at 150 and
  // the start at -134, 272 are left.
  float room = box.right - object().FromWorld(label->object().parent()->ToWorld({TextStart(), 0})).x - 12;
  // The earliest start from which everything up to the caret fits. If nothing does, it is the
  // caret itself.
  first_ = FirstWhere(0, caret, [&](std::size_t from) { return WidthOf(Part(shown, from, caret)) <= room; });
  // The last end that still fits: with letters 10 wide and room for 95, nine are shown, because
  // the tenth would make 100.
  std::size_t end =
      FirstWhere(caret, length, [&](std::size_t to) { return WidthOf(Part(shown, first_, to + 1)) > room; });
  float caretAt = WidthOf(Part(shown, first_, caret));

  label->text = shown.empty() ? *hint : std::string(Part(shown, first_, end));
  Color color = focused() && *activeColor != Color{} ? *activeColor : plain_;
  label->color = shown.empty() ? color.faded(0.5f) : color;
  if (!focused()) {
    if (mark_) mark_->Hide();
    return;
  }
  if (!mark_) {
    // Placed beside the label, under the same parent, because TextStart counts in that space.
    mark_ = &AddSprite(*label->object().parent(), "caret", "white", {2, label->size().y * 1.1f}, 3).object();
  }
  mark_->SetPosition(label->object().position());
  mark_->SetPosition({TextStart() + caretAt, mark_->position().y, mark_->position().z});
  // Starts the blinking over, so the caret stays visible for half a second after each move.
  shownAt_ = Time::Real();
  mark_->Show();
}

void TextInput::Frame() {
  if (!focused() || !mark_) return;
  mark_->Show(std::fmod(Time::Real() - shownAt_, 1.0) < 0.5);
}
