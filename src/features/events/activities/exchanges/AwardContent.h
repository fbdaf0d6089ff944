#pragma once

#include <map>

#include "features/events/activities/cells/TitleButtons.h"
#include "features/events/activities/exchanges/CardExchangeSet.h"
#include "features/events/activities/exchanges/OfferPages.h"
#include "features/events/activities/tiers/TierPages.h"

// The exchange-reward tab: a heading for each kind of event with its events below it, and the page of the
// selected one. The lists come one after another. Answers to a list or a selection that has been replaced
// meanwhile are dropped.
class AwardContent : public Component {
 public:
  using ActivityType = events::ActivityType;

  void OnRewardInit();  // lists all events anew, and selects the first that comes
  Task<> ReflashBtn();  // lists all events anew, and keeps the selection
  void RefalshInterface() { ChangeSelect(m_Select.m_strActivityId, m_Select.m_typeActivity); }
  void ReflashExchangeInterface();  // selects the event of the last skill exchange, while it lasts
  ActivityType GetCurActivity() const { return m_Select.m_typeActivity; }

  Task<> OnClickExchange();  // of a card collection
  void ShowNote();           // the lists with red marks have come anew
  void Frame() override;
  CALLS(AwardContent, OnClickExchange, ShowNote, ReflashBtn, ReflashExchangeInterface)

  FIELD(Grid, m_grid);
  FIELD(Template, BigBtnTitle, RewardBtnPrefab);
  FIELD(Object, m_pages);
  FIELD(CardCollectionSet, RewardContent);
  FIELD(SkillExchangeSet, SkillReward);
  FIELD(ContractExchangeSet, ContractExchange);
  FIELD(CardExchangeSet, CardExchangeReward);
  FIELD(ThiefContent, ThiefReward);
  FIELD(LevelRewardInterface, LevelReward);

 private:
  struct Group {
    Ref<BigTitleBtnSet> title;
    std::vector<events::ExchangeEvent> events;
    std::vector<Ref<SmallTitleBtnSet>> buttons;
    bool isRotate = true;  // its events are shown
  };
  struct SelectItem {
    std::string m_strActivityId;
    ActivityType m_typeActivity = ActivityType::None;
  };

  Task<> BuildList();
  void Build(ActivityType type, std::string_view titleId, std::vector<events::ExchangeEvent> list);
  void OnTitle(ActivityType type);
  void ChangeSelect(std::string activityId, ActivityType type);  // without an id: its heading
  void ShowButtons();
  Task<> GetSelectInfo();
  void ShowOnly(const Component* page);
  const events::ExchangeEvent* SelectedCollection();

  std::map<ActivityType, Group> m_Btns;
  SelectItem m_Select;
  int list_ = 0, selection_ = 0;  // count how often each was asked for
};
