/*
 * Fills a display card from a player's card: name, frame, picture, stars, waiting rounds and the
 * learned skill. Init stores the card before it loads pictures, and a later change of skin goes
 * through the same ShowSkin.
 */
#include "ui/kit/cards/CardShowObject.h"

#include "data/static/CardData.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Numbers.h"
#include "ui/kit/cards/ViewParts.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

CardShowObject* CardShowObject::Create(Object* parent) {
  return view::Create<CardShowObject>("CardShowMiddle", parent);
}

void CardShowObject::Init(const UserCardInfo& userCard) {
  const CardData* card = userCard ? userCard.BaseCard() : nullptr;
  // A card number that finds no table entry shows the back, just as an empty user card does.
  if (!card) return InitBack();
  userCard_ = userCard;
  card_ = card;
  m_objCardBack = false;
  m_labCardName->text = card->CardName();
  ImgLoader::Show(m_texFrame, Common::GetCardShowFramePath(card->Race()));
  ShowSkin(userCard.UserWearSkinId());
  m_stars->setStarNum(card->Star(), true);
  m_labWaitRound->text = card->Wait();

  const SkillData* skill = SkillDataBase::Instance().GetSkillData(userCard.SkillNew());
  // The parent is switched both ways, since the former card may have had a skill where this one
  // has none.
  m_labSkillName->object().parent()->Show(skill);
  if (!skill) return;
  ImgLoader::Show(m_texSkillIcon,
                  fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
  m_labSkillName->text = skill->Name();
}

void CardShowObject::InitBack() {
  userCard_ = {};
  card_ = nullptr;
  Common::LoadCardSkinFliker(nullptr, 0, object(), 1);
  m_objCardBack = true;
}

// Needs card_ to be set: Init assigns it first, and ReplaceCardSkin returns without it.
void CardShowObject::ShowSkin(int skinId) {
  Common::LoadCardImg(card_->CardId(), m_texCard, skinId);
  Common::LoadCardSkinFliker(card_, skinId, object(), 1.15f);
}

void CardShowObject::ReplaceCardSkin(const GameServer::Response& answer) {
  const Json data = answer.Data();
  if (!card_ || data["CardId"].text() != card_->CardId()) return;
  const int skinId = Narrow(data["SkinId"].integer());
  ShowSkin(skinId);
  const std::string owned = userCard_.UserCardId();
  // A card made up for display has no number of its own. Its picture changes, but its data keeps
  // the former skin.
  if (!owned.empty() && owned != "0") userCard_.SetUserWearSkinId(skinId);
}

void CardShowObject::SetIndependentPanel(bool own) {
  view::SetIndependentPanel(object(), own);
}
