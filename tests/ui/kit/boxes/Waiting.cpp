/*
 * Steps time forward and compares what labels and bars show with what should be left. The
 * callbacks made by Note add a letter or word to story, which so tells whether an end was
 * reported, how often and in what order. Some tests stop the game's clock with a scale of zero, to
 * prove that a countdown runs on real time.
 */
#include "data/player/UserData.h"
#include "platform/system/Time.h"
#include "ui/kit/Kit.h"
#include "ui/kit/boxes/LoadingBoxes.h"
#include "ui/kit/boxes/NoticeUI.h"
#include "ui/kit/text/RollingDots.h"
#include "ui/kit/time/TimeShow.h"
#include "ui/kit/time/UICountDown.h"

// What the player sees while something happens: notices, loading boxes, countdowns.

namespace {

class Waiting : public Kit {
 protected:
  template <class Box>
  Box& Open() {
    Box* made = nullptr;
    // The box has to be handed over within this call, because made is used right after it.
    UISystem::StartLoading(Box::kPath, {Forever, [&](Object* box) { made = box->Get<Box>(); }});
    return *made;
  }
  Callback<> Note(std::string what) {
    return {Forever, [this, what] { story += what; }};
  }
  std::string story;
};

TEST_F(Waiting, NoticesComeOneAfterAnother) {
  NoticeUI::Create("app_back", {}, 1, Note("a"));
  NoticeUI::Create("agree", {}, 1, Note("b"));
  NoticeUI::Create("cancel", {}, 0, Note("c"));
  // Joins the texts of all notices there are, so two at the same time would show up as one longer
  // text.
  auto shown = [&] {
    std::string texts;
    for (NoticeUI* notice : camera->AllBelow<NoticeUI>(true)) texts += notice->m_pobjNoticeLabel->text();
    return texts;
  };
  StepFor(1);
  Save("notice");
  EXPECT_EQ(shown(), "Leave the game?");
  // About 1.8 seconds after the start the first notice has ended and reported, and the second has
  // taken its place.
  StepFor(0.8);
  EXPECT_EQ(story, "a");
  EXPECT_EQ(shown(), "OK");
  // One that is taken away does not hold up the others.
  for (NoticeUI* notice : camera->AllBelow<NoticeUI>(true)) notice->object().DestroyNow();
  // No time has passed since the second was destroyed, so the third must be made in that very
  // moment. The second never reports its end, which is why "b" is missing below.
  EXPECT_EQ(shown(), "Cancel");
  StepFor(3);
  EXPECT_EQ(story, "ac");
}

TEST_F(Waiting, NoticesWaitForTheEndOfABattle) {
  UserData::Instance().InBattle = true;
  NoticeUI::Create("app_back");
  StepFor(1);
  // A notice asked for in battle is held back, not dropped: it appears once the mark is gone and
  // time goes on.
  EXPECT_FALSE(camera->GetBelow<NoticeUI>());
  UserData::Instance().InBattle = false;
  StepFor(0.1);
  EXPECT_TRUE(camera->GetBelow<NoticeUI>());
}

TEST_F(Waiting, TheCountdownBoxFillsInRealTimeAndTellsItsEndOnce) {
  // The game's clock stands still, so only real time can fill the bar: 2 of 4 seconds make 0.5.
  Time::SetScale(0);
  auto* box = &Open<LoadingBoxCountdown>();
  box->Init("app_back", 4, Note("a"));
  StepFor(2);
  EXPECT_NEAR(box->m_pobjProgress->value, 0.5f, 0.02f);
  Save("loading-countdown");
  StepFor(2.1);
  EXPECT_EQ(story, "a");
  EXPECT_FALSE(UISystem::inLoading());

  box = &Open<LoadingBoxCountdown>();
  box->Init("app_back", 4, Note("b"));
  StepFor(0.1);
  Input::Tap(box->object().GetBelow<Button>()->object());
  // Longer than the 4 seconds of the box, so that a tap and the end of the time together would be
  // caught reporting twice.
  StepFor(5);
  EXPECT_EQ(story, "ab");
}

TEST_F(Waiting, ProgressInNumbersOrAsAPart) {
  auto& box = Open<LoadingProgress>();
  // With a total the value is a count: 1 of 4 is a quarter, and the joined numbers read "14".
  // Without a total, as below, the value is the part itself and the numbers are hidden.
  box.Init("", 4);
  box.SetValue(1);
  EXPECT_EQ(*box.m_pobjNumCurrent->text + *box.m_pobjNumTotal->text, "14");
  EXPECT_EQ(box.m_pobjProgress->value, 0.25f);
  Save("loading-progress");
  box.Init("app_back");
  box.SetValue(0.5f);
  EXPECT_FALSE(box.m_pobjNumCurrent->object().shownInTree());
  EXPECT_EQ(box.m_pobjProgress->value, 0.5f);
}

TEST_F(Waiting, TheUsualBoxTurnsInSteps) {
  UISystem::StartLoading(nullptr);
  StepFor(0.5);
  Save("loading");
  auto* box = camera->GetBelow<LoadingUI>();
  EXPECT_NEAR(box->background->alpha(), 0.2f, 0.001f);
  // A step is 14.4 degrees, 25 to a full turn. The remainder is near zero only when the picture
  // rests on a whole step.
  EXPECT_NEAR(std::remainder(box->tex->object().rotation().z, 14.4f), 0, 0.01f);
}

TEST_F(Waiting, ACountdownShowsNothingLeftForASecond) {
  Object& object = Object::Create("time", camera);
  auto& label = object.Add<StringIDLabel>();
  auto& time = object.Add<TimeCountdown>();
  time.SetCallback(Note("a"));
  struct Case {
    int total;
    double wait;
    std::string_view text, story;
  };
  for (auto& [total, wait, text, told] : {
           // 3725 seconds are 1 hour (3600), 2 minutes (120) and 5 seconds.
           Case{3725, 0, "01:02:05", ""},
           Case{10, 0, "00:00:10", ""},
           Case{10, 9.5, "00:00:01", ""},
           Case{10, 10.5, "00:00:00", ""},
           Case{10, 11.5, "00:00:00", "a"},
           Case{-5, 0, "00:00:00", ""},
           Case{-5, 0.1, "00:00:00", "a"},
       }) {
    story.clear();
    time.setTime(total);
    StepFor(wait);
    EXPECT_EQ(label.text(), text) << total;
    EXPECT_EQ(story, told) << total;
  }
  // Only the pattern at the end is replaced: the "mm" within "Summer" stays.
  time.setTime(65, "Summer ends: mm:ss");
  EXPECT_EQ(label.text(), "Summer ends: 01:05");
}

TEST_F(Waiting, ACountdownCanBeToldInWords) {
  Object& object = Object::Create("time", camera);
  auto& label = object.Add<StringIDLabel>();
  auto& time = object.Add<TimeShow>();
  // Exactly one day in seconds. Whole days are shown and the rest is cut off, so a moment later it
  // reads 0.
  time.Init(86400, "clearCoolTime", "", Note("a"));
  EXPECT_EQ(label.text(), "End the wait? Price in diamonds: 1");  // "$0" are the days
  StepFor(1.5);
  EXPECT_EQ(label.text(), "End the wait? Price in diamonds: 0");
  time.Init(1, "", "mm:ss", Note("b"));
  EXPECT_EQ(label.text(), "00:01");
  EXPECT_FALSE(time.isOver());
  // One second to count and one more at zero. The story has no "a", because the second Init has
  // replaced the first callback.
  StepFor(2.1);
  EXPECT_TRUE(time.isOver());
  EXPECT_EQ(story, "b");
}

TEST_F(Waiting, DotsComeOneByOneAndVanishTogether) {
  Object& made =
      Layout::Parse("<grid class='RollingDots'><object/><object/><object/></grid>", "dots")->Create(nullptr);
  auto& dots = *made.Get<RollingDots>();
  const auto shown = [&] { return std::ranges::count_if(made.children(), &Object::shown); };
  StepFor(0.6);
  EXPECT_EQ(shown(), 0);
  dots.StartRoll();
  std::string seen;
  // A round takes 0.52 seconds, just over the half second between two changes, so each look finds
  // the next state: one, two, three dots, none, and again from one.
  for (int i = 0; i < 6; ++i, StepFor(0.51)) {
    StepFor(0.01);
    seen += std::to_string(shown());
  }
  EXPECT_EQ(seen, "123012");
  dots.StopRoll();
  EXPECT_EQ(shown(), 0);
}

TEST_F(Waiting, TheCountdownEndsOnceAlsoWhileTheGameStandsStill) {
  auto& count = Object::Create("count").Add<UICountDown>();
  Label& label = count.object().Add<Label>();
  Time::SetScale(0);
  count.Init(3, Note("end "));
  EXPECT_EQ(*label.text, "3");
  StepFor(1.5);
  // Here the 1.5 seconds left are cut to 1, whereas TimeCountdown rounds up.
  EXPECT_EQ(*label.text, "1");
  StepFor(3);
  EXPECT_FALSE(count.object().shown());
  EXPECT_EQ(story, "end ");
}

// The language goes through the constructor because Kit sets it before it builds the root and its
// first layouts.
class WaitingInChinese : public Kit {
 protected:
  WaitingInChinese() : Kit("chs") {}
};

TEST_F(WaitingInChinese, ACountdownNamesItsUnits) {
  Object& object = Object::Create("time", camera);
  auto& label = object.Add<StringIDLabel>();
  object.Add<TimeCountdown>().setlimitTime(3725);
  EXPECT_EQ(label.text(), "01时02分05秒");
}

}  // namespace
