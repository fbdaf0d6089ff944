/*
 * Follows awards from the record a server sends to what the player sees: their names, the amounts
 * booked, the pop-ups, the currency bar, the icons and the box of received awards. The fixture
 * loads the tables from a sample server and sets a known profile, and the tests read their
 * expected texts from both. Bonuses go through one static queue in BonusShow, which shows them one
 * at a time and reports when it is empty. Icons are made from JSON records and compared by the
 * texts of their labels.
 */
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/DatabaseController.h"
#include "data/static/SkinDataBase.h"
#include "features/gacha/Offers.h"
#include "features/palace/PalaceBoxes.h"
#include "sample/Server.h"
#include "ui/kit/Kit.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropGiftBagBox.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/MessageBoxContent.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"
#include "ui/kit/rewards/SimpleAwardHead.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/rewards/TopCommonInfoBar.h"

namespace {

// Awards on the screen, with the tables of the sample game.
class Rewards : public Kit {
 protected:
  Rewards() {
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    // The tables arrive while the game steps, so the constructor waits for the report; a test that
    // ran earlier would find no names in them.
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
    // Tests below rely on these values: Cash and InoriStone are the amounts on the currency bar,
    // and Level is the 32 that a Lvup bonus tells.
    UserData::Instance().OnAckUserinfo(
        Json::Parse(R"({"Uid": "1001", "Level": 32, "Sex": 1, "Avatar": "2", "Coins": 1000, "Cash": 1234567,
                        "InoriStone": 30, "Ticket": 4, "ContractTicket": 5})"));
  }
  sample::Server server;
};

std::string CardName(const std::string& id) {
  return CardDataBase::Instance().GetCardForID(id)->CardName();
}

TEST_F(Rewards, HaveTheNamesOfWhatIsGiven) {
  struct Case {
    std::string_view type, value, num, name;
  };
  // Must outlive the cases, whose views point into it.
  const std::string card = CardName("12");
  for (const auto& [type, value, num, name] : {
           // For type 89 num matters too: 1 has a name and 9 has none. The type is matched as
           // text, as 01 is not taken for 1, and a card missing from the table gives an empty
           // name.
           Case{"1", "300", "", "Coins"},
           Case{"13", "5", "", "Dragon glass"},
           Case{"4", "12", "", card},
           Case{"6", "12", "", card},
           Case{"7", "12", "3", card},
           Case{"10", "3", "2", "Brass Key"},
           Case{"89", "2", "1", "Captain Whiskers"},
           Case{"89", "2", "9", ""},  // tables may lack what is given
           Case{"4", "98765", "", ""},
           Case{"01", "300", "", ""},
           Case{"1001", "300", "", ""},
       }) {
    EXPECT_EQ(Common::GetAwardNameByAwardType(type, value, num), name) << type;
  }
}

// Whether a shop's booking takes it or a pop-up tells of it.
TEST_F(Rewards, AreThePlayersAtOnce) {
  const auto newsOf = [this](const std::function<void()>& take) {
    // Cloned, so that a booking made in the player's data cannot change the amounts it is compared
    // with.
    const Json before = UserData::Info()->OriginalData().clone();
    const std::pair<std::string, const char*> lists[] = {{"user.php?do=GetUserinfo", "profile"},
                                                         {"card.php?do=GetUserCards", "cards"},
                                                         {"rune.php?do=GetUserRunes", "runes"}};
    std::vector<std::size_t> asked;
    for (const auto& [operation, name] : lists) asked.push_back(server.Requests(operation).size());
    take();
    std::string news;
    // Compared before any step, so an amount must be booked at once; requests are counted only
    // after a step has let them reach the server.
    for (const auto& [key, amount] : UserData::Info()->OriginalData().members()) {
      if (amount != before[key]) news += fmt::format("{} {} ", key, amount.integer() - before[key].integer());
    }
    StepFor(0.1);
    for (std::size_t i = 0; i < std::size(lists); ++i) {
      if (server.Requests(lists[i].first).size() > asked[i]) news += fmt::format("{}? ", lists[i].second);
    }
    return news;
  };
  struct Case {
    std::string_view award, bonus, news;
  };
  for (const auto& [award, bonus, news] : {
           // A row with a bonus text is taken twice, as a record and as that text, and must bring
           // the same news both times. Cards are not booked as an amount but asked for again:
           // "cards? " stands for at least one new request for the player's cards.
           Case{R"({"AwardType": "1", "AwardValue": "50"})", "Coins_50", "Coins 50 "},
           Case{R"({"type": 2, "value": 3})", "Cash_3", "Cash 3 "},
           Case{R"({"AwardType": 3, "AwardValue": 2})", "Ticket_2", "Ticket 2 "},
           Case{R"({"AwardType": 12, "AwardValue": 1})", "ConTicket_1", "ContractTicket 1 "},
           Case{R"({"AwardType": 13, "AwardValue": 7})", "DragonGlass_7", "DragonGlass 7 "},
           Case{R"({"AwardType": 88, "AwardValue": 5})", "InoriStone_5", "InoriStone 5 "},
           Case{R"([{"AwardType": 4, "AwardValue": 12}, {"AwardType": 1, "AwardValue": 9}])", "",
                "Coins 9 cards? "},
           Case{R"({"AwardType": 4, "AwardValue": 12})", "Card_12", "cards? "},
           Case{R"({"AwardType": 5, "AwardValue": 3})", "MazeRune_3", "runes? "},
           Case{R"({"AwardType": 10, "AwardValue": 3, "AwardNum": 2})", "Prop_3&2", ""},
           Case{R"({"AwardType": 89, "AwardValue": 2, "AwardNum": 1})", "", "profile? "},
           Case{"[]", "CoinsExp_250_20", ""},  // told after the battle or the explore that was booked
       }) {
    EXPECT_EQ(newsOf([&] { TakeAwards(Json::Parse(award)); }), news) << award;
    if (!bonus.empty()) EXPECT_EQ(newsOf([&] { BonusShow::AddBonus(std::string(bonus)); }), news) << bonus;
  }
  EXPECT_EQ(newsOf([] { BonusShow::Announce("Coins_50"); }), "");  // the player will have them later
}

class Bonuses : public Rewards {
 protected:
  // A message box must be open. Every label is followed by a bar, so an empty one still shows: an
  // unknown card gives two bars after the title.
  static std::string Texts() {
    std::string all;
    const auto* page = UISystem::TopMessageBox()->object().GetBelow<MessageBoxContent>();
    if (!page) return "no page";
    for (const Label* label : page->object().AllBelow<Label>(true)) all += *label->text + "|";
    return all;
  }
  static void Touch() {
    Input::Press({});
    StepFor(0.02);
    Input::Release();
  }
  void Show() {
    // Results gather in one string, so a report that came twice would read 11.
    BonusShow::Show({Forever, [this](int result) { reports += fmt::to_string(result); }});
  }
  std::string reports;
};

TEST_F(Bonuses, SlideByOneAfterAnother) {
  bool told = false;
  Show();
  EXPECT_EQ(std::exchange(reports, ""), "1");  // there were none

  for (const char* bonus : {"Coins_300", "Prop_3&2", "Cash_7"}) BonusShow::AddBonus(bonus);
  BonusShow::onShowFinished.push_back({Forever, [&] { told = true; }});
  Show();
  EXPECT_TRUE(BonusShow::isShowing);
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 3u);
  StepFor(0.1);
  Touch();  // too early
  // The first page is still there after this wait, so the touch made 0.1 after the start did not
  // count, while the next one does.
  StepFor(0.6);
  EXPECT_EQ(Texts(), "You have won coins!|300|");
  Touch();
  StepFor(1);
  EXPECT_EQ(Texts(), "Congratulations!|Brass Key X 2|");
  BonusShow::m_queueMsg.front()->OnClick();  // by somebody in a hurry, and twice
  // The second click must not skip a page: of the two bonuses left, one remains, and it is the
  // diamonds.
  BonusShow::m_queueMsg.front()->OnClick();
  StepFor(1);
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 1u);
  EXPECT_EQ(Texts(), "Congratulations!|Diamonds 7|");
  EXPECT_EQ(reports, "");
  EXPECT_FALSE(told);
  Input::Key("Escape");
  StepFor(0.1);
  // The report comes once, after the last bonus, and not for each.
  EXPECT_EQ(reports, "1");
  EXPECT_TRUE(told);
  EXPECT_FALSE(BonusShow::isShowing);
  EXPECT_TRUE(BonusShow::m_queueMsg.empty());
}

