/*
 * Fills the rows that the friend windows share and runs the exchange of energy. A row keeps the
 * uid of the player it shows, and its clicks act on that uid. Both directions of energy use one
 * coroutine, steered by an EnergyWay.
 */
#include "features/social/friends/FriendRows.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/profile/Offers.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/text/Verbatim.h"

Friend social::FriendOf(std::string_view uid) {
  return UserData::Friends() ? UserData::Friends()->GetFriend(uid) : Friend();
}

// The profile must be loaded, as it is read without a check.
std::string social::CountOfFriends(int count) {
  return fmt::format("{}/{}", count, UserData::Info()->FriendCountMax());
}

void social::PlayerRow::Show(const Friend& player) {
  uid_ = player.UID();
  ImgLoader::Show(m_texHead,
                  Common::GetCardHeadPath(player.Avatar(), player.Sex().empty() ? "0" : player.Sex()));
  m_labName->text = player.Name();
  m_labLevel->text = std::to_string(player.Level());
  // Rank 0 stands for no rank.
  m_labRank->text = player.Rank() == 0 ? "-" : std::to_string(player.Rank());
  m_labWinRate->text = fmt::format("{}%", player.WinRate());
}

void friendPanelControl_blue::Init(const Friend& one) {
  Show(one);
  m_btnSend->interactable = one.EnergySend();
  m_btnTake->interactable = one.EnergySurplus();
}

void friendPanelControl_blue::Status(bool fightView) {
  m_fightPart->Show(fightView);
  m_energyPart->Show(!fightView);
}

void friendPanelControl_blue::OnClickFriend() {
  PlayerInfo::ShowOther(uid(), true);
}

Task<> friendPanelControl_blue::Exchange(social::EnergyWay way) {
  // Copied before the wait, because the row can be given to another friend meanwhile.
  const std::string id = uid();
  const auto book = [id, way] {
    if (Friend one = social::FriendOf(id)) (one.*way.setOpen)(false);
    // Taking adds 1, so 10 becomes 11; sending adds 0. The flag cleared above disables the
    // matching button at the next Init.
    UserData::Info()->SetEnergy(UserData::Info()->Energy() + way.gain);
  };
  if (!co_await Act(this, way.operation, {{"Fid", id}}, book)) co_return DebugLog::Log(way.failure);
  const Friend one = social::FriendOf(id);
  if (!one) co_return;
  // Redrawn only if the row still shows the same friend; the message appears either way.
  if (id == uid()) Init(one);
  AlphaBox::Tell(way.doneText, {Verbatim(one.Name())});
}
