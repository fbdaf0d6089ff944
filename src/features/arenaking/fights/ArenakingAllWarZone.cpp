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
  m_maxZone =
      static_cast<int>(std::clamp<std::int64_t>(answer["maxWarZoneId"].integer(), 0, arenaking::kTopZone));
  for (int zone = 1; zone <= m_maxZone; ++zone) object().CallBelow("openZone", zone);
  NetSGetRanks();
}

void ArenakingAllWarZone::Init(int zone) {
  m_warzone = zone;
  m_warZone->stringID = arenaking::ZoneName(zone);
  m_sprWarZone->sprite = arenaking::ZoneEmblem(zone);
}

int ArenakingAllWarZone::CentredZone() const {
  const Object* centred = m_centerObj->centred();
  const auto* icon = centred ? centred->Get<WarZoneIcon>() : nullptr;
  return icon ? *icon->m_warZoneID : 1;
}

void ArenakingAllWarZone::OnCenterFinished() {
  m_objSelectWarZone->stringID = arenaking::ZoneName(CentredZone());
}

void ArenakingAllWarZone::ToZoneRank(int zone) {
  if (zone <= m_maxZone) BackToRank(zone, false);
}

void ArenakingAllWarZone::CreateRank(int zone) {
  Init(zone);
  BackToRank(zone, true);
}

void ArenakingAllWarZone::BackToRank(int zone, bool own) {
  if (auto* ranking = dynamic_cast<ArenakingRank*>(UISystem::Backward(this))) ranking->Init(zone, own);
}

void ArenakingAllWarZone::OnWarZoneTxt() {
  m_objRuleTxt->Show(!m_objRuleTxt->shown());
}

void ArenakingAllWarZone::NetSMyWarZoneRank() {
  Fill("arenaking.php?do=MyWarZoneRank", {{"Amount", kBest}}, "Ranks");
}

void ArenakingAllWarZone::NetSGetRanks() {
  Fill("arenaking.php?do=MyWarZoneRank", {{"Amount", kBest}, {"ZoneId", m_warzone}, {"StartRank", 1}},
       "Ranks");
}

void ArenakingAllWarZone::NetSGetMyRanks() {
  Fill("arenaking.php?do=GetMyRank", {{"Amount", kBest}}, "Ranks");
}
