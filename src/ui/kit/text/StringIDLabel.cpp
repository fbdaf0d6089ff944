/*
 * Puts the table's text for an id on a label and scales the label's object to the letter size of
 * the current language. Created, Format, SetText and SetFontSize all reach the label through
 * label(), which sets it up on first use, so code may call them in any order. A changed id comes
 * in through SettingChanged and ends in ShowText.
 */
#include "ui/kit/text/StringIDLabel.h"

#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "core/Seams.h"
#include "platform/scene/Layout.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace {
constexpr Vec2 kDefaultSize{31, 31};

std::string TextOf(const std::string& id) {
  const std::string* text = LanguageSystem::Instance().IDTable().GetUIString(id);
  return text ? *text : "N/A";
}
}  // namespace

void StringIDLabel::Configure(const Attributes& attributes) {
  if (auto id = attributes.Find("id")) stringID = std::string(*id);
  object().Need<Label>();  // whose settings stand in the same element
}

Label& StringIDLabel::label() {
  if (!mLabel) {
    mLabel = &object().Need<Label>();
    // The letter height that a layout gives is meant for all languages.
    if (*mFontSize_chs == Vec2() && mLabel->size() != Vec2{1, 1}) mFontSize_chs = mLabel->size();
    // Comes after the layout's size has been taken: FontSize fills an unset chs size with 31 by
    // 31, which would then pass for a given one. Both calls work on mLabel, so it is set before
    // them.
    ApplyFontSize();
    ShowText();
  }
  return *mLabel;
}

void StringIDLabel::SettingChanged() {
  if (!mLabel || shown_ == *stringID) return;
  ShowText();
}

void StringIDLabel::ShowText() {
  // The trimmed id goes into shown_ first and then back into the setting, so that SettingChanged
  // finds both equal and does no second round. An empty id leaves the label's own text standing.
  shown_ = Text::Trim(*stringID);
  stringID = shown_;
  if (!shown_.empty()) mLabel->text = TextOf(shown_);
}

void StringIDLabel::Format(const std::vector<std::string>& values) {
  // With an id it starts from the table's text each time, so its placeholders are there again for
  // new values.
  label().text = Common::FillString(stringID->empty() ? text() : TextOf(stringID), values);
}

void StringIDLabel::InitFontSize() {
  auto otherwise = [](Setting<Vec2>& size, Vec2 value) {
    if (*size == Vec2()) size = value;
  };
  // The order matters, as ru falls back on en and en on chs. With only chs set to 20 by 20, all
  // six become 20 by 20.
  otherwise(mFontSize_chs, kDefaultSize);
  otherwise(mFontSize_en, mFontSize_chs);
  otherwise(mFontSize_ru, mFontSize_en);
  otherwise(mFontSize_thai, mFontSize_chs);
  otherwise(mFontSize_fr, mFontSize_chs);
  otherwise(mFontSize_de, mFontSize_chs);
}

Setting<Vec2>* StringIDLabel::SizeField() {
  const std::string& language = LanguageSystem::lang();
  std::pair<std::string_view, Setting<Vec2>*> fields[] = {{"chs", &mFontSize_chs}, {"en", &mFontSize_en},
                                                          {"ru", &mFontSize_ru},   {"thai", &mFontSize_thai},
                                                          {"fr", &mFontSize_fr},   {"de", &mFontSize_de}};
  for (auto& [code, field] : fields) {
    if (code == language) return field;
  }
  DebugLog::LogError("String ID Label doesn't support current language " + language);
  return nullptr;
}

Vec2 StringIDLabel::FontSize() {
  InitFontSize();
  const Setting<Vec2>* size = SizeField();
  if (size == &mFontSize_en) return *mFontSize_chs * LanguageSystem::LetterScale();
  return size ? **size : Vec2();
}

void StringIDLabel::SetFontSize(Vec2 size) {
  Vec2 now = FontSize();
  // Puts the size back if something else has changed the label's, even when the wanted size is
  // already the current one.
  if (now != Vec2() && label().size() != now) ApplyFontSize();
  if (now == size) return;
  if (Setting<Vec2>* field = SizeField()) {
    *field = size;
    ApplyFontSize();
  }
}

void StringIDLabel::ApplyFontSize() {
  Vec2 size = FontSize();
  mLabel->object().SetScale({size.x, size.y, 1});
}

bool seams::HasTextId(const Object& object) {
  // A disabled component counts as no text id.
  auto* label = object.Get<StringIDLabel>();
  return label && label->enabled();
}
