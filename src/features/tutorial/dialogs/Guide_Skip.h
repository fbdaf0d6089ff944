#pragma once

#include "platform/scene/Object.h"

// The button that ends a guide for good. It stays off the screen until it is told which guide is speaking.
class Guide_Skip : public Component {
 public:
  void Created() override;
  void OnSkip_Guide_id(const std::string& id);
  void Btn_Skip();
  CALLS(Guide_Skip, OnSkip_Guide_id, Btn_Skip)

 private:
  void SkipGuide_Message() const;
  void MoveTo(float x);
  std::string _curGuide_id = "0";  // none is known: the first one that is not done
};
