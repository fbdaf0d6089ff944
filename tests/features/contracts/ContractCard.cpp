/*
 * Plays through the contracts window against the test server: advancing, washing, ending and
 * buying, with lost, late and refused answers in between. Most tests call Open first; Choose then
 * goes through the picker and back, Price writes the target's quote as one line, and Agree
 * followed by SeeResult carries an advance or a wash to its end. Requests are counted and read
 * back to prove what was sent. The last test needs no window and checks the parsing of prices
 * alone.
 */
#include "data/player/UserCards.h"
#include "features/contracts/ContractRules.h"
#include "features/contracts/Offers.h"
#include "features/decks/DeckTour.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "walk/Books.h"

namespace {

constexpr const char *kPrice = "contract.php?do=Default", *kEnd = "contract.php?do=Terminate",
                     *kPreview = "contract.php?do=GetTermConCer", *kBuy = "contract.php?do=Exchange";

class ContractCardTour : public DeckTour {
 protected:
  static ContractCard& Open() {
    UserData::RequestUserCardGroup();  // which the client knew nothing of the cards for at the sign-in
    Tap("innerCity");
    Settle();
    Tap("Btn_ContractUI");
    return Await<ContractCard>();
  }
  static Ids Choose(const std::string& id) {  // answers what there was to choose from
    Tap("target");
    Await<SelectConstract>();
    const Ids listed = Listed();
    TapEntry(id);
    Tap("ok");
    Await<ContractCard>();
    return listed;
  }
  // Each visible slot gives id:held/needed, and the line ends with the coins and the cash that are
  // needed. So "310:7/3 311:4/1 /2000/0" means 7 of prop 310 where 3 are asked, 4 of 311 for 1,
  // 2000 coins and no cash.
  static std::string Price() {
    const ContractPanel& panel = *UISystem::FindWindow<ContractCard>()->m_target;
    std::string price;
    for (const auto* slot : panel.object().AllBelow<EnhanceMaterial>(true))
      price += fmt::format("{}:{}{} ", slot->m_propId, *slot->m_labNum->text, *slot->m_labNeedNum->text);
    const auto needed = [](const PriceLabel& label) {
      const std::string& text = label.object().Get<Label>()->text;
      // Cuts off what stands before the slash. substr throws when the text has no slash, so the
      // label must carry one.
      return text.substr(text.find('/'));
    };
    return price + needed(*panel.m_labCoinCost) + needed(*panel.m_labCashCost);
  }
  static void Agree() {
    Settle();
    UISystem::TopMessageBox()->object().Call("OnSureButton");
  }
  static std::string SeeResult() {
    ExpectTop("CardRuneBornWindowPrefab");
    Settle();
    UISystem::TopWindow()->object().Call("OnClickSkipButton");
    ExpectTop("StrengthenResult");
    Settle();
    Shoot("contracts-result");
    const auto& result = *UISystem::TopWindow()->object().GetBelow<ContractObj>();
    // The texts are copied before the tap on done, which leaves the window they belong to.
    const std::string told = *result.m_labelSkilEl->text + " > " + *result.m_labelSkilE2->text;
    Tap("done");
    Await<ContractCard>();
    return told;
  }
};

TEST_F(ContractCardTour, AContractIsAdvancedAndWashed) {
  ContractCard& window = Open();
  const auto coins = UserData::Info()->Coins();
  Tap("advance");
  Read("Choose a contract to advance first.");
  Back();
  EXPECT_EQ(Choose("49001").size(), 5u);
  EXPECT_EQ(Price(), "310:7/3 311:4/1 /2000/0");
  Shoot("contracts-advance");
  Tap("advance");
  Agree();
  EXPECT_EQ(SeeResult(), "none > Broadside");
  EXPECT_EQ(Price(), "/0/0");
  EXPECT_EQ(UserData::Info()->Coins(), coins - 2000);
  EXPECT_EQ(UserData::Cards()->GetUserCardInfo("49001").Level(), 15);
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>());

