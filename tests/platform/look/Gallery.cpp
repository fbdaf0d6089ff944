/*
 * Fills a 1280 by 720 screen with widgets and writes one picture per test, so that a change of the
 * look can be judged by eye. Each test places sprites, labels and textures under the shared root
 * through Put, Write and Show, adjusts the returned references, and calls Save, which steps the
 * stage and captures the screen. Whatever is changed after Save no longer reaches the picture. Two
 * tests also check something by themselves: one that no built-in drawing is blank, the other that
 * card heads differ enough.
 */
#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/look/Look.h"
#include "platform/look/StandIn.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Texture.h"
#include "platform/widgets/UIPanel.h"
#include "sample/Game.h"

// Pages of the whole look, for people to look at: build/look-*.png, written by each run.

namespace {

class Gallery : public Harness {
 protected:
  Gallery() {
    Screen::Open(1280, 720, true);
    Stage::SetPart(Stage::Part::Drawing, nullptr);  // but for the pictures
    root->Add<UIPanel>();
  }
  ~Gallery() override { Screen::Close(); }

  // Position is relative to root, and the reference returned lets the caller set fill, grey or
  // rotation before the page is saved. Sliced is the default type, so pass another for a sprite
  // that is to be filled or tiled.
  Sprite& Put(const std::string& sprite, Vec2 at, Vec2 size, SpriteType type = SpriteType::Sliced) {
    Sprite& made = Object::Create("sprite", root).Add<Sprite>();
    made.sprite = sprite;
    made.type = type;
    made.object().SetPosition(at);
    made.SetSize(size);
    return made;
  }
  Label& Write(const std::string& text, Vec2 at, float size, Color color = Look::kBody,
               Pivot pivot = Pivot::Centre) {
    Label& made = Object::Create("label", root).Add<Label>();
    made.text = text;
    made.color = color;
    made.pivot = pivot;
    // Sprites and textures made here keep their default depth; only labels get this one, so that
    // text is told apart from what it stands on.
    made.depth = 5;
    made.object().SetPosition(at);
    made.SetSize({size, size});
    return made;
  }
  Texture& Show(const std::string& path, Vec2 at, Vec2 size) {
    Texture& made = Object::Create("texture", root).Add<Texture>();
    made.path = path;
    made.object().SetPosition(at);
    made.SetSize(size);
    return made;
  }
  // Runs a few frames before capturing, since the widgets have only been created and no frame has
  // yet dealt with them. An older picture of the same name is replaced.
  void Save(const std::string& name) {
    StepFor(0.02);
    std::filesystem::create_directories("build");
    // The stream is a temporary, so the file is flushed and closed by the end of this statement.
    // Binary mode keeps the PNG bytes from being changed as line ends on platforms that do so.
    std::ofstream("build/look-" + name + ".png", std::ios::binary) << Screen::Capture()->EncodePng();
  }
  // Set before the constructor's body runs, so the root already exists when the panel is added to
  // it. Put, Write and Show use whatever this points at, and a test may point it elsewhere for a
  // while.
  Object* root = &Object::Create("root");
};

TEST_F(Gallery, Pictures) {
  int i = 0;
  for (std::string_view name : Look::Names()) {
    Look::Drawing drawing = Look::Draw(name);
    // An expectation and not an assertion, so one blank drawing is named and the rest of the page
    // is still made.
    EXPECT_TRUE(std::ranges::any_of(drawing.bitmap.pixels(), [](auto pixel) { return pixel != 0; })) << name;
    // Twelve to a row. The division by 12 must stay a whole-number one: drawing 13 has column 1
    // and row 1, and so stands at -430, 178.
    Vec2 at{-525 + static_cast<float>(i % 12) * 95, 270 - static_cast<float>(i / 12) * 92};
    // A drawing without borders is shown at its own size. One with borders is stretched to 80
    // wide, with its height kept between 10 and 54: a height of 4 becomes 10, one of 100 becomes
    // 54.
    bool small = drawing.borders == Rect{};
    Put(std::string(name), at + Vec2{0, 8},
        small ? drawing.size : Vec2{80, std::min(54.f, std::max(10.f, drawing.size.y))});
    Write(std::string(name), at + Vec2{0, -33}, 12, Look::kMuted);
    ++i;
  }
  Save("pictures");
}

// Puts a whole window together, from the map at the back to the coins at the foot. It expects
// nothing; the picture is the result.
TEST_F(Gallery, Window) {
  Show("Imgs/Maps/evening", {0, 0}, {1138, 640});
  Put("mask", {0, 0}, {1200, 700}).SetAlpha(0.7f);
  Put("window", {0, 0}, {1010, 590});
  Put("header", {0, 258}, {420, 46});
  Label& title = Write("Hall of the Ancients", {0, 258}, 28, Look::kTitle);
  title.font = "title";
  title.effect = TextEffect::Shadow;
  Put("close", {478, 262}, {48, 48});
  const char* tabs[] = {"Cards", "Runes", "Equipment", "Rewards"};
  for (int i = 0; i < 4; ++i) {
    Vec2 at{-400 + static_cast<float>(i) * 142, 203};
    Put(i == 0 ? "tabSelected" : "tab", at, {136, 42});
    Write(tabs[i], at, 20, i == 0 ? Look::kTitle : Look::kMuted);
  }
  Put("inset", {-165, -20}, {620, 396});
  // Rows are 88 high and 96 apart, at 124, 28, -68 and -164, which leaves 8 between them. The
  // second is the selected one, and the last has the other kind of button.
  for (int i = 0; i < 4; ++i) {
    float y = 124 - static_cast<float>(i) * 96;
    Put(i == 1 ? "rowSelected" : "row", {-165, y}, {600, 88});
    Show(fmt::format("Imgs/Cards/Heads/img_photoCard_{}", 11 + i * 7), {-420, y}, {66, 66});
    Put("avatarFrame", {-420, y}, {76, 76});
    // One name each in Latin, Cyrillic, Chinese and Thai letters, so that the title font is seen
    // with all four scripts.
    const char* names[] = {"Warden of the Pale Gate", "Хранитель рассвета", "守护者·黎明之光",
                           "ผู้พิทักษ์แห่งรุ่งอรุณ"};
    Write(names[i], {-370, y + 18}, 22, Look::kTitle, Pivot::Left).font = "title";
    Write("Attack [97d68f]+120[-] for each ally of the same realm", {-370, y - 10}, 16, Look::kBody,
          Pivot::Left);
    // Row i has i + 2 full stars of five: two in the first row, all five in the last.
    for (int star = 0; star < 5; ++star)
      Put(star <= i + 1 ? "star" : "starEmpty", {-362 + static_cast<float>(star) * 20, y - 30}, {20, 20});
    Put(i == 3 ? "buttonSecondary" : "button", {60, y}, {130, 46});
    Write(i == 3 ? "Details" : "Collect", {60, y}, 20);
  }
  Put("badge", {119, 142}, {22, 22});
  Put("panel", {325, -20}, {320, 390});
  Show("Imgs/Cards/Img/img_maxCard_21", {325, 45}, {160, 224});
  Put("cardFrame", {325, 45}, {176, 240});
  Put("bar", {325, -95}, {260, 18});
  // Smaller than the bar by 2 on each side, so that its edge stays visible. The fill of 0.62 has
  // to agree with the 620 / 1000 written over it.
  Sprite& fill = Put("barFill", {325, -95}, {256, 14}, SpriteType::Filled);
  fill.fill = 0.62f;
  Write("620 / 1000", {325, -95}, 14).effect = TextEffect::Outline;
  Label& story = Write(
      "She has kept the gate since the first winter, and no one who asked politely was ever turned away.",
      {185, -106}, 15, Look::kMuted, Pivot::TopLeft);
  // The panel reaches from 165 to 485, so a text that starts at 185 and is 280 wide keeps 20 free
  // on both sides.
  story.lineWidth = 280;
  story.maxLines = 3;
  Put("buttonDanger", {250, -188}, {130, 42});
  Write("Dismiss", {250, -188}, 19);
  Put("buttonGood", {400, -188}, {130, 42});
  Write("Enhance", {400, -188}, 19);
  Put("line", {0, -232}, {900, 2});
  // Here x is the left end of a group, and everything in it is placed from there. Plates are 130
  // wide and 150 apart, so 20 stay free between them.
  float x = -450;
  for (const char* money : {"coin", "gem", "energy", "shard"}) {
    Put("plate", {x + 60, -258}, {130, 30});
    Put(money, {x + 10, -258}, {34, 34});
    Write("128,450", {x + 114, -258}, 18, Look::kBody, Pivot::Right);
    x += 150;
  }
  Save("window");
}

TEST_F(Gallery, StandIns) {
  float x = -480;
  for (int i = 0; i < 6; ++i, x += 180)
    Show(fmt::format("Imgs/Cards/Img/img_maxCard_{}", 100 + i), {x, 200}, {150, 210});
  // The loop above has left x at 600, so it must be set anew.
  x = -520;
  // Twelve columns, the last at 514. The bottom row is shared by three kinds, four columns each,
  // and its last four go by sprite name instead of by path.
  for (int i = 0; i < 12; ++i, x += 94) {
    Show(fmt::format("Imgs/Cards/Heads/img_photoCard_{}", 100 + i), {x, 40}, {84, 84});
    Show(fmt::format("Imgs/Runes/shade/img_rune_{}", 10 + i), {x, -52}, {84, 84});
    Show(fmt::format("Imgs/props/ICON{}", 10 + i), {x, -144}, {84, 84});
    if (i < 4)
      Show(fmt::format("Imgs/legion/badge{}", i), {x, -236}, {84, 84});
    else if (i < 8)
      Show(fmt::format("Imgs/Equips/Equip_{}", i), {x, -236}, {84, 84});
    else
      Put(fmt::format("icon_{}", i), {x, -236}, {70, 70});
  }
  Save("standins");
}

// In a hand and in a deck a card is only its head.
TEST_F(Gallery, NoTwoCardsOfTheSampleLookAlike) {
  sample::Game game("sample/answers");
  std::vector<std::pair<std::string, Bitmap>> heads;
  for (const Json card : game.Data("card.php?do=GetAllCard")["Cards"]) {
    const std::string path = "Imgs/Cards/Heads/img_photoCard_" + card["ImageId"].text();
    // The number of heads so far is the place of this one, so it must be read before the list
    // grows.
    const float place = static_cast<float>(heads.size());
    Show(path, {-525 + std::fmod(place, 12.f) * 95, 280 - std::floor(place / 12) * 95}, {84, 84});
    // Compared at 32 by 32, where fine detail is averaged away and only what shows in a small
    // picture counts.
    heads.emplace_back(path, Scaled(*StandIn::Draw(path), {0, 0, 128, 128}, 32, 32));
  }
  Save("cards");
  for (auto one = heads.begin(); one != heads.end(); ++one) {
    // Stopping at the outer one compares each pair once and no head with itself.
    for (auto other = heads.begin(); other != one; ++other) {
      int apart = 0;
      for (std::size_t i = 0; i < one->second.pixels().size(); ++i) {
        const std::uint32_t a = one->second.pixels()[i], b = other->second.pixels()[i];
        // Sums the differences of the three lower bytes; the top byte is left out. The casts to
        // int come before the subtraction, since an unsigned difference below zero would wrap.
        for (int shift : {0, 8, 16})
          apart += std::abs(static_cast<int>(a >> shift & 255) - static_cast<int>(b >> shift & 255));
      }
      // 1024 is the pixel count of 32 by 32, so this is the average difference per pixel over
      // three bytes. The division drops the remainder, so a pair passes from a sum of 11264 on.
      EXPECT_GT(apart / 1024, 10) << one->first << " and " << other->first;
    }
  }
}

TEST_F(Gallery, Drawing) {
  Show("Imgs/Maps/img_map_7", {0, 0}, {1138, 640});
  // The names must stand in the order of the FillFrom values, because the loop below casts its
  // index to that type.
  const char* fills[] = {"left", "right", "bottom", "top", "clockwise", "counterClockwise"};
  for (int i = 0; i < 6; ++i) {
    Vec2 at{-500 + static_cast<float>(i) * 90, 250};
    Sprite& sprite = Put("coin", at, {72, 72}, SpriteType::Filled);
    sprite.fill = 0.7f;
    sprite.fillFrom = static_cast<FillFrom>(i);
    Write(fills[i], at + Vec2{0, -45}, 14).effect = TextEffect::Shadow;
  }
  for (int i = 0; i < 6; ++i) {
    Vec2 at{-500 + static_cast<float>(i) * 90, 150};
    Put("sword", at, {64, 64}).object().SetRotation({0, 0, static_cast<float>(i) * 15});
    // Turns about the upright axis in steps of 36, so the last one, at 180, is seen from behind.
    Show("Imgs/Cards/Img/img_maxCard_5", at + Vec2{0, -95}, {60, 84})
        .object()
        .SetRotation({0, static_cast<float>(i) * 36, static_cast<float>(i) * 4});
  }
  Put("button", {150, 250}, {160, 50}).grey = true;
  Put("button", {150, 190}, {160, 50}).color = Color{0.7f, 1, 1.3f, 1};
  Put("button", {150, 130}, {160, 50}).SetAlpha(0.4f);
  Put("crown", {260, 250}, {60, 60}, SpriteType::Tiled).SetSize({130, 110});
  Put("chat", {370, 250}, {60, 60}).mirrored = true;

  Object& list = Object::Create("list", root);
  list.SetPosition({400, 90});
  UIPanel& panel = list.Add<UIPanel>();
  panel.clipping = true;
  panel.clipSize = Vec2{300, 200};
  panel.softness = Vec2{0, 30};
  // Until root is put back, Put and Write make their widgets inside the clipped list. The rows run
  // from 130 down to -134, more than the 200 that the clipping leaves, so some are cut and some
  // fade.
  Object* outside = std::exchange(root, &list);
  for (int i = 0; i < 7; ++i) {
    float y = 130 - static_cast<float>(i) * 44;
    Put("row", {0, y}, {290, 40});
    Write(fmt::format("Row {} fades at the edges", i + 1), {-130, y}, 18, Look::kBody, Pivot::Left);
  }
  // Without this the texts below would land in the list and be clipped with it.
  root = outside;

  Put("plate", {-290, -180}, {540, 240});
  // The return type is spelled out because a lambda would otherwise return a copy of the label,
  // and changes such as maxLines would miss the one on the page.
  auto text = [&](const std::string& what, Vec2 at) -> Label& {
    Label& label = Write(what, at, 18, Look::kBody, Pivot::TopLeft);
    label.lineWidth = 240;
    return label;
  };
  text(
      "Words break where they may, [f3d9a2]and colours [f08a7c]nest[-] over[-] lines. A bracket is [[ or ] "
      "as it stands.",
      {-550, -70});
  // Chinese has no spaces, so a line may break after any character, though not so that punctuation
  // starts the next one. The Thai text below has none either and must break between syllables.
  text("中文没有空格，所以每个字之后都可以换行，但是标点不会出现在行首。", {-550, -170});
  text("ภาษาไทยไม่มีช่องว่างระหว่างคำ จึงต้องตัดที่พยางค์", {-550, -240});
  text(
      "Three lines at most, and what does not fit into these three lines is cut off with dots at the very "
      "end",
      {-290, -70})
      .maxLines = 3;
  text("This one shrinks until it fits", {-290, -150}).shrink = true;
  Label& centred = text("Centred lines,\nwith an outline", {-290, -185});
  centred.align = TextAlign::Centre;
  centred.effect = TextEffect::Outline;
  centred.font = "title";
  // Neither byte is valid UTF-8 where it stands. The text around them, with its Polish and Greek
  // letters, should still be drawn.
  text("Broken \xff\xc3 bytes, Zażółć gęślą jaźń, Ελλάδα", {-290, -240});
  Save("drawing");
}

}  // namespace
