#pragma once

#include <string>

#include "core/Session.h"
#include "features/events/activities/ActivityType.h"
#include "net/GameServer.h"

// What the server has told of its events, as the activity window and the hub's red mark read it.
class UserActivity : public PerPlayer<UserActivity> {
 public:
  using Answer = Task<GameServer::Response>;

  Task<> init(bool isCreate);  // opens the activity window, or else looks for news for the hub
  Task<bool> OnReflash();

  // The booking of every exchange and claim. They give and take cards, and so change what other events allow.
  static void OnExchanged();
  Task<bool> news;  // the fetch of those lists that bear red marks; it ends in "ShowNote"

  // The lists of the exchange-reward tab.
  Answer GetCollectCards();
  Answer GetSkillExchange();
  Answer GetExchangeContract();
  Answer GetCardExchange();
  Answer GetThief();

  bool hasNote() const;    // a card is collected, a skill can be exchanged, or:
  bool levelNote() const;  // a level's award waits
  bool payNote() const;

  Json m_accumulativePen, m_updateLog, m_sinlePen, m_continuity, m_payWelfare, m_levelWelfare, m_quota;
  Json m_collectCards, m_exchangeSkill;  // whole answers
  Json m_thief;
  bool GuideCreate = false;  // from now on the window opens on the exchange-reward tab

  struct ExchangeSkillData {
    std::string activityId;
    events::ActivityType type = events::ActivityType::None;
    Json data;
  };
  ExchangeSkillData m_exchangeSkillData;  // of the last skill that was exchanged

 private:
  bool Keep(const GameServer::Response& answer);
  Task<bool> FetchNews();
};
