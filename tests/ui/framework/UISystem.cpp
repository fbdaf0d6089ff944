/*
 * Drives the window system through opening, covering, loading, leaving and failing, and checks
 * what each window is told and where it ends up. Every NotingWindow reads wishes when it loads and
 * writes what happens to it into story, so the tests compare whole sequences as text. The fixture
 * writes small layouts, builds root and camera, starts UISystem and opens A as the root window
 * before a test begins. Touches adds buttons and taps to see which layer gets them. The last test
 * mixes the operations at random and then checks that nothing is left over.
 */
#include "ui/framework/UISystem.h"

#include <set>

#include "Harness.h"
#include "TempAssets.h"
#include "core/GameClient.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UIRoot.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace {

// Windows and boxes that note what they are told. The next one to open takes these wishes.
struct Wishes {
  bool startLoading = false, transparent = false, startTransferEffect = false;
};
// The layouts create the windows by class name, so a test cannot hand them anything directly. Both
// variables outlive a single test; the fixture resets them. A wish stays in force for later
// windows until the test changes it.
Wishes wishes;
std::string story;

class NotingWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override {
    navigation.startLoading = wishes.startLoading;
    navigation.transparent = wishes.transparent;
    navigation.startTransferEffect = wishes.startTransferEffect;
    Note("load");
  }
  void OnUnload() override { Note("unload"); }
  void OnAtop(const Navigation&) override { Note("top"); }
  // Tells a return from another NotingWindow apart from a return from any other kind of window.
  void OnRefresh(Navigation& navigation) override {
    Note(navigation.fromWindowContext->IsWindow<NotingWindow>() ? "refresh" : "refresh from elsewhere");
  }
  void OnHide(const Navigation&) override { Note("hide"); }
  void Hear(int number) { Note(fmt::format("heard {}", number)); }
  // Makes Hear reachable by its name, which is how Call and BroadcastMessage find it.
  CALLS(NotingWindow, Hear)

 private:
  void Note(std::string_view what) { story += fmt::format("{} {}, ", object().name(), what); }
};

class UISystemTest : public Harness {
 protected:
  // The layouts must be written before A is opened from them. The bias of 2 in the panel is what
  // the first test looks for in the sorting order.
  UISystemTest() {
    wishes = {};
    for (const char* name : {"A", "B", "C", "D", "E", "F"}) {
      assets_.Write(fmt::format("GUI/{}.xml", name),
                    "<window class='NotingWindow'><panel sortingOrderBias='2'/></window>");
    }
    assets_.Write("GUI/Box.xml", "<box class='UIMessageBox' unbound='mask scaleRoot'/>");
    assets_.Write("GUI/Common/LoadingBox/LoadingUIPrefab.xml", "<panel/>");
    assets_.Write("GUI/Common/Internal/_static_board.xml", "<touch size='1 1'/>");
    assets_.Write("GUI/CommonWindows/GeneralBox/AgreeCancelBoxPrefab.xml",
                  "<box class='AgreeCancelBox' unbound='mask scaleRoot'><text field='info'/></box>");
    assets_.Write("texts/chs/a.json", "{\"app_back\": \"Leave?\"}");
    Object& root = Object::Create("UIRoot");
    root.Add<UIRoot>();
    camera_ = &Object::Create("Camera", &root);
    camera_->Add<UICamera>();
    UISystem::Init();
    GameClient::Instance().InitFinished = true;  // it drives the frames, but starts nothing
    Open("A");
    // Drops what A noted while it opened, so a test sees only its own events.
    story.clear();
  }