  Tap("washTab");
  Settle();
  EXPECT_EQ(Choose("49001"), Ids{"49001"});
  Shoot("contracts-wash");
  Tap("wash");
  Read("Wash Pact of Loud Drums? It will lose the skill Broadside.");
  Agree();
  EXPECT_EQ(SeeResult(), "Broadside > Stand Firm");
  // Of the 4 pieces of prop 311 the advance took 1 and the wash 2, which leaves 1. The next wash
  // asks for 2, so it ends with the lack of materials and the skill stays.
  EXPECT_EQ(Price(), "311:1/2 /500/10");

  Tap("wash");
  Agree();
  Read("You lack materials.");
  Back();
  EXPECT_EQ(*window.m_target->m_labSkill->text, "Stand Firm");
  Tap("rules");
  Read("Washing draws that skill anew");
}

TEST_F(ContractCardTour, WhatWasAdvancedIsNotOfferedAgainWhenTheAnswerWasLost) {
  Open();
  Choose("49001");
  ExpectLogged("transfer closed");
  // The connection breaks without an answer, so the client cannot tell whether the contract was
  // advanced; it must not go on offering it as before.
  server.Next(sample::Fault::HangUp, "contract.php?do=Advance");
  Tap("advance");
  Agree();
  Read("cannot be reached");
  while (UISystem::TopMessageBox()) Back();
  EXPECT_EQ(std::ranges::count(Choose("49002"), "49001"), 0);
}

TEST_F(ContractCardTour, OnlyTheTargetsOwnQuoteIsShown) {
  Open();
  Json many = Json::Array();
  for (int id = 1; id <= 7; ++id)
    many.push(Json::Object({{"ConsumeType", 10}, {"ConsumeValue", id}, {"ConsumeNum", 1}}));
  server.SetAnswer(kPrice, Json::Object({{"data", Json::Object({{"evolution", many}})}}).dump());
  Choose("49001");
  // Seven materials are quoted but six are shown: the panel leaves out the seventh.
  EXPECT_EQ(Price(), "1:0/1 2:0/1 3:0/1 4:0/1 5:0/1 6:0/1 /0/0");

  // The quote for 49002 is held back until Release, when 49003 is already the target. Its 9 cash
  // must stand, whatever the late answer brings.
  server.Next(sample::Fault::Late, kPrice);
  Choose("49002");
  EXPECT_EQ(Price(), "/0/0");
  server.SetAnswer(kPrice, R"({"data": {"evolution": [{"ConsumeType": "2", "ConsumeValue": "9"}]}})");
  Choose("49003");
  server.SetAnswer(kPrice, R"({"data": {"evolution": [{"ConsumeType": "1", "ConsumeValue": "1"}]}})");
  server.Release();
  StepFor(1);
  EXPECT_EQ(Price(), "/0/9");

  // Going to the picker and back asks for the price again, and that fails. Without a price,
  // advance sends for one instead of opening its question, and the answer is now 1 coin.
  FailNext(kPrice);
  Tap("target");
  Await<SelectConstract>();
  Back();
  Read(kRefusal);
  Back();
  Tap("advance");
  EXPECT_FALSE(UISystem::TopMessageBox()) << "it asks for the price first";
  EXPECT_EQ(Price(), "/1/0");
}

TEST_F(ContractCardTour, ThePickerFilters) {
  FailNext("contract.php?do=SelectCard");
  Tap("innerCity");
  Settle();
  Tap("Btn_ContractUI");
  Read(kRefusal);
  Back();
  Await<ContractCard>();
  Tap("target");
  Await<SelectConstract>();
  Shoot("contracts-picker");
  Tap("m_objCheckBox");
  EXPECT_EQ(Listed(), Ids{"50035"});
  Pick("star", 4, Common::FillByKey("startLv_4"));
  EXPECT_EQ(Listed(), Ids{});
  Tap("m_objCheckBox");
  EXPECT_EQ(Listed(), Ids{"49001"});
  Tap("conditions");
  Tap("Fog");
  Tap("confirm");
  EXPECT_EQ(Listed(), Ids{});
  Tap("m_objCheckBox");
  Tap("m_objCheckBox");
  EXPECT_EQ(Listed(), Ids{}) << "the conditions still count";
}

