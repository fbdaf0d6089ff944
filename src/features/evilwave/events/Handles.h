#pragma once

#include <memory>

#include "net/Form.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

class EvilWaveSelectEvent;

// A choice of a scene that needs more than a plain action: to meditate, to let a tired card rest, or to go on
// to the next map. The scene's window keeps its handle until the next choice.
class EvilWaveEventHandleBase : public Tracked {
 public:
  static constexpr std::string_view step_meditate = "meditate", step_revert = "revert",
                                    step_nextMap = "NextMap";
  static std::unique_ptr<EvilWaveEventHandleBase> GetEventHandle(std::string_view nextStep);  // null: plain

  void DoHandle(EvilWaveSelectEvent& sendlayer, Form choice, Json sectionData);

 protected:
  virtual void Begin() = 0;
  EvilWaveSelectEvent* m_sendlayer = nullptr;
  Form m_choice;  // names the step and the choice to the server
  Json m_sectionData;
};