  // Creates the window and lets 0.3 s pass, enough for a change without loading to be complete.
  // Tests that look at the time in between call CreateWindow themselves.
  static UIWindow* Open(const char* name) {
    UIWindow* window = UISystem::CreateWindow(fmt::format("GUI/{}", name));
    StepFor(0.3);
    return window;
  }
  static float Depth(const char* name) { return UISystem::WindowNamed(name)->object().position().z; }
  // Adds "layer:result " to answers for each report, for example "-500:0 " for a cancelled box in
  // the low layer. The string is held by reference and has to outlive the box. A later SetCallback
  // replaces this one, and such a box no longer writes here.
  static UIMessageBox* OpenBox(UILayer::ZOrder layer, std::string& answers) {
    UIMessageBox* made = nullptr;
    UISystem::CreateMessageBox("GUI/Box", layer, {Forever, [&](UIMessageBox* box) { made = box; }});
    made->SetCallback(
        {Forever, [&answers, layer](int result) { answers += fmt::format("{}:{} ", int{layer}, result); }});
    return made;
  }
  static void BackKey() {
    Input::Key("Escape");
    StepFor(0.3);
  }

  TempAssets assets_;
  Object* camera_;
};

TEST_F(UISystemTest, WindowsCoverAndUncoverEachOther) {
  Open("B");
  // The new window loads before the old one is hidden, and is told that it is on top only after
  // that.
  EXPECT_EQ(story, "B load, A hide, B top, ");
  EXPECT_EQ(Depth("A"), UILayer::kHiddenDepth);
  EXPECT_EQ(UISystem::WindowNamed("B")->object().GetBelow<UIPanel>()->sortingOrder, 5);
  // B's own panel has 5 and the one inside it adds its bias of 2.
  EXPECT_EQ(UISystem::WindowNamed("B")->object().Descendant("panel")->Get<UIPanel>()->sortingOrder, 7);

  story.clear();
  // Backward returns the window below before that window has been told anything, so the caller can
  // still pass it a message.
  UIWindow* below = UISystem::Backward(UISystem::TopWindow());
  below->object().Call("Hear", 1);  // must come before the refresh
  StepFor(0.1);
  EXPECT_EQ(story, "B unload, A heard 1, A top, A refresh, ");
  EXPECT_EQ(Depth("A"), 0);
  // Only A remains under the camera; B's object has been removed and not just hidden.
  EXPECT_EQ(camera_->childCount(), 1u);
}

TEST_F(UISystemTest, OnlyTheWindowDirectlyAboveDecidesWhatIsSeen) {
  wishes.transparent = true;
  Open("B");
  wishes.transparent = false;
  Open("C");
  // C is opaque and hides B, its direct neighbour. A keeps the depth it has with two windows above
  // it, because B is transparent.
  EXPECT_EQ(Depth("A"), 2000);  // B would let it be seen
  EXPECT_EQ(Depth("B"), UILayer::kHiddenDepth);
}

// Waits until the window is on top and then notes it. If the window is destroyed first, the task
// ends without reaching the second line.
Task<> NoteWhenOnTop(UIWindow* window) {
  co_await OnTop(window);
  story += window->object().name() + " goes on, ";
}

TEST_F(UISystemTest, WhatHappensByItselfWaitsForItsWindow) {
  // A is on top at this moment, yet the wait does not end at once: B opens within the same frame
  // and the note comes only when A is uncovered. The returned Task is dropped, and the wait goes
  // on without it.
  NoteWhenOnTop(UISystem::TopWindow());
  UIWindow* middle = UISystem::CreateWindow("GUI/B");  // before the frame is over
  UIWindow* top = Open("C");
  const Task<> left = NoteWhenOnTop(middle);
  UISystem::DestroyWindow(middle);
  StepFor(0.1);
  EXPECT_FALSE(left.running());
  story.clear();
  UISystem::Backward(top);
  StepFor(0.1);
  // The waiting code goes on before A notes that it is on top. B is missing here because it was
  // destroyed in between.
  EXPECT_EQ(story, "C unload, A goes on, A top, A refresh, ");
}