TEST_F(ContractCardTour, EndedContractsBuyGoods) {
  ContractCard& window = Open();
  Tap("terminateTab");
  Settle();
  Tap("terminate");
  Read("Choose the contracts to end first.");
  Back();
  Tap("collect");
  Await<SelectConstract>();
  Tap("m_AllSelect");
  EXPECT_EQ(Marked(), (Ids{"50036", "49003", "49001"}));  // neither what is locked nor what is in a deck
  Tap("ok");
  Await<ContractCard>();
  Shoot("contracts-terminate");
  EXPECT_EQ(*window.m_labPreSell->text, "100");
  Tap("Pact of Loud Drums");
  // Tapping Pact of Loud Drums takes 49001 out again, and the preview is asked for anew with the
  // two that are left.
  EXPECT_EQ(Sent(kPreview)["UserCardIds"], "49003_50036");
  Tap("terminate");
  EXPECT_EQ(Sent(kEnd)["UserCardIds"], "49003_50036");
  EXPECT_EQ(UserData::Info()->ConCertificate(), 61);
  EXPECT_EQ(*window.m_labPreSell->text, "0");

  Tap("exchangeTab");
  Settle();
  Shoot("contracts-exchange");
  Tap("Sealing Wax");
  Read("No contract advances without it.");
  Back();
  Tap("Pact of the Long Tide");
  Read("Read the Stars");
  Back();
  server.Next(sample::Fault::Late, kBuy);
  // Both taps fall before the answer is released; the second must send nothing.
  Tap("goods_1/buy");
  Tap("goods_1/buy");
  server.Release();
  Read("It is yours.");
  Back();
  EXPECT_EQ(Asked(kBuy), 1);
  Tap("goods_2/buy");
  Read("You do not have enough certificates.");
  Back();
  Tap("goods_4/buy");  // with the very last one
  Read("It is yours.");
  Back();
  // Two requests in all, for goods_1 and goods_4: the refusal of goods_2 came without asking the
  // server.
  EXPECT_EQ(Asked(kBuy), 2);
  EXPECT_EQ(UserData::Info()->ConCertificate(), 0);
}

TEST(ContractRules, PricesComeAsNumbersOrTexts) {
  const auto told = [](const growth::Price& quote) {
    std::string text = fmt::format("{} {}", quote.coins, quote.cash);
    for (const auto& it : quote.materials) text += fmt::format(" {}:{}/{}", it.propId, it.held, it.needed);
    return text;
  };
  // A later entry of the same kind replaces the earlier one: 5 and then "7" give 7 coins, not 12.
  // ConsumeType 4 adds nothing to the price.
  const std::pair<const char*, const char*> advances[] = {
      {R"([])", "0 0"},
      {R"([{"ConsumeType": 1, "ConsumeValue": 5}, {"ConsumeType": "1", "ConsumeValue": "\"7\""}])", "7 0"},
      {R"([{"ConsumeType": "10", "ConsumeValue": 3, "ConsumeNum": "2"}, {"ConsumeType": 4, "ConsumeValue": 1}])",
       "0 0 3:0/2"},
  };
  for (const auto& [costs, expected] : advances)
    EXPECT_EQ(told(contracts::AdvancePrice(Json::Object({{"evolution", Json::Parse(costs)}}))), expected);
  EXPECT_EQ(told(contracts::WashPrice(
                Json::Parse(R"({"Props": [{"PropId": 6, "Cnt": "1", "Num": 2}], "Cash": "3"})"))),
            "0 3 6:1/2");
}

}  // namespace
