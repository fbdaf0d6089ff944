/*
 * Picks texts, fonts and pictures by the language code that GameClient holds as a setting. The
 * first request for the text table or the word filter runs Init, which loads the texts, sets the
 * fonts and installs one hook for labels and one for textures. Through these hooks widgets get
 * adjusted without their owners asking. PictureWithWords chooses between the language's picture
 * and the English one, and ProcessUITexture relies on it.
 */
#include "core/LanguageSystem.h"

#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "core/Seams.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Typeface.h"
#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/values/Json.h"

void StringIDTable::LoadStrings() {
  // Cleared before the file is looked up, so after a failure the table is empty and GetUIString
  // answers null, instead of giving texts of the former language.
  m_objLanguageTable.clear();
  std::string path = fmt::format("Localization/{0}/language_{0}", LanguageSystem::lang());
  auto file = ResourceSystem::Load<TextAsset>(path);
  if (!file) return Log::Error("Language file not found: " + path);
  for (auto [id, text] : Json::Parse(file->text).members()) m_objLanguageTable[std::string(id)] = text.text();
}

const std::string* StringIDTable::GetUIString(std::string_view id) const {
  // The transparent hash lets a string_view be looked up without building a string. The pointer
  // that is returned lasts only until the next LoadStrings, which clears the table.
  auto found = m_objLanguageTable.find(id);
  return id.empty() || found == m_objLanguageTable.end() ? nullptr : &found->second;
}

LanguageSystem& LanguageSystem::Instance() {
  static Ref<LanguageSystem> instance;
  if (!instance) instance = Stage::Find<LanguageSystem>();
  if (!instance) {
    auto layout = ResourceSystem::Load<Layout>("Main/LanguageSystem");
    Object& object = layout ? layout->Create(nullptr) : Object::Create("");
    object.SetName("LanguageSystem");
    instance = &object.Need<LanguageSystem>();
  }
  return *instance;
}

void LanguageSystem::Init() {
  // The flag is set before the work starts, so a call that comes back here during loading returns
  // at once.
  if (std::exchange(m_bIsInited, true)) return;
  mStringIDTable.LoadStrings();
  SwitchFonts();
}

const StringIDTable& LanguageSystem::IDTable() {
  Init();
  return mStringIDTable;
}
SensitiveTable& LanguageSystem::Sensitive() {
  Init();
  return m_pobjSensitiveTable;
}

const std::string& LanguageSystem::lang() {
  return *GameClient::Instance().m_strLanguage;
}
int LanguageSystem::langIndex() {
  auto at = std::ranges::find(languages, lang());
  return at == languages.end() ? -1 : static_cast<int>(at - languages.begin());
}
void LanguageSystem::SetCurrentLanguage(const std::string& code) {
  if (code == lang()) return;
  GameClient::Instance().m_strLanguage = code;
  // Before Init there is nothing to reload: Init will read the new code itself.
  if (m_bIsInited) mStringIDTable.LoadStrings();
}

// A language may bring a font of its own for texts, and another for titles; without that, titles are set in
// the first.
void LanguageSystem::SwitchFonts() {
  // With only font_en.ttf present, "main" and "title" both get it; with neither file, both stay as
  // they are.
  std::string text = fmt::format("Localization/{0}/fonts/font_{0}.ttf", lang());
  std::string title = fmt::format("Localization/{0}/fonts/font_{0}_title.ttf", lang());
  if (Assets::Has(text)) Typeface::Set("main", text);
  if (Assets::Has(title) || Assets::Has(text)) Typeface::Set("title", Assets::Has(title) ? title : text);
  Label::SetStartHook(AdjustLabel);
  Texture::SetStartHook([](Texture& texture) { LanguageSystem::Instance().ProcessUITexture(texture); });
}

float LanguageSystem::LetterScale() {
  return lang() == "en" ? 0.8f : 1;
}

void LanguageSystem::AdjustLabel(Label& label) {
  if (lang() != "en") return;
  Object& object = label.object();
  object.SetPosition(object.position() + Vec3(0, -1));
  // Rounded down to a whole number: 33 becomes 26. A height of 0 or less is left alone.
  if (label.maxHeight > 0) label.maxHeight = std::floor(label.maxHeight * LetterScale());
  if (!seams::HasTextId(object)) object.SetScale(object.scale() * LetterScale());
}

std::string LanguageSystem::PictureWithWords(std::string_view name) {
  const std::string own = fmt::format("Localization/{}/textures/{}", lang(), name);
  // The English path is taken only when the language has the picture neither built in nor in a
  // package and English has it built in. With no copy at all, the language's own path comes back.
  const std::string english = fmt::format("Localization/en/textures/{}", name);
  return Pictures::Has(own) || FindNewer<Picture>(own) || !Pictures::Has(english) ? own : english;
}

void LanguageSystem::ProcessUITexture(Texture& texture) {
  if (!texture.picture()) return;
  // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is the name.
  std::string name = texture.path->substr(texture.path->rfind('/') + 1);
  static constexpr std::pair<std::string_view, std::string_view> folders[] = {
      {"text_", "text"}, {"rect_", "textBtn_rect"}, {"round_", "textBtn_round"}, {"logo", "Logo"}};
  // The prefix decides the folder: "text_win" becomes "text/text_win". A picture with none of
  // these prefixes keeps its path.
  auto folder = std::ranges::find_if(folders, [&](auto& entry) { return name.starts_with(entry.first); });
  if (folder == std::end(folders)) return;

  // Measured before the path changes, since afterwards the widget reports the new picture.
  Vec2 before = texture.pixelSize();
  texture.path = PictureWithWords(fmt::format("{}/{}", folder->second, name));
  if (!texture.picture()) return Log::Error("ProcessUITexture == null : " + name);
  if (folder->second != "text" || texture.pixelSize() == before || lang() == "chs") return;
  if (!seams::ResetsSprites(texture.object())) return;
  // A new picture of 270 by 54 pixels is shown at 160 by 32.
  texture.SetSize(texture.pixelSize() * (16 / 27.f));
}
