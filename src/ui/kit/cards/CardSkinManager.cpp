/*
 * Shows the skins of one card, lets the player preview them and puts an owned one on.
 * InitCardSkinData binds a card and Load fetches what the player owns and creates the items;
 * selecting an item sends a preview to the objects above, and EquipCardSkin asks the server to
 * make it the worn one. Answers may come after another card has been bound, so binding_ is
 * compared after the waits. A separate table per player holds the default skins of the cards.
 */
#include "ui/kit/cards/CardSkinManager.h"

#include "core/DebugLog.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/static/SkinData.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace {
struct OwnedSkins : PerPlayer<OwnedSkins> {
  std::map<int, UserCardSkin> m_allSkinInfo;  // by card
};

// Puts the skin on the card in all decks at once. The next list of cards would do so later.
void DressDecks(const std::string& cardId, int skinId) {
  const auto& decks = UserData::CardGroup();
  if (!decks) return;
  std::vector<std::string> ids = decks->GetUserCardGroupIDs();
  // The defence deck is added by hand, so that it is dressed along with the listed ones.
  if (decks->hasDefenseGroup()) ids.push_back(decks->defenseGroupId);
  for (const std::string& id : ids) {
    const auto deck = decks->GetUserCardGroup(id);
    if (!deck) continue;
    for (const std::string& userCardId : deck->GetUserCardIDs(false)) {
      // A skin belongs to a kind of card, so every copy with this card number in the deck gets it.
      if (deck->GetUserCardInfo(userCardId).CardId() != cardId) continue;
      UserData::ChangeCard(userCardId, [skinId](UserCardInfo& card) { card.SetUserWearSkinId(skinId); });
    }
  }
}
}  // namespace

void CardSkinItem::SetUserSkin(bool isOwn, bool isWorn) {
  m_wear = isWorn;
  m_lock = !isOwn;
}

void CardSkinItem::Select() {
  // Calls upwards by name, which reaches CardSkinManager::OnSelectSkin.
  object().CallAbove("OnSelectSkin", this);
}

// Binding

void CardSkinManager::InitCardSkinData(const std::vector<const SkinData*>* skins,
                                       std::optional<int> awardedSkin) {
  // Makes answers to earlier requests stale: Load and EquipCardSkin compare their copy after
  // waiting.
  ++binding_;
  m_curcard_skins = skins ? *skins : std::vector<const SkinData*>();
  awarded_ = awardedSkin;
  // Forgotten along with the items below, so that no selection of the former card remains.
  m_last_item = nullptr;
  m_cur_wear_skinId = 0;
  m_curcard_skinItems.clear();
  m_skins_grid->object().DestroyChildren();
  m_skinContent->Reset();
  ShowOpened(false);
  if (!m_curcard_skins.empty()) Load();
}

Task<> CardSkinManager::Load() {
  const int binding = binding_;
  const Once once(this, fmt::format("skins {}", binding));
  const std::string cardId = std::to_string(m_curcard_skins.front()->CardId());
  const auto answer = co_await GameServer::Request("userCardSkins.php?do=GetUserCardSkinsById",
                                                   {{"cardId", cardId}}, Asker::Player);
  if (binding != binding_) co_return;        // another card is shown now
  if (!answer) co_return ShowOpened(false);  // opening it asks again
  const UserCardSkin owned(answer.Data());
  ownSkins = owned.Skins();
  ownSkins.push_back(0);  // the card's own look
  // An awarded skin is marked as worn here, whatever the server names as the default.
  m_cur_wear_skinId = awarded_.value_or(owned.Default());
  for (const SkinData* skin : m_curcard_skins) CreatCardObj(cardId, skin->SkinId());
  // If the player opened the list before the items came, opening goes on now. The items must exist
  // by this point, or OpenCardSkin would call Load again.
  if (opened_ || awarded_) OpenCardSkin();
}

void CardSkinManager::CreatCardObj(const std::string& cardId, int skinId) {
  auto& item = m_skinitem_template->Create<CardSkinItem>(&m_skins_grid->object());
  item.SetSkinData(cardId, skinId);
  item.SetUserSkin(IsOwned(skinId), skinId == m_cur_wear_skinId);
  m_curcard_skinItems[skinId] = &item;
}

