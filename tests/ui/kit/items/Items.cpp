/*
 * Drives the boxes and windows that show, use, buy and choose items, against a sample server
 * running inside the test, and checks what the player sees, what the server was asked and what the
 * callbacks report. The base fixture points the client at that server, loads the static tables and
 * reads what the player owns; the fixtures built on it open one kind of box and write its
 * callbacks into a string. The tests compare that string, so a report that comes twice or not at
 * all changes it. Time passes only through the stepping calls, so two clicks without a step
 * between them stand for an impatient player.
 */
#include "core/Session.h"
#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/DatabaseController.h"
#include "data/static/PropDataBase.h"
#include "features/activitycentre/tower/ActivityTreasureTowerController.h"
#include "features/palace/PalaceBoxes.h"
#include "net/GameServer.h"
#include "sample/Server.h"
#include "ui/kit/Kit.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/items/AwardSelectorMessageBox.h"
#include "ui/kit/items/CardTagFilterWindow.h"
#include "ui/kit/items/ExchangePropMessageBox.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/items/PropConsumeMultiBox.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/items/PropGiftBagBox.h"
#include "ui/kit/items/RewardsSelectorWindow.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"

namespace {

// The player and the items of the sample game.
class Items : public Kit {
 protected:
  // The order matters: the host must be set before the first request, the tables must be there
  // before Item() can look anything up, and the user must be known before the items are counted.
  // The server is a member, so it already exists when this body asks for its address.
  Items() {
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    // The callback writes to a local variable, so the constructor waits for it here before it goes
    // on.
    EXPECT_TRUE(StepUntil([&] { return done; }));
    UserData::Instance().OnAckUserinfo(Json::Parse(
        R"({"Uid": "1001", "Level": 32, "Exp": 48200, "PrevExp": 46000, "NextExp": 52000, "Coins": 1000})"));
    Count();
  }
  // A request the server objects to fails the test even if its own expectations held. The first
  // complaint is fetched only on failure, so front() is not called on an empty list.
  ~Items() override { EXPECT_TRUE(server.Complaints().empty()) << server.Complaints().front(); }

  void Count() {  // what the player owns
    bool known = false;
    // The answer goes into AlbumData, the same store the boxes' results are later read from, so a
    // call in the middle of a test overwrites what the client had counted for itself.
    GameServer::Request("prop.php?do=GetUserProps", {},
                        {Forever, [&](const GameServer::Response& answer) {
                           AlbumData::Instance().ResetUserPropData(answer.Body);
                           known = true;
                         }});
    EXPECT_TRUE(StepUntil([&] { return known; }));
  }
  // Asks the server again before reading, so this is the server's count and not the client's own.
  // Tests that want the latter read AlbumData directly. The count is compared as text.
  std::string Owned(std::string_view id) {
    Count();
    return AlbumData::Instance().FindPropDataByIdInUser(id)["Cnt"].text();
  }
  static Json Item(std::string_view id) { return PropDataBase::Instance().GetPropForID(id); }

  template <class Box>
  static Box& Open() {
    // The pointer is filled by the callback and used right after the call, without a step, so this
    // relies on the box being made before CreateMessageBox returns.
    Box* box = nullptr;
    UISystem::CreateMessageBox(Box::kPath,
                               {Forever, [&](UIMessageBox* made) { box = dynamic_cast<Box*>(made); }});
    return *box;
  }
  // Calls the operation by its name on whichever box is on top, so a question that covers another
  // box gets the press. The step gives the box time to react and close.
  static void Press(std::string_view operation) {
    UISystem::TopMessageBox()->object().Call(operation);
    StepFor(0.3);
  }
  // The result is empty when there is no box on top and also when the top one is not an AlphaBox.
  // An empty result therefore means that no message has appeared, not that the screen is clear.
  static std::string TopMessage() {
    auto* box = dynamic_cast<AlphaBox*>(UISystem::TopMessageBox());
    return box ? box->info->text() : "";
  }

