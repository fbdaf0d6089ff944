#include "features/profile/DisplayCardsSet.h"

#include <algorithm>

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace {

struct Order {
  const char* text;
  CardSortType type;
  bool ascending = false;
};
constexpr Order kOrders[] = {
    {"cardArrange_1", CardSortType::OrderByGetTime},      {"cardArrange_6", CardSortType::OrderByAttack},
    {"cardArrange_7", CardSortType::OrderByAttack, true}, {"cardArrange_8", CardSortType::OrderByHp},
    {"cardArrange_8_5", CardSortType::OrderByHp, true},   {"cardArrange_9", CardSortType::OrderByCost},
    {"cardArrange_10", CardSortType::OrderByCost, true},  {"cardArrange_2", CardSortType::OrderByLevel},
    {"cardArrange_3", CardSortType::OrderByLevel, true}};

// A number of stars, or a race as the card table has it; -1 is any.
struct Kind {
  const char* text;
  int value = -1;
};
constexpr Kind kStars[] = {{"allStartLv"},   {"startLv_1", 1}, {"startLv_2", 2},
                           {"startLv_3", 3}, {"startLv_4", 4}, {"startLv_5", 5}};
constexpr Kind kRaces[] = {{"all_races"},   {"kindom", 1}, {"senlin", 2}, {"hell", 4},
                           {"manghuan", 3}, {"mozu", 5},   {"shenzu", 6}};
constexpr int kOtherRace = 98;  // that can be shown, but not chosen

void Offer(PopupList& list, const auto& choices) {
  std::vector<std::string> texts;
  for (const auto& choice : choices) texts.push_back(Common::FillByKey(choice.text));
  list.selection = texts.front();
  list.items = std::move(texts);
}
const auto& ChosenOf(const PopupList& list, const auto& choices) {
  const auto found = std::ranges::find(*list.items, *list.selection);
  return choices[found == list.items->end() ? 0 : found - list.items->begin()];
}

bool HasRace(const CardData& card, int race) {
  const std::int64_t its = Json(card.Race()).integer();
  return race >= 0 ? its == race : (its >= 1 && its <= 6) || its == kOtherRace;
}

}  // namespace

void OwnedCard::Show(const UserCardInfo& card, bool onShow) {
  id_ = card.UserCardId();
  view_->Init(card);
  view_->check = onShow;
  m_btnShow->Show(!onShow);
  m_btnTakeBack->Show(onShow);
}

void DisplayCardsSet::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  Offer(*m_popupSort, kOrders);
  Offer(*m_popupStar, kStars);
  Offer(*m_popupRace, kRaces);
  m_listOwned->SetBindHandler([this](OwnedCard& item, int index) {
    item.Show(UserData::Cards()->GetUserCardInfo(owned_[index]), SlotOf(owned_[index]));
  });
}

void DisplayCardsSet::Init(const Json& boxes, Callback<> changed) {
  m_funcOnCardsChanged = std::move(changed);
  int index = 0;
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    const Json box = boxes[index++];
    slot->Init(box);
    if (const Json card = box["Cards"][0]) slot->SetCard(card["UserCardId"].text());
  }
  m_strCardsRecord = Chosen();
  LoadOwned();
}

Task<> DisplayCardsSet::LoadOwned() {
  if (co_await UserData::RequestUserCards()) {
    UISystem::OnLoadOK(this);
    ShowOwned();
  } else {
    UISystem::OnWindowLoadFailedAndBackward(this);
  }
}

void DisplayCardsSet::ShowOwned() {
  if (!inited()) return;
  const Order& order = ChosenOf(*m_popupSort, kOrders);
  const int star = ChosenOf(*m_popupStar, kStars).value, race = ChosenOf(*m_popupRace, kRaces).value;
  UserCards& cards = *UserData::Cards();
  cards.SetCardsSortType(order.type);
  owned_ = cards.GetUserCardIDs();
  if (!order.ascending) std::ranges::reverse(owned_);
  std::erase_if(owned_, [&](const std::string& id) {
    const CardData* card = cards.GetUserCardInfo(id).BaseCard();
    return !card || !HasRace(*card, race) || (star >= 0 && card->Star() != star);
  });
  m_listOwned->SetItemCount(static_cast<int>(owned_.size()));
  m_listOwned->RefreshAll();
}

DisplayCardItem* DisplayCardsSet::SlotOf(std::string_view userCardId) const {
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    if (slot->UserCardID() == userCardId) return slot.get();
  }
  return nullptr;
}

void DisplayCardsSet::OnGUIEquipCard(const std::string& userCardId) {
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    if (slot->IsLock() || !slot->UserCardID().empty()) continue;
    slot->SetCard(userCardId);
    return m_listOwned->RefreshAll();
  }
  UISystem::PopupMsgByKey("ui_showcase_full");
}
void DisplayCardsSet::OnGUIUnEquipCard(const std::string& userCardId) {
  if (DisplayCardItem* slot = SlotOf(userCardId)) slot->Clear();
  m_listOwned->RefreshAll();
}
void DisplayCardsSet::OnClickUnequipAll() {
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) slot->Clear();
  m_listOwned->RefreshAll();
}

std::string DisplayCardsSet::Chosen() const {
  std::string all;
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) all += slot->Upload();
  return all;
}

Task<> DisplayCardsSet::OnClickSave() {
  std::string chosen = Chosen();
  if (chosen != m_strCardsRecord) {
    chosen.pop_back();  // the last "|"
    if (!co_await Ask(this, "peruser.php?do=SelectCard", {{"Id_Str", chosen}}, m_funcOnCardsChanged))
      co_return;
  }
  UISystem::Backward(this);
}
void DisplayCardsSet::OnClickCancel() {
  UISystem::Backward(this);
}
