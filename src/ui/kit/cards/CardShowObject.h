#pragma once

#include "data/player/UserCardInfo.h"
#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/StarNumManager.h"
#include "ui/kit/widgets/Mark.h"

// A card on display, with a large picture and the skill that it has learned:
//
//   CardShowObject* face = CardShowObject::Create(m_stand);
//   face->Init(UserCardInfo({.baseCardId = "12", .level = 15, .isEvolution = true, .newSkill = "103"}));
class CardShowObject : public Component {
 public:
  static CardShowObject* Create(Object* parent);

  void Init(const UserCardInfo& userCard);
  void InitBack();

  bool Inited() const { return Card() != nullptr; }
  const CardData* Card() const { return card_; }                         // null while the back is shown
  const UserCardInfo& UserCardInfoForShow() const { return userCard_; }  // for the details box
  void SetIndependentPanel(bool own);  // where faces overlap: nothing of another one gets between its parts

  void ReplaceCardSkin(const GameServer::Response& answer);  // the player has changed what this card wears
  CALLS(CardShowObject, ReplaceCardSkin)

  MARK(m_objCardBack);
  FIELD(Label, m_labCardName, m_labWaitRound);
  FIELD(Label, m_labSkillName);  // in an object of its own, which is hidden without a skill
  FIELD(Texture, m_texFrame, m_texCard, m_texSkillIcon);
  FIELD(StarNumManager, m_stars);

 private:
  void ShowSkin(int skinId);
  UserCardInfo userCard_;
  const CardData* card_ = nullptr;
};
