/*
 * Offers the next level of force for attack or health and buys it. An answer is stored in
 * cardMessage, step() reads the chosen half of it, and ShowSubPage displays that. A purchase makes
 * the offer outdated and leaves its step in bought_, until Refresh asks for a new offer and shows
 * the result.
 */
#include "features/growth/window/PowerBoostPage.h"

#include "data/player/UserData.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/navigation/OpenWindow.h"

Task<> PowerBoostPage::RequestOffer() {
  onCardForceMessage(co_await GameServer::Request(std::string(kGetOffer),
                                                  {{"userCardId", card().UserCardId()}}, Asker::Player));
}

void PowerBoostPage::onCardForceMessage(const GameServer::Response& answer) {
  // A failed answer keeps the old offer and leaves outdated_ alone, by which OnClickLvUpBtn
  // notices the failure.
  if (!answer) return;
  cardMessage = answer.Data();
  outdated_ = false;
  ShowSubPage(m_bCurIsAtk);
}

PowerBoostPage::Step PowerBoostPage::step() const {
  const Json info = cardMessage[m_bCurIsAtk ? "AtkInfo" : "HpInfo"];
  // The server tells only the bonus, so the value from the table is added: 500 with CurAtk 40 and
  // NextAtk 60 gives 540 and 560.
  const int plain = growth::Nearest(m_bCurIsAtk ? base().AttackArray() : base().HpArray(), card().Level());
  const auto whole = [&](const char* key) { return Narrow(info[key].integer()); };
  return {.attack = m_bCurIsAtk,
          .level = whole("CurLv"),
          .nextLevel = whole("NextLv"),
          .value = std::int64_t{plain} + whole(m_bCurIsAtk ? "CurAtk" : "CurHp"),
          .nextValue = std::int64_t{plain} + whole(m_bCurIsAtk ? "NextAtk" : "NextHp"),
          .price = growth::Price::Of(info)};
}

void PowerBoostPage::ShowSubPage(bool attack) {
  m_bCurIsAtk = attack;
  for (const auto* pair : {&m_pageList, &m_btnList}) {
    pair->at(0)->Show(attack);
    pair->at(1)->Show(!attack);
  }
  const Step offer = step();
  m_objBtnUpgrade->Show(offer.level < StrengthenResult::kHighestForce);
  m_levelFull->Show(offer.level >= StrengthenResult::kHighestForce);
  m_levelProp->Show(fmt::format("Lv.{}", offer.level), fmt::format("Lv.{}", offer.nextLevel),
                    std::to_string(offer.nextLevel - offer.level));
  m_valueProp->Show(std::to_string(offer.value), std::to_string(offer.nextValue),
                    std::to_string(offer.nextValue - offer.value));
  offer.price.Show(*m_coins, *m_cash, itemList);
}

Task<> PowerBoostPage::OnClickLvUpBtn() {
  // After a purchase the stored price no longer holds. A new offer is fetched, and buying goes on
  // only if it came and IsAccepted agrees.
  if (outdated_) {
    co_await RequestOffer();
    if (outdated_ || !co_await growth::Price::IsAccepted()) co_return;
  }
  Step offer = step();
  // Holds the price and a share of the context instead of this page, so both last as long as the
  // function does.
  const auto book = [price = offer.price, grown = context](const GameServer::Response& answer) {
    price.Book();
    grown->ChangeCard([&](UserCardInfo& card) {
      // A value that the answer lacks falls back to the card's present bonus.
      card.SetAddAtk(Narrow(answer["Atk"].integer(card.AddAtk())));
      card.SetAddHp(Narrow(answer["HP"].integer(card.AddHp())));
    });
    UserData::RequestUserCards();
  };
  const Form form{{"userCardId", card().UserCardId()}, {"type", offer.attack ? "0" : "1"}};
  const auto answer = co_await Act(this, "force.php?do=UpgradeCardForce", form, book);
  // Without an answer it is unclear what became of the card, so the collection is asked for again.
  if (!answer) co_return void(UserData::RequestUserCards());

  offer.nextLevel = Narrow(answer["Level"].integer(offer.nextLevel));
  // Stored before the reveal opens, so that they are ready for the next Refresh.
  bought_ = offer;
  outdated_ = true;
  RefreshWindow();
  if (auto* reveal = OpenWindow<CardRuneBornWindow>()) reveal->InitEnchant(card());
}

void PowerBoostPage::Refresh() {
  RequestOffer();
  // exchange empties bought_, so each purchase shows its result once.
  if (const auto bought = std::exchange(bought_, std::nullopt)) showWashResult(*bought);
}

void PowerBoostPage::showWashResult(const Step& step) {
  // The former level is counted back from the level reached, which the server may have corrected:
  // 7 is shown as 6 to 7.
  OpenWindow(&StrengthenResult::InitEnhanceCard, card().UserCardId(), step.attack, std::to_string(step.value),
             std::to_string(step.nextValue), step.nextLevel - 1, step.nextLevel);
}
