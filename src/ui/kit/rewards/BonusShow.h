#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <deque>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Callback.h"
#include "ui/kit/rewards/Slider_MsgBox.h"

// Tells the player what was won, one box after another:
//
//   BonusShow::AddBonus("Card_123");
//   BonusShow::AddBonus("Coins_500");
//   BonusShow::Show({this, &Stage::OnBonusesShown});
//
// A bonus is a kind, with an underscore before each of its values; the source lists them.
class BonusShow {
 public:
  static void AddBonus(std::string bonus);  // the player has it at once, so nobody else books it
  // Those amounts that a reward names, as in {"Coins": 500}.
  static void AddAmounts(const auto& reward, std::initializer_list<std::string_view> currencies) {
    for (std::string_view currency : currencies) {
      const std::int64_t amount = reward[currency].integer();
      if (amount > 0) AddBonus(fmt::format("{}_{}", currency, amount));
    }
  }
  static void Announce(std::string bonus);  // is only told: it will be the player's later
  static int GetCount() { return static_cast<int>(m_queueBonus.size()); }
  // The callback always gets 1, when the last of them has gone, or at once when there are none.
  static void Show(Callback<int> callback = {});
  static void Clear();  // what waits is never told

  static inline bool isShowing = false;
  static inline std::vector<Callback<>> onShowFinished;  // each is called once

  // The boxes that have not been closed yet, the one on the screen first. Whoever is in a hurry calls its
  // OnClick.
  static inline std::deque<Ref<Slider_MsgBox>> m_queueMsg;

 private:
  static void Finish(const Callback<int>& callback);
  static inline std::deque<std::string> m_queueBonus;
};