TEST_F(UISystemTest, NamesAreUniqueAndMissingWindowsAreRefused) {
  // The name is the last part of the path, even with a slash after it. This is A again, which is
  // already open.
  EXPECT_EQ(UISystem::CreateWindow("GUI/Elsewhere/A/"), nullptr);
  ExpectLogged("There is no window at GUI/Nothing");
  EXPECT_EQ(UISystem::CreateWindow("GUI/Nothing"), nullptr);
  EXPECT_TRUE(UISystem::InWindow("A"));
  ExpectLogged("Backward operation from wrong layer");
  Open("B");
  // The root is not the top window here, so the call is logged and changes nothing.
  UISystem::Backward(UISystem::RootWindow());
  EXPECT_TRUE(UISystem::InWindow("B"));
}

TEST_F(UISystemTest, AWindowThatHasJustBeenLeftLeavesOnlyOnce) {
  Open("B");
  UIWindow* window = Open("C");
  UISystem::Backward(window);
  // While C is closing, the second call must do nothing; otherwise it would take B away too.
  UISystem::Backward(window);
  EXPECT_TRUE(UISystem::InWindow("B"));
}

TEST_F(UISystemTest, AWindowThatHasJustBeenLeftPutsUpNoLoadingBox) {
  UIWindow* window = Open("B");
  UISystem::Backward(window);
  UISystem::StartLoading(window);
  EXPECT_FALSE(UISystem::inLoading()) << "nobody would take it down";
}

TEST_F(UISystemTest, AWaitingWindowShowsWhenItsDataHasCome) {
  wishes.startLoading = true;
  UIWindow* window = Open("B");
  EXPECT_TRUE(UISystem::inLoading());
  EXPECT_TRUE(camera_->Child("LoadingUIPrefab"));
  // A is not hidden yet: the change waits until B's data is there.
  EXPECT_EQ(story, "B load, ");
  UISystem::OnLoadOK(UISystem::RootWindow());  // somebody else's data
  EXPECT_TRUE(UISystem::inLoading());
  UISystem::OnLoadOK(window);
  EXPECT_EQ(story, "B load, A hide, B top, ");
  EXPECT_FALSE(camera_->Child("LoadingUIPrefab"));

  // The wish to load still holds, so C waits as well. Its failure leads back to B, which has to be
  // on top again.
  UIWindow* failing = Open("C");
  UISystem::OnWindowLoadFailedAndBackward(failing);
  EXPECT_TRUE(UISystem::InWindow("B"));
  EXPECT_TRUE(UISystem::TopWindow()->isAtop);
  EXPECT_FALSE(UISystem::inLoading());
}

TEST_F(UISystemTest, AnOpenWindowWhoseDataFailsToComeAnewGoesBackUnlessItIsCovered) {
  UIWindow* covered = Open("B");
  Open("C");
  // In the first round C covers B, and B's failure leaves C where it is. C is then destroyed, so
  // in the second round B is on top and the same failure goes back to A. The loading state ends
  // both times.
  for (const char* top : {"C", "A"}) {
    UISystem::StartLoading(UISystem::TopWindow());
    UISystem::OnWindowLoadFailedAndBackward(covered);
    EXPECT_TRUE(UISystem::InWindow(top));
    EXPECT_FALSE(UISystem::inLoading());
    if (UISystem::InWindow("C")) UISystem::DestroyWindow(UISystem::TopWindow());
  }
}