TEST_F(Bonuses, OfEachKindSayWhatWasWon) {
  const std::string card = CardName("12");
  struct Case {
    std::string bonus, texts;
  };
  for (const auto& [bonus, texts] : {
           // The parts after the kind fill the page. Lvup_2_30_5 gives COST+2, HP +30 and 5 places
           // for friends, while the level 32 comes from the profile; without the third part the
           // places are left out. An unknown card leaves its name empty, and an unknown kind opens
           // a box without a page.
           Case{"Card_12", "You have won a card!|" + card + "|"},
           Case{"CardChip_12_5", "You have won chips of a card!|" + card + "|X 5|"},
           Case{"Card_98765", "You have won a card!||"},
           Case{"Rune_3", "You have won a rune!|Cairn of the Ox|"},
           Case{"MazeCoinsExp_250_0", "The maze rewards you!|X250|X0|"},
           Case{"InoriStone_5", "Congratulations!|Inori stones| X 5|"},
           Case{"Contract_12&15&0&102", "Congratulations!|" + card + "|Warm Soup|"},
           Case{"DragonGlass_5", "Congratulations!|Dragon glass X5|"},
           Case{"TrialStone_5", "Congratulations!|X5|"},
           Case{"JourneyPointLevel_5", "A new goal is reached!|X 5|points: their award is yours|"},
           Case{"Lvup_2_30", "You are now level 32!|COST+2, hero's HP +30|"},
           Case{"Lvup_2_30_5", "You are now level 32!|COST+2, hero's HP +30, places for friends +5|"},
           Case{"Unheard_5", "no page"},
       }) {
    BonusShow::AddBonus(bonus);
    Show();
    StepFor(0.6);
    EXPECT_EQ(Texts(), texts) << bonus;
    Save("bonus-" + bonus.substr(0, bonus.find('_')));
    // Ends this show, so the queue is empty when the next kind is added.
    BonusShow::m_queueMsg.front()->OnClick();
    StepFor(1);
  }
}

