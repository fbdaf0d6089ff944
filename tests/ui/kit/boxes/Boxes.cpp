/*
 * Opens message boxes with their real layouts, presses their buttons by the name of the operation
 * and compares the numbers that reach the callback. Open hooks the callback to a box and Press
 * taps a button; the numbers pile up in results, so a test that opens several boxes clears it in
 * between. Tests that reach the shop call EmptyTheShop first, which puts a window without goods in
 * its place and notes what is asked of it. The last test checks nothing by itself but saves
 * pictures of the boxes.
 */
#include "TempAssets.h"
#include "ui/kit/Kit.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/navigation/ShortcutButtons.h"

namespace {

// Far longer than a usual message, for the pictures that show how a box copes with much text.
constexpr std::string_view kLong =
    "The friend you invited has already joined another legion. Wait until the season is over, or ask the "
    "leader of that "
    "legion whether both can fight side by side until then.";

// Stands for the treasure shop, which would ask servers.
class ShopWithoutGoods : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override {
    navigation.startTransferEffect = false;
    asked += "opened ";
  }
  void SwitchModuleInoriStone() { asked += "turned "; }
  // Static because the window is made from the class name in a layout and the tests hold no
  // pointer to it. It outlives a test, so EmptyTheShop clears it.
  static inline std::string asked;
  CALLS(ShopWithoutGoods, SwitchModuleInoriStone)
};

class Boxes : public Kit {
 protected:
  void EmptyTheShop() {
    ShopWithoutGoods::asked.clear();
    // Taken before the temporary folder is set up, because the real boxes are copied from here
    // into it. Without that copy the tests would find the shop but none of the general boxes.
    const std::filesystem::path real = Assets::Folder();
    assets.emplace();
    std::filesystem::create_directories(assets->folder() / "GUI/CommonWindows");
    std::filesystem::copy(real / "GUI/CommonWindows/GeneralBox",
                          assets->folder() / "GUI/CommonWindows/GeneralBox");
    assets->Write("GUI/TreasureShop/UITreasureShopWindow.xml", "<window class='ShopWithoutGoods'/>");
  }
  std::optional<TempAssets> assets;

  UIMessageBox& Open(std::string_view path) {
    UIMessageBox* made = nullptr;
    // The box has to be handed over within this call: made is used on the next line, with no step
    // of time between. The callback that is set there adds each result as digits, so two reports
    // of 1 would read "11".
    UISystem::CreateMessageBox(path, {Forever, [&](UIMessageBox* box) { made = box; }});
    made->SetCallback({Forever, [this](int result) { results += fmt::to_string(result); }});
    StepFor(0.2);
    return *made;
  }
  template <class Box>
  Box& Open() {
    // The cast to a reference throws when the layout makes a box of another class, so a test
    // cannot go on with the wrong one.
    return dynamic_cast<Box&>(Open(Box::kPath));
  }
  // Twice, as players in a hurry do.
  static void Press(const UIMessageBox& box, std::string_view operation) {
    // Takes the first button whose operation has this name. No time passes between the two taps,
    // so the second comes before the box has had a step in which to vanish.
    for (Button* button : box.object().AllBelow<Button>()) {
      if (button->click.operation != operation) continue;
      Input::Tap(button->object());
      Input::Tap(button->object());
      return StepFor(0.2);
    }
    ADD_FAILURE() << "no button calls " << operation;
  }
  static void SaveAndClose(std::string_view name) {
    StepFor(0.3);
    Save(name);
    Input::Key("Escape");
    StepFor(0.3);
  }
  std::string results;
};

TEST_F(Boxes, EachButtonReportsItsNumberOnce) {
  EmptyTheShop();
  struct Case {
    std::string_view path, operation, result;
  };
  for (auto& [path, operation, result] : {
           // The same operation can have different numbers: recharging is 2 where agreeing is
           // already 1, but 1 in the box that offers only cancelling and recharging.
           Case{AlphaBox::kPath, "OnClick", "1"},
           Case{AgreeCancelBox::kPath, "OnCancelButton", "0"},
           Case{AgreeCancelBox::kPath, "OnSureButton", "1"},
           Case{AgreeCancelRechargeBox::kPath, "OnCancelButton", "0"},
           Case{AgreeCancelRechargeBox::kPath, "OnSureButton", "1"},
           Case{AgreeCancelRechargeBox::kPath, "OnClickReChargeButton", "2"},
           Case{CancelRechargeBox::kPath, "OnCancelButton", "0"},
           Case{CancelRechargeBox::kPath, "OnClickReChargeButton", "1"},
           Case{RectConfirmBox::kPath, "CloseSelf", "1"},
       }) {
    results.clear();
    Press(Open(path), operation);
    // Press taps twice, so a box that reported both taps would give "11" here instead of "1".
    EXPECT_EQ(results, result) << path << " " << operation;
    EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  }
  // Gathered over the whole loop, which clears results but not this.
  EXPECT_EQ(ShopWithoutGoods::asked, "opened turned ");  // by the two recharge buttons
}