TEST_F(UISystemTest, AWindowGoesOnWaitingUnderAnother) {
  const auto back = [] {
    UISystem::Backward(UISystem::TopWindow());
    StepFor(0.3);
  };
  wishes.startLoading = true;
  // Both windows wait for data. B's comes either while C still covers it or after C has gone; in
  // both cases B must end up on top at depth 0. The last back() leaves only A for the next round.
  for (const bool comesEarly : {true, false}) {
    UIWindow *covered = Open("B"), *top = Open("C");
    if (comesEarly) UISystem::OnLoadOK(covered);
    // Even with B's data there, C still waits for its own.
    EXPECT_TRUE(UISystem::inLoading());
    UISystem::OnLoadOK(top);
    back();
    if (!comesEarly) UISystem::OnLoadOK(covered);
    EXPECT_TRUE(covered->isAtop);
    EXPECT_EQ(Depth("B"), 0);
    back();
  }

  UIWindow *failing = Open("B"), *top = Open("C");
  // A covered window that fails is removed from under C, and C still opens when its own data
  // comes.
  UISystem::OnWindowLoadFailedAndBackward(failing);
  EXPECT_FALSE(UISystem::HasWindow("B"));
  UISystem::OnLoadOK(top);
  EXPECT_TRUE(top->isAtop);

  // The wait begins once with the opening and once by a later StartLoading. Going back to the root
  // must end either kind.
  for (const bool opens : {true, false}) {
    wishes.startLoading = opens;
    UIWindow* window = Open("D");
    if (!opens) UISystem::StartLoading(window);
    UISystem::BacktoRoot();
    EXPECT_FALSE(UISystem::inLoading()) << "its wait has gone with it";
  }
}

TEST_F(UISystemTest, ARootThatFailsToLoadStays) {
  wishes.startLoading = true;
  UIWindow* root = UISystem::CreateRootWindow("GUI/B", {});
  StepFor(0.1);
  // There is nothing below a root to go back to, so it is shown in spite of the failure.
  UISystem::OnWindowLoadFailedAndBackward(root);
  EXPECT_TRUE(UISystem::InWindow("B"));
  EXPECT_TRUE(root->isAtop);
  EXPECT_FALSE(UISystem::inLoading());
}

TEST_F(UISystemTest, AMissingRootLeavesTheWindowsOpen) {
  Open("B");
  ExpectLogged("There is no window at GUI/Nothing");
  // The old windows may only be cleared once the new root is known to exist.
  EXPECT_EQ(UISystem::CreateRootWindow("GUI/Nothing", {}), nullptr);
  EXPECT_TRUE(UISystem::InWindow("B"));
  EXPECT_TRUE(UISystem::IsRootWindow("A"));
}

TEST_F(UISystemTest, TheTransferEffectHidesTheChange) {
  wishes.startTransferEffect = true;
  // Open would let 0.3 s pass and miss the moment of the change, which lies between 0.1 s and 0.2
  // s.
  UISystem::CreateWindow("GUI/B");
  StepFor(0.1);
  EXPECT_EQ(Depth("A"), 0);  // the mask is still closing over it
  StepFor(0.1);
  EXPECT_EQ(Depth("A"), UILayer::kHiddenDepth);
  StepFor(0.3);
  EXPECT_FALSE(camera_->Child("MaskPanel"));
}

TEST_F(UISystemTest, BoxesWaitForTheirTurnAndReportOnce) {
  std::string answers;
  UIMessageBox* first = OpenBox(UILayer::Layer_MessageBox_Low, answers);
  UIMessageBox* second = OpenBox(UILayer::Layer_MessageBox_Low, answers);
  StepFor(0.3);
  EXPECT_EQ(first->object().position().z, -500);
  EXPECT_EQ(second->object().position().z, UILayer::kHiddenDepth);
  // Only the first of the two calls counts. The second box stays hidden until the first has had
  // time to close.
  first->Cancel();
  first->Confirm();
  EXPECT_EQ(answers, "-500:0 ");
  EXPECT_EQ(second->object().position().z, UILayer::kHiddenDepth);
  StepFor(0.3);
  EXPECT_EQ(second->object().position().z, -500);

  UIMessageBox* front = OpenBox(UILayer::Layer_MessageBox_High, answers);
  EXPECT_EQ(UISystem::TopMessageBox(), front);
  // The back key takes the box in front first, the one at -900, and then the one at -500 that was
  // waiting behind it.
  BackKey();
  BackKey();
  EXPECT_EQ(answers, "-500:0 -900:0 -500:0 ");
  EXPECT_EQ(UISystem::TopLayer(), UISystem::TopWindow());
}

