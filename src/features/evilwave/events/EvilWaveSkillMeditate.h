#pragma once

#include "data/player/UserCardInfo.h"
#include "net/Form.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"

class SkillData;

// A skill with its icon, name and description.
class SkillDescribe : public Component {
 public:
  static std::string Description(const SkillData& skill, const UserCardInfo& card);
  void Init(const std::string& skillId, const UserCardInfo& card);
  CALLS(SkillDescribe)
  FIELD(Texture, m_texIcon);
  FIELD(Label, m_labName);
  FIELD(SkillDiscrptionHtml, m_html);
};

// After a meditation: the player keeps the new skill, or takes the old one back.
class EvilWaveSkillMeditate : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/EvilWaveSkillMeditate";
  void Init(Form undo, const UserCardInfo& card, const std::string& oldSkillId,
            const std::string& newSkillId);

  void OnLoad(Navigation& navigation) override {}
  Task<> OnClickCancel();
  void OnClickCardDetail();
  void LoadAnew();
  CALLS(EvilWaveSkillMeditate, OnClickCancel, OnClickCardDetail, LoadAnew)

  FIELD(Object, CardContent);
  FIELD(SkillDescribe, OldSkillDescribe, NewSkillDescribe);

 private:
  Form undo_;
  UserCardInfo m_card;
};

// A card has rested.
class RevertTipBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/RevertTipBox";
  void Init(const std::string& cardId);
  CALLS(RevertTipBox)
  FIELD(Texture, CardTex);
};
