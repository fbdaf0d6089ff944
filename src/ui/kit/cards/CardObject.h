#pragma once

#include "data/player/UserCardInfo.h"
#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/BuffsIconManager.h"
#include "ui/kit/cards/StarNumManager.h"
#include "ui/kit/widgets/Mark.h"

class TweenNumber;

// A card, as every screen shows it:
//
//   CardObject::Create(CardObject::Type::Middle, m_slot)->Init(card, skin);
//
//   Ref<CardObject> mine = CardObject::Create(CardObject::Type::Small, m_objDeck);
//   mine->Init(UserData::Cards()->GetUserCardInfo(id));
//   mine->check = true;
//
// Showing another card in the same view is quick, so lists do that while they scroll.
class CardObject : public Component {
 public:
  enum class Type { Big, Middle, Small, Head };
  static CardObject* Create(Type size, Object* parent);
  static void Destroy(CardObject* view);  // null is fine

  // What it shows; each replaces all that was there. Without a card it lies on its face.
  void Init(const CardData* card, int skinId = 0);
  void Init(const UserCardInfo& userCard, int skinId = 0);  // 0: the skin that it wears
  struct Look {                                             // Init(card, {.lv = 15, .isFrag = true})
    bool isEvolution = false;
    int lv = 0;
    bool isFrag = false;
    int skinId = 0;
  };
  void Init(const CardData* card, const Look& look);
  void InitBack();

  const CardData* baseCardData() const { return baseCardData_; }      // null while the back is shown
  const UserCardInfo& userCardInfo() const { return userCardInfo_; }  // none unless it was shown as such
  Type type() const { return cardT; }
  int SkinID() const { return skinID_; }

  // Marks of the screen that shows it; off again with the next card.
  MARK(check, locked, showHalo, isFragment, backface, showWait);
  void SetMonochrome(bool grey);
  void ShowStars(bool show);
  void ShowName(bool show);
  void SetIndependentPanel(bool own);  // where cards overlap: nothing of another one gets between its parts

  // What a battle changes of it.
  void SetRace(std::string_view race);
  void SetLevel(int level);  // and attack and HP to what they are at that level
  void SetAtk(int atk);
  void SetHp(int hp);
  void SetMaxAtk(int atk);
  void SetMaxHp(int hp);
  void SetWait(int rounds);
  void SetCost(int cost);
  void SetShield(int shield);
  void TweenATK(int target, double duration, Callback<> onFinished = {});
  void TweenHP(int target, double duration, Callback<> onFinished = {});
  OPTIONAL_FIELD(BuffsIconManager, obj_buffs);

  void refreshShowCardSkin(int skinId);
  void ReplaceCardSkin(const GameServer::Response& answer);  // the player has changed what this card wears
  void OnClickCard();                                        // tells all about it
  void Created() override;
  CALLS(CardObject, ReplaceCardSkin, OnClickCard)

  // Other windows show, hide and fill it themselves.
  OPTIONAL_FIELD(Texture, tex_awakeLevel);

  // Parts of its layouts, which may do without any of them.
  OPTIONAL_FIELD(Texture, tex_frame, tex_main, tex_camp, tex_Rarity);
  OPTIONAL_FIELD(Label, label_name, label_level, label_wait, label_cost, label_atk, label_hp, label_shield);
  OPTIONAL_FIELD(StarNumManager, obj_stars);
  OPTIONAL_FIELD(Object, obj_Camp);
  OPTIONAL_FIELD(ClickArea, touch);  // calls OnClickCard unless a screen says otherwise

 private:
  void ShowFrame();
  void ShowShimmer();
  void ShowBlessings(const UserCardInfo& userCard);  // its camp's, and how far it is awake
  static void ShowIcon(Texture* icon, std::string_view folder, const std::string& name);
  void SetStars(int stars);
  using Fold = std::string (CardObject::*)(int num) const;  // how a long number is written
  void ShowNumber(Label* label, TweenNumber* counting, int value, int bonus, Fold fold);
  std::string foldNumber(int num) const;
  std::string foldAttack(int num) const;
  int longest() const;  // number that is written in full

  UserCardInfo userCardInfo_;
  const CardData* baseCardData_ = nullptr;
  std::string race_;
  bool evolution_ = false;
  Type cardT = Type::Middle;
  int skinID_ = -1;
  int addAtk = 0, addHp = 0;  // of the last player's card; cards of the table that follow keep them
  Ref<TweenNumber> tween_atk, tween_hp;  // on the labels, where the layout lets them count
};
constexpr std::string_view NamesOf(CardObject::Type) {
  return "big middle small head";
}
