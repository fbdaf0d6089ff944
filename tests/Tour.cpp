// A short walk through the real client and the sample game, as a player would take it: by touches on what is seen. It
// leaves a picture of each screen in build/tour, and fails on any error that is logged and any complaint of the server.

#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "app/Program.h"
#include "platform/Input.h"
#include "platform/Screen.h"
#include "sample/Server.h"
#include "ui/framework/UISystem.h"

namespace {

class Tour : public Harness {
 protected:
  Tour() { Program::Start({.width = 1280, .height = 720, .offScreen = true, .server = server_.address()}); }
  ~Tour() override {
    Program::End();
    for (const std::string& complaint : server_.Complaints()) ADD_FAILURE() << complaint;
  }

  // Waits until a label says this.
  void Read(std::string_view text) {
    EXPECT_TRUE(StepUntil([&] {
      auto labels = UISystem::TopLayer()->object().AllBelow<Label>(true);
      return std::ranges::any_of(labels, [&](Label* label) { return label->text->find(text) != std::string::npos; });
    })) << "nobody reads " << text;
  }

  // Waits for the object to be seen (a name, or a path from any ancestor on) and touches it.
  void Tap(std::string_view name) {
    Object* target = nullptr;
    ASSERT_TRUE(StepUntil([&] { return (target = Seen(name)) != nullptr; })) << "nobody sees " << name;
    StepFor(0.5);
    Input::Tap(*target);
    StepFor(0.5);
  }

  void Shoot(std::string_view name) {
    std::filesystem::create_directories("build/tour");
    std::ofstream(fmt::format("build/tour/{}.png", name), std::ios::binary) << Screen::Capture()->EncodePng();
  }

 private:
  sample::Server server_;
  static Object* Seen(std::string_view name) {
    UILayer* top = UISystem::TopLayer();
    return top ? top->object().Descendant(name) : nullptr;
  }
};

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

}  // namespace