TEST_F(UISystemTest, ABoxMayReportWhenItHasGone) {
  std::string answers;
  Ref<UIMessageBox> box = OpenBox(UILayer::Layer_MessageBox_Low, answers);
  // The result 7 is kept until the box is gone, instead of being reported from within Return.
  box->ImmediatelyCallback = false;
  box->Return(7);
  EXPECT_EQ(answers, "");
  StepFor(0.3);
  EXPECT_EQ(answers, "-500:7 ");
  EXPECT_FALSE(box);
}

TEST_F(UISystemTest, ClosingALayerEndsAlsoWithBoxesThatDoNotListen) {
  std::string answers;
  for (int i = 0; i < 3; ++i) OpenBox(UILayer::Layer_MessageBox_Low, answers);
  UISystem::TopMessageBox()->Destroy({});  // behind the window system's back
  UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Low);
  StepFor(0.3);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

TEST_F(UISystemTest, ClosingALayerEndsWhatItsBoxesOpen) {
  std::string answers;
  const auto layer = UILayer::Layer_MessageBox_Low;
  // These callbacks replace the noting ones, so the two entries in answers come from the boxes
  // they open. One opens its box at once, the other only after its own box has gone.
  for (const bool immediately : {true, false})
    OpenBox(layer, answers)->SetCallback({Forever, [&](int) { OpenBox(layer, answers); }}, immediately);
  UISystem::CloseAllMessagebox(layer);
  StepFor(0.3);
  EXPECT_EQ(answers, "-500:0 -500:0 ");
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);

  // Each box opens its successor as it closes. Closing the layer has to come to an end although
  // there is always one more.
  std::function<void(int)> insist = [&](int) { OpenBox(layer, answers)->SetCallback({Forever, insist}); };
  insist(0);
  UISystem::CloseAllMessagebox(layer);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

TEST_F(UISystemTest, LoggingOutEndsThePlayersBoxesWhateverTheyDo) {
  std::string answers;
  const auto fail = [](int) { throw std::runtime_error("the player is missed"); };
  OpenBox(UILayer::Layer_MessageBox_Low, answers)->SetCallback(fail);
  OpenBox(UILayer::Layer_MessageBox_Low, answers);
  OpenBox(UILayer::Layer_MessageBox_Medium, answers);
  const UIMessageBox* why = OpenBox(UILayer::Layer_MessageBox_High, answers);
  // Logout opens this window as the new root, so its layout has to exist beforehand.
  assets_.Write("GUI/LoginRegister/LoginRegister.xml", "<window class='NotingWindow'/>");
  ExpectLogged("the player is missed");
  GameClient::Instance().Logout();
  // The medium layer is closed before the low one. The box that throws leaves no entry, and its
  // exception is logged without keeping the other low box from reporting. The box in the high
  // layer stays open.
  EXPECT_EQ(answers, "-600:0 -500:0 ");
  EXPECT_EQ(UISystem::TopMessageBox(), why);
  EXPECT_TRUE(UISystem::IsRootWindow("LoginRegister"));
}

class Touches : public UISystemTest {
 protected:
  // Puts a clickable area of 100 by 100 on the given layer, at the spot that Tap hits. Whether the
  // action runs then depends only on which layers let the touch through.
  static Ref<ClickArea> Button(const UILayer& layer, std::function<void()> action) {
    auto& area = Object::Create("button", &layer.object()).Add<ClickArea>();
    area.size = Vec2{100, 100};
    area.click.also = {Forever, std::move(action)};
    return &area;
  }
  // All taps of one call fall into the same frame, as the clock moves on only after the loop.
  // Tap(2) is therefore a second press before anything could react by stepping.
  static void Tap(int times = 1) {
    for (int i = 0; i < times; ++i) {
      Input::Press({});
      Input::Release();
    }
    Stage::Step(1 / 60.0);
  }
  int below = 0;
};

