/*
 * Keeps the scenery in step with the stored choice, which Frame compares with _currentType. A
 * changed choice goes through ChangeCityTheme, which swaps the layers, then ChangeState, which
 * replaces the weather, then StartRain, which sets the timers. The timers call ChangeState alone,
 * so currentState can move on to the rainbow while _currentType stays Rainy.
 */
#include "features/citylook/WeatherController.h"

#include "core/EnumExtensions.h"
#include "core/ResourceSystem.h"

namespace {

constexpr std::string_view kTurn = "turn of the weather";

bool IsGreatScene(WeatherType theme) {
  return theme == WeatherType::MerryChristmas2025 || theme == WeatherType::HappyNewYear2025;
}
// Relies on the order of the enum: 1 to 9 are weathers, 10 and 11 great scenes. A theme added
// behind them would be neither.
bool IsWeather(WeatherType theme) {
  return theme > WeatherType::None && theme < WeatherType::MerryChristmas2025;
}

}  // namespace

void WeatherController::Started() {
  // Nothing waits for the answer: the choice below comes from the preferences.
  NewMenuData::GetData();
  _currentType = NewMenuData::m_mainInterfaceWeather();
  ChangeCityTheme();
  if (!IsWeather(_currentType)) return;
  currentState = _currentType;
  scene_ = Create(currentState, *obj_layer_city_weather);
  m_rainy = currentState == WeatherType::Rainy;
  if (m_rainy) rain_ = CreateRain();
  StartRain();
}

void WeatherController::Frame() {
  const WeatherType chosen = NewMenuData::m_mainInterfaceWeather();
  if (chosen != _currentType) {
    _currentType = chosen;
    ChangeCityTheme();
    ChangeState(chosen);
    StartRain();
    if (chosen == WeatherType::NewYear || chosen == WeatherType::BackGround_1) {  // the old sky goes at once
      for (Object* scene : obj_layer_city_weather->children()) {
        if (!scene_ || scene != &scene_->object()) scene->DestroyNow();
      }
    }
  }
  if (currentState == WeatherType::Rainy) m_rainy = true;
  obj_layer_city_bg->Show(!IsGreatScene(_currentType) && !(scene_ && scene_->hidesAll()));
}

void WeatherController::ChangeCityTheme() {
  const bool great = IsGreatScene(_currentType);
  obj_layer_city_weather->Show(!great);
  obj_layer_city_effects->DestroyChildren();
  if (great) Create(_currentType, *obj_layer_city_effects);
}

void WeatherController::ChangeState(WeatherType next) {
  // A great scene leaves currentState alone and only hides the layer. Going from Sunny to a great
  // scene and back to Sunny therefore ends here, with the old sky shown again.
  if (!IsWeather(next) || next == currentState) return;
  currentState = next;
  m_rainy = false;
  CityScene* scene = Create(next, *obj_layer_city_weather);
  if (!scene) return;
  scene->Enter();
  for (CityScene* old : obj_layer_city_weather->AllBelow<CityScene>()) {
    if (old != scene) old->LeaveFor(*scene);
  }
  scene_ = scene;
  if (rain_) next == WeatherType::Halloween ? rain_->object().DestroyNow() : rain_->Leave();
  rain_ = next == WeatherType::Rainy ? CreateRain() : nullptr;
  if (rain_) rain_->Come();
}

void WeatherController::StartRain() {
  // Changes that are still pending must go too, or a rainbow already scheduled would replace a
  // newly chosen theme.
  Cancel("RainyDuration");
  Cancel(kTurn);
  if (_currentType != WeatherType::Rainy) return;
  Every(0, m_rainyDuration + m_rainbowDuration + m_sunyDuration, "RainyDuration");
}

// The rain that ends a turn has just begun when the next one is due, which is therefore left out.
void WeatherController::RainyDuration() {
  if (!m_rainy) return;
  const auto change = [this](double seconds, WeatherType next) {
    After(seconds, [this, next] { ChangeState(next); }, kTurn);
  };
  // With the default 100 seconds each, a turn begun at 0 brings the rainbow at 100, the sun at 200
  // and rain at 300. The call due at 300 finds m_rainy false, so the next turn starts at 600.
  change(m_rainyDuration, WeatherType::Rainbow);
  change(m_rainyDuration + m_rainbowDuration, WeatherType::Sunny);
  change(m_rainyDuration + m_rainbowDuration + m_sunyDuration, WeatherType::Rainy);
}

CityScene* WeatherController::Create(WeatherType theme, Object& layer) {
  const std::string path = "GUI/MainInterface/City/" + EnumExtensions::String(theme);
  const auto layout = ResourceSystem::Load<Layout>(path);
  return layout ? layout->Create(&layer).Get<CityScene>() : nullptr;
}

RainClouds* WeatherController::CreateRain() {
  const auto layout = ResourceSystem::Load<Layout>("GUI/MainInterface/City/Rain");
  return layout ? layout->Create(&*obj_layer_city_weather).Get<RainClouds>() : nullptr;
}
