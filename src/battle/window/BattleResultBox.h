#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/StringIDLabel.h"

// Tells how a battle has ended and what it has brought. Whoever opens it chooses one of its panels of awards
// and fills that. It reports 1, or 0 for the back key.
//
// After a defeat it may have a second page, with a tip and a button that leads to where the tip points.
class BattleResultBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Battle/ResultBox/BattleResultBoxPrefab";

  void Init(bool win) { ShowAwards(*m_objAwards1, win); }   // coins and experience
  void Init2(bool win) { ShowAwards(*m_objAwards2, win); }  // and points, perhaps a time to wait
  void Init3(bool win) { ShowAwards(*m_objAwards3, win); }  // and anger, perhaps trial stones
  void Init4(bool win) { ShowAwards(*m_objAwards4, win); }  // and the trials' currency, perhaps a material
  void Init5(bool win) { ShowAwards(*m_objAwards5, win); }  // nothing
  void Init6(bool win) { ShowAwards(*m_objAwards6, win); }  // points alone

  // Coins and experience that were not won are listed only after a defeat that has brought nothing.
  void SetCoins(int coins);
  void SetExp(int exp);
  void SetPveBP(std::string_view points);
  void SetPoint(std::string_view points) { m_pobjPoint_X->text = points; }
  void SetPoints(std::string_view points) { m_labelPoints->text = points; }
  void SetT(int seconds);
  void SetAnger(std::string_view anger) { m_pobjAnger->text = anger; }
  void SetSlzs(bool shown);  // trial stones
  void SetSlzsNum(std::string_view stones) { m_pobjSlzs->text = stones; }
  void SetSlzz(std::string_view coins) { m_pobjSlzz->text = coins; }  // trial coins
  void SetRyzz(std::string_view glory) { m_pobjRyzz->text = glory; }  // proofs of glory
  void SetMaterial(bool shown);
  void SetMaterialIcon(std::string_view propId);
  void SetMaterialNum(std::string_view count) { m_pobjMaterial->text = count; }

  // The line below the awards.
  static constexpr std::string_view kAnyHint = "0";
  void SetHint(std::string_view hintId);
  void SetHintPve(std::string_view hintId, bool isPve);
  void SetCondition(const std::string& condition, bool finished);  // of a stage's star
  void SetHornor(int honour);
  void SetThiefScore(int score);

  bool hasFailTips = false;
  std::string UIid;        // where the tip leads
  Callback<> closeBattle;  // before it does

  void OnLoad(Navigation& navigation) override;
  void OnSureButton();
  void OnNexyTimeButton();
  void OnToTryButton();
  CALLS(BattleResultBox, OnSureButton, OnNexyTimeButton, OnToTryButton)

  FIELD(Object, m_pobjWinMark, m_pobjLoseMark, effectImage, finishedIcon);
  FIELD(Object, m_objAwards1, m_objAwards2, m_objAwards3, m_objAwards4, m_objAwards5, m_objAwards6);
  FIELD(Object, m_plate);  // behind all awards
  FIELD(Label, m_pobjLabelCoins, m_pobjLabelCoins2, m_pobjLabelCoin3, m_pobjLabelCoin4);
  FIELD(Label, m_pobjLabelExp, m_pobjLabelExp2, m_pobjLabelExp3, m_pobjLabelExp4);
  FIELD(Label, m_labelBP, m_labelPoints, m_pobjPoint_X, m_pobjAnger);
  FIELD(Object, m_objBP, m_objt);  // the expedition's points and the time, with their pictures
  FIELD(Label, m_labelTimeTxt);
  FIELD(Object, SlzzIcon, RyzzIcon, m_textureSlzsIcon, m_objMaterial);
  FIELD(Texture, m_textureMaterialIcon);
  FIELD(Label, m_pobjSlzz, m_pobjRyzz, m_pobjSlzs, m_pobjSlzs_X, m_pobjMaterial, m_pobjMaterial_X);
  FIELD(StringIDLabel, m_pobjLabelHint, m_pobjThiefScore);

  FIELD(Object, m_pobjPanel, m_pobjFrame);  // the first page
  FIELD(Object, m_pobjFailTips);            // the second
  FIELD(Texture, texturetips);
  FIELD(Label, bannertips);

 private:
  void ShowAwards(const Object& chosen, bool win);
  void ListAwards();  // the hint takes their place when there are none
  void ShowLine(std::string_view text);
};