TEST_F(Bonuses, ShowNoMoreStarsThanFit) {
  BonusShow::AddBonus("Card_12");
  Show();
  StepFor(0.6);
  auto* page = UISystem::TopMessageBox()->object().GetBelow<MessageBoxContent>();
  page->SetStar(1'000'000);
  // The number of objects made does not follow the number asked for, so a huge value cannot flood
  // the page.
  EXPECT_LT(page->m_pobjGrid->object().childCount(), 20u);
  BonusShow::m_queueMsg.front()->OnClick();
  StepFor(1);
}

TEST_F(Rewards, CurrencyBarShowsWhatCounts) {
  Object& place = Object::Create("place", camera);
  place.Add<UIPanel>().sortingOrder = 5;
  TopCommonInfoBar& bar =
      Layout::Load("GUI/Common/TopCommonInfoBar")->Create(&place).Need<TopCommonInfoBar>();
  StepFor(0.1);
  Save("currencies");
  // The bar's own order of slots wins over the order given here, so crystal comes first. Its first
  // entry asks for no plus and the later one is ignored, which gives "1234567 30+ ".
  bar.SetCurrenyButtons({{TopCommonInfoBar::InoriStone, true},
                         {TopCommonInfoBar::Crystal, false},
                         {TopCommonInfoBar::Crystal, true}});  // the first one counts
  std::string shown;
  for (const auto& slot : bar.objs_currency) {
    if (!slot->object().shown()) continue;
    shown += fmt::format("{}{} ", *slot->txt_curreny->text, slot->btn_plus->object().shown() ? "+" : "");
  }
  EXPECT_EQ(shown, "1234567 30+ ");

  bar.OnClickCrystalDiamondPlusButton();
  ASSERT_TRUE(StepUntil([] { return UISystem::FindMessageBox<ExchangItems_MsgBox>(); }));
  auto& offer = *UISystem::FindMessageBox<ExchangItems_MsgBox>();
  offer.OnSlide(1);
  EXPECT_EQ(*offer.m_labGoodsPrice->text + " for " + *offer.m_labExchangeNum->text, "30 for 300");
  offer.Cancel();

  UserData::Info()->SetCash(5);
  // An empty response counts as a failure, so the bar keeps the old amount although the cash has
  // just become 5.
  bar.object().Call("OnGetUserInfo", GameServer::Response());  // a failure
  EXPECT_EQ(*bar.objs_currency[0]->txt_curreny->text, "1234567");
  StepFor(0.1);
  bar.grid->Reposition();
  Save("currencies-some");
}

