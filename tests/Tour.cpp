// A short walk through the real client, as a player would take it: by touches on what is seen. It leaves a picture of
// each screen in the build folder, and fails on any error that is logged.

#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "app/Program.h"
#include "platform/Input.h"
#include "platform/Screen.h"
#include "ui/framework/UISystem.h"

namespace {

class Tour : public Harness {
 protected:
  Tour() { Program::Start({.width = 1280, .height = 720, .offScreen = true, .server = {}}); }
  ~Tour() override { Program::End(); }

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
  static Object* Seen(std::string_view name) {
    UILayer* top = UISystem::TopLayer();
    return top ? top->object().Descendant(name) : nullptr;
  }
};

TEST_F(Tour, GalleryAndShelf) {
  StepFor(1);
  ASSERT_TRUE(UISystem::InWindow("Gallery"));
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