TEST_F(Touches, EndAtAWindowUnlessItsLayoutLetsThemPass) {
  Button(*UISystem::TopWindow(), [this] { ++below; });
  assets_.Write("GUI/Glass.xml", "<window class='NotingWindow' stopsTouches='false'/>");
  wishes.transparent = true;
  UIWindow* window = Open("B");
  // B is transparent and A can be seen, but that alone does not let touches pass. Glass does so
  // through stopsTouches.
  Tap();
  EXPECT_EQ(below, 0);
  UISystem::Backward(window);
  StepFor(0.3);
  Open("Glass");
  Tap();
  EXPECT_EQ(below, 1);
}

TEST_F(Touches, MeanNothingToWhatIsClosingOrLiesBehindIt) {
  Button(*UISystem::TopWindow(), [this] { ++below; });
  wishes.transparent = true;
  int presses = 0;
  UIWindow* window = Open("B");
  Button(*window, [&] { ++presses, UISystem::Backward(window); });
  // The first tap starts to close B. The second must neither press its button again nor fall
  // through to A.
  Tap(2);
  StepFor(0.3);
  EXPECT_EQ(presses, 1);

  std::string answers;
  UIMessageBox* box = OpenBox(UILayer::Layer_MessageBox_Low, answers);
  Button(*box, [&] { ++presses, UISystem::DestroyMessageBox(box); });
  // A new box does not take taps at first, so the test waits before it presses. Of the four taps
  // that follow, one in each frame, only the first may count.
  StepFor(0.45);
  for (int frame = 0; frame < 4; ++frame) Tap();
  EXPECT_EQ(presses, 2);
  EXPECT_EQ(below, 0);
}

TEST_F(Touches, OpenABoxOnce) {
  std::string answers;
  Button(*UISystem::TopWindow(), [&] { ++below, OpenBox(UILayer::Layer_MessageBox_Low, answers); });
  Tap(2);
  // The ten further taps meet the open box and never reach the button below it. Only when the box
  // has gone does the button work again.
  for (int frame = 0; frame < 10; ++frame) Tap();
  EXPECT_EQ(below, 1);
  BackKey();
  StepFor(0.35);
  Tap();
  EXPECT_EQ(below, 2);
}

// The server had to be asked first, and the player has pressed once more meanwhile.
TEST_F(Touches, AnswerNoQuestionThatNobodyCanHaveRead) {
  std::string answers;
  int agreed = 0;
  Tap();
  StepFor(0.3);
  Button(*OpenBox(UILayer::Layer_MessageBox_Low, answers), [&] { ++agreed; });
  // These taps come about 0.1 s and 0.32 s after the box was opened, and both are ignored. After
  // another 0.35 s without a touch the tap is taken as an answer.
  for (const double pause : {0.1, 0.2}) {
    StepFor(pause);
    Tap();
    EXPECT_EQ(agreed, 0);
  }
  StepFor(0.35);
  Tap();
  EXPECT_EQ(agreed, 1);
}

TEST_F(Touches, LeaveOneWindowAfterAnotherEveryThirdOfASecond) {
  wishes.startTransferEffect = true;
  for (const char* name : {"B", "C"}) {
    UIWindow* window = Open(name);
    StepFor(0.2);
    Button(*window, [window] { UISystem::Backward(window); });
  }
  StepFor(0.5);
  // The two taps are about 0.36 s apart. The pause in which a newly uncovered window ignores
  // touches must be shorter than that, even with the transfer effect running.
  for (const char* next : {"B", "A"}) {
    Tap();
    StepFor(0.34);
    EXPECT_TRUE(UISystem::InWindow(next));
  }
}

