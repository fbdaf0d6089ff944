#pragma once

#include "net/Asker.h"

// Lives as long as a request that changes something. Until it ends the server may change what the player has,
// and the client has yet to book it. So looks that an act has crossed are asked for again
// (data/player/Look.h).
class Deed {
 public:
  explicit Deed(Asker asker) : acts_(Acts(asker)) { underWay += acts_; }
  Deed(const Deed&) = delete;
  Deed& operator=(const Deed&) = delete;
  ~Deed() { underWay -= acts_, done += acts_; }
  static int underWay, done;  // `++done` says that something has changed by another road

  // An act waits while a look passes that others have crossed already: `co_await Until(...)` before it
  // begins.
  static bool MayBegin(Asker asker);
  static double lookPasses;  // until that real time

 private:
  static bool Acts(Asker asker) { return asker == Asker::Actor || asker == Asker::Debtor; }
  const bool acts_;
};
