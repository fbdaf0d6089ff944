#pragma once

#include <cstdint>

#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/widgets/Mark.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// A goal whose awards can be claimed once it is reached. "GUI/Common/ClaimRow" is its usual look, 760 by 108;
// a row that looks otherwise takes only "GUI/Common/ClaimButton", 158 by 56.
//
//   <template field="m_row" class="ClaimRow" claim="Claim"><object use="GUI/Common/ClaimRow"/></template>
//
//   row.m_labTitle->text = task["Name"].text();
//   row.ShowProgress(task["Have"].integer(), task["Need"].integer());
//   row.ShowAwards(task["Awards"]);
//   row.ShowState(ClaimRow::StateOf(reached, claimed), task["Id"].text());  // the window's Claim(id) Asks
class ClaimRow : public Component {
 public:
  enum class State { Waiting, Ready, Claimed };
  static State StateOf(bool reached, bool claimed) {
    return claimed ? State::Claimed : reached ? State::Ready : State::Waiting;
  }

  void ShowState(State state, Arg key);                     // which `claim` and `go` will send
  void ShowProgress(std::int64_t have, std::int64_t need);  // none when nothing is needed
  void ShowAwards(const Json& awards, const AwardForm& form = {});
  State state() const { return state_; }

  void OnClickClaim();
  void OnClickGo() { go.Send(key_); }
  CALLS(ClaimRow, OnClickClaim, OnClickGo)

  EVENT(claim);
  EVENT(go);  // a row that has it offers the way to its goal while it waits
  MARK(m_objWaiting, m_objGo, m_objReady, m_objClaimed, m_objProgress);
  OPTIONAL_FIELD(Label, m_labTitle, m_labProgress);
  OPTIONAL_FIELD(SlicedProgressBar, m_barProgress);
  OPTIONAL_FIELD(Grid, m_gridAwards);
  OPTIONAL_FIELD(Template, m_awardCell);

 private:
  State state_ = State::Waiting;
  Arg key_;
};