class Icons : public Rewards {
 protected:
  Json Award(std::string_view record) { return Json::Parse(record); }
  static std::string Seen(const Component& icon) {
    std::string all;
    for (const Label* label : icon.object().AllBelow<Label>(true)) {
      if (!label->text->empty()) all += *label->text + " ";
    }
    return all;
  }
  // Runs as a member initialiser, after the bases are built, so the camera is there to hang the
  // place on.
  Object& place = [this]() -> Object& {
    Object& made = Object::Create("place", camera);
    made.Add<UIPanel>().sortingOrder = 5;
    return made;
  }();
};

TEST_F(Icons, ShowEachKindOfAward) {
  struct Case {
    std::string_view record, large, small;
  };
  float x = -520, y = 200;
  for (const auto& [record, large, small] : {
           // The two icons differ in what they count: for two cards the large one says 2 and the
           // small one 1. The small one is gone for the record with type and value, as it is for a
           // type that is no number.
           Case{R"({"AwardType": 1, "AwardValue": 500})", "500 ", "500 "},
           Case{R"({"AwardType": "2", "AwardValue": "20"})", "20 ", "20 "},
           Case{R"({"type": 3, "value": 7})", "7 ", "gone"},
           Case{R"({"AwardType": 4, "AwardValue": 12, "CardNum": 2})", "2 ", "1 "},
           Case{R"({"AwardType": 4, "AwardValue": 98765})", "", "1 "},
           Case{R"({"AwardType": 5, "AwardValue": 3, "AwardNum": 2})", "", "2 "},
           Case{R"({"AwardType": 6, "AwardValue": 101})", "", "101 "},
           Case{R"({"AwardType": 7, "AwardValue": 12, "AwardNum": 1})", "", "1 "},
           Case{R"({"AwardType": 7, "AwardValue": 12, "AwardNum": 20})", "20 ", "20 "},
           Case{R"({"AwardType": 10, "AwardValue": 3, "AwardNum": 2})", "2 ", "2 "},
           Case{R"({"AwardType": 13, "AwardValue": 9})", "9 ", "9 "},
           Case{R"({"AwardType": 15, "AwardValue": 4, "AwardNum": 1})", "1 ", ""},
           Case{R"({"AwardType": 88, "AwardValue": 5})", "5 ", ""},
           Case{R"({"AwardType": 89, "AwardValue": 2, "AwardNum": 1})", "", ""},
           Case{R"({"AwardType": 1002, "AwardValue": 5})", "5 ", ""},
           Case{R"({"AwardType": "x"})", "", "gone"},
       }) {
    CommonReward* reward = CommonReward::CreatReward(&place);
    reward->object().SetPosition({x, y, 0});
    reward->Init(Award(record));
    EXPECT_EQ(Seen(*reward), large) << record;
    // A Ref goes empty when its object is destroyed, so a head that removes itself is seen as gone
    // and not through a dangling pointer.
    Ref<SimpleAwardHead> head = SimpleAwardHead::CreatAwardHead(&place);
    head->object().SetPosition({x, y - 100, 0});
    head->Init(Award(record));
    StepFor(0.02);
    EXPECT_EQ(head ? Seen(*head) : "gone", small) << record;
    // Eight pairs fit in a row: from -520, seven steps of 148 lead to 516, and the eighth passes
    // 540 and starts the next row 250 lower.
    if ((x += 148) > 540) x = -520, y -= 250;
  }
  Save("awards");
}

