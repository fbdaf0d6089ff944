/*
 * Fills two boxes about the adventures of a run: one lists their effects, the other the maps
 * passed through with the pictures found on each. Either box asks the server once, on its first
 * entry, and builds its rows from the answer. In the second box the rows differ in height, so each
 * is filled first and then placed below the one before.
 */
#include "features/evilwave/awards/Adventures.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

void EvilWaveEffectItem::Init(const Json& effect) {
  title->text = effect["Name"].text();
  explain->text = effect["Desc"].text();
  const std::int64_t rating = effect["Stars"].integer();
  // A rating of 2 gives "xing2"; one outside 0 to 3, such as 5 or -1, falls back to "xing0".
  stars->sprite = fmt::format("xing{}", rating >= 0 && rating <= 3 ? rating : 0);
}

Task<> EvilWaveAdventureEffect::Fill() {
  // The flag is set before the first wait, so entering again while the answer is still on its way
  // does not ask twice.
  if (std::exchange(entered_, true)) co_return;
  const auto answer = co_await Ask(this, "evilWave.php?do=GetUserAdventure");
  if (!answer) co_return Confirm();
  const Json effects = answer.Data();
  m_Cycle->Init(effects.isObject() ? static_cast<int>(effects.size()) : 0,
                [effects](EvilWaveEffectItem& row, int index) { row.Init(effects[index]); });
}

// The number range of the picture picks the frame: 30001 gives "tong_diban", 25000 "yin_diban",
// and the rest, such as 10005, "jin_diban".
std::string_view EvilWaveAdeventureItem::FrameOf(std::int64_t pictureId) {
  if (pictureId > 30000) return "tong_diban";
  return pictureId > 20000 && pictureId < 30000 ? "yin_diban" : "jin_diban";
}

void EvilWaveAdeventureItem::Init(const Json& map) {
  const bool explored = map["Status"].text() != "1";
  titleLabel->text = map["MapName"].text();
  useTimeLabel->text = Common::FillByKey(
      explored ? "EvilWave_Adventure_UseTime" : "EvilWave_Adventure_Exploreing", {map["Days"].text()});
  useTimeLabel->color = explored ? *exploredColor : *exploringColor;

  const Json found = map["Info"];
  // A map without finds keeps its background at the size it has in the template.
  if (!found.isObject()) return;
  FillGrid(verticalGrid, m_icon, found, [](Object& icon, const Json& picture) {
    icon.Child("frame")->Get<Sprite>()->sprite = FrameOf(picture.integer());
    ImgLoader::ShowWeb(*icon.Child("tex")->Get<Texture>(),
                       evilwave::PictureAddress("Experience", picture.text()));
  });
  // Rounds up to whole lines: 7 pictures at 3 per line make (7 + 2) / 3 = 3 lines.
  const int perLine = verticalGrid->perLine, lines = (static_cast<int>(found.size()) + perLine - 1) / perLine;
  // Adds to the present size, so a second Init on the same row would make it grow again.
  bgSprite->SetSize(bgSprite->size() + Vec2{0, static_cast<float>(lines) * verticalGrid->cell->y});
}

Task<> EvilWaveAdventureExperience::Fill() {
  if (std::exchange(entered_, true)) co_return;
  const UserInfo& player = *UserData::Info();
  userNameLabel->text = player.NickName();
  userlevelLabel->text = fmt::format("LV.{}", player.Level());
  ImgLoader::Show(userHeadTexture, Common::GetCardHeadPath(player.Avatar(), player.isMale() ? "0" : "1"));

  const auto answer = co_await Ask(this, "evilWave.php?do=GetUserAdventureByMap");
  if (!answer) co_return;
  std::int64_t found = 0;
  float top = 0;
  for (Json map : answer["UserAdventureByMap"]) {
    auto& row = m_row->Create<EvilWaveAdeventureItem>(chilParentGrid);
    row.Init(map);
    row.object().SetPosition({0, top, 0});
    // The height is right only after Init has stretched the background. Heights of 100 and 150
    // with a padding of 12 put the rows at 0, -112 and -274.
    top -= row.bgSprite->size().y + *ItemVerticalPadding;
    found += map["count"].integer();
  }
  exploredCountLabel->text = Common::FillByKey("EvilWave_Adventure_Explored_Count", {std::to_string(found)});
}