TEST_F(UISystemTest, AQuestionIsAskedOnce) {
  const Task<bool> first = AgreeCancelBox::Ask("app_back"), second = AgreeCancelBox::Ask("app_back");
  BackKey();
  EXPECT_TRUE(first.done());
  // The second question was neither answered nor left waiting: with the same text already open,
  // its task ended at once. After the answer the text may be asked again.
  EXPECT_FALSE(second.done() || second.running());
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  EXPECT_TRUE(AgreeCancelBox::Ask("app_back").running());
}

TEST_F(UISystemTest, TheBackKeyLeavesWindowsThenAsksWhetherToQuit) {
  Open("B");
  BackKey();
  EXPECT_TRUE(UISystem::InWindow("A"));
  int panels = 1;
  // An open panel takes the back key before the question about leaving is asked. It clears itself
  // here, so the next key gets through to the question.
  UISystem::TopWindow()->closesPanel = {Forever, [&] {
                                          --panels;
                                          UISystem::TopWindow()->closesPanel = {};
                                        }};
  BackKey();
  EXPECT_EQ(panels, 0);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  BackKey();
  ASSERT_TRUE(UISystem::FindMessageBox<AgreeCancelBox>());
  EXPECT_EQ(UISystem::FindMessageBox<AgreeCancelBox>()->info->text(), "Leave?");
  // On the question itself the back key means no, so the game does not quit.
  BackKey();
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  EXPECT_FALSE(Stage::quitting());
}

TEST_F(UISystemTest, BroadcastsReachWindowsFromTheRootUp) {
  Open("B");
  story.clear();
  UISystem::BroadcastMessage("Hear", 3);
  // A message that no window knows is passed over without effect.
  UISystem::BroadcastMessage("NobodyKnowsThis");
  EXPECT_EQ(story, "A heard 3, B heard 3, ");
}

TEST_F(UISystemTest, TheScreenKeepsItsShape) {
  struct Case {
    int width, height;
    Rect viewport;
  };
  // Shapes from 16:9 to 20:9 fill the screen. At 1024x768 the height shrinks to 0.75 of 768, which
  // is 576 and gives 16:9, with bars of 0.125 above and below. At 2560x1080 the width shrinks to
  // 0.9375 of 2560, which is 2400 and gives 20:9.
  for (const Case& shape :
       {Case{1920, 1080, {0, 0, 1, 1}}, Case{2400, 1080, {0, 0, 1, 1}},
        Case{1024, 768, {0, 0.125f, 1, 0.875f}}, Case{2560, 1080, {0.03125f, 0, 0.96875f, 1}}}) {
    Screen::Open(shape.width, shape.height, true);
    Stage::Step(0.1);
    Rect seen = Screen::viewport();
    EXPECT_NEAR(seen.left, shape.viewport.left, 1e-4) << shape.width;
    EXPECT_NEAR(seen.bottom, shape.viewport.bottom, 1e-4) << shape.width;
    EXPECT_NEAR(seen.width(), shape.viewport.width(), 1e-4) << shape.width;
    Screen::Close();
  }
}

