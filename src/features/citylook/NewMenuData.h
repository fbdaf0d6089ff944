#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Singleton.h"
#include "net/Asker.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

// The themes of the city. Their numbers are stored, and the game server names them by these numbers, too.
enum class WeatherType {
  None,
  Sunny,
  Night,
  Rainy,
  NewYear,
  BackGround_1,
  Seabed,
  Rainbow,
  Halloween,
  summer,
  MerryChristmas2025,
  HappyNewYear2025
};
constexpr std::string_view NamesOf(WeatherType) {
  return "None Sunny Night Rainy NewYear BackGround_1 Seabed Rainbow Halloween summer MerryChristmas2025 "
         "HappyNewYear2025";
}

// How the hub looks: the theme that each player has chosen on this device, and what the game server offers.
// What is offered ends with the sign-in; the pictures stay.
class NewMenuData : public Singleton<NewMenuData> {
 public:
  struct MainCitySettingData {
    std::string ID, Name, Url;  // its number, and the address of its preview
    int Status = 0;             // 1: the player may choose it
    std::string PropId;         // the item that unlocks it
    bool unlocked() const { return Status == 1; }
    WeatherType theme() const;  // None for an id that is no number
  };

  static Task<bool> GetData(Asker = {});  // asks what there is
  void OnGetData(const Json& data);

  // Of the player who is signed in.
  static WeatherType m_mainInterfaceWeather();
  static void SetMainInterfaceWeather(WeatherType theme);
  static bool HasChosen();  // a theme, ever

  std::optional<std::vector<MainCitySettingData>> MainCitySettings;  // nothing until the server has told
  Json m_kanbanData;                                                 // the server's last answer
  Json m_blockJsonData, m_kanbanUnlock;  // poster girls by id: the number of her picture, how to unlock her

 private:
  friend Singleton<NewMenuData>;
  NewMenuData() = default;
};
