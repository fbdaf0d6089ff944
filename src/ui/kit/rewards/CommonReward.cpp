/*
 * Turns one award into an icon and opens the matching details when it is clicked. SetData, SetKind
 * and SetCardOrContracts begin with ClearDisplay, so what OnClickCard later reads belongs to the
 * award on display. SetData first tries the AwardKind table, whose awards are plain amounts, and
 * sends the other types to a Show method that looks up an id and picks the frame for items, cards
 * or skins. ShowCard has to run before ShowSkills, which does nothing while m_cardData is null.
 */
#include "ui/kit/rewards/CommonReward.h"

#include "core/ResourceSystem.h"
#include "data/player/UserCardInfo.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"
#include "data/static/SkinDataBase.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/Seams.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropGiftBagBox.h"
#include "ui/kit/rewards/AwardKind.h"

namespace {

using enum award::Type;

// A card counts as evolved above level 10, so 10 is not and 11 is. SetCardOrContracts is given no
// level and uses 15.
constexpr int kEvolved = 10, kHighest = 15;  // levels of cards
constexpr int kGiftBag = 200;                // a type of items
constexpr float kAboveCount = 12;            // the place of a picture
constexpr Vec2 kPicture{74, 74}, kPictureAboveCount{50, 50};

// Both an empty text and "0" mean that there is no skill.
bool IsSkill(const std::string& id) {
  return !id.empty() && id != "0";
}

}  // namespace

CommonReward* CommonReward::CreatReward(Object* parent) {
  return &ResourceSystem::Load<Layout>("GUI/Common/AwardPrefab/CommonReward")
              ->Create(parent)
              .Need<CommonReward>();
}

// The shimmer is always asked for here. SetData never touches btn, so needClick holds until the
// next Init.
void CommonReward::Init(const Json& record, bool needClick) {
  SetData(record, true);
  btn->Show(needClick);
}

// Resets the data as well as the widgets, because OnClickCard picks its window by which of them is
// set. nameId_ may stay: it is read only together with a descriptionId_, and SetKind sets both.
void CommonReward::ClearDisplay() {
  awardtypes = level = 0;
  cndSkill.clear();
  skillNew.clear();
  descriptionId_.clear();
  m_runeData = nullptr;
  m_cardData = nullptr;
  m_propdata = nullptr;
  m_skinData = nullptr;
  // The frame for items is the starting state; ShowHead, ShowSkin and ShowTitle hide it when they
  // need another.
  m_pobjprop->Show();
  for (Object* group :
       {m_pobcardObj.get(), &m_pobskinObj->object(), &m_StarNumManager->object(), m_skillObj.get()}) {
    group->Hide();
  }
  for (Widget* part :
       std::initializer_list<Widget*>{m_sprImg, m_texChip, mForm_Cont, mForm_Skillnew, mForm_ContSkill}) {
    part->Hide();
  }
  ShowCount("");
  m_uiHeaderSprite->Show();
  // Drops also the pictures that are still on their way.
  for (Texture* picture : {m_texImg.get(), m_uiHeaderTex.get(), m_titleTexImg.get(), m_skillIcon.get()}) {
    ImgLoader::Show(picture, "");
  }
  Common::LoadCardSkinHeadFliker(nullptr, 0, *m_pobcardObj, 1);
}

