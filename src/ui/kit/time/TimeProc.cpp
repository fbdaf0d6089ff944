/*
 * Picks the realm's zone by the client's locale, and the device's own for other locales.
 */
#include "ui/kit/time/TimeProc.h"

#include "core/GameClient.h"

TimeProc::TimeZone TimeProc::TimeZoneFromLocale() {
  const std::string& locale = *GameClient::Instance().m_strLocale;
  if (locale == "ZH_CN") return 8 * 60;
  if (locale == "EN") return -8 * 60;
  return {};
}
