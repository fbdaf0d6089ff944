#include "features/campaign/world/OutCityUI.h"

#include "core/GameClient.h"
#include "features/campaign/world/MapSpecialPoint.h"
#include "platform/drawing/Screen.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr float kClipHeight = 646;
constexpr std::string_view kEditionOfWholeNames = "MIRVANE-IPHONE-CHS-INTL";

bool IsWhollyOnScreen(const Label& name) {
  const float centre = Screen::ToPixels(name.object().ToWorld({}).xy()).x;
  const float half = name.area().right * name.size().x * 0.58f * 0.5f + 15;
  return centre - half >= 0 && centre + half <= static_cast<float>(Screen::pixelWidth());
}

}  // namespace

void Mapview::init() {
  object().Show();
  for (MapSpecialPoint* point : object().AllBelow<MapSpecialPoint>()) point->InitState();
}

// One edition shows no name that the edge of the screen would cut.
void Mapview::LateFrame() {
  if (*GameClient::Instance().m_strGameName != kEditionOfWholeNames) return;
  for (Landmark* landmark : object().AllBelow<Landmark>()) {
    landmark->ShowName(!landmark->mapName->text->empty() && IsWhollyOnScreen(*landmark->mapName));
    landmark->mapName->SetAlpha(1);
  }
}

OutCityUI::Anchoring OutCityUI::AnchoringFor(float aspect) {
  if (aspect < UISystem::MIN_ASPECT) return {623, 3700};
  if (aspect > UISystem::MAX_ASPECT) return {476, 3460};
  return {623 - 147 * (aspect - 1), static_cast<int>(3700 - 240 * (aspect - 1))};
}

void OutCityUI::OnLoad(Navigation& navigation) {
  InItUIAnchor();
  WorldWindow::OnLoad(navigation);
}

void OutCityUI::InItUIAnchor() {
  const float aspect =
      static_cast<float>(Screen::pixelWidth()) / static_cast<float>(std::max(1, Screen::pixelHeight()));
  const auto [x, xizeX] = AnchoringFor(aspect);
  UIPanel& panel = mapScrollView->panel();
  panel.clipCentre = Vec2{-x, 0};
  panel.clipSize = Vec2{static_cast<float>(xizeX), kClipHeight};
  panel.object().SetPosition({x, mapView->object().position().y, mapView->object().position().z});

  // The clip is wider than the screen: the ends of the land are to stop at the screen's edges.
  // Screen::size() would not do: while this window loads, the view is still narrowed for the hub.
  const float seen = std::min(UISystem::AspectRatio(), UISystem::MAX_ASPECT) * UISystem::Height();
  const float unseen = (static_cast<float>(xizeX) - seen) / 2;
  const Rect land = mapView->land;
  mapScrollView->contentArea = Rect{land.left - unseen, land.bottom, land.right + unseen, land.top};
}
