#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/rewards/CommonReward.h"

// What the player has received, after every claim:
//
//   auto box = co_await UISystem::OpenBox<SeasonReceiveAward>();
//   box->Init(answer["Awards"]);
class SeasonReceiveAward : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/SeasonReceiveAward";

  void Init(const Json& awards);     // and asks for what of the player's has them
  void Preview(const Json& awards);  // of what could be won
  void OnCallBack(::Callback<int> callback) { Callback = std::move(callback); }
  void CloseSelf();

  // For previews.
  void SetTitle(const std::string& title) { m_title->text = title; }
  void SetConfirmButtonVisible(bool visible) { btn_confirm->Show(visible); }
  void SetTipsVisible(bool visible) { obj_choice_tip->Show(visible); }
  CALLS(SeasonReceiveAward, CloseSelf)

  ::Callback<int> Callback;  // gets 1 before the box closes by one of its buttons
  FIELD(Template, m_pobjSeasonReceiveAwardItem);
  FIELD(Grid, m_gridItem);
  FIELD(Label, m_title);
  FIELD(Object, m_Cancel, btn_confirm, obj_choice_tip);
};

// One award of them.
class SeasonReceiveAwardItem : public Component {
 public:
  void Init(const Json& record);
  CALLS(SeasonReceiveAwardItem)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labName, m_labCount);
  FIELD(Object, m_objTime);
  FIELD(Label, m_time);  // until when an item can be used

 private:
  void ShowTime(const std::string& item);
};
