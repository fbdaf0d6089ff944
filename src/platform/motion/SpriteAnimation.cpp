/*
 * Turns the game time since Play into a place in the list of picture names and hands that name to
 * the sprite on the same object.
 */
#include "platform/motion/SpriteAnimation.h"

#include <cmath>
#include <limits>

#include "platform/system/Time.h"
#include "platform/widgets/Sprite.h"

double SpriteAnimation::length() const {
  return loop ? std::numeric_limits<double>::infinity() : static_cast<double>(frames->size()) / rate;
}

void SpriteAnimation::Play() {
  playing_ = !frames->empty();
  at_ = 0;
  started_ = Time::Frame();
  if (playing_) ShowPicture(0);
}

void SpriteAnimation::Frame() {
  // The frame that called Play is not counted, so the first picture loses none of its time to it.
  if (!playing_ || started_ == Time::Frame()) return;
  at_ += Time::Delta();
  const double picture = at_ * rate + 1e-6;  // a frame that ends with a picture shows the next
  const auto count = static_cast<double>(frames->size());
  if (loop || picture < count) return ShowPicture(std::fmod(picture, count));
  ShowPicture(count - 1);
  playing_ = false;
  finished.Send();
}

void SpriteAnimation::ShowPicture(double at) {
  if (auto* sprite = object().Get<Sprite>()) sprite->sprite = (*frames)[static_cast<std::size_t>(at)];
}
