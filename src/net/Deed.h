#pragma once

#include "net/Asker.h"

// Lives as long as a request. While the player acts, the server may change what he has, and the client has
// yet to book it. So looks that an act has crossed are asked for again (data/player/Look.h).
class Deed {
 public:
  explicit Deed(Asker asker) : acts_(asker == Asker::Actor) { underWay += acts_; }
  Deed(const Deed&) = delete;
  Deed& operator=(const Deed&) = delete;
  ~Deed() { underWay -= acts_, done += acts_; }
  static int underWay, done;  // `++done` says that something has changed by another road

 private:
  const bool acts_;
};
