/*
 * Lets the player pick one of their cards and trade its skill or its contract condition for a new
 * one. Each Init hands the ids of the cards that take part to Allow, which turns them into filters
 * for the card selector, and the picked id is read back from m_CardData whenever the window
 * refreshes. Both OnExchange methods check the choice first and then share Exchange, which asks,
 * sends and reports. Only after a success do they bring an open ActiveInterface up to date.
 */
#include "features/events/activities/exchanges/ExchangeDetails.h"

#include <algorithm>

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "features/contracts/Offers.h"
#include "features/events/activities/ActiveInterface.h"
#include "features/events/activities/UserActivity.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/choice/ArenakingSkillElement.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/SkillMarkup.h"
#include "ui/kit/lists/FillGrid.h"

// Until the player's cards exist the result is an empty UserCardInfo, which callers such as
// CardSelected treat as no card.
static UserCardInfo Owned(const std::string& userCardId) {
  return UserData::Cards() ? UserData::Cards()->GetUserCardInfo(userCardId) : UserCardInfo();
}

void ExchangeDetail::Allow(std::vector<std::string> userCards, std::string cardId) {
  m_CardData.m_IsCanSelectCallback = [](const std::string&, bool) { return true; };
  // The list and the id are captured by value, because the callback is used after this call has
  // ended. A card has to be in the list and, if a kind is given, be of that kind: with cardId
  // "12", a listed card of kind "15" stays hidden.
  m_CardData.m_IsCanShowCallback = [userCards, cardId](const std::string& id, bool) {
    return std::ranges::count(userCards, id) > 0 && (cardId.empty() || Owned(id).CardId() == cardId);
  };
}

UserCardInfo ExchangeDetail::chosen() const {
  // Only the first picked id counts. It is looked up anew on each call, so the result follows
  // changes in the player's cards.
  return m_CardData.m_strIDs.empty() ? UserCardInfo() : Owned(m_CardData.m_strIDs.front());
}

void ExchangeDetail::CardSelected() {
  // The old object goes and the pointer is cleared before the early return, so that an empty
  // choice leaves neither the former card on show nor a pointer to a destroyed object.
  CardObject::Destroy(cardObject);
  cardObject = nullptr;
  const UserCardInfo card = chosen();
  if (!card) return;
  cardObject = CardObject::Create(CardObject::Type::Middle, m_cardParent);
  cardObject->Init(card);
}

Task<bool> ExchangeDetail::Exchange(std::string operation, Form form, std::string result) {
  Once once(this, "exchange");
  // A refusal ends here with false and without a message, so the callers change nothing.
  if (!co_await AgreeCancelBox::Ask("Exchange_Consumption_Voucher")) co_return false;
  const auto answer = co_await Act(this, operation, form, UserActivity::OnExchanged);
  // A lost answer gets no text from here. Otherwise "ExchangeSkillResult" becomes
  // "ExchangeSkillResult_2" when the answer tests true and "ExchangeSkillResult_1" when it does
  // not.
  if (!ask::IsLost(answer)) AlphaBox::Tell(result + (answer ? "_2" : "_1"));
  co_return answer.Success();
}

// A new skill

void ExchangeSkillDetail::Init(const std::string& cardId, const std::vector<std::string>& skillIds,
                               const std::vector<std::string>& userCards, const Json& event) {
  // Without skills there is nothing to choose, so the window closes before it takes over any data.
  if (skillIds.empty()) return OnClickClose();
  currentData = event;
  skills_ = skillIds;
  Allow(userCards, cardId);
  FillGrid(m_skillEle, m_skill, skills_, &ArenakingSkillElement::Init);
}

void ExchangeSkillDetail::OnClickCard() {
  SelectBase::Open(m_CardData, SelectBase::InterfaceType::eCard, {});
}