bool CardSkinManager::IsOwned(int skinId) const {
  return std::ranges::find(ownSkins, skinId) != ownSkins.end();
}

CardSkinItem* CardSkinManager::ItemOf(int skinId) const {
  auto found = m_curcard_skinItems.find(skinId);
  return found == m_curcard_skinItems.end() ? nullptr : found->second.get();
}

Task<bool> CardSkinManager::GetUserCardSkins() {
  const auto answer = co_await GameServer::Request("userCardSkins.php?do=GetUserCardSkins");
  if (!answer) co_return false;
  auto& all = OwnedSkins::Instance().m_allSkinInfo;
  // Cleared only after a good answer, so a failed request leaves the former table in place.
  all.clear();
  for (const Json& owned : answer.Data()) {
    const UserCardSkin skins(owned);
    all[skins.CardId()] = skins;
  }
  co_return true;
}

int CardSkinManager::GetCardDefaultSkin(int cardId) {
  // Looking up an unknown card adds an empty entry for it.
  return OwnedSkins::Instance().m_allSkinInfo[cardId].Default();
}

// What the player does

void CardSkinManager::OpenCardSkin() {
  if (m_curcard_skins.empty()) return;
  ShowOpened(true);
  if (m_curcard_skinItems.empty()) return void(Load());  // it slides out when they have come
  m_skinContent->Reset();
  m_skinContent->Play();
  // The worn skin may have no item, as with 0, the card's own look, when it is not in the list.
  // The first skin is selected then; Load has made an item for it.
  CardSkinItem* shown = ItemOf(m_cur_wear_skinId);
  (shown ? shown : ItemOf(m_curcard_skins.front()->SkinId()))->Select();
}

void CardSkinManager::CloseCardSkin() {
  ShowOpened(false);
  m_skinContent->Reverse();
  // Ends the preview: the views above return to the skin that is really worn.
  object().CallAbove("RefreshCardSkin", m_cur_wear_skinId);
}

void CardSkinManager::ShowOpened(bool opened) {
  opened_ = opened;
  m_close_btn->Show(opened);
  m_open_btn->Show(!opened);
}

void CardSkinManager::OnSelectSkin(CardSkinItem* item) {
  const SkinData* skin = item->data();
  // Selecting the same skin again does nothing, so the preview is not loaded twice.
  if (!skin || (m_last_item && m_last_item->data() == skin)) return;
  if (m_last_item) m_last_item->m_light = false;
  m_last_item = item;
  item->m_light = true;
  m_label_skin_name->text = skin->SkinName();
  m_label_skin_dec->text = skin->SkinStory();
  // Grey for an awarded skin or one not owned; EquipCardSkin turns both down as well.
  Common::setGrayColor(*m_replacebtn_img, awarded_ || !IsOwned(skin->SkinId()));
  object().CallAbove("RefreshCardSkin", skin->SkinId());
}

Task<> CardSkinManager::EquipCardSkin() {
  if (!m_last_item) co_return;
  const SkinData& skin = *m_last_item->data();
  if (!IsOwned(skin.SkinId())) co_return DebugLog::Log("CardSkinManager::Skin not own");
  if (awarded_ || skin.SkinId() == m_cur_wear_skinId) co_return;

  // The callback below updates decks and other views, while the items of this list change after
  // the binding check, since they may belong to another card by then.
  const int binding = binding_;
  const auto answer =
      co_await Act(this, "userCardSkins.php?do=EquipCardSkin",
                   {{"cardId", skin.CardId()}, {"skinId", skin.SkinId()}}, [](const auto& worn) {
                     DressDecks(worn["CardId"].text(), Narrow(worn["SkinId"].integer()));
                     UserData::RequestUserCards();
                     UISystem::BroadcastMessage("ReplaceCardSkin", worn);
                   });
  if (!answer || binding != binding_) co_return;
  const int worn = Narrow(answer["SkinId"].integer());
  // The old mark is taken off while m_cur_wear_skinId still names the former skin; that is why the
  // field is set last.
  if (CardSkinItem* before = ItemOf(m_cur_wear_skinId)) before->SetUserSkin(true, false);
  if (CardSkinItem* now = ItemOf(worn)) now->SetUserSkin(true, true);
  m_cur_wear_skinId = worn;
}