TEST_F(Icons, ShowSkillsAndContracts) {
  CommonReward& reward = *CommonReward::CreatReward(&place);
  // One icon is set again and again, so what a former record left behind would show up. The names
  // of the frames run together, so two shown at once would fail as well.
  const auto look = [&](std::string_view record) {
    reward.SetData(Award(record));
    const std::pair<const Widget*, const char*> frames[] = {{reward.m_uiHeaderSprite, "plain"},
                                                            {reward.mForm_Cont, "contract"},
                                                            {reward.mForm_Skillnew, "skill"},
                                                            {reward.mForm_ContSkill, "both"}};
    std::string seen;
    for (auto [frame, name] : frames) {
      if (frame->object().shown()) seen += name;
    }
    return fmt::format("{} {} {} {}", seen, reward.level, reward.skillNew, reward.cndSkill);
  };
  // At level 10 the skill is dropped and the level reads 0; at 11 both are kept. A SkillNew of 0
  // is no skill.
  EXPECT_EQ(look(R"({"AwardType": 4, "AwardValue": 12, "SkillNew": 102, "Level": 10})"), "plain 0  ");
  EXPECT_EQ(look(R"({"AwardType": 4, "AwardValue": 12, "SkillNew": 102, "Level": 11})"), "skill 11 102 ");
  EXPECT_EQ(look(R"({"AwardType": 4, "AwardValue": 12, "SkillNew": "0", "Level": 11})"), "plain 0  ");
  // A ContractCondition of 0 is still a contract, with 20000 as its cndSkill, while a missing one
  // is no contract.
  EXPECT_EQ(
      look(R"({"AwardType": 4, "AwardValue": 12, "SkillNew": 102, "Level": 11, "ContractCondition": 0})"),
      "both 11 102 20000");
  EXPECT_EQ(look(R"({"AwardType": 4, "AwardValue": 12, "ContractCondition": "7"})"), "contract 0  7");
  StepFor(0.1);
  EXPECT_TRUE(reward.m_uiHeaderTex->picture());
  EXPECT_EQ(look(R"({"AwardType": 1, "AwardValue": 12})"), "plain 0  ");
  StepFor(0.1);
  EXPECT_FALSE(reward.m_uiHeaderTex->picture());
  reward.SetCardOrContracts(12, 0, 0, "102", -1);
  Save("award-skill");
}

