/*
 * Opens the testers' panel with its key and presses its buttons by their labels, then checks the
 * requests, messages and log files that result. The fixture points the shop address at the test
 * server and turns debug on before the key is pressed. The purchase tests let a run go on frame by
 * frame and then stop it, by a refusal or by closing the panel.
 */
#include "features/gm/GMTool.h"

#include <filesystem>
#include <fstream>

#include "data/static/CardDataBase.h"
#include "net/NetTest.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/files/Files.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/widgets/Controls.h"

namespace {

constexpr std::string_view kBuy = "shop_test.php?do=Buy";

class GMToolTest : public NetTest {
 protected:
  GMToolTest() {
    Screen::Open(1280, 720, true);
    Stage::SetPart(Stage::Part::Drawing, nullptr);  // but for the pictures
    client.m_strTestShopURL = server.address();
    client.debug = true;
    Input::Key("`");
    StepFor(0.1);
  }
  ~GMToolTest() override { Screen::Close(); }
  // Taps the first button with this label under any root and returns at once, since the tap may
  // change the objects being walked. A missing button fails the test without ending it.
  static void Press(std::string_view text) {
    for (Object* root : Stage::Roots()) {
      for (Button* button : root->AllBelow<Button>()) {
        if (!button->label() || *button->label()->text != text) continue;
        Input::Tap(button->object());
        return StepFor(0.1);
      }
    }
    ADD_FAILURE() << "there is no button " << text;
  }
  static void TypeUid(std::string_view text) {
    Input::Tap(Stage::Find<GMTool>()->object().AllBelow<TextInput>().front()->object());
    StepFor(0.1);
    // Clears what was typed before: after "x", typing "70" has to give the account 70.
    Input::Key("Backspace");
    Input::Type(text);
    StepFor(0.1);
  }
  static void Save() {
    std::filesystem::create_directories("build");
    std::ofstream("build/kit-gm.png", std::ios::binary) << Screen::Capture()->EncodePng();
  }
  static std::string Read(const char* file) { return Files::Read(file).value_or(""); }
};

TEST_F(GMToolTest, RepairsAndSaysSo) {
  Press("修复卡组");
  ASSERT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
  StepFor(0.3);
  Save();
  EXPECT_EQ(CloseBox(), "修复卡组成功");
  EXPECT_EQ(server.Requests("user.php?do=EditFresh").at(0).fields["FreshStep"], "2_17");
  Preferences::SetWhole("anything", 1);
  Press("清除数据缓存");
  EXPECT_FALSE(Preferences::Has("anything"));
  Input::Key("`");
  StepFor(0.1);
  EXPECT_FALSE(Stage::Find<GMTool>());
}

TEST_F(GMToolTest, BuysForOneAccountAfterAnotherUntilAFailure) {
  CardDataBase::Instance().Refresh();
  ASSERT_TRUE(StepUntil([] { return CardDataBase::Instance().IsLoaded(); }));
  // Text that is not a number is logged, and no purchase may be sent for it.
  ExpectLogged("测试UID: x 不是数字");
  TypeUid("x");
  Press("测试购买限时包");
  EXPECT_TRUE(server.Requests(kBuy).empty());

  TypeUid("70");
  server.SetAnswer(kBuy, R"({"data": "11_12"})");
  Press("测试购买限时包");
  ASSERT_TRUE(StepUntil([&] { return server.Requests(kBuy).size() > 30; }));
  auto requests = server.Requests(kBuy);
  // An account buys 30 times before the next number takes over: requests 0 to 29 are for 70, and
  // request 30 is for 71.
  EXPECT_EQ(requests[29].fields["Uid"], "70");
  EXPECT_EQ(requests[30].fields["Uid"], "71");
  server.SetAnswer(kBuy, R"({"data": "11_242_12"})");
  ASSERT_TRUE(StepUntil([&] { return !Read("PurchaseDistribute.log").empty(); }));
  EXPECT_TRUE(Read("PurchaseDistribute.log").ends_with("2\t242\n"));
  // The second column numbers the goods, with ten numbers to a purchase: the first one fills 1 and
  // 2, and the second starts at 11 even though 3 to 10 were not used.
  EXPECT_TRUE(Read("TestBuy.log").starts_with("70\t1\t11\t4\n70\t2\t12\t5\n70\t11\t11\t4\n"));

  server.SetAnswer(kBuy, R"({"status": 0, "message": "sold out"})");
  EXPECT_EQ(CloseBox(), "sold out");
  std::size_t asked = server.Requests(kBuy).size();
  // After the refusal half a second of frames must bring no further request.
  StepFor(0.5);
  EXPECT_EQ(server.Requests(kBuy).size(), asked);
}

TEST_F(GMToolTest, AClosedPanelStopsBuying) {
  server.SetAnswer(kBuy, R"({"data": "11"})");
  TypeUid("70");
  Press("测试购买限时包");
  ASSERT_TRUE(StepUntil([&] { return server.Requests(kBuy).size() > 3; }));
  // Closing the panel in the middle of a run must end the run and take down the loading screen
  // with it.
  GMTool::Toggle();
  StepFor(0.1);
  std::size_t asked = server.Requests(kBuy).size();
  StepFor(0.5);
  EXPECT_EQ(server.Requests(kBuy).size(), asked);
  EXPECT_FALSE(UISystem::inLoading());
}

}  // namespace
