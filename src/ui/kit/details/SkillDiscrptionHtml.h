#pragma once

#include "ui/kit/text/HtmlLabel.h"

// Beside an HtmlLabel: a description of skills or keywords, as one of the places shows it that have any.
//
//   m_htmlSkill->BattleDescriptionInit(skill->GetFullDesc(season, 0, false));
//
// A click on a link goes to whoever lists OnLinkClicked above the label, with the link's text. Where nobody
// does, a popup explains what it leads to.
class SkillDiscrptionHtml : public Component {
 public:
  // In the layout's colour.
  void Init(std::string_view description) { ShowLarge(description); }
  void StarThemeInit(std::string_view description) { ShowLarge(description); }
  // White.
  void ExplorersInit(std::string_view description) { Show(description, kWhite); }
  void CooperationPowerInit(std::string_view description) { Show(description, kWhite); }
  void EndlessPalaceInit(std::string_view description) { Show(description, kWhite); }
  void LevelKeywordInit(std::string_view description, int status) {  // paler while its status is 0
    Show(description, {1, 1, 1, status == 0 ? 0.75f : 1});
  }
  void HolyKeywordInit(std::string_view description) { Show(description, kWhite); }
  void BattleDescriptionInit(std::string_view description) { Show(description, kWhite); }
  // Bluish.
  void CampResonanceInit(std::string_view description) {
    Show(description, {148 / 255.f, 179 / 255.f, 190 / 255.f, 1});
  }

  int Height() { return label().Height(); }
  void onLinkClicked(HtmlLinkText& link);
  CALLS(SkillDiscrptionHtml, onLinkClicked)

 private:
  static constexpr Color kWhite{1, 1, 1, 1};
  HtmlLabel& label() { return object().Need<HtmlLabel>(); }
  void Compile(std::string_view description, int size);
  void ShowLarge(std::string_view description);
  void Show(std::string_view description, Color color);
};
