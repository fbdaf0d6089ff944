/*
 * Declares the legion page and the box that edits its slogan. The page takes its full content from
 * Init and redraws the standing in Enabled, while ChangeSlogan and ChangeEmblem let a box update
 * one part of it without a reload.
 */
#pragma once

#include "features/legion/LegionParts.h"
#include "ui/kit/text/StringIDLabel.h"

// The player's legion and the player's standing in it, with what that duty allows.
class MyLegionInterface : public LegionPart {
 public:
  void Init();
  void ChangeSlogan(const std::string& slogan) { m_slogan->text = slogan; }
  void ChangeEmblem(int number) { m_header->emblem->ShowPicture(std::to_string(number)); }
  void Enabled() override { ShowStanding(); }  // honour is spent on another page

  Task<> OnClickExitLegion();
  Task<> OnClickRevalue();
  Task<> OnClickResign();
  void OnClickChangeSlogan();
  void OnClickChangeBadge();
  void OnClickUpgradeBadge();
  CALLS(MyLegionInterface, OnClickExitLegion, OnClickRevalue, OnClickResign, OnClickChangeSlogan,
        OnClickChangeBadge, OnClickUpgradeBadge)

  FIELD(LegionHeader, m_header);
  FIELD(Label, m_slogan, m_nickName, m_level, m_honour, m_contribution);
  FIELD(StringIDLabel, m_duty);
  FIELD(Texture, m_head);
  FIELD(Object, m_changeSlogan, m_changeEmblem, m_rise, m_resign);

 private:
  void ShowStanding();
};

// Starts from the slogan that the page passes to Init. OnClickSure hands an accepted one back
// through ChangeSlogan before it closes the box.
class ChangeSloganInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/ChangeSlogan";
  void Init(const std::string& slogan) { m_input->text = slogan; }
  Task<> OnClickSure();
  CALLS(ChangeSloganInterface, OnClickSure)

  FIELD(TextInput, m_input);
};
