/*
 * Picks the player's next destination from a map block's step type and, once an action is done,
 * from its status as well.
 */
#include "features/evilwave/map/Steps.h"

#include "features/evilwave/EvilWaveDataCenter.h"

namespace evilwave {

using Step = EvilWaveDataCenter::EvilWaveStepInfo::StepTypes;
using Status = EvilWaveDataCenter::EvilWaveSectionData::SectionStatus;

static Step StepOf(const Json& block) {
  return static_cast<Step>(block["stepInfo"]["StepType"].integer());
}

Next AfterEntering(const Json& block) {
  switch (StepOf(block)) {
    case Step::Dialogue:
    case Step::Revert:
    case Step::Meditate:
    case Step::Award:
      return Next::Dialogue;
    case Step::Recruit:
      return block["stepInfo"]["RecruitInfo"] ? Next::Recruit : Next::Nowhere;
    case Step::Combat:
      return Next::Combat;
  }
  return Next::Nowhere;
}

Next AfterAction(const Json& block) {
  // Recruit and combat blocks lead to the same place as on entry, whatever their status. For the
  // others, a Completed status gives Map and any other gives Dialogue.
  if (StepOf(block) == Step::Recruit || StepOf(block) == Step::Combat) return AfterEntering(block);
  return static_cast<Status>(block["status"].integer()) == Status::Completed ? Next::Map : Next::Dialogue;
}

}  // namespace evilwave
