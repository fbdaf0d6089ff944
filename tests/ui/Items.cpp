/*
 * Tries the boxes in which a player looks at items and spends them, against a sample server that
 * keeps the real counts. The Items fixture loads the static data, sets up a player and fetches
 * what that player owns; Open, Press and TopMessage then work on the box in front. Experience adds
 * the box that uses several items at once and reads its labels back as one string. Callbacks write
 * into strings, so a second report or a missing one shows up in the comparison.
 */
#include "Kit.h"
#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/DatabaseController.h"
#include "data/static/PropDataBase.h"
#include "net/Features.h"
#include "net/GameServer.h"
#include "sample/Server.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/items/PropConsumeMultiBox.h"
#include "ui/kit/items/PropDetailBox.h"

namespace {

// The player and the items of the sample game.
class Items : public Kit {
 protected:
  Items() {
    // Features is one shared object, so a test starts from its defaults and not from what an
    // earlier test has set.
    Features::Instance() = {};
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
    UserData::Instance().OnAckUserinfo(Json::Parse(
        R"({"Uid": "1001", "Level": 32, "Exp": 48200, "PrevExp": 46000, "NextExp": 52000, "Coins": 1000})"));
    Count();
  }
  // The text after << is built only when the check fails, so front() is not reached with an empty
  // list.
  ~Items() override { EXPECT_TRUE(server.Complaints().empty()) << server.Complaints().front(); }

  void Count() {  // what the player owns
    bool known = false;
    GameServer::Request("prop.php?do=GetUserProps", {},
                        {Forever, [&](const GameServer::Response& answer) {
                           AlbumData::Instance().ResetUserPropData(answer.Body);
                           known = true;
                         }});
    EXPECT_TRUE(StepUntil([&] { return known; }));
  }
  // Fetches the items again first, so the number is the server's and not what the client has
  // worked out.
  std::string Owned(std::string_view id) {
    Count();
    return AlbumData::Instance().FindPropDataByIdInUser(id)["Cnt"].text();
  }
  static Json Item(std::string_view id) { return PropDataBase::Instance().GetPropForID(id); }

  template <class Box>
  static Box& Open() {
    // Set inside the callback and used right after it, so the box must be made before
    // CreateMessageBox returns. The layout at kPath must hold a Box, otherwise the cast leaves
    // null.
    Box* box = nullptr;
    UISystem::CreateMessageBox(Box::kPath,
                               {Forever, [&](UIMessageBox* made) { box = dynamic_cast<Box*>(made); }});
    return *box;
  }
  // Calls the operation by its name on whichever box is in front, then gives the box time to close
  // or the next one time to come up.
  static void Press(std::string_view operation) {
    UISystem::TopMessageBox()->object().Call(operation);
    StepFor(0.3);
  }
  static std::string TopMessage() {
    auto* box = dynamic_cast<AlphaBox*>(UISystem::TopMessageBox());
    return box ? box->info->text() : "";
  }