TEST_F(Icons, TellAllAboutWhatIsClicked) {
  std::string told;
  CommonReward& reward = *CommonReward::CreatReward(&place);
  // Two records leave nothing in told: the coins, and the prop given as type and value. The last
  // one, a bag, opens a window of its own, which is checked at the end.
  for (const char* record :
       {R"({"AwardType": 4, "AwardValue": 12, "SkillNew": 102, "Level": 15})",
        R"({"AwardType": 5, "AwardValue": 3})", R"({"AwardType": 1, "AwardValue": 3})",
        R"({"AwardType": 10, "AwardValue": 3})", R"({"type": 10, "value": 3})",
        R"({"AwardType": 89, "AwardValue": 2, "AwardNum": 1})", R"({"AwardType": 10, "AwardValue": 200})"}) {
    reward.Init(Award(record));
    StepFor(0.02);
    Input::Tap(*reward.btn);
    StepFor(0.02);
    if (auto* info = UISystem::FindMessageBox<KeywordInfo>()) {
      told += *info->mNameLab->text + ", ";
      // Left open, the box would be found again for the next record and told twice.
      info->OnClickedConfirm();
      StepFor(0.3);
    }
    const Ref<CardRuneDetailsWindow> box = CardRuneDetailsWindow::current;
    if (!box) continue;
    told += fmt::format("{} at {}, ", box->baseId(), *box->label_level->text);
    UISystem::DestroyMessageBox(box.get());
    StepFor(0.2);
  }
  EXPECT_EQ(told, "12 at 15, 3 at 0, Brass Key, 2 at 0, ");
  EXPECT_TRUE(UISystem::FindWindow<PropGiftBagBox>());  // of the bag
}

TEST_F(Icons, ABagInABoxIsOnlyDescribed) {
  UISystem::CreateMessageBox(SeasonReceiveAward::kPath);  // its own window would open behind it
  CommonReward& reward = *CommonReward::CreatReward(&UISystem::TopMessageBox()->object());
  // The same bag as in the test above; what differs is that its icon sits inside a message box.
  reward.Init(Award(R"({"AwardType": 10, "AwardValue": 200})"));
  reward.OnClickCard();
  EXPECT_TRUE(UISystem::FindMessageBox<KeywordInfo>());
  EXPECT_FALSE(UISystem::FindWindow<PropGiftBagBox>());
}

TEST_F(Icons, ReceivedAwardsStandInRows) {
  SeasonReceiveAward* box = nullptr;
  std::string reports;
  // The box is used right after this call, so it has to be handed over before the call returns.
  UISystem::CreateMessageBox(SeasonReceiveAward::kPath, {Forever, [&](UIMessageBox* made) {
                                                           box = dynamic_cast<SeasonReceiveAward*>(made);
                                                         }});
  box->OnCallBack({Forever, [&](int result) { reports += fmt::format("own {} ", result); }});
  box->SetCallback({Forever, [&](int result) { reports += fmt::format("box {} ", result); }});
  box->Preview(Award(R"([{"AwardType": 4, "AwardValue": 12, "SkillNew": 102, "Level": 0},
                      {"AwardType": 7, "AwardValue": 2, "AwardNum": 20},
                      {"AwardType": 2, "AwardValue": 300},
                      {"AwardType": 10, "AwardValue": 11, "AwardNum": 2},
                      {"AwardType": 10, "AwardValue": 12},
                      {"AwardType": 89, "AwardValue": 2, "AwardNum": 1},
                      {"AwardType": 1001, "AwardValue": 5}])"));
  StepFor(0.5);
  Save("received");
  std::string rows;
  for (const Object* row : box->m_gridItem->object().children()) {
    auto* item = row->Get<SeasonReceiveAwardItem>();
    rows += fmt::format("{}: {} {} {}\n", row->name(), *item->m_labName->text, *item->m_labCount->text,
                        item->m_objTime->shown() ? *item->m_time->text : "");
  }
  // Rows are named by their position. A card without a number counts as x1, diamonds show their
  // value as the count, and a prop without AwardNum shows none. The unknown type 1001 keeps its
  // row, with empty texts.
  EXPECT_EQ(rows, fmt::format("000: {} x1 \n001: {} Chips x20 \n002: Diamonds x300 \n"
                              "003: Paper Lantern x2 2030-12-31 23:59:59\n004: Owl's Monocle  \n"
                              "005: Captain Whiskers x1 \n006:   \n",
                              CardName("12"), CardName("2")));
  EXPECT_EQ(box->m_gridItem->object().GetBelow<CommonReward>()->skillNew, "102");
  box->CloseSelf();
  // The callback set through OnCallBack runs before the one set through SetCallback, and both just
  // once.
  EXPECT_EQ(reports, "own 1 box 1 ");
}

}  // namespace
