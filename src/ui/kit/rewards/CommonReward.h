#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardSkinObject.h"
#include "ui/kit/cards/StarNumManager.h"

class CardData;
class PropData;
class RuneData;
struct AwardKind;

// An award, as every screen shows it: money and how much of it, a card or a rune with its stars, items, a
// skin. A click tells all about it. Layouts take in "GUI/Common/AwardPrefab/CommonReward", or code makes one:
//
//   m_reward->Init(answer["Award"]);
//   CommonReward::CreatReward(&m_grid->object())->Init(award);
//
// Showing another award in the same icon leaves nothing of the one before.
class CommonReward : public Component {
 public:
  static CommonReward* CreatReward(Object* parent);

  void Init(const Json& record, bool needClick = true);
  void SetData(const Json& record, bool isShowEffect = false);  // with the shimmer of rare cards
  // A card as fights show it; with a new skill when there is one, and as a contract unless the condition is
  // -1.
  void SetCardOrContracts(int CardId, int Attack, int HP, const std::string& SkillNew, int ContractCondition);
  void SetKind(const AwardKind& kind);       // an amount of something, without its count
  void ShowCount(const std::string& count);  // empty for none
  void ClearDisplay();                       // an empty frame
  void OnClickCard();
  CALLS(CommonReward, OnClickCard)

  SETTING(int, skillFromLevel, 11);  // the new skill of a card is shown from this level on

  // What is shown.
  int awardtypes = 0;
  std::string cndSkill, skillNew;  // of a card: the skill of its contract, and its new one
  int level = 0;

  FIELD(Label, mLabNum);
  OPTIONAL_FIELD(Label, m_labName);  // for callers

  FIELD(Object, m_pobjprop, m_pobcardObj, btn);
  FIELD(CardSkinObject, m_pobskinObj);
  FIELD(Sprite, m_sprImg);
  FIELD(Texture, m_texImg, m_uiHeaderTex, m_titleTexImg);
  FIELD(StarNumManager, m_StarNumManager);
  FIELD(Widget, m_texChip);
  FIELD(Widget, m_uiHeaderSprite, mForm_Cont, mForm_Skillnew, mForm_ContSkill);  // one frame of them is shown
  FIELD(Object, m_skillObj);
  FIELD(Texture, m_skillIcon);
  FIELD(Label, m_skillNameLab);

 private:
  void ShowCountAbove(const Json& count, int least);
  void ShowItem(const std::string& id);
  void ShowHead(std::string picture, int stars);
  void ShowCard(const std::string& id, bool shimmers);
  void ShowSkills(const std::string& newSkill, const std::string* contract);
  void ShowSkin(const std::string& cardId, int skinId);
  void ShowTitle(const Json& title);

  const RuneData* m_runeData = nullptr;
  const CardData* m_cardData = nullptr;
  const PropData* m_propdata = nullptr;
  const SkinData* m_skinData = nullptr;
  std::string nameId_, descriptionId_;  // of an amount
};
