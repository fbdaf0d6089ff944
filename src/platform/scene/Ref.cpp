/*
 * Creates the shared record behind a tracked object on first demand; expiry marks it dead and
 * cancels the tasks linked there.
 */
#include "platform/scene/Ref.h"

#include "platform/scene/Task.h"

Tracked::Life* Tracked::life() const {
  if (!life_) {
    life_ = new Life;
    life_->refs = 1;  // its own
  }
  return life_;
}

void Tracked::Expire() {
  expired_ = true;
  Life* life = std::exchange(life_, nullptr);
  if (!life) return;
  life->alive = false;
  while (life->tasks) life->tasks->Cancel();
  if (--life->refs == 0) delete life;
}