// Thousands of openings, closings, back keys, late loads and logouts in any order.
TEST_F(UISystemTest, HoldsUnderARandomWalk) {
  int boxes = 0, answers = 0;
  // Entries are never taken out, so data may come twice for the same window or for one that has
  // long gone. The Ref is then empty, and UISystem has to cope with that.
  std::vector<Ref<Component>> late;  // whose data comes some time
  for (int step = 0; step < 20'000; ++step) {
    auto chance = [](int below) { return ::Random::Whole(0, below); };
    UIWindow* top = UISystem::TopWindow();
    ASSERT_TRUE(top);
    // One window in four waits for data, one in four is transparent and one in three uses the
    // transfer effect.
    wishes = {chance(4) == 0, chance(4) == 0, chance(3) == 0};
    std::string name = fmt::format("GUI/{}", static_cast<char>('A' + chance(6)));
    switch (chance(12)) {
      case 0:
      case 1:
        // With six names the window is often open already, and CreateWindow then returns null.
        // Only windows that still wait for data are kept.
        if (UIWindow* opened = UISystem::CreateWindow(name); opened && !opened->inited())
          late.emplace_back(opened);
        break;
      case 2:
        UISystem::Backward(top);
        break;
      case 3:
        if (UISystem::HasWindow(name)) UISystem::BackwardTo(name);
        break;
      case 4:
        if (chance(5) == 0) UISystem::BacktoRoot();
        break;
      case 5:
        Input::Key("Escape");
        break;
      case 6:
      case 7: {
        constexpr std::array layers = {UILayer::Layer_MessageBox_Top, UILayer::Layer_MessageBox_High,
                                       UILayer::Layer_MessageBox_Medium, UILayer::Layer_MessageBox_Low};
        UISystem::CreateMessageBox("GUI/Box", layers[static_cast<std::size_t>(chance(4))],
                                   {Forever, [&](UIMessageBox* box) {
                                      ++boxes;
                                      // Half of the boxes report at once and half after they have
                                      // gone. Either way each must report once, which the totals
                                      // show at the end.
                                      box->SetCallback({Forever, [&](int) { ++answers; }}, chance(2) == 0);
                                    }});
        break;
      }
      case 8:
        if (UIMessageBox* box = UISystem::TopMessageBox()) chance(2) ? box->Confirm() : box->Cancel();
        break;
      case 9:
        if (!late.empty()) {
          auto source = late[static_cast<std::size_t>(chance(static_cast<int>(late.size())))];
          // Three times out of four the data arrives, otherwise loading fails.
          if (chance(4))
            UISystem::OnLoadOK(source);
          else
            UISystem::OnWindowLoadFailedAndBackward(dynamic_cast<UIWindow*>(source.get()));
        }
        break;
      case 10:
        // Happens about once in 240 steps, so there is time for many windows and boxes to pile up
        // in between.
        if (chance(20) == 0) {
          UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Low);
          UISystem::CreateRootWindow(name, {});
        }
        break;
      default:
        UISystem::BroadcastMessage("Hear", step);
    }
    // Two steps out of three last a single frame, so operations often meet changes that are still
    // under way. The longer ones let some of them finish.
    Stage::Step(chance(3) ? 1 / 60.0 : 0.2);

    std::set<std::string> names;
    // After every step no listed window may be marked as destroyed and no name may appear twice;
    // insert reports a repeated name with false.
    UISystem::EachWindow([&](int, UIWindow& window) {
      EXPECT_FALSE(window.destroyed);
      EXPECT_TRUE(names.insert(window.object().name()).second);
    });
    // The checks above do not end the test by themselves, so this stops it at the first bad step
    // and names that step.
    if (HasFailure()) FAIL() << "after step " << step;
  }

  // Everything comes to rest: nobody waits for data, all boxes go, and one window is on top.
  UISystem::OnLoadOK(UISystem::TopWindow());
  // Each round closes the box in front and gives the next one time to come up, until none is left.
  while (UIMessageBox* box = UISystem::TopMessageBox()) {
    box->Cancel();
    StepFor(0.3);
  }
  StepFor(1);
  UISystem::BacktoRoot();
  StepFor(1);
  EXPECT_EQ(boxes, answers);
  EXPECT_TRUE(UISystem::TopWindow()->isAtop);
  EXPECT_EQ(Depth(UISystem::TopWindow()->object().name().c_str()), 0);
  std::string left;
  for (Object* child : camera_->children()) left += child->name() + " ";
  // The top window must be the only child of the camera; a forgotten mask, loading box or closed
  // window would add its name here.
  EXPECT_EQ(left, UISystem::TopWindow()->object().name() + " ");
  story.clear();
}

}  // namespace
