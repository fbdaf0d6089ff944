#pragma once

#include <memory>

#include "platform/widgets/Widget.h"

class TextLayout;

enum class TextEffect { None, Shadow, Outline };
constexpr std::string_view NamesOf(TextEffect) {
  return "none shadow outline";
}
enum class TextAlign { Automatic, Left, Centre, Right };  // Automatic follows the pivot
constexpr std::string_view NamesOf(TextAlign) {
  return "automatic left centre right";
}

// A text, its object's scale being the letter height. "[ff0000]" colours what follows until "[-]", which may
// be missing; "[[" is a bracket, and any other bracket is plain text. Unless it is told otherwise, it has the
// look's colour for texts.
class Label : public Widget {
 public:
  Label();
  SETTING(std::string, text, {});
  SETTING(std::string, font, {});  // empty: the language's own
  SETTING(float, lineWidth, 0);    // breaks lines there, in units; 0 never
  SETTING(float, maxHeight, 0);    // in units; 0 is any height
  SETTING(int, maxLines, 0);       // what lies beyond is cut off with "…"; 0 is any number
  SETTING(bool, shrink, false);    // letters shrink until the text fits lineWidth and maxHeight (or
                                   // maxLines); without a limit of height it stays one line
  SETTING(float, lineGap, 0);      // more room between lines, in letter heights
  SETTING(TextAlign, align, TextAlign::Automatic);
  SETTING(TextEffect, effect, TextEffect::None);
  SETTING(Color, effectColor, {0, 0, 0, 0.6f});
  SETTING(bool, marks, true);  // off: brackets are plain text, as for what players have written

  Vec2 textSize() const;  // of the text as it is laid out, in units
  int lineCount() const;

  Rect area() const override;
  void Draw(Canvas& canvas) override;
  void SettingChanged() override;
  void Started() override;
  static void SetStartHook(std::function<void(Label&)> adjust);  // what the language wants of each, once
  CALLS(Label)

 private:
  const TextLayout& Layout() const;
  mutable std::shared_ptr<const TextLayout> layout_;
  mutable std::string key_;       // names the layout and its look
  mutable float laidOutFor_ = 0;  // letter height
  mutable unsigned fonts_ = 0;
};