void CommonReward::SetData(const Json& record, bool isShowEffect) {
  ClearDisplay();
  // Records come with two spellings of the keys, and the longer one wins when both are there.
  const Json type = record[record.has("AwardType") ? "AwardType" : "type"], count = record["AwardNum"];
  const std::string value = record[record.has("AwardValue") ? "AwardValue" : "value"].text();
  const std::string id = record["AwardValue"].text();
  awardtypes = Narrow(type.integer());
  // For these kinds the value is the amount itself: a value of 500 is written as "500". The count
  // has to follow SetKind, which clears the icon again.
  if (const AwardKind* kind = AwardKind::Find(type.text(), AwardKind::kIcon)) {
    SetKind(*kind);
    return ShowCount(value);
  }
  switch (awardtypes) {
    case kCard: {
      const std::string skill = record["SkillNew"].text(), contract = record["ContractCondition"].text();
      const int cardLevel = Narrow(record["Level"].integer());
      // With skillFromLevel at 11, a card of level 12 with a new skill shows it and keeps level
      // 12. At level 10 the skill is left out and level becomes 0, so the details get neither.
      const bool hasSkill = IsSkill(skill) && !record["Level"].text().empty() && cardLevel >= skillFromLevel;
      ShowCountAbove(record["CardNum"], 1);
      ShowCard(value, isShowEffect);
      level = hasSkill ? cardLevel : 0;
      // Null says that the card is no contract, which differs from a contract with an empty text.
      // ShowSkills copies the text, so the local may end here.
      return ShowSkills(hasSkill ? skill : "", record["ContractCondition"] ? &contract : nullptr);
    }
    // A rune that the table lacks gets an empty path and no stars, which ShowHead turns into the
    // default picture.
    case kRune:
      m_runeData = RuneDataBase::Instance().GetRuneForID(id);
      return ShowHead(m_runeData ? Common::GetRuneImgPath(id) : "", m_runeData ? m_runeData->Star() : 0);
    case kChips:
      ShowCountAbove(count, 2);
      m_texChip->Show();
      return ShowCard(id, false);
    case kItem:
      m_propdata = PropDataBase::Instance().GetPropDataForID(id);
      ShowCountAbove(count, 2);
      return ShowItem(value);
    case kWaveCoins:
      ShowCount(count.text());
      return ShowItem(value);
    case kTitle:
      return ShowTitle(record["SkillNew"]);
    case kSkin:
      return ShowSkin(value, Narrow(count.integer()));
  }
}

// Stores the texts for the click and draws the picture. Since it clears first, a count set before
// this call is lost.
void CommonReward::SetKind(const AwardKind& kind) {
  ClearDisplay();
  awardtypes = kind.code;
  nameId_ = kind.name;
  descriptionId_ = kind.description;
  kind.Draw(*m_sprImg, *m_texImg);
}

// Parts

void CommonReward::ShowCount(const std::string& count) {
  mLabNum->text = count;
  mLabNum->Show(!count.empty());
  // A count needs room below: with "500" both pictures move to y 12 and the texture shrinks to 50
  // by 50; with "" they return to 0 and 74 by 74. The sprite keeps its size. "0" is not empty, so
  // it is shown.
  for (Widget* picture : std::initializer_list<Widget*>{m_sprImg, m_texImg})
    picture->object().SetPosition({0, count.empty() ? 0 : kAboveCount, 0});
  m_texImg->SetSize(count.empty() ? kPicture : kPictureAboveCount);
}
// Below the least nothing is touched, and the count stays cleared. With a least of 2, one item has
// no number and three items show "3".
void CommonReward::ShowCountAbove(const Json& count, int least) {
  if (count.integer() >= least) ShowCount(count.text());
}

void CommonReward::ShowItem(const std::string& id) {
  m_texImg->Show();
  Common::LoadPropImg(id, m_texImg);
}

// A picture that nobody knows is the default one.
void CommonReward::ShowHead(std::string picture, int stars) {
  m_pobjprop->Hide();
  m_pobcardObj->Show();
  ImgLoader::Show(m_uiHeaderTex, picture.empty() ? Common::GetCardHeadPath("") : std::move(picture));
  m_StarNumManager->object().Show(stars > 0);
  m_StarNumManager->setStarNum(stars);
}

// An unknown id leaves m_cardData null: the default picture appears without stars, ShowSkills
// returns at once, and a click opens nothing.
void CommonReward::ShowCard(const std::string& id, bool shimmers) {
  m_cardData = CardDataBase::Instance().GetCardForID(id);
  ShowHead(m_cardData ? Common::GetCardHeadPath(id) : "", m_cardData ? m_cardData->Star() : 0);
  if (shimmers) Common::LoadCardSkinHeadFliker(m_cardData, 0, *m_pobcardObj, 0.8f);
}

