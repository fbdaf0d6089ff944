#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"
#include "ui/kit/text/StringIDLabel.h"

// The popup that explains what a link leads to: "card:12", "skill:103" or "keyword:lantern". A link in it
// opens the next one in its place.
class CardRuneDetailsBox : public UIMessageBox {
 public:
  static Task<> Open(std::string linkText);  // the only one: it closes the one before

  void Init(std::string_view linkText);
  void OnClick() { Cancel(); }
  CALLS(CardRuneDetailsBox, OnClick)

  FIELD(Label, label_title);
  FIELD(SkillDiscrptionHtml, html_desc);
  FIELD(Sprite, m_popup);                                 // as high as the text needs
  FIELD(Object, m_content);                               // hangs from its upper edge
  OPTIONAL_FIELD(StringIDLabel, label_star, label_race);  // of cards
  OPTIONAL_FIELD(Label, label_atk, label_hp, label_cost, label_wait);

 private:
  void InitSkill(const std::string& id);
  void InitKeyword(const std::string& key);
  void InitCard(const std::string& id);
  void Describe(std::string_view description);
};
