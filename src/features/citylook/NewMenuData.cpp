/*
 * Stores the chosen theme in the device's preferences and the server's offers in the singleton.
 * The choice is read from the preferences at each call, so no second copy can go stale. GetData
 * passes an answer to OnGetData, which refills the offers section by section, and signing out
 * empties them.
 */
#include "features/citylook/NewMenuData.h"

#include "account/UserPassportData.h"
#include "core/Session.h"
#include "net/GameServer.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Field.h"
#include "platform/values/Numbers.h"

namespace {

// Server and display name are part of the key, so each pairing on a shared device has its own
// choice.
std::string ChoiceKey() {
  return UserPassportData::GameServerID() + UserPassportData::UserDisplayName() + "NewMenu_KanbanKey";
}

WeatherType ThemeOf(std::string_view number, WeatherType otherwise) {
  int theme = 0;
  return field::Parse(number, theme) ? static_cast<WeatherType>(theme) : otherwise;
}

// The list is reset, not emptied, so that "not told yet" stays distinct from "nothing offered".
const AtSignOut kForget([] {
  NewMenuData& offers = NewMenuData::Instance();
  offers.MainCitySettings.reset();
  offers.m_kanbanData = offers.m_blockJsonData = offers.m_kanbanUnlock = Json();
});

}  // namespace

WeatherType NewMenuData::MainCitySettingData::theme() const {
  return ThemeOf(ID, WeatherType::None);
}

WeatherType NewMenuData::m_mainInterfaceWeather() {
  return ThemeOf(Preferences::Text(ChoiceKey()), WeatherType::BackGround_1);
}

void NewMenuData::SetMainInterfaceWeather(WeatherType theme) {
  if (theme == m_mainInterfaceWeather()) return;
  Preferences::SetText(ChoiceKey(), std::to_string(static_cast<int>(theme)));
}

bool NewMenuData::HasChosen() {
  return !Preferences::Text(ChoiceKey()).empty();
}

Task<bool> NewMenuData::GetData(Asker asker) {
  const auto answer = co_await GameServer::Request("kanban.php?", {}, asker);
  if (answer) Instance().OnGetData(answer.Data());
  co_return answer.Success();
}

void NewMenuData::OnGetData(const Json& data) {
  m_kanbanData = data;
  // A section that the answer lacks keeps its earlier value. One that is there starts a fresh
  // list, so asking twice doesn't double the cities.
  if (const Json cities = data["zhucheng"]) {
    MainCitySettings.emplace();
    for (const auto& [id, city] : cities.members()) {
      MainCitySettings->push_back({std::string(id), city["Name"].text(), city["Url"].text(),
                                   Narrow(city["Status"].integer()), city["PropId"].text()});
    }
  }
  if (const Json pictures = data["kanbanPic"]) m_blockJsonData = pictures;
  if (const Json unlock = data["kanbanClear"]) m_kanbanUnlock = unlock;
}
