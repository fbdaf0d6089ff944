#pragma once

#include "platform/scene/Object.h"

// Part of a view that screens switch on and off like a flag:
//
//   MARK(check, locked);                     in the class
//   <sprite field="locked" sprite="lock"/>   in its layout, which may do without
//   card->locked = user.Lock();              wherever it is shown
#define MARK(...) Mark FIELD_1(__VA_ARGS__)

class Mark final : public FieldBase {
 public:
  using FieldBase::FieldBase;
  Mark& operator=(bool show) {
    if (part_) part_->Show(show);
    return *this;
  }
  operator bool() const { return part_ && part_->shown(); }
  Object* part() const { return part_; }

  bool Bind(Object& element) override {
    if (part_) return false;
    part_ = &element;
    return true;
  }
  bool holdsElement() const override { return true; }

 private:
  Ref<Object> part_;
};
