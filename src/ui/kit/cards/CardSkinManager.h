#pragma once

#include <map>
#include <optional>

#include "data/player/UserCardSkin.h"
#include "platform/motion/DesignedTween.h"
#include "platform/scene/Layout.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardSkinObject.h"
#include "ui/kit/widgets/Mark.h"

// One skin in the panel's list.
class CardSkinItem : public Component {
 public:
  void SetSkinData(const std::string& cardId, int skinId) { m_skinObject->SetSkinData(cardId, skinId); }
  void SetUserSkin(bool isOwn, bool isWorn);
  void Select();  // tells the panel
  const SkinData* data() const { return m_skinObject->skinData(); }
  CALLS(CardSkinItem, Select)

  FIELD(CardSkinObject, m_skinObject);
  MARK(m_light, m_wear, m_lock);  // it is the chosen one, worn, not owned
};

// The panel of a card's skins. It slides out beside the card, which tries on whatever is chosen; owned skins
// can be worn. Above it, "RefreshCardSkin" is called with the skin that the card is to show.
class CardSkinManager : public Component {
 public:
  // Binds it to a card by its skins; null for a card without any. An awarded skin is only looked at: the
  // panel opens with it, and nothing can be worn.
  void InitCardSkinData(const std::vector<const SkinData*>* skins, std::optional<int> awardedSkin = {});

  // What each of the player's cards wears, once the server was asked for all of them; 0 is its own look.
  static Task<bool> GetUserCardSkins();
  static int GetCardDefaultSkin(int cardId);

  void OpenCardSkin();
  void CloseCardSkin();
  Task<> EquipCardSkin();
  void OnSelectSkin(CardSkinItem* item);
  CALLS(CardSkinManager, OpenCardSkin, CloseCardSkin, EquipCardSkin, OnSelectSkin)

  FIELD(Template, m_skinitem_template);
  FIELD(Grid, m_skins_grid);
  FIELD(Label, m_label_skin_name, m_label_skin_dec);
  FIELD(Object, m_close_btn, m_open_btn, m_replacebtn_img);
  FIELD(TweenPosition, m_skinContent);  // from where it hides to where it is seen

 private:
  Task<> Load();
  void CreatCardObj(const std::string& cardId, int skinId);
  void ShowOpened(bool opened);
  bool IsOwned(int skinId) const;
  CardSkinItem* ItemOf(int skinId) const;  // null when there is none

  std::vector<const SkinData*> m_curcard_skins;
  std::map<int, Ref<CardSkinItem>>
      m_curcard_skinItems;  // by skin; empty until the server has told which are owned
  std::vector<int> ownSkins;
  int m_cur_wear_skinId = 0;
  std::optional<int> awarded_;
  Ref<CardSkinItem> m_last_item;  // the chosen one
  bool opened_ = false;
  int binding_ = 0;  // counts the cards that it was bound to
};
