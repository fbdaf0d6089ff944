#include "Tour.h"

#include <filesystem>
#include <fstream>

#include "app/Program.h"
#include "core/GameClient.h"
#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"

Tour::Tour(std::string scene) {
  UpdateAnnouncementMgr::m_isFirstMainUIEnter = true;  // as in a new run of the program
  Program::Start({.width = 1280,
                  .height = 720,
                  .offScreen = true,
                  .server = server.address(),
                  .scene = std::move(scene)});
  GameClient::Instance().m_strHost = server.address();  // the sign-in would choose it
}

StartTour::StartTour() : Tour("Main/Scene") {
  GameClient::Instance().m_strHost.clear();
}

Tour::~Tour() {
  Program::End();
  for (const std::string& complaint : server.Complaints()) ADD_FAILURE() << complaint;
}

void Tour::Read(std::string_view text) {
  EXPECT_TRUE(StepUntil([&] {
    UILayer* top = UISystem::TopLayer();
    if (!top) return false;
    auto labels = top->object().AllBelow<Label>(true);
    return std::ranges::any_of(labels,
                               [&](Label* label) { return label->text->find(text) != std::string::npos; });
  })) << "nobody reads "
      << text;
}

Object* Tour::Seen(std::string_view name) {
  UILayer* top = UISystem::TopLayer();
  if (!top) return nullptr;
  Object* named = top->object().Descendant(name);
  if (named && named->shownInTree()) return named;
  Object* part = nullptr;
  for (Label* label : top->object().AllBelow<Label>(true)) {
    if (*label->text == name) return &label->object();
    if (!part && label->text->find(name) != std::string::npos) part = &label->object();
  }
  return part;
}

void Tour::Tap(std::string_view name) {
  Object* target = nullptr;
  ASSERT_TRUE(StepUntil([&] { return (target = Seen(name)) != nullptr; })) << "nobody sees " << name;
  StepFor(0.5);
  Input::Tap(*target);
  StepFor(0.5);
}

void Tour::Drag(Vec2 from, Vec2 way, double seconds) {
  const int frames = std::max(1, static_cast<int>(seconds * 60));
  Input::Press(from);
  for (int i = 1; i <= frames; ++i) {
    Input::Move(from + way * (static_cast<float>(i) / static_cast<float>(frames)));
    StepFor(1 / 60.0);
  }
  Input::Release();
  StepFor(1 / 60.0);
}

static void Save(std::string_view name, const Picture& picture) {
  std::filesystem::create_directories("build/tour");
  std::ofstream(fmt::format("build/tour/{}.png", name), std::ios::binary) << picture.EncodePng();
}

void Tour::Shoot(std::string_view name) {
  Save(name, *Screen::Capture());
}

void Tour::Film(std::string_view name, double seconds, int shots) {
  constexpr int kColumns = 4, kWidth = 480, kHeight = 270;
  Bitmap page(kColumns * kWidth, (shots + kColumns - 1) / kColumns * kHeight);
  for (int i = 0; i < shots; ++i) {
    const auto screen = Screen::Capture();
    const Bitmap shot = Scaled(Bitmap(*screen), {0, 0, screen->size().x, screen->size().y}, kWidth, kHeight);
    const int left = i % kColumns * kWidth, top = i / kColumns * kHeight;
    for (int y = 0; y < kHeight; ++y) std::copy_n(shot.row(y), kWidth, page.row(top + y) + left);
    StepFor(seconds / shots);
  }
  Save(name, *page.ToPicture());
}

TEST_F(Tour, GalleryAndShelf) {
  StepFor(1);
  ASSERT_TRUE(UISystem::InWindow("Gallery"));
  Read("The server knows version 1.2.0");
  Shoot("gallery");
  Tap("shelf");
  ASSERT_TRUE(UISystem::InWindow("CardShelf"));
  Shoot("shelf");
  Tap("putAway");
  Shoot("question");
  Tap("sure");
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  Input::Key("Escape");
  Film("back", 1, 8);
  EXPECT_TRUE(UISystem::InWindow("Gallery"));
  Input::Key("Escape");
  StepFor(0.5);
  Shoot("quit");
}
