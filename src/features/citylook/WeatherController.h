#pragma once

#include "features/citylook/CityScene.h"
#include "features/citylook/NewMenuData.h"

// Dresses the city behind the hub in the theme that the player has chosen. Each theme is a layout of its name
// in GUI/MainInterface/City. Weathers come over the harbour and go; the two great scenes take its place. Rain
// is followed by a rainbow and the sun.
class WeatherController : public Component {
 public:
  void Started() override;
  void Frame() override;
  void RainyDuration();  // a turn of the weather begins
  CALLS(WeatherController, RainyDuration)

  FIELD(Object, obj_layer_city_bg, obj_layer_city_weather, obj_layer_city_effects);
  SETTING(double, m_rainyDuration, 100);  // seconds
  SETTING(double, m_rainbowDuration, 100);
  SETTING(double, m_sunyDuration, 100);

 private:
  void ChangeCityTheme();
  void ChangeState(WeatherType next);
  void StartRain();
  CityScene* Create(WeatherType theme, Object& layer);
  RainClouds* CreateRain();

  WeatherType _currentType = WeatherType::None;
  WeatherType currentState = WeatherType::None;  // the weather; None when the city began without one
  Ref<CityScene> scene_;
  Ref<RainClouds> rain_;  // until it begins to leave
  bool m_rainy = false;   // it has rained for a frame
};