  sample::Server server;
};

TEST_F(Items, AreSpentAfterAQuestion) {
  std::string reports;
  const auto ask = [&](bool picture) -> PropConsumeBox& {
    auto& box = Open<PropConsumeBox>();
    box.Init("Do you want to throw the Brass Key into the fountain and make a wish?", "3", picture, "",
             "Throw", {Forever, [&](int button) { reports += fmt::to_string(button); }});
    StepFor(0.3);
    return box;
  };
  Ref<PropConsumeBox> box = &ask(true);
  box->setCheckBtndisplay(true);
  EXPECT_EQ(*box->m_btnLeft->text + *box->m_btnRight->text, "CancelThrow");
  EXPECT_FALSE(box->m_confirm->shown());
  Input::Tap(*box->m_checkBtn);
  StepFor(0.1);
  Save("consume");
  box->OnClickRight();
  box->OnClickLeft();  // too late
  StepFor(0.3);
  EXPECT_FALSE(box);

  // The tick made in the first box is remembered for player 1001, so m_confirm now shows at once.
  // A change of Uid to 1002 ends that.
  EXPECT_TRUE(ask(false).m_confirm->shown());  // the player has decided
  Press("OnClickLeft");
  UserData::Instance().OnAckUserinfo(Json::Parse(R"({"Uid": "1002"})"));
  EXPECT_FALSE(ask(false).m_confirm->shown());  // another one has not
  Press("Cancel");
  // The right button reported 2 and the left one 1; Cancel closed the third box without any
  // report.
  EXPECT_EQ(reports, "21");
}

TEST_F(Items, TellWhatTheyAreGoodFor) {
  Ref<PropDetailBox> box = &Open<PropDetailBox>();
  std::string used;
  box->init(Item("11"), {Forever, [&](const Json& item) { used += item["PropId"].text(); }}, "Back");
  StepFor(0.2);
  Save("detail");
  EXPECT_EQ(*box->m_labelTitle->text, "Paper Lantern");
  // While the exchange button is off, a tap neither calls back nor closes the box. Once it is on,
  // one tap does both.
  box->SetExchangeButton(false);
  StepFor(0.1);
  Input::Tap(box->btn_exchange->object());
  StepFor(0.1);
  EXPECT_EQ(used, "");
  box->SetExchangeButton(true);
  Input::Tap(box->btn_exchange->object());
  StepFor(0.3);
  EXPECT_EQ(used, "11");
  EXPECT_FALSE(box);

  // An id that is not in the database still gives a box that can be opened and closed, here
  // without a callback.
  Open<PropDetailBox>().init(Item("no such item"));
  StepFor(0.2);
  Press("OnSureButton");
  EXPECT_FALSE(UISystem::TopMessageBox());
}

class Experience : public Items {
 protected:
  PropConsumeMultiBox& Use(std::string_view id) {
    auto& box = Open<PropConsumeMultiBox>();
    box.Init(Item(id), Owned(id), {Forever, [this](int state, bool usedUp) {
                                     told += fmt::format("{}{}", state, usedUp ? " used up" : "");
                                   }});
    StepFor(0.3);
    // The box asks for the player's experience by itself. Seeing the request go out is not enough,
    // so a further 0.1 s leaves room for the answer.
    EXPECT_TRUE(
        StepUntil([&] { return server.Requests().back().operation == "prop.php?do=GetUserExpInfo"; }));
    StepFor(0.1);
    return box;
  }
  // Gives for example "1 | Available: 6 | + 5000 | + 1". The gain and the levels are left out
  // while their labels are hidden, as with 0 items chosen.
  static std::string Seen(const PropConsumeMultiBox& box) {
    std::string seen = *box.m_labUseNum->text + " | " + *box.m_labStock->text;
    for (const Ref<Label>& label : {Ref(box.m_labGainExp.get()), Ref(box.m_labAddLevel.get())}) {
      if (label->object().shown()) seen += " | " + *label->text;
    }
    return seen;
  }
  std::string told;
};

TEST_F(Experience, OfManyItemsAtOnce) {
  PropConsumeMultiBox& box = Use("100000");
  EXPECT_EQ(Seen(box), "0 | Available: 7");
  EXPECT_FALSE(box.BtnStatus->interactable);
  box.OnClickSubtractNum();
  box.OnClickAddNum();
  // The player has 48200 and the next level begins at 52000. One item of 5000 makes 53200, which
  // is one level more; three make 63200 and two levels.
  EXPECT_EQ(Seen(box), "1 | Available: 6 | + 5000 | + 1");
  for (int i = 0; i < 2; ++i) box.OnClickAddNum();
  EXPECT_EQ(Seen(box), "3 | Available: 4 | + 15000 | + 2");
  Save("experience");
  for (int i = 1; i <= 7; ++i) {  // all steps of the slider are whole items
    // A seventh is not exact as a float, so the box must not lose an item by cutting the product
    // down.
    box.m_ExchangeSlider->value = static_cast<float>(i) / 7;
    EXPECT_EQ(*box.m_labUseNum->text, std::to_string(i));
  }
  box.OnClickAddNum();  // there are no more
  EXPECT_EQ(TopMessage(), "");
  box.OnClickRight();
  box.OnClickRight();  // impatient
  EXPECT_TRUE(StepUntil([&] { return !told.empty(); }));
  EXPECT_EQ(told, "1 used up");
  EXPECT_EQ(TopMessage(), "It worked!");
  EXPECT_EQ(Owned("100000"), "0");
}

TEST_F(Experience, EndsAtTheHighestLevel) {
  UserData::Info()->SetExp(83000);  // the last level begins at 94000
  UserData::Info()->SetLevel(38);
  PropConsumeMultiBox& box = Use("100000");
  // The full slider asks for all seven, but two items only reach 93000 and the third makes 98000,
  // past 94000. The choice therefore stops at 3.
  box.m_ExchangeSlider->value = 1;
  EXPECT_EQ(*box.m_labUseNum->text, "3");
  box.OnClickAddNum();
  StepFor(0.3);
  EXPECT_EQ(TopMessage(), "You cannot rise any higher with these.");
}

TEST_F(Experience, OfOtherItemsOneByOne) {
  PropConsumeMultiBox& box = Use("3");
  EXPECT_FALSE(box.SingleUseObj->shown());
  const auto answer = [&](std::string_view button) {
    box.OnClickRight();
    // The question has to be in front before Press, which would otherwise reach the box below it.
    StepFor(0.3);
    Press(button);
  };
  answer("OnClickLeft");
  EXPECT_EQ(told, "");
  answer("OnClickRight");
  EXPECT_TRUE(StepUntil([&] { return !told.empty(); }));
  EXPECT_EQ(told, "1");
  EXPECT_EQ(Owned("3"), "1");
}

}  // namespace
