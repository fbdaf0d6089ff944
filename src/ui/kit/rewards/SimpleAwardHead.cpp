/*
 * Draws a compact award from a picture, stars and a count. Init hides these parts first, and then
 * the branch for the type shows those it needs. Kinds from the AwardKind table take the value as
 * their amount, while cards, runes and items use it as an id. A type that fits no branch leaves
 * the parts hidden.
 */
#include "ui/kit/rewards/SimpleAwardHead.h"

#include "core/ResourceSystem.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/AwardKind.h"
#include "ui/kit/rewards/AwardTypes.h"

using enum award::Type;

SimpleAwardHead* SimpleAwardHead::CreatAwardHead(Object* parent) {
  auto layout = ResourceSystem::Load<Layout>("GUI/Common/AwardPrefab/SimpleAwardHeadPrefab");
  // The result is null when the layout cannot be loaded, so callers have to test it.
  return layout ? &layout->Create(parent).Need<SimpleAwardHead>() : nullptr;
}

void SimpleAwardHead::Init(const Json& record) {
  // An empty record changes nothing and leaves the earlier award on display. One without a type or
  // value destroys the object, so the caller must not go on using it.
  if (!record) return;
  if (!record["AwardType"] || !record["AwardValue"]) return object().Destroy();
  Data = record;
  for (Widget* part :
       std::initializer_list<Widget*>{m_uitexCardTex, m_uiHeaderSprite, m_fragment, m_labCount}) {
    part->Hide();
  }
  m_StarNumManager->object().Hide();

  const std::string type = record["AwardType"].text(), value = record["AwardValue"].text();
  const std::string count = record["AwardNum"].text();
  if (const AwardKind* kind = AwardKind::Find(type, AwardKind::kCompact)) {
    kind->Draw(*m_uiHeaderSprite, *m_uitexCardTex);
    SetCountNum(value);
  } else if (type == kCard || type == kChips) {
    const CardData* card = CardDataBase::Instance().GetCardForID(value);
    m_fragment->Show(type == kChips);
    // A card always counts as "1", whatever AwardNum says; fragments show AwardNum. An id that the
    // table lacks gives the default head without stars.
    ShowPicture(Common::GetCardHeadPath(card ? value : ""), card ? card->Star() : 0,
                type == kCard ? "1" : count);
  } else if (type == kRune) {
    const RuneData* rune = RuneDataBase::Instance().GetRuneForID(value);
    ShowPicture(rune ? Common::GetRuneImgPath(value) : Common::GetCardHeadPath(""), rune ? rune->Star() : 0,
                count);
  } else if (type == kItem) {
    m_uitexCardTex->Show();
    Common::LoadPropImg(value, m_uitexCardTex);
    SetCountNum(count);
  }
}

void SimpleAwardHead::ShowPicture(std::string path, int stars, const std::string& count) {
  m_uitexCardTex->Show();
  ImgLoader::Show(m_uitexCardTex, std::move(path));
  m_StarNumManager->object().Show(stars > 0);
  m_StarNumManager->setStarNum(stars);
  SetCountNum(count);
}

// Init has hidden the label, so this call also brings it back.
void SimpleAwardHead::SetCountNum(const std::string& count) {
  m_labCount->text = count;
  m_labCount->Show();
}
