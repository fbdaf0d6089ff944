/*
 * Writes what was won into the labels and pictures of one page of a bonus box. The parts are
 * optional, so Write and Show skip one that the layout lacks. The setters for amounts differ in
 * their label and in the prefix before the number. Of the picture setters, the last one called
 * decides whether the texture or the sprite is seen.
 */
#include "ui/kit/rewards/MessageBoxContent.h"

#include "core/ResourceSystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

constexpr int kMostStars = 10;

// The label is shown even for an empty text, and then only the prefix stands there.
void Write(Label* label, std::string_view prefix, std::string_view text) {
  if (!label) return;
  label->text = std::string(prefix).append(text);
  label->Show();
}
void Show(Widget* widget, bool shown) {
  if (widget) widget->Show(shown);
}

}  // namespace

void MessageBoxContent::SetTitle(std::string_view id, const std::vector<std::string>& values) {
  if (!m_pobjLabelTitle) return;
  m_pobjLabelTitle->stringID = id;
  m_pobjLabelTitle->Format(values);
}
void MessageBoxContent::SetDiscp(std::string_view text) {
  Write(m_pobjLabelDiscp, "", text);
}

// Stars are added to those already in the grid, so this is meant for one call per page. A count of
// 12 gives 10 stars, and zero or less gives none. The grid is arranged once, after the last star.
void MessageBoxContent::SetStar(int count) {
  auto star = ResourceSystem::Load<Layout>("GUI/CommonWindows/BonusShowBox/Content/Star");
  if (!m_pobjGrid || !star) return;
  for (int i = 0; i < std::min(count, kMostStars); ++i) star->Create(&m_pobjGrid->object());
  m_pobjGrid->RefreshPosition();
}

void MessageBoxContent::SetTexture(std::string path) {
  ImgLoader::Show(m_pobjTextureIcon, std::move(path));
  Show(m_pobjTextureIcon, true);
  Show(m_pobjSpriteIcon, false);
}
void MessageBoxContent::SetPropImg(std::string_view item) {
  Common::LoadPropImg(item, m_pobjTextureIcon);
  Show(m_pobjTextureIcon, true);
  Show(m_pobjSpriteIcon, false);
}
void MessageBoxContent::SetSprite(std::string_view name) {
  // The texture goes even when the page has no sprite to take its place.
  Show(m_pobjTextureIcon, false);
  if (!m_pobjSpriteIcon) return;
  m_pobjSpriteIcon->sprite = name;
  m_pobjSpriteIcon->Show();
}

void MessageBoxContent::SetIconCount(std::string_view count) {
  Write(m_pobjLabelCount, "X ", count);
}
void MessageBoxContent::SetInoriStone(std::string_view count) {
  Write(m_pobjLabelCount, " X ", count);
}
void MessageBoxContent::SetCoins(std::string_view amount) {
  Write(m_pobjLabelCoins, "X", amount);
}
void MessageBoxContent::SetExp(std::string_view amount) {
  Write(m_pobjLabelExp, "X", amount);
}
void MessageBoxContent::SetTrialStones(std::string_view amount) {
  Write(m_pobjLabelTrialStones, "X", amount);
}
void MessageBoxContent::SetPoints(std::string_view points, std::string_view contentId) {
  Write(m_points, "X ", points);
  if (m_strPointContent) m_strPointContent->stringID = contentId;
}
void MessageBoxContent::SetPropInfo(std::string_view text) {
  Write(m_prop_Num, "", text);
}

void MessageBoxContent::SetContractLev(std::string_view level) {
  // The level is compared as text, and only "15" gets the high frame. An empty level shows the
  // ordinary frame but loads no picture into it, so it keeps the one it has.
  const bool high = level == "15";
  Show(m_pobjFrame, !high);
  Show(m_pobjFrame_high, high);
  if (!high && !level.empty()) ImgLoader::Show(m_pobjFrame, "Imgs/Defaults/Contract_DiJie");
}
void MessageBoxContent::SetContractSkillName(std::string_view name) {
  Write(m_pobjContractSkill, "", name);
}
