// What other features ask of the city's look.

#include "features/citylook/NewMenuData.h"
#include "features/hub/Offers.h"

int seams::HubTheme() {
  return static_cast<int>(NewMenuData::m_mainInterfaceWeather());
}
