#pragma once

#include <memory>

#include "sample/battle/Battles.h"
#include "sample/battle/Referee.h"

namespace sample {

// A battle that the server keeps. Of one that has ended little remains: a replay is refereed anew, with the
// same seed and choices.
class Bout {
 public:
  static Bout& Begin(Game& game, Battle battle);
  static Bout& Find(Game& game, const std::string& id);  // a Refusal when there is none

  Bout(Game& game, Battle battle, unsigned number);

  std::string id() const { return std::to_string(number_); }
  const Battle& battle() const { return battle_; }
  Referee& referee();  // a Refusal after the end

  void Play(const std::vector<std::string>& picks, bool allReady);
  Json Answer();
  Verdict End();
  void Keep(const Json& extData) { extData_ = extData.clone(); }
  Json Replay() const;

 private:
  struct Turn {
    std::vector<std::string> picks;
    bool allReady;
  };

  Json WithExtData(Json answer) const;

  Game& game_;
  Battle battle_;
  unsigned number_;
  std::unique_ptr<Referee> referee_;
  std::map<int, Turn> turns_;  // by round; in the others all that was ready has entered
  int rounds_ = 0, win_ = 0;
  Json extData_;
};

}  // namespace sample
