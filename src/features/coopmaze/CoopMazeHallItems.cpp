/*
 * Fills the rows for rooms and members, and passes their clicks up to the hall window above them.
 * The rows keep only the number or uid of what they show; the hall changes its lists and has the
 * rows filled again.
 */
#include "features/coopmaze/CoopMazeHallItems.h"

#include "features/coopmaze/CoopMazeHall.h"
#include "platform/look/Look.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

using namespace CoopMazeProtocol;

void CoopMazeHallPartyItem::Init(const RoomInfo& info, bool selected) {
  id = info.roomId;
  Name->text = info.nick;
  // A legion number of 0 means no legion, and then the name that came along is not shown.
  Legion->text = info.legionId == 0 ? "" : info.legionName;
  Label_Number->text = fmt::format("{}/{}", info.members, kRoomSize);
  Label_Conditon->stringID =
      info.condition == SameLegion ? "ui_coopmaze_conditionSameLegion" : "ui_coopmaze_conditionNone";
  Highlight->Show(selected);
}

void CoopMazeHallPartyItem::OnClickRow() {
  object().GetAbove<CoopMazeHall>()->OnSelectParty(id);
}

void CoopMazeHallMemberItem::Init(const MemberInfo& info, bool isMyself, bool selected) {
  uid = info.uid;
  const bool ready = info.status == Ready;
  Name->text = info.nick;
  Label_Level->text = fmt::format("Lv.{}", info.looks.level);
  ImgLoader::Show(Head,
                  Common::GetCardHeadPath(fmt::to_string(info.looks.avatar), fmt::to_string(info.looks.sex)));
  Highlight->Show(selected);
  Icon_Master->Show(info.isMaster());
  // Only the player's own row has the button, and the master has none, since his start of the run
  // does not wait for a ready mark of his own.
  ButtonPrepare->object().Show(isMyself && !info.isMaster());
  // The button names what a press will do, while Status below names what is so now: for a ready
  // member they differ.
  labelPrepare->stringID = ready ? "ui_coopmaze_unprepared" : "ui_coopmaze_prepared";
  if (info.isMaster()) {
    Status->stringID = "ui_coopmaze_captain";
    Status->label().color = Color{0.9019608f, 0.7058824f, 0.039215688f, 1};
  } else {
    Status->stringID = ready ? "ui_coopmaze_prepared" : "ui_coopmaze_prepairing";
    Status->label().color = ready ? Look::kGood : Look::kBad;
  }
}

void CoopMazeHallMemberItem::OnClickRow() {
  object().GetAbove<CoopMazeHall>()->OnSelectMember(uid);
}

void CoopMazeHallMemberItem::OnClickReady() {
  object().GetAbove<CoopMazeHall>()->OnClickPrepare();
}
