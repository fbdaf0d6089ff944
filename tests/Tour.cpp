#include "Tour.h"

#include <filesystem>
#include <fstream>

#include "app/Program.h"
#include "core/GameClient.h"
#include "platform/Input.h"
#include "platform/Screen.h"
#include "ui/framework/UISystem.h"

Tour::Tour() {
  Program::Start({.width = 1280, .height = 720, .offScreen = true, .server = server.address()});
  GameClient::Instance().m_strHost = server.address();  // the sign-in would choose it
}

Tour::~Tour() {
  Program::End();
  for (const std::string& complaint : server.Complaints()) ADD_FAILURE() << complaint;
}

void Tour::Read(std::string_view text) {
  EXPECT_TRUE(StepUntil([&] {
    auto labels = UISystem::TopLayer()->object().AllBelow<Label>(true);
    return std::ranges::any_of(labels, [&](Label* label) { return label->text->find(text) != std::string::npos; });
  })) << "nobody reads " << text;
}

void Tour::Tap(std::string_view name) {
  Object* target = nullptr;
  ASSERT_TRUE(StepUntil([&] {
    UILayer* top = UISystem::TopLayer();
    target = top ? top->object().Descendant(name) : nullptr;
    return target && target->shownInTree();
  })) << "nobody sees " << name;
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

void Tour::Shoot(std::string_view name) {
  std::filesystem::create_directories("build/tour");
  std::ofstream(fmt::format("build/tour/{}.png", name), std::ios::binary) << Screen::Capture()->EncodePng();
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
  StepFor(1);
  EXPECT_TRUE(UISystem::InWindow("Gallery"));
  Input::Key("Escape");
  StepFor(0.5);
  Shoot("quit");
}