TEST_F(Boxes, AnotherPriceIsAnotherQuestion) {
  // The second question equals the first, text and price alike, and is over at once while the
  // first still waits. The third differs only in its price, 20 instead of 10, and gets to wait
  // beside the first.
  const Task<bool> ten = AskWithRecharge("clearCoolTime", {"10"}),
                   again = AskWithRecharge("clearCoolTime", {"10"}),
                   twenty = AskWithRecharge("clearCoolTime", {"20"});
  EXPECT_TRUE(ten.running() && twenty.running());
  EXPECT_FALSE(again.running());
}

TEST_F(Boxes, ShortcutsDoTheSameEverywhere) {
  EmptyTheShop();
  Object& box = Open<AlphaBox>().object();
  // Only the shortcut is added to the object, so this relies on a Button having come with it.
  auto click = [&](auto& shortcut) { shortcut.object().template Get<Button>()->OnClick(); };
  assets->Write("GUI/StrengthenRoom/CardExchangeAll.xml", "<window class='ExchangeWindow' waits='false'/>");
  click(Object::Create("cards", &box).Add<ButtonStore>());
  EXPECT_TRUE(UISystem::InWindow("CardExchangeAll"));
  // The window opens while the box stays. The charge shortcut below also takes the box away, and
  // it opens the shop without turning to another part of it, hence no "turned ".
  EXPECT_TRUE(UISystem::TopMessageBox());
  click(Object::Create("charge", &box).Add<ButtonCharge>());
  StepFor(0.2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  EXPECT_EQ(ShopWithoutGoods::asked, "opened ");
}

// Receives a click by the name of its method, which CALLS makes known, and reads type and number
// from the button that was clicked. One receiver can so serve a whole list of buttons.
class Quests : public Component {
 public:
  void OnClickGo(Object& clicked) {
    auto* button = clicked.Get<ButtonMsg>();
    chosen = button->type + fmt::to_string(button->id);
  }
  std::string chosen;
  CALLS(Quests, OnClickGo)
};

TEST_F(Boxes, AButtonTellsItsItem) {
  auto& quests = Object::Create("quests", camera).Add<Quests>();
  for (int id : {7, 8})
    Object::Create("go", &quests.object()).Add<ButtonMsg>().Set(quests.object(), "OnClickGo", id, "spring");
  // The second of the two buttons, made with number 8, so the answer is "spring" and "8".
  quests.object().children()[1]->Get<Button>()->OnClick();
  EXPECT_EQ(quests.chosen, "spring8");
}

TEST_F(Boxes, RulesAreChosenByTheirNumber) {
  auto& box = Open<CommonRole>();
  box.SetContent("text", "title");
  // Number 26 keeps what SetContent has put in, so the content must be set before. Number 7 brings
  // a title of its own and a rule text that starts at -415.
  box.init(26);
  EXPECT_EQ(*box.m_labRule->text, "text");
  EXPECT_EQ(*box.m_labTitle->text, "title");
  box.init(7);
  EXPECT_EQ(*box.m_labTitle->text, "Rules");
  EXPECT_EQ(box.m_labRule->object().position().x, -415);
}

TEST_F(Boxes, TwoNamedButtonsAndACross) {
  for (auto [operation, result] :
       {std::pair{"OnClickClose", "0"}, {"OnClickLeft", "1"}, {"OnClickRight", "2"}}) {
    results.clear();
    TwoOPTCloseableBox::ShowBox("Title", "Text", "", "Go", true,
                                {Forever, [this](int number) { results += fmt::to_string(number); }});
    StepFor(0.2);
    auto* box = UISystem::FindMessageBox<TwoOPTCloseableBox>();
    // The left name was given as empty and falls back to "Cancel", while the right one keeps its
    // "Go".
    EXPECT_EQ(*box->m_btnLeft->text, "Cancel");
    EXPECT_EQ(*box->m_btnRight->text, "Go");
    Press(*box, operation);
    EXPECT_EQ(results, result);
  }
  results.clear();
  TwoOPTCloseableBox::ShowBox("", "", "", "", false, {Forever, [this](int) { results += "called"; }});
  EXPECT_FALSE(UISystem::FindMessageBox<TwoOPTCloseableBox>()->m_btnClose->shown());
  // Without the cross, Escape still closes the box but calls nobody; with the cross, closing
  // reports 0.
  Input::Key("Escape");
  StepFor(0.2);
  EXPECT_EQ(results, "");
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

TEST_F(Boxes, PopShowsOneMessageAfterAnotherInFrontOfAllElse) {
  using Boxes = GeneralMessageBoxController;
  // Stands open beforehand, to show that popped messages come in front of it and that it is on top
  // again after the last of them.
  Open<AgreeCancelBox>();
  auto shown = [] { return UISystem::FindMessageBox<AlphaBox>()->info->text(); };
  Callback<int> note{Forever, [this](int result) { results += fmt::to_string(result); }};
  Boxes::Pop("", "It is $0.", note);
  Boxes::Pop("no such text", "", note);
  // The first message has no text id, so its own words are shown, with "$0" left in because there
  // is no value for it. The second has an unknown id and no words, which gives "N/A".
  EXPECT_EQ(shown(), "It is $0.");
  Input::Key("Escape");
  StepFor(0.3);
  EXPECT_EQ(shown(), "N/A");
  Press(*UISystem::TopMessageBox(), "OnClick");
  // Escape reports 0 for the first message and the button 1 for the second, so the digits also
  // prove the order.
  EXPECT_EQ(results, "01");
  EXPECT_TRUE(dynamic_cast<AgreeCancelBox*>(UISystem::TopMessageBox()));
}

TEST_F(Boxes, ATouchAnywhereClosesWhatCanHaveBeenRead) {
  for (const char* path :
       {"GUI/CommonWindows/GeneralBox/AlphaBoxPrefab", "GUI/EvilWave/EvilWaveTrendValues",
        "GUI/Arena/Dungeon/ShowSweepResult", "GUI/StrengthenRoom/Rune/ShowHandleResultBoxPrefab"}) {
    for (const Vec2 place : {Vec2{0, 0}, {-200, 60}, {200, -60}, {0, -170}, {500, 300}}) {
      results.clear();
      Open(path);
      // The first touch comes 0.2 seconds after opening, too early for anybody to have read the
      // box, and must do nothing. The second follows half a second later and closes it with 1,
      // wherever it lands.
      for (const char* result : {"", "1"}) {
        Input::Press(place, 1);
        Input::Release(1);
        StepFor(0.5);
        EXPECT_EQ(results, result) << path << " at " << place.x << " " << place.y;
      }
      // A box that failed to close would otherwise still be there at the next place and spoil its
      // result too.
      if (UISystem::TopMessageBox()) UISystem::TopMessageBox()->Cancel();
      StepFor(0.3);
    }
  }
}

TEST_F(Boxes, Look) {
  Open<AlphaBox>().setInfoText("Your bag is full.");
  SaveAndClose("alpha");
  Open<AlphaBox>().setInfoText(kLong);
  SaveAndClose("alpha-long");
  Open<AgreeCancelBox>().Init("app_back");
  SaveAndClose("agree");
  auto& buy = Open<AgreeCancelRechargeBox>();
  buy.m_pobjLabel->SetText("Buy 10 energy for 50 gems? You have 20.");
  buy.m_pobjIcon->object().Show();
  buy.m_pobjIcon->path = "Imgs/Items/energy";
  buy.m_pobjRebate->Show();
  SaveAndClose("agree-recharge");
  Open<CancelRechargeBox>().m_pobjLabel->SetText("You do not have enough coins.");
  SaveAndClose("recharge");
  RectConfirmBox::Show("app_back", "agree");
  SaveAndClose("rect");
  TwoOPTCloseableBox::ShowBox("Invitation", std::string(kLong), "Later", "", true, {});
  SaveAndClose("two");
  std::string rules;
  // Eleven numbered paragraphs of the long text, to see a box of rules that is full.
  for (int rule = 1; rule < 12; ++rule) rules += fmt::format("{}. {}\n\n", rule, kLong);
  Open<CommonRole>().CapsuleToy(rules);
  SaveAndClose("rules");
}

}  // namespace
