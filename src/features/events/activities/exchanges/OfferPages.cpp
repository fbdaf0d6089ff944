/*
 * Fills the pages of offers that change a card's skill or a contract's condition, and opens the
 * matching detail window from a row. Both pages go through ShowOffers, which draws the head and
 * then gives each row its offer together with the whole event. A row works out which of the
 * player's cards take part and keeps them with the other data, because its click handler opens the
 * window from those fields alone.
 */
#include "features/events/activities/exchanges/OfferPages.h"

#include "data/static/SkillDataBase.h"
#include "features/events/activities/exchanges/ExchangeDetails.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// Card ids from here on are treated as contracts: 9999 is a card, 10000 a contract.
constexpr int kFirstContract = 10000;

std::string SkillName(const Json& id) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(id.text());
  return skill ? skill->Name() : Common::FillByKey("none");
}

}  // namespace

template <class Row>
void OfferPage::ShowOffers(const Json& event, bool unlimited) {
  const bool isOther =
      ShowHead(event["ActivityId"].text(), event, events::TimesLeft(event["times"].integer(), unlimited),
               events::MaterialsOf(event));
  FillGrid(m_grid, m_exchangeCardPrefab, event["Exchange"],
           [&event](Row& row, const Json& offer) { row.Init(offer, event); });
  // The offers are scrolled back after they have been filled in, and only for another event, so a
  // redraw leaves the player's place alone.
  if (isOther) m_grid->object().GetAbove<ScrollPanel>()->ResetPosition();
  m_tips->showDownTips(event["Exchange"].size() > 1);
}

void SkillExchangeSet::ReflashSkillExchange(const Json& event) {
  ShowOffers<CollectionCardPrefab>(event, event["times"].integer() == -1);
}

void CollectionCardPrefab::Init(const Json& offer, const Json& event) {
  const Json asked = offer[0];  // the first option also tells the card that is asked for
  const int washes = Narrow(asked["WashTime"].integer());
  const events::SkillOffer state = events::SkillOfferOf(offer, event);
  m_data = event;
  cardId = asked["CardId"].text();
  m_userCardid = state.userCards;
  m_btn->interactable = state.possible;

  m_needCard->skillId = asked["SkillNew"].text();
  m_needCard->Level = Narrow(asked["Level"].integer(AwardFace::kHighTier));
  m_needCard->Init(cardId, asked["ContractCondition"].text(), asked.has("ContractCondition") ? washes : 0);

  // When the times are used up and the event lists cards of the player, the label is blank.
  // Without such cards it still tells the count, for example 0 of 3 washes.
  const bool over = event["times"].integer() == 0 && !event["UserCardInfo"].empty();
  const bool isContract = asked["CardId"].integer() >= kFirstContract;
  m_label->text = over ? ""
                       : Common::FillByKey(
                             isContract ? "activities.contractWashes" : "activities.cardWashes",
                             {state.washes ? std::to_string(*state.washes) : " 0 ", std::to_string(washes)});

  // Init can run again on the same row, and the detail window picks a skill by its index in this
  // list, so the skills of an earlier offer must not remain.
  skillNew.clear();
  FillGrid(m_exchange, m_option, offer, [this, washes](SmallCardAward& cell, const Json& option) {
    std::string condition = option["ContractCondition"].text();
    // A condition of "0" is replaced by kind: id 9999 ends up with no condition and 0 washes, id
    // 10000 with "20001" and the washes asked for. Other conditions stay as they are.
    if (condition == "0") condition = option["CardId"].integer() < kFirstContract ? "" : "20001";
    cell.skillId = skillNew.emplace_back(option["ExchangeSkill"].text());
    cell.Init(cardId, condition, condition.empty() ? 0 : washes);
  });
}

void CollectionCardPrefab::OnClickExchange() {
  OpenWindow(&ExchangeSkillDetail::Init, cardId, skillNew, m_userCardid, m_data);
}

void ContractExchangeSet::ReflashContractExchange(const Json& event) {
  // Any negative number is unlimited here, whereas the skill page accepts only -1.
  ShowOffers<ContractExchangePrefab>(event, event["times"].integer() < 0);
}

void ContractExchangePrefab::Init(const Json& offer, const Json& event) {
  exchangeData = offer;
  ActivityId = event["ActivityId"].text();
  userCardIDList = events::ContractsFor(offer, event);
  // The event must have times and materials left, and the player must also own a card that fits
  // this offer.
  m_btn->interactable = events::CanExchangeContracts(event) && !userCardIDList.empty();
  mContractOld->text = SkillName(offer["ContractCondition"]);
  mContractNew->text = SkillName(offer["ExchangeCondition"]);

  // An id of "0" stands for any card. ContractsFor compares the same text, so it finds cards for
  // such an offer only in a group that also has "0".
  mAnyIma->Show(offer["CardId"].text() == "0");
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(offer["SkillNew"].text());
  mFourSkill->Show(skill != nullptr);
  if (skill) {
    mSkillName->text = skill->Name();
    ImgLoader::Show(mSkillIcon, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
  }
  m_card->skillId = offer["SkillNew"].text();
  m_card->Level = Narrow(offer["Level"].integer());
  m_card->Init(offer["CardId"].text(), offer["ContractCondition"].text(), 0);
}

void ContractExchangePrefab::OnClickedExchange() {
  // The list holds only fitting cards already, so no card id is passed along, unlike for a skill
  // exchange.
  OpenWindow(&ExchangeContractDetail::Init, ActivityId, userCardIDList, exchangeData);
}
