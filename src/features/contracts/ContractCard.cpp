/*
 * Runs four pages that share one set of eligible cards, asked for anew when the page changes. The
 * panel m_target serves advancing and washing through callbacks into this window. For ending, the
 * player collects cards in m_CardData; DynamisAddCards lists them and asks what they would bring,
 * and onBtnHuishou ends them and books the certificates. The exchange page fetches its goods
 * instead.
 */
#include "features/contracts/ContractCard.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/contracts/ContractPieces.h"
#include "features/contracts/ContractRules.h"
#include "features/contracts/ContractShopItem.h"
#include "features/contracts/SelectConstract.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/lists/UIVirtualScrollView.h"
#include "ui/kit/widgets/TabPages.h"

void ContractCard::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_target->OnCanShow = std::bind_front(&ContractCard::OnCanShow, this);
  m_target->NeedCards = std::bind_front(&ContractCard::NeedEligible, this);
  // Showing and selecting share one test, so a card that can't be ended isn't offered either.
  m_CardData.m_IsCanShowCallback = m_CardData.m_IsCanSelectCallback = [this](const std::string& id, bool) {
    return IsEligible(id) && contracts::CanTerminate(decks::OwnedCard(id));
  };
  m_CardData.refusal = growth::RefuseLocked;
  m_materials->SetBindHandler([this](MateriaSellItem& row, int line) {
    // A row holds two cards: row 2 shows entries 4 and 5. With five cards there is no entry 5, and
    // the second half gets an empty id.
    const auto first = 2 * static_cast<std::size_t>(line);
    row.init(listed_.at(first), first + 1 < listed_.size() ? listed_[first + 1] : "");
  });
  m_tabs->Choose(kAdvance);
}

void ContractCard::OnRefresh(Navigation& navigation) {
  // A result that is due goes first; nothing is requested until it has been dealt with.
  if (m_target->resultDue()) return m_target->Refresh();
  if (index == kAdvance) RequestEligible();
  if (index == kAdvance || index == kWash) m_target->Refresh();
  if (index == kTerminate) DynamisAddCards();
}

void ContractCard::ChangeIndex(int page) {
  index = static_cast<Page>(page);
  m_target->SetMode(index == kWash);
  contracts::Forget(m_CardData);
  DynamisAddCards();
  index == kExchange ? void(requestExGoods()) : void(RequestEligible());
}

Task<bool> ContractCard::RequestEligible() {
  Form form{{"type", index == kAdvance ? "1" : "2"}};
  if (index == kTerminate) form.Add("group", "1");
  const Page page = index;
  // Until the answer arrives IsEligible refuses every card, so those of the previous page can't
  // slip into this one.
  eligible_.reset();
  const Loading loading(this);
  const auto answer =
      co_await GameServer::Request("contract.php?do=SelectCard", std::move(form), Asker::Player);
  // The player may have changed the page meanwhile. An answer for washing must not fill the set
  // while advancing is shown.
  if (!answer || page != index) co_return false;
  auto& ids = eligible_.emplace();
  for (const Json& card : answer.Data()["Cards"]) ids.insert(card["UserCardId"].text());
  co_return true;
}

Task<bool> ContractCard::NeedEligible(bool anew) {
  // Known cards are enough unless a fresh answer is wanted; an empty set counts as known.
  co_return (eligible_ && !anew) || co_await RequestEligible();
}

bool ContractCard::OnCanShow(const std::string& id, bool inDecks) const {
  const auto& all = UserData::CardGroup();
  // While the player's decks are unknown, no card counts as being in one.
  if (inDecks && !(all && all->IsInOneGroupForCard(id))) return false;
  return IsEligible(id) && contracts::IsContract(decks::OwnedCard(id));
}

// Ending

Task<> ContractCard::OnSelectCollect() {
  // Without the set the selection would open with every card refused.
  if (!co_await NeedEligible(false)) co_return;
  SelectConstract::Open(m_CardData, SelectConstract::InterfaceType::eCardMaterial, {.activeAllSelect = true});
}

void ContractCard::OnRemoveCard(const std::string& id) {
  std::erase(m_CardData.m_strIDs, id);
  DynamisAddCards();
}

Task<> ContractCard::DynamisAddCards() {
  m_CardData.DropRefused();
  // The rows read this copy, so it must be renewed together with the item count. Five cards make
  // (5 + 1) / 2 = 3 rows.
  const decks::Ids& ids = listed_ = m_CardData.m_strIDs;
  m_materials->SetItemCount(static_cast<int>(ids.size() + 1) / 2, true);

  // Numbers the previews so that only the latest may write its price: if a second card is added
  // before the first answer, that answer carries 1 while previews_ is 2. An emptied list takes a
  // number too, which keeps a late price from replacing its "0".
  const int mine = ++previews_;
  m_labPreSell->text = ids.empty() ? "0" : "…";
  if (ids.empty()) co_return;
  const auto answer = co_await GameServer::Request("contract.php?do=GetTermConCer",
                                                   {{"UserCardIds", decks::JoinIds(ids)}}, Asker::Player);
  if (answer && mine == previews_) m_labPreSell->text = answer["num"].text();
}

Task<> ContractCard::onBtnHuishou() {
  m_CardData.DropRefused();
  if (m_CardData.m_strIDs.empty()) co_return co_await AlphaBox::Tell("evoNoHuiShouTarget");
  const auto book = [](const GameServer::Response& answer) {
    UserData::RequestUserCards();  // without the ended ones
    UserInfo& player = *UserData::Info();
    // The sum is limited before it is narrowed to int: 2147483600 and 100 more give 2147483647,
    // not a negative number.
    player.SetConCertificate(static_cast<int>(std::clamp<std::int64_t>(
        SaturatedSum(player.ConCertificate(), answer["num"].integer()), 0, INT32_MAX)));
  };
  const Form form{{"UserCardIds", decks::JoinIds(m_CardData.m_strIDs)}};
  // If the server refuses, the selection stays as it is for another try.
  if (!co_await Act(this, "contract.php?do=Terminate", form, book)) co_return;
  m_CardData.m_strIDs.clear();
  DynamisAddCards();
}

// The exchange, and the rest

Task<> ContractCard::requestExGoods() {
  if (const auto answer = co_await Ask(this, "contract.php?do=ExGoods"))
    FillGrid(m_gridGoods, m_goods, answer["info"], &ContractShopItem::Init);
  else
    m_tabs->AskAgain();
}

Task<> ContractCard::onBtnRule() {
  if (auto box = co_await UISystem::OpenBox<CommonRole>("GUI/StrengthenRoom/ContractRule"))
    box->SetContent(Common::FillByKey("contracts.rules"), Common::FillByKey("contracts.title"));
}