  // Members outlive the destructor's body, so the complaints can still be read there.
  sample::Server server;
};

// Asks the same question several times. A ticked "skip" must be remembered for this player after a
// yes, and must not carry over to another player.
TEST_F(Items, AreSpentAfterAQuestion) {
  Task<bool> answer;
  // Starts a question and returns its box while the question is still open. The task is kept
  // outside, in answer, and is replaced by the next call, so a result must be read before asking
  // again.
  const auto ask = [&](std::string picture) -> PropConsumeBox& {
    answer = PropConsumeBox::Ask("Do you want to throw the Brass Key into the fountain and make a wish?",
                                 {.prop = std::move(picture), .yes = "Throw", .hasAnimation = true});
    StepFor(0.3);
    return *UISystem::FindMessageBox<PropConsumeBox>();
  };
  // A Ref turns false once its object has gone, which is how the test sees below that the box
  // closed itself.
  Ref<PropConsumeBox> box = &ask("3");
  EXPECT_EQ(*box->m_btnLeft->text + *box->m_btnRight->text, "CancelThrow");
  EXPECT_FALSE(box->m_confirm->shown());
  Input::Tap(*box->m_checkBtn->Child("skip"));
  StepFor(0.1);
  Save("consume");
  // Both buttons are pressed within one frame. The first press decides, so the result must be true
  // although the refusal came last.
  box->OnClickRight();
  box->OnClickLeft();  // too late
  StepFor(0.3);
  EXPECT_FALSE(box);
  EXPECT_TRUE(answer.result());

  EXPECT_TRUE(ask("").m_confirm->shown());  // the player has decided
  Press("OnClickLeft");
  EXPECT_FALSE(answer.result());
  // A changed Uid is all that tells the two players apart here; the remembered choice belongs to
  // the Uid, so the full question has to come back.
  UserData::Instance().OnAckUserinfo(Json::Parse(R"({"Uid": "1002"})"));
  EXPECT_FALSE(ask("").m_confirm->shown());  // another one has not
  // Leaving by Cancel ends the task as well, with the same false as the left button, so whoever
  // waits for the answer is not left hanging.
  Press("Cancel");
  EXPECT_FALSE(answer.result());
}

TEST_F(Items, TellWhatTheyAreGoodFor) {
  Ref<PropDetailBox> box = &Open<PropDetailBox>();
  // Ids are appended and not assigned, so a callback that ran twice would read "1111".
  std::string used;
  box->init(Item("11"), {Forever, [&](const Json& item) { used += item["PropId"].text(); }}, "Back");
  StepFor(0.2);
  Save("detail");
  EXPECT_EQ(*box->m_labelTitle->text, "Paper Lantern");
  box->SetExchangeButton(false);
  StepFor(0.1);
  // The button is switched off at this point. The tap must neither report the item nor close the
  // box, as the same box is used again below.
  Input::Tap(box->btn_exchange->object());
  StepFor(0.1);
  EXPECT_EQ(used, "");
  box->SetExchangeButton(true);
  Input::Tap(box->btn_exchange->object());
  StepFor(0.3);
  EXPECT_EQ(used, "11");
  EXPECT_FALSE(box);

  // An id missing from the tables, and no callback: the box must still open and close by its own
  // button, leaving nothing on top.
  Open<PropDetailBox>().init(Item("no such item"));
  StepFor(0.2);
  Press("OnSureButton");
  EXPECT_FALSE(UISystem::TopMessageBox());
}

// Windows need another one to go back to.
class ItemWindows : public Items {
 protected:
  // The two seconds let the shelf finish opening, so that a test's own window does not open into
  // the middle of it.
  ItemWindows() {
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    StepFor(2);
  }
  // Steps a moment after the tap, so the caller can check the outcome at once. The bare Input::Tap
  // is used where no time may pass.
  static void Tap(const Object& object) {
    Input::Tap(object);
    StepFor(0.05);
  }
};

class GiftBags : public ItemWindows {
 protected:
  // Opens a bag and waits until it can be read; before inited() the award rows cannot be relied
  // on. Each report is appended to told: state 1 for the last bag gives "1 used up", otherwise
  // just "1".
  PropGiftBagBox& Show(std::string_view id, PropGiftBagBox::OpenType type) {
    PropGiftBagBox* window = PropGiftBagBox::Create();
    window->Init(Item(id), type, {Forever, [this](int state, bool usedUp) {
                                    told += fmt::format("{}{}", state, usedUp ? " used up" : "");
                                  }});
    EXPECT_TRUE(StepUntil([&] { return window->inited(); }));
    StepFor(0.1);
    return *window;
  }
  // Collects the rows afresh on each call. The pointers belong to the window and must not be used
  // after it has closed.
  static std::vector<PropGiftBagBoxRewards*> Awards(const PropGiftBagBox& window) {
    return window.m_grid->object().AllBelow<PropGiftBagBoxRewards>();
  }
  // Opens it by the first or the third button, and names what was received.
  std::string OpenBy(PropGiftBagBox& window, std::size_t button) {
    // Without this, a report from an earlier opening would end the wait below before this one was
    // answered.
    told.clear();
    // Two taps with no step between them. The tests then expect told to be "1" and a single
    // request, so the second tap must not open another bag.
    Input::Tap(window.m_pobjBtnType[button]->object());
    Input::Tap(window.m_pobjBtnType[button]->object());
    EXPECT_TRUE(StepUntil([&] { return !told.empty(); }));
    StepFor(0.3);
    std::string names;
    auto* box = UISystem::FindMessageBox<SeasonReceiveAward>();
    // Joins name and count of each received row, with a space after it: "Coinsx2000 Ferry Ticketx3
    // ".
    for (const auto* row : box->m_gridItem->object().AllBelow<SeasonReceiveAwardItem>()) {
      names += *row->m_labName->text + *row->m_labCount->text + " ";
    }
    box->CloseSelf();
    StepFor(0.3);
    // The bag's window closes after an opening, so the caller's reference is dead from here on and
    // the next opening needs a new Show().
    EXPECT_FALSE(UISystem::FindWindow<PropGiftBagBox>());
    return names;
  }
  std::string told;
};

// Follows one stack of bags down to nothing: ten opened at once leave 2, one more leaves 1, and
// the last is reported as used up.
TEST_F(GiftBags, OfLuckAreOpenedByTheDozen) {
  PropGiftBagBox& window = Show("200", PropGiftBagBox::kOpen);
  Save("bag-luck");
  EXPECT_EQ(Awards(window).size(), 6u);
  // What comes out is drawn by chance, so the rows offer no button to select them.
  EXPECT_FALSE(Awards(window).front()->m_pobjSelectBtn->shown());
  EXPECT_EQ(*window.m_custom_count->text, "Open 10");
  EXPECT_EQ(OpenBy(window, 2), "Coinsx2000 Ferry Ticketx3 ");
  EXPECT_EQ(told, "1");
  // Read before Owned() asks the server: the client must have lowered its own count after the
  // opening. The next line then checks that the server arrived at the same number.
  EXPECT_EQ(AlbumData::Instance().FindPropDataByIdInUser("200")["Cnt"].text(), "2");
  EXPECT_EQ(Owned("200"), "2");
  OpenBy(Show("200", PropGiftBagBox::kOpen), 0);
  EXPECT_EQ(told, "1");
  EXPECT_EQ(Owned("200"), "1");
  OpenBy(Show("200", PropGiftBagBox::kOpen), 0);
  EXPECT_EQ(told, "1 used up");
}

TEST_F(GiftBags, OfChoiceGiveWhatWasChosen) {
  PropGiftBagBox& window = Show("201", PropGiftBagBox::kOpen);
  // Looks the row up again for each tap instead of keeping a pointer. at() throws if the bag has
  // fewer rows than expected.
  const auto choose = [&](std::size_t index) { Tap(*Awards(window).at(index)->m_pobjSelectBtn); };
  EXPECT_FALSE(Awards(window).at(3)->m_pobjSelectBtn->shown());  // that is left to luck
  EXPECT_FALSE(window.m_pobjBtnType[0]->interactable);
  // The second tap on the same row takes the choice back, so the open button must be locked again.
  choose(1);
  choose(1);
  EXPECT_FALSE(window.m_pobjBtnType[0]->interactable);
  // Choosing row 2 while row 1 is chosen replaces it, as the icons below show; the player need not
  // clear the first choice.
  choose(1);
  choose(2);
  Save("bag-choice");
  EXPECT_FALSE(Awards(window).at(1)->m_spr_SelectIcon->shown());
  EXPECT_TRUE(Awards(window).at(2)->m_spr_SelectIcon->shown());
  OpenBy(window, 0);
  // OpenBy taps twice, yet one request may go out. Its field carries the index of the chosen row,
  // counted from 0, as text.
  EXPECT_EQ(server.Requests("prop.php?do=ConsumeUserPropByType").size(), 1u);
  EXPECT_EQ(server.Requests("prop.php?do=ConsumeUserPropByType").at(0).fields["PropFixedIndexConsume"], "2");
}

TEST_F(GiftBags, CloseWhenNobodyKnowsThem) {
  // Nothing here closes the window. It has to find out by itself that it has nothing to show, and
  // go.
  PropGiftBagBox::Preview(Item("3"));
  EXPECT_TRUE(StepUntil([] { return !UISystem::FindWindow<PropGiftBagBox>(); }));
}

TEST_F(GiftBags, AreLikeTheAwardsOfStages) {
  // Each case names the script that must be asked for the awards. The second shows that nightmare
  // wins over season when both are set. The two plain season cases differ in stage as well as in
  // dlc, so they do not tell which of the two decides.
  struct Case {
    bool nightmare, season;
    const char *dlc, *stage, *script;
  };
  for (const auto& [nightmare, season, dlc, stage, script] :
       {Case{false, false, "", "1", "mapstage"}, Case{true, true, "2", "1", "mapstagehard"},
        Case{false, true, "2", "20001", "seasonmapstage"},
        Case{false, true, "1", "20011", "seasonmapstagedlc"}}) {
    PropGiftBagBox* window = PropGiftBagBox::Create();
    window->Init_stageUi(2, stage, nightmare, season, dlc);
    // Stops the test on failure, since the rows and the last request mean nothing before the
    // window is ready.
    ASSERT_TRUE(StepUntil([&] { return window->inited(); }));
    EXPECT_EQ(server.Requests().back().operation, fmt::format("{}.php?do=GetMapAwardInfos", script));
    EXPECT_GE(Awards(*window).size(), 1u);
    StepFor(0.1);
    Save("stage-awards");
    // Closed in each turn, so that the windows of the cases do not pile up.
    window->OnClickClose();
    StepFor(0.1);
  }
}

TEST_F(GiftBags, ReadAwardsInAllWritings) {
  Ref<PropGiftBagBoxRewards> row = Awards(Show("200", PropGiftBagBox::kPreview)).front();
  // Fills the same row again with another record and returns the number it shows, or "none" if the
  // label is hidden. Reusing one row also shows that nothing is left over from the record before.
  const auto count = [&](std::string_view record) {
    row->Init({.AwardData = Json::Parse(record)}, 0, false);
    return row->m_reward->mLabNum->object().shown() ? *row->m_reward->mLabNum->text : "none";
  };
  // The record may lie inside "Award" or stand alone, and the next one has shorter, lower-case
  // keys. For type 1 the amount is in AwardValue; for type 10 the value is the item's id and the
  // amount stands apart.
  EXPECT_EQ(count(R"({"Award": {"AwardType": 1, "AwardValue": 50}})"), "50");
  EXPECT_EQ(count(R"({"type": 10, "id": 5, "count": 3})"), "3");
  row->OnClickCard();
  StepFor(0.1);
  const auto* info = UISystem::FindMessageBox<KeywordInfo>();
  ASSERT_TRUE(info);
  EXPECT_EQ(*info->mNameLab->text, "Whetstone");
  // An item the tables do not know keeps its number, and clicking it must simply do no harm;
  // nothing is expected of the click.
  EXPECT_EQ(count(R"({"AwardType": 10, "AwardValue": "no such item", "AwardNum": 2})"), "2");
  row->OnClickCard();
  // Type 1 takes its amount from AwardValue alone, so an AwardNum of 2 without it shows no number.
  EXPECT_EQ(count(R"({"AwardType": 1, "AwardNum": 2})"), "none");
  // Whether Level is present decides, not its value: with a Level of 0 the new skill is passed on,
  // and without the key it stays empty.
  count(R"({"AwardType": 4, "AwardValue": 12, "SkillNew": 102, "Level": 0})");
  EXPECT_EQ(row->m_reward->skillNew, "102");
  count(R"({"AwardType": 4, "AwardValue": 12, "SkillNew": 102})");
  EXPECT_EQ(row->m_reward->skillNew, "");
}

class Experience : public Items {
 protected:
  // Opens the box for using several items at once. Owned() runs before Init and makes GetUserProps
  // the last request, so the wait below can end only when the box itself has asked for the
  // experience. The step after it leaves time for the answer to arrive.
  PropConsumeMultiBox& Use(std::string_view id) {
    auto& box = Open<PropConsumeMultiBox>();
    box.Init(Item(id), Owned(id), {Forever, [this](int state, bool usedUp) {
                                     told += fmt::format("{}{}", state, usedUp ? " used up" : "");
                                   }});
    StepFor(0.3);
    EXPECT_TRUE(
        StepUntil([&] { return server.Requests().back().operation == "prop.php?do=GetUserExpInfo"; }));
    StepFor(0.1);
    return box;
  }
  // Puts the labels into one line and leaves out the hidden ones, so "0 | Available: 7" also says
  // that no gain is shown while nothing is chosen.
  static std::string Seen(const PropConsumeMultiBox& box) {
    std::string seen = *box.m_labUseNum->text + " | " + *box.m_labStock->text;
    for (const Ref<Label>& label : {Ref(box.m_labGainExp.get()), Ref(box.m_labAddLevel.get())}) {
      if (label->object().shown()) seen += " | " + *label->text;
    }
    return seen;
  }
  std::string told;
};

// The player starts with 48200 points and needs 52000 for the next level. One item of 5000 gives
// 53200 and so one level more; three give 63200 and two levels.
TEST_F(Experience, OfManyItemsAtOnce) {
  PropConsumeMultiBox& box = Use("100000");
  EXPECT_EQ(Seen(box), "0 | Available: 7");
  EXPECT_FALSE(box.BtnStatus->interactable);
  // Taking away at 0 must stay at 0. If it went below, the following click would show 0 and not 1.
  box.OnClickSubtractNum();
  box.OnClickAddNum();
  EXPECT_EQ(Seen(box), "1 | Available: 6 | + 5000 | + 1");
  for (int i = 0; i < 2; ++i) box.OnClickAddNum();
  EXPECT_EQ(Seen(box), "3 | Available: 4 | + 15000 | + 2");
  Save("experience");
  for (int i = 1; i <= 7; ++i) {  // all steps of the slider are whole items
    // Setting the value updates the text at once, without a step. A fraction such as 3/7 is not
    // exact as a float, so the box must round it to 3 and not cut it down to 2.
    box.m_ExchangeSlider->value = static_cast<float>(i) / 7;
    EXPECT_EQ(*box.m_labUseNum->text, std::to_string(i));
  }
  box.OnClickAddNum();  // there are no more
  EXPECT_EQ(TopMessage(), "");
  box.OnClickRight();
  box.OnClickRight();  // impatient
  EXPECT_TRUE(StepUntil([&] { return !told.empty(); }));
  // Had the second click been taken too, the string would hold two reports or the server would
  // have complained. All 7 items are gone, hence "used up".
  EXPECT_EQ(told, "1 used up");
  EXPECT_EQ(TopMessage(), "It worked!");
  EXPECT_EQ(Owned("100000"), "0");
}

TEST_F(Experience, IsSpentThoughItsBoxHasGone) {
  // Reads the client's own store without asking the server, so it shows what the callback left
  // there.
  const auto counted = [] { return AlbumData::Instance().FindPropDataByIdInUser("100000")["Cnt"].text(); };
  PropConsumeMultiBox& box = Use("100000");
  box.OnClickAddNum();
  box.OnClickRight();
  // The request is already on its way when its box is destroyed. The answer must still lower the
  // count from 7 to 6 and reach the callback, which therefore cannot depend on the box.
  box.object().DestroyNow();
  EXPECT_TRUE(StepUntil([&] { return told == "1"; }));
  EXPECT_EQ(counted(), "6");
  // Ending the session empties the store, so the next player does not see these items.
  Session::End();
  EXPECT_EQ(counted(), "");
}

TEST_F(Experience, EndsAtTheHighestLevel) {
  UserData::Info()->SetExp(143000);  // the last level begins at 154000
  UserData::Info()->SetLevel(48);
  PropConsumeMultiBox& box = Use("100000");
  // The slider's end is not the whole stock of 7 here. 11000 points are missing to the last level,
  // two items give 10000 and three give 15000, so 3 is the most that makes sense.
  box.m_ExchangeSlider->value = 1;
  EXPECT_EQ(*box.m_labUseNum->text, "3");
  // Unlike a click beyond the stock, which passes in silence, a click beyond the highest level
  // tells the player why nothing happens.
  box.OnClickAddNum();
  StepFor(0.3);
  EXPECT_EQ(TopMessage(), "You cannot rise any higher with these.");
}

TEST_F(Experience, OfOtherItemsOneByOne) {
  PropConsumeMultiBox& box = Use("3");
  EXPECT_FALSE(box.SingleUseObj->shown());
  // The right button does not spend the item yet but opens a question on top, and the named button
  // is pressed there.
  const auto answer = [&](std::string_view button) {
    box.OnClickRight();
    StepFor(0.3);
    Press(button);
  };
  answer("OnClickLeft");
  EXPECT_EQ(told, "");
  // Two are owned at first, so one is left: the report has no "used up" and the server counts 1.
  answer("OnClickRight");
  EXPECT_TRUE(StepUntil([&] { return !told.empty(); }));
  EXPECT_EQ(told, "1");
  EXPECT_EQ(Owned("3"), "1");
}

TEST_F(Items, ThatAreMissingCanBeBought) {
  std::string reports;
  // Four ways out, but three digits are expected at the end: right reports 2, left 1 and close 0,
  // while Cancel reports nothing.
  for (const char* button : {"OnClickRight", "OnClickLeft", "OnClickClose", "Cancel"}) {
    ExchangePropMessageBox::ShowBox(30, 3, 5,
                                    {Forever, [&](int result) { reports += fmt::to_string(result); }});
    auto* box = UISystem::FindMessageBox<ExchangePropMessageBox>();
    EXPECT_EQ(*box->txt_currency->object().Get<Label>()->text + *box->txt_prop_count->text,
              "×[f08a7c]30[-]×5");
    StepFor(0.3);
    Save("exchange");
    Press(button);
  }
  EXPECT_EQ(reports, "210");
}

class Selector : public ItemWindows {
 protected:
  // Makes that many coin awards with the values 100, 101 and so on, so that no two are alike.
  static Json Coins(int lists) {
    Json awards = Json::Array();
    for (int i = 0; i < lists; ++i) awards.push(Json::Object({{"AwardType", 1}, {"AwardValue", 100 + i}}));
    return awards;
  }
  // Hides the Open of the base fixture, which makes message boxes. The callback lists the index of
  // each chosen reward, followed by a space.
  void Open(int max) {
    window = RewardsSelectorWindow::Create();
    window->Init(Coins(40), "Rewards", "Take what you like.",
                 {Forever,
                  [this](const RewardsSelectorWindow::Selection& rewards) {
                    for (const auto& reward : rewards) picked += fmt::format("{} ", reward.Index);
                  }},
                 max);
    StepFor(0.1);
  }
  // Taps the rewards in the given order. An index must be in view, since GetVisibleItem has no
  // item for the others.
  void Pick(std::initializer_list<int> indices) {
    for (int index : indices) {
      Tap(*window->scrollview_rewards->GetVisibleItem(index)
               ->GetBelow<PropGiftBagBoxRewards>()
               ->m_pobjSelectBtn);
    }
  }
  // Confirms and returns the counter with the reported indices, as in "3/3: 1 2 4 ". The window
  // stays open afterwards, so a test may confirm several times.
  std::string Confirmed() {
    picked.clear();
    Tap(window->btn_receiveRewards->object());
    return *window->text_count->text + ": " + picked;
  }
  Ref<RewardsSelectorWindow> window;
  std::string picked;
};

TEST_F(Selector, OfOneRewardReplacesIt) {
  // A limit below one counts as one, as the "0/1" shows.
  Open(-5);
  EXPECT_EQ(Confirmed(), "0/1: ");
  Pick({1, 3});
  EXPECT_EQ(Confirmed(), "1/1: 3 ");
  Pick({3});
  EXPECT_EQ(Confirmed(), "0/1: ");
  window->OnClickClose();
  StepFor(0.1);
  EXPECT_FALSE(window);
}

TEST_F(Selector, OfSomeRewardsTakesNoMore) {
  Open(3);
  // The limit is 3, so the fourth pick, index 3, is refused. The report is sorted by index and
  // does not follow the order of the taps.
  Pick({4, 1, 2, 3});
  Save("selector");
  EXPECT_EQ(Confirmed(), "3/3: 1 2 4 ");
  const Object& list = window->scrollview_rewards->object();
  // The points are given in the list's own coordinates and turned into world ones. The finger
  // starts in a gap, where no reward lies under it, and the list must still follow.
  Input::Press(list.ToWorld({76, -100}).xy());  // between two rewards
  Input::Move(list.ToWorld({76, 100}).xy());
  StepFor(0.1);
  Input::Release();
  EXPECT_GT(window->scrollview_rewards->scrollOffset(), 50);
  window->scrollview_rewards->ScrollToIndex(39);
  StepFor(0.5);
  // Items are used again while scrolling, so the one that now shows 39 may have shown a chosen
  // reward before. Its icon must have been cleared.
  EXPECT_FALSE(window->scrollview_rewards->GetVisibleItem(39)
                   ->GetBelow<PropGiftBagBoxRewards>()
                   ->m_spr_SelectIcon->shown());
  // A lower limit cuts the choice of 1, 2 and 4 down to its lowest index.
  window->SetMaxSelectCount(1);
  EXPECT_EQ(Confirmed(), "1/1: 1 ");

  // New data drops the old choice. The two lists are shown one after the other, so index 3 is
  // entry 3 - 2 = 1 of the second, and that one is not fixed.
  window->SetRewardData(Coins(2), Coins(3));
  EXPECT_FALSE(window->GetPrimarySelectedReward());
  StepFor(0.1);
  Pick({3});
  const auto reward = window->GetPrimarySelectedReward();
  EXPECT_EQ(reward->ConsumeIndex, 1);
  EXPECT_FALSE(reward->IsFixed);
}

TEST_F(ItemWindows, FilterCardsByTags) {
  std::string names;
  // Opens the filter with the given tags switched on or off. On confirming, the chosen names
  // arrive joined by spaces.
  const auto open = [&](const std::map<std::string, bool>& tags) -> CardTagFilterWindow& {
    auto* window = UISystem::CreateWindow<CardTagFilterWindow>(CardTagFilterWindow::kPath);
    window->SetTags(tags).SetCallBack({Forever, [&](const CardTagFilterWindow::Names& chosen) {
                                         names = fmt::format("{}", fmt::join(chosen, " "));
                                       }});
    StepFor(2);
    return *window;
  };
  const auto option = [](const CardTagFilterWindow& window, std::size_t index) -> CardTagOption& {
    return *window.grid_tags->object().AllBelow<CardTagOption>().at(index);
  };
  CardTagFilterWindow& window = open({{"Burn", false}, {"Heal", true}, {"Shield", false}, {"Summon", false}});
  // The options run against the order of the map: 0 is Summon, 2 is Heal and 3 is Burn. So the
  // taps below switch Burn on and Heal off, which leaves "Burn".
  EXPECT_EQ(*option(window, 0).txt_tag_name->text, "Summon");
  EXPECT_FALSE(window.tag_all->obj_normal->shown());
  Tap(option(window, 3).object());
  Save("tags");
  Tap(option(window, 2).object());
  window.OnClickButtonConfirm();
  EXPECT_EQ(names, "Burn");
  StepFor(2);

  CardTagFilterWindow& all = open({{"Burn", true}, {"Heal", true}});
  EXPECT_TRUE(all.spr_hooked->shown());
  // The hook stands for all tags being on. One switched off removes it, and selecting everything
  // brings it back.
  all.OnClickTagOption(0);
  EXPECT_FALSE(all.spr_hooked->shown());
  all.OnClickButtonSelectAll();
  EXPECT_TRUE(all.spr_hooked->shown());
  // Showing all cards means filtering by no tag, so the confirmed list is empty, which is not the
  // same as having every tag selected.
  all.OnClickAllCards();
  EXPECT_TRUE(all.tag_all->obj_normal->shown());
  all.OnClickButtonConfirm();
  EXPECT_EQ(names, "");
}

TEST_F(ItemWindows, OfferTheAwardsOfALayer) {
  // The optional keys of the first award are present but null. They must be read as if they were
  // missing.
  const Json awards =
      Json::Parse(R"([{"single_use": true, "award": {"AwardType": 4, "AwardValue": 12, "AwardNum": null,
                                       "Level": null, "SkillNew": null, "ContractCondition": null}},
                                      {"single_use": false, "award": {"AwardType": 1, "AwardValue": 500}}])");
  std::string reports;
  // ShowBox makes the window with an empty callback; the second Init then sets whether the
  // single-use award was received and a callback that notes "button:index ".
  const auto open = [&](const Json& offered, bool received) -> AwardSelectorMessageBox& {
    AwardSelectorMessageBox::ShowBox(3, offered, {});
    auto* window = UISystem::FindWindow<AwardSelectorMessageBox>();
    window->Init(offered, received,
                 {Forever, [&](int button, int index) { reports += fmt::format("{}:{} ", button, index); }});
    StepFor(2);
    return *window;
  };
  AwardSelectorMessageBox& both = open(awards, false);
  Save("award-selector");
  EXPECT_TRUE(both.treasureTowerAwardGroup->obj_awards[0]
                  ->commonReward->m_uiHeaderSprite->object()
                  .shown());  // no contract
  EXPECT_EQ(both.CurrSelectedIndex, 0);
  Tap(UISystem::RootWindow()->object().GetBelow<Button>()->object());  // is seen, and feels nothing
  Tap(both.treasureTowerAwardGroup->obj_awards[1]->object());
  both.OnClickRight();
  StepFor(2);
  AwardSelectorMessageBox& second = open(awards, true);
  Save("award-selector-received");
  // With the single-use award received, index 0 can no longer be chosen, so the click changes
  // nothing and the report is again for index 1.
  second.OnClickLeftAward();  // it was taken before
  second.OnClickRight();
  StepFor(2);
  AwardSelectorMessageBox& one = open(Json::Array({awards[1]}), false);
  EXPECT_FALSE(one.treasureTowerAwardGroup->obj_awards[1]->object().shown());
  // Closed twice in a row, but "0:0" may appear once in the reports.
  one.OnClickClose();
  one.OnClickClose();
  StepFor(2);

  // Tickets for more draws look like tickets, cards never do.
  ActivityTreasureTowerController::Instance().Data.emplace().CurrencyPropID = 12;
  const Json tickets = Json::Parse(R"({"single_use": true, "award": {"AwardType": 10, "AwardValue": 12,
                                                                     "AwardNum": 5}})");
  const auto& cells = open(Json::Array({awards[0], tickets}), false).treasureTowerAwardGroup->obj_awards;
  Save("award-selector-tickets");
  // Both awards carry the value 12, which is also the currency's id. The first is of type 4 and
  // stays a prop, so the type has to be compared along with the number.
  EXPECT_TRUE(cells[0]->obj_prop->shown());
  EXPECT_TRUE(cells[1]->obj_ticket->shown());
  EXPECT_EQ(*cells[1]->txt_ticket_count->text, "×5");
  // The first two windows report 2:1 and the third 0:0. The one with the tickets is not answered
  // and adds nothing.
  EXPECT_EQ(reports, "2:1 2:1 0:0 ");
}

}  // namespace
