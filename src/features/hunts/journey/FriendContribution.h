#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/DynamisObj.h"

class FriendItem : public Component {
 public:
  void Init(const Json& entry);
  void OnClickPoint() { collect.Send(friendId_); }
  CALLS(FriendItem, OnClickPoint)

  EVENT(collect);  // with the friend's uid
  FIELD(Label, m_labName, m_labLevel, m_labContributed, m_labTotal);
  FIELD(Texture, m_texHead);

 private:
  std::string friendId_;
};

// The journey points that friends have earned for the player, to be collected one by one or all in a row.
class FriendContribution : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/FriendContribution";
  void OnLoad(Navigation& navigation) override;

  Task<> Collect(std::string friendUid);
  Task<> OnClickGetAll();
  void LoadAnew() { Refresh(); }
  CALLS(FriendContribution, Collect, OnClickGetAll, LoadAnew)
  FIELD(DynamisObj, m_list);
  FIELD(Label, m_labFriends);
  FIELD(Button, m_btnAll);

 private:
  Task<> Refresh();
  Task<> ShowCollected(std::int64_t points, std::vector<std::string> targets);

  Json m_JsData;
};