void CommonReward::ShowSkills(const std::string& newSkill, const std::string* contract) {
  if (!m_cardData) return;
  skillNew = newSkill;
  // A condition of "0" is stored as "20000", and that is what the details window receives as
  // contractSkill. Other conditions pass unchanged.
  if (contract) cndSkill = *contract == "0" ? "20000" : *contract;
  m_skillObj->Show(!newSkill.empty());
  if (!newSkill.empty()) {
    // A skill that the table lacks still gets an icon, that of category 0, with an empty name.
    const SkillData* skill = SkillDataBase::Instance().GetSkillData(newSkill);
    ImgLoader::Show(m_skillIcon,
                    fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill ? skill->SkillCategory() : 0));
    m_skillNameLab->text = skill ? skill->Name() : "";
  }
  // New skill or not and contract or not give four cases, and the conditions exclude each other,
  // so exactly one frame is visible. A contract with a new skill, for example, shows only
  // mForm_ContSkill.
  m_uiHeaderSprite->Show(newSkill.empty() && !contract);
  mForm_Cont->Show(newSkill.empty() && contract);
  mForm_Skillnew->Show(!newSkill.empty() && !contract);
  mForm_ContSkill->Show(!newSkill.empty() && contract);
}

void CommonReward::ShowSkin(const std::string& cardId, int skinId) {
  // The key of a skin is the card's id with the skin's number joined to it: card "1001" and skin 2
  // give "10012".
  m_skinData = SkinDataBase::Instance().GetSkinForID(cardId + std::to_string(skinId));
  if (!m_skinData) return ShowHead("", 0);
  m_pobjprop->Hide();
  m_pobskinObj->object().Show();
  m_pobskinObj->SetSkinData(cardId, skinId);
}

void CommonReward::ShowTitle(const Json& title) {
  m_pobjprop->Hide();
  if (!title) return;
  // The path is joined to CDN_URL without a slash between them, so CDN_URL has to end with one.
  Common::LoadImagTexture2Async(
      fmt::format("{}img/title/title_{}.png", UserData::Instance().CDN_URL, title.text()), m_titleTexImg);
}

// The two numbers without names do not affect the icon. A condition of 0 is still a contract; only
// -1 passes null to ShowSkills.
void CommonReward::SetCardOrContracts(int CardId, int, int, const std::string& SkillNew,
                                      int ContractCondition) {
  ClearDisplay();
  awardtypes = kCard;
  level = kHighest;
  const std::string contract = std::to_string(ContractCondition);
  ShowCard(std::to_string(CardId), true);
  ShowSkills(IsSkill(SkillNew) ? SkillNew : "", ContractCondition == -1 ? nullptr : &contract);
}

// Details

static Task<> ShowFragment(const CardData& card) {
  // The card is a reference that is used across a wait, so it must not belong to the icon, which
  // may go in the meantime. The window can come back null, and then there is nothing to mark.
  if (const auto details = co_await CardRuneDetailsWindow::ShowBaseCard(&card)) details->SetFragment(true);
}

// The order of the tests matters. Fragments and whole cards both set m_cardData, so kChips is
// asked for before the plain card, and a gift bag before other items. A title sets none of these
// and does nothing on a click.
void CommonReward::OnClickCard() {
  if (!descriptionId_.empty()) {
    seams::ShowObjInfo(Common::FillByKey(nameId_), Common::FillByKey(descriptionId_));
  } else if (m_skinData) {
    CardRuneDetailsWindow::ShowSkinCard(*m_skinData);
  } else if (m_runeData) {
    CardRuneDetailsWindow::ShowBaseRune(m_runeData);
  } else if (m_propdata && m_propdata->Type() == kGiftBag && !object().GetAbove<UIMessageBox>()) {
    PropGiftBagBox::Preview(m_propdata->OriginalData());
  } else if (m_propdata) {  // a bag, too, when its window would open behind this box
    seams::ShowObjInfo(m_propdata->Name(), m_propdata->Description());
  } else if (m_cardData && awardtypes == kChips) {
    ShowFragment(*m_cardData);
  } else if (m_cardData) {
    // The level decides on evolution: 15 from SetCardOrContracts is evolved, while the 0 of a card
    // without a shown skill is not.
    CardRuneDetailsWindow::ShowUserCard(UserCardInfo(UserCardInfo::Values{.baseCardId = m_cardData->CardId(),
                                                                          .level = level,
                                                                          .isEvolution = level > kEvolved,
                                                                          .newSkill = skillNew,
                                                                          .contractSkill = cndSkill}));
  }
}
