/*
 * Holds the name and look of awards that are an amount, and finds the display name for an award's
 * type. Find picks a row of the constant table by its code and by the widgets that may show it,
 * and Draw puts that row on the screen. GetAwardNameByAwardType asks the databases of cards,
 * runes, items and skins first and turns to the table for the remaining types.
 */
#include "ui/kit/rewards/AwardKind.h"

#include <algorithm>

#include "core/LanguageSystem.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkinDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using enum award::Type;

constexpr std::string_view kCommon = "UIAtlas/common/ui_common", kAbyss = "UIAtlas/CrystalAbyss/crystalabyss";
constexpr unsigned kIcon = AwardKind::kIcon, kCompact = AwardKind::kCompact, kReceived = AwardKind::kReceived;

// The second column is the set of widgets that may show the row. kEnergy has none, so it is found
// only by a search that names no widget, and serves for its name alone.
constexpr AwardKind kKinds[] = {
    {kCoins, kIcon | kCompact | kReceived, "Award_1", kCommon, "icon_coin_1", ""},
    {kDiamonds, kIcon | kCompact | kReceived, "Award_2", kCommon, "icon_dimond_2", ""},
    {kTickets, kIcon | kCompact | kReceived, "Award_3", kCommon, "icon_piece_1", ""},
    {kStamina, kCompact, "", kCommon, "button_rect_stimina", ""},  // elsewhere a card
    {kEnergy, 0, "Award_8", "", "", ""},
    {kStones, kCompact, "stoneDes", "", "", "Imgs/powerBattle/stone"},
    {kTrialCoins, kCompact, "ui_devilTrials_award_11", "", "", "UIAtlas/devilTrials/shilianzhizheng_60"},
    {kContractTickets, kIcon | kCompact | kReceived, "ui_devilTrials_award_12", "", "",
     "UIAtlas/strengthen/shangcheng_qiyuequan"},
    {kDragonGlass, kIcon | kCompact | kReceived, "ui_devilTrials_award_13", "", "",
     "UIAtlas/strengthen/Hero/longjin_icon"},
    {kInoriStones, kIcon | kReceived, "Award_88", "UIAtlas/Pray/Pray", "xingshi_xiaoicon", ""},
    {kAbyssCrystals, kIcon, "", kAbyss, "icon_shuijing", ""},
    {kAbyssEnergy, kIcon, "", kAbyss, "icon_shuijingtili", ""},
    {kPassExperience, kIcon | kReceived, "Award_2001", kCommon, "icon_zhanling_exp", ""},
    {kPassCoins, kIcon | kReceived, "Award_2002", kCommon, "icon_jinzhanlinbi", ""},
};

}  // namespace

const AwardKind* AwardKind::Find(std::string_view code, unsigned widget) {
  // Codes are compared as texts, so "1" finds the coins and "01" finds nothing.
  const auto* found =
      std::ranges::find(kKinds, code, [](const AwardKind& kind) { return std::to_string(kind.code); });
  // All the bits asked for must be present. kStones has kCompact, 2: asking for 2 gives 2 & 2 = 2
  // and a match, asking for kIcon gives 2 & 1 = 0 and null. With 0 the test holds for each row.
  return found != std::end(kKinds) && (found->shownBy & widget) == widget ? found : nullptr;
}

void AwardKind::Draw(Sprite& icon, Texture& image) const {
  icon.Show(picture.empty());
  image.Show(!picture.empty());
  // The sprite keeps its former atlas and name here, which does not show because it was hidden
  // above.
  if (!picture.empty()) return ImgLoader::Show(&image, std::string(picture));
  icon.atlas = atlas;
  icon.sprite = sprite;
}

std::string Common::GetAwardNameByAwardType(std::string_view awardType, std::string_view awardValue,
                                            std::string_view awardNum) {
  // An id that the database does not know gives an empty name instead of a call through null.
  const auto nameOf = [](const auto* record, auto name) {
    return record ? (record->*name)() : std::string();
  };
  // Stamina is named as a card here, so its row in the table, which has no name, is never reached
  // from this method.
  if (awardType == kCard || awardType == kStamina || awardType == kChips) {
    return nameOf(CardDataBase::Instance().GetCardForID(awardValue), &CardData::CardName);
  }
  if (awardType == kRune)
    return nameOf(RuneDataBase::Instance().GetRuneForID(awardValue), &RuneData::RuneName);
  if (awardType == kItem)
    return nameOf(PropDataBase::Instance().GetPropDataForID(awardValue), &PropData::Name);
  if (awardType == kSkin) {
    // A skin is looked up by the value with the number joined to it: "12" and "3" ask for "123".
    const std::string skin = std::string(awardValue).append(awardNum);
    return nameOf(SkinDataBase::Instance().GetSkinForID(skin), &SkinData::SkinName);
  }
  const AwardKind* kind = AwardKind::Find(awardType);
  return kind ? FillByKey(kind->name) : "";
}
