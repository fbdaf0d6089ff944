/*
 * Checks the texts of a language and the exchange of pictures that have words in them. The fixture
 * writes small language files and pictures as temporary assets and chooses English, and the tests
 * then switch the language and look at what comes out.
 */
#include "core/LanguageSystem.h"

#include "Harness.h"
#include "TempAssets.h"
#include "core/GameClient.h"
#include "platform/drawing/Picture.h"
#include "ui/framework/UIWindow.h"

namespace {

// A window with nothing of its own, needed because resetSprite is read from the window around a
// picture.
struct AnyWindow : UIWindow {
  void OnLoad(Navigation&) override {}
};

class LanguageSystemTest : public Harness {
 protected:
  LanguageSystemTest() {
    assets.Write("texts/en/common.json", R"({"ui_buy": "Buy $0", "ui_full": ""})");
    assets.Write("texts/ru/common.json", R"({"ui_buy": "Купить"})");
    GameClient::Instance().m_strLanguage = "en";
  }
  static std::string Told(std::string_view id) {
    const std::string* text = LanguageSystem::Instance().IDTable().GetUIString(id);
    // An unknown id gives a null pointer, which is kept apart here from a text that exists but is
    // empty.
    return text ? *text : "nothing";
  }
  TempAssets assets;
};

TEST_F(LanguageSystemTest, TextsFollowTheLanguage) {
  LanguageSystem& system = LanguageSystem::Instance();
  EXPECT_EQ(Told("ui_buy"), "Buy $0");
  EXPECT_EQ(Told("ui_full"), "");
  EXPECT_EQ(Told("ui_sell"), "nothing");
  EXPECT_EQ(Told(""), "nothing");
  EXPECT_EQ(system.langIndex(), 1);

  system.SetCurrentLanguage("ru");
  EXPECT_EQ(Told("ui_buy"), "Купить");
  // What Russian lacks is taken from English. A language without any file does not fall back: its
  // texts are unknown and its index is -1.
  EXPECT_EQ(Told("ui_full"), "") << "as in English";
  ExpectLogged("Language file not found: Localization/xx/language_xx");
  system.SetCurrentLanguage("xx");
  EXPECT_EQ(Told("ui_buy"), "nothing");
  EXPECT_EQ(system.langIndex(), -1);
}

TEST_F(LanguageSystemTest, PicturesWithWordsAreExchanged) {
  auto draw = [&](std::string_view path, int width) {
    // Four bytes for each point, all at 255.
    std::vector<unsigned char> pixels(static_cast<std::size_t>(width * 54 * 4), 255);
    assets.Write(path, Picture(width, 54, std::move(pixels)).EncodePng());
  };
  // The originals are 100 wide and the translated ones 270, so the width tells which was taken.
  draw("Imgs/text_title.png", 100);
  draw("Imgs/rect_ok.png", 100);
  draw("Localization/en/textures/text/text_title.png", 270);
  draw("Localization/en/textures/textBtn_rect/rect_ok.png", 270);
  draw("Localization/chs/textures/text/text_title.png", 270);

  struct Case {
    const char* language;
    const char* name;
    bool resetSprite;
    Vec2 size;
  };
  for (auto [language, name, resetSprite, size] :
       {Case{"en", "text_title", true, {160, 32}}, Case{"en", "text_title", false, {80, 20}},
        Case{"en", "rect_ok", true, {80, 20}}, Case{"chs", "text_title", true, {80, 20}},
        Case{"fr", "rect_ok", true, {80, 20}}}) {
    GameClient::Instance().m_strLanguage = language;
    UIWindow& window = Object::Create("window").Add<AnyWindow>();
    window.resetSprite = resetSprite;
    Texture& texture = Object::Create("picture", &window.object()).Add<Texture>();
    texture.SetSize({80, 20});
    texture.path = fmt::format("Imgs/{}", name);
    LanguageSystem::Instance().ProcessUITexture(texture);
    EXPECT_EQ(texture.pixelSize().x, 270) << language << " " << name;
    EXPECT_EQ(texture.size(), size) << language << " " << name;
  }
}

}  // namespace
