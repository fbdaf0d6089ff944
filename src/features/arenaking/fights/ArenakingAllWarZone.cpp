/*
 * Asks which war zones are open, unlocks their icons on the wheel and then lists the best of the
 * current zone. Window and icons talk by messages: openZone goes down to the icons, and ToZoneRank
 * comes up from an unlocked one. Choosing a zone goes back to the ranking window and makes it load
 * that zone.
 */
#include "features/arenaking/fights/ArenakingAllWarZone.h"

#include "features/arenaking/Mode.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr int kBest = 10;

}  // namespace

void WarZoneIcon::Created() {
  m_emblem->sprite = arenaking::ZoneEmblem(*m_warZoneID);
  setLock(true);
}

void WarZoneIcon::setLock(bool lock) {
  m_isLock = lock;
  m_objLock = lock;
}

void WarZoneIcon::openZone(int zone) {
  if (zone == *m_warZoneID) setLock(false);
}

void WarZoneIcon::OnClick() {
  if (!m_isLock) object().CallAbove("ToZoneRank", *m_warZoneID, Object::Receiver::Needed);
}

void ArenakingAllWarZone::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_centerObj->onCentred = {this, &ArenakingAllWarZone::OnCenterFinished};
  NetSOpenZoneInfo();
}

Task<> ArenakingAllWarZone::NetSOpenZoneInfo() {
  const auto answer =
      co_await arenaking::AskOrGoBack(*this, "arenaking.php?do=OpenZoneInfo", {{"Amount", kBest}});
  // An answer of 3 unlocks zones 1, 2 and 3; one above kTopZone stops there, and 0 leaves the
  // wheel locked.
  m_maxZone =
      static_cast<int>(std::clamp<std::int64_t>(answer["maxWarZoneId"].integer(), 0, arenaking::kTopZone));
  for (int zone = 1; zone <= m_maxZone; ++zone) object().CallBelow("openZone", zone);
  NetSGetRanks();
}

void ArenakingAllWarZone::Init(int zone, int own) {
  ownZone_ = own;
  ShowZone(zone);
}

int ArenakingAllWarZone::CentredZone() const {
  const Object* centred = m_centerObj->centred();
  const auto* icon = centred ? centred->Get<WarZoneIcon>() : nullptr;
  // With no icon in the centre, zone 1 stands in.
  return icon ? *icon->m_warZoneID : 1;
}

void ArenakingAllWarZone::OnCenterFinished() {
  m_objSelectWarZone->stringID = arenaking::ZoneName(CentredZone());
}

void ArenakingAllWarZone::ToZoneRank(int zone) {
  // OnWarZoneRank passes the centred zone without looking at its lock, so the limit is checked
  // here too. Until the first answer m_maxZone is 0 and no zone passes.
  if (zone > m_maxZone) return;
  if (auto* ranking = dynamic_cast<ArenakingRank*>(UISystem::Backward(this))) ranking->Init(zone, false);
}

void ArenakingAllWarZone::OnWarZoneTxt() {
  m_objRuleTxt->Show(!m_objRuleTxt->shown());
  // While the text is shown, closesPanel leads back here, and that call hides it and empties the
  // callback.
  closesPanel = m_objRuleTxt->shown() ? Callback<>(this, &ArenakingAllWarZone::OnWarZoneTxt) : Callback<>();
}

void ArenakingAllWarZone::NetSMyWarZoneRank() {
  Rank(ownZone_, "arenaking.php?do=MyWarZoneRank", {{"Amount", kBest}});
}

void ArenakingAllWarZone::NetSGetRanks() {
  Rank(m_iwarzone, "arenaking.php?do=MyWarZoneRank",
       {{"Amount", kBest}, {"ZoneId", m_iwarzone}, {"StartRank", 1}});
}

void ArenakingAllWarZone::NetSGetMyRanks() {
  Rank(ownZone_, "arenaking.php?do=GetMyRank", {{"Amount", kBest}});
}
