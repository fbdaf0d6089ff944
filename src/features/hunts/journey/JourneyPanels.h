#pragma once

#include "features/hunts/HuntRules.h"
#include "features/hunts/HuntViews.h"
#include "platform/widgets/Arrange.h"

// A card that counts for more during this journey.
class JourneyCard : public Component {
 public:
  bool Init(const std::string& id);  // false, and hidden, for one that the table lacks
  Task<> OnClickTex();
  CALLS(JourneyCard, OnClickTex)
  FIELD(Label, m_labHint);
  FIELD(Texture, m_texHead);

 private:
  std::string cardid;
};

// The journey's rules, with its cards.
class JourneyRule : public HuntPanel {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneyRule";
  Task<> Init();  // asks for the cards
  void CreateItem(const Json& told);
  void OnClickClose() override;
  CALLS(JourneyRule)
  FIELD(Grid, m_gridCards);
  FIELD(Template, m_cell);
};

// Claims the points for a boss that has fallen, and tells what they were for.
class JourneykillPoint : public HuntPanel {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneykillPoint";
  Task<> Init(std::string bossId);
  void OnClickClose() override { Leave(); }
  CALLS(JourneykillPoint)
  FIELD(Label, m_labTitle, m_labTotal);
  FIELDS(StringIDLabel, m_captions);
  FIELDS(Label, m_values);

 private:
  Task<> Leave();
  hunts::Bonuses reached_;
};

// What so many points bring. The server hands it over by itself.
class JourneyPointAward : public HuntPanel {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneyPointAward";
  Task<> Init();
  void OnClickClose() override;
  CALLS(JourneyPointAward)
  FIELD(Grid, m_gridTargets);
  FIELD(Template, m_row);
};
