#pragma once

#include "platform/widgets/Widgets.h"

// Binds the label on its object to a text of the language table, by the layout's `id` or by code:
//
//   m_labCoins->stringID = "ui_coins";
//   m_labCoins->Format({"300"});          // "$0 coins"
//
// It shows "N/A" for an id that the table lacks, and sets the letters in the size that suits the language. An
// element without a label gets one, which takes the element's settings.
class StringIDLabel : public Component {
 public:
  SETTING(std::string, stringID, {});
  SETTING(Vec2, mFontSize_chs, {});  // letter sizes; what is not set follows from the others
  SETTING(Vec2, mFontSize_en, {});
  SETTING(Vec2, mFontSize_ru, {});
  SETTING(Vec2, mFontSize_thai, {});
  SETTING(Vec2, mFontSize_fr, {});
  SETTING(Vec2, mFontSize_de, {});

  // Fills the placeholders of the id's text; may be repeated. Without an id it fills those of the text shown.
  void Format(const std::vector<std::string>& values);
  void SetText(std::string_view text) { label().text = std::string(text); }  // leaves the id as it is
  const std::string& text() { return *label().text; }
  Label& label();

  Vec2 FontSize();  // of the current language
  void SetFontSize(Vec2 size);

  void Configure(const Attributes& attributes) override;
  void Created() override { label(); }
  void SettingChanged() override;
  CALLS(StringIDLabel, Format)

 private:
  void InitFontSize();
  Setting<Vec2>* SizeField();
  void ApplyFontSize();
  void ShowText();
  Ref<Label> mLabel;
  std::string shown_;  // the id whose text was put on the label
};
