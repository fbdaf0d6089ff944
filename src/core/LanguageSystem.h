#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "core/SensitiveTable.h"
#include "platform/widgets/Widgets.h"

// The texts of one language by their ids.
class StringIDTable {
 public:
  void LoadStrings();                                         // of the current language
  const std::string* GetUIString(std::string_view id) const;  // null for an id that the table lacks

 private:
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::unordered_map<std::string, std::string, Hash, std::equal_to<>> m_objLanguageTable;
};

// Everything that depends on the language: the texts, the fonts behind every label, the pictures that carry
// words, and the word filter. The language is a setting of the build.
class LanguageSystem : public Component {
 public:
  static constexpr std::array<std::string_view, 6> languages = {"chs", "en", "ru", "thai", "fr", "de"};

  static LanguageSystem& Instance();
  void Init();
  void ReInit() { mStringIDTable.LoadStrings(); }

  const StringIDTable& IDTable();
  SensitiveTable& Sensitive();
  static const std::string& lang();
  static int langIndex();  // in `languages`; -1 when it is none of them
  void SetCurrentLanguage(const std::string& code);

  // "text/text_win" as a path: in the language or, where that has none, in English.
  static std::string PictureWithWords(std::string_view name);
  void ProcessUITexture(Texture& texture);  // puts the language's own version of a picture in its place
  static float LetterScale();               // English words are long: all letters are set smaller
  static void AdjustLabel(Label& label);    // ... and a little lower
  CALLS(LanguageSystem)

 private:
  void SwitchFonts();
  bool m_bIsInited = false;
  StringIDTable mStringIDTable;
  SensitiveTable m_pobjSensitiveTable;
};