void ExchangeSkillDetail::OnSelect(int index) {
  m_selectIndex = index;
  for (auto* element : m_skillEle->object().AllBelow<ArenakingSkillElement>()) element->SetSelect(index);
}

Task<> ExchangeSkillDetail::OnExchange() {
  // An index of -1 means that no skill has been picked yet. When both choices are missing, the
  // player is asked for the card first.
  if (!chosen() || m_selectIndex < 0) {
    AlphaBox::Tell(chosen() ? "ExchangeSkillChoseSkill" : "ExchangeSkillChoseCard");
    co_return;
  }
  const std::string activityId = currentData["ActivityId"].text();
  const Form form{{"ActivityId", activityId},
                  {"UserCardId", m_CardData.m_strIDs.front()},
                  {"SkillNew", skills_.at(static_cast<std::size_t>(m_selectIndex))}};
  if (!co_await Exchange("collectCard.php?do=ExchangeSkill", form, "ExchangeSkillResult")) co_return;
  // The event is put into the shared UserActivity before the buttons are refreshed. Unlike the
  // contract window, this one does not close itself here.
  UserActivity::Instance().m_exchangeSkillData = {activityId, events::ActivityType::SkillExchange,
                                                  currentData};
  if (auto* window = UISystem::FindWindow<ActiveInterface>()) window->CenterContent->ReflashBtn();
}

// A new condition

void ExchangeContractDetail::Init(const std::string& activityId, const std::vector<std::string>& userCards,
                                  const Json& offer) {
  ActivityId = activityId;
  ExchangeContract = offer["ExchangeCondition"].text();
  // No kind is needed, since the ids come from ContractsFor, which has already matched the kind
  // and the condition.
  Allow(userCards, "");
  RefreshContractSkill();
}

void ExchangeContractDetail::CardSelected() {
  ExchangeDetail::CardSelected();
  RefreshContractSkill();
}

// Runs from Init, when no card may be chosen yet, and again after each change of choice, because
// the description names the chosen card.
void ExchangeContractDetail::RefreshContractSkill() {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(ExchangeContract);
  label_name->text = skill ? skill->Name() : Common::FillByKey("none");
  if (!skill) return m_description->Init(Common::FillByKey("none"));
  const UserCardInfo card = chosen();
  // Without a card Describe gets an empty id, and the link that it writes then must equal
  // CardLink("") for the replacement below to find it.
  std::string description =
      skill_markup::Describe(*skill, skill->GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false),
                             card ? card.CardId() : "");
  if (!card)  // then it has named a card that does not exist
    description =
        Text::Replace(description, skill_markup::CardLink(""), Common::FillByKey("activities.anyCard"));
  m_description->Init(description);
  ImgLoader::Show(tex_icon, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
}

void ExchangeContractDetail::OnClickCard() {
  SelectConstract::Open(m_CardData, SelectConstract::InterfaceType::eCard, {});
}

void ExchangeContractDetail::OnLinkClicked() {
  constexpr auto kHide = CardRuneDetailsWindow::ButtonType::Hide;
  // Before a card is chosen, a click on the link does nothing.
  if (const UserCardInfo card = chosen())
    CardRuneDetailsWindow::ShowUserCard(card, {.btnUp = kHide, .btnDown = kHide});
}

Task<> ExchangeContractDetail::OnExchange() {
  if (!chosen()) {
    AlphaBox::Tell("ExchangeSkillChoseCard");
    co_return;
  }
  const Form form{{"ActivityId", ActivityId},
                  {"UserCardId", m_CardData.m_strIDs.front()},
                  {"ContractCondition", ExchangeContract}};
  if (!co_await Exchange("collectCard.php?do=ExchangeContract", form, "ExchangeContractResult")) co_return;
  // The player may have left the activity window during the waits, so it is looked up only now and
  // may be absent.
  if (auto* window = UISystem::FindWindow<ActiveInterface>()) window->RefalshAwardContentInterface();
  OnClickClose();
}
