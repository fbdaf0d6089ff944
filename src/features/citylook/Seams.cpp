// What lower rooms ask of the city's pictures.

#include "battle/window/Seams.h"

#include "features/citylook/NewMenuData.h"

// Null means that no picture of this name is kept.
std::shared_ptr<const Picture> seams::KnownPicture(std::string_view name) {
  const auto& known = NewMenuData::Instance().m_objTextureWeather;
  const auto found = known.find(name);
  return found == known.end() ? nullptr : found->second;
}

// Takes over the caller's share of the picture and hands it on under this name.
void seams::KeepPicture(std::string_view name, std::shared_ptr<const Picture> picture) {
  NewMenuData::Instance().AddTexture(name, std::move(picture));
}
