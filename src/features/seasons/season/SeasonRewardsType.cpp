/*
 * Draws one award record on a reward widget that can be filled again and again. Init clears the
 * widget, chooses by AwardType how to fill it, then hides its button and applies the golden frame
 * and the tag. It also keeps the id of an item, which OnClickCard uses to decide between a
 * description and the widget's own card view.
 */
#include "features/seasons/season/SeasonRewardsType.h"

#include "data/static/PropDataBase.h"
#include "features/evilwave/Offers.h"
#include "features/palace/Offers.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/AwardKind.h"

namespace {

using enum award::Type;
constexpr std::string_view kWave = "UIAtlas/EvilWave/EvilWave";
// These kinds are given their atlas and icon here and go through SetKind instead of SetData.
constexpr AwardKind kWaveKinds[] = {{15, 0, "", kWave, "jiaoyidaibi_icon", ""},
                                    {16, 0, "", kWave, "gongxunjifen_icon", ""}};
constexpr int kUsualKinds[] = {kCoins,       kDiamonds,    kTickets,        kCard,
                               kRune,        kChips,       kItem,           kContractTickets,
                               kDragonGlass, kInoriStones, kPassExperience, kPassCoins};

}  // namespace

void SeasonRewardsType::Init(const Json& award) {
  const std::int64_t kind = award["AwardType"].integer();
  const std::string value = award["AwardValue"].text();
  const auto* wave = std::ranges::find(kWaveKinds, kind, &AwardKind::code);
  // Emptied for other kinds, so a row filled again does not keep the item shown before.
  item_ = kind == kItem ? value : "";
  m_reward->skillFromLevel = 0;
  m_reward->ClearDisplay();
  if (kind == kWaveCard) {
    // A wave card is drawn as an ordinary card. The type is changed on a clone, which leaves the
    // caller's award as it was; the tag below still goes by the original kind.
    Json card = award.clone();
    card.set("AwardType", int{kCard});
    m_reward->SetData(card);
  } else if (std::ranges::count(kUsualKinds, kind)) {
    // A kind that fits none of these branches leaves the widget cleared.
    m_reward->SetData(award, true);
  } else if (wave != std::end(kWaveKinds) || kind == kAdventure) {
    if (kind == kAdventure) {
      m_reward->m_texImg->Show();
      const std::string picture = evilwave::AdventurePicture(value);
      if (!picture.empty()) ImgLoader::ShowWeb(*m_reward->m_texImg, picture);
    } else {
      m_reward->SetKind(*wave);
    }
    m_reward->ShowCount(value);
  }
  m_reward->btn->Hide();

  const bool gold = award["AwardShowType"].text() == "1";
  m_gold->Show(gold);
  m_uiTag->Show(kind == kWaveCard);
  // Comes after the filling, which could otherwise bring the stars and the chip back.
  if (gold) m_reward->m_StarNumManager->object().Hide();
  if (gold) m_reward->m_texChip->Hide();
}

void SeasonRewardsType::OnClickCard() {
  if (const PropData* item = PropDataBase::Instance().GetPropDataForID(item_))
    EndlessPalaceControl::ShowObjInfo(item->Name(), item->Description());
  else if (m_reward->awardtypes == kCard || m_reward->awardtypes == kRune || m_reward->awardtypes == kChips)
    m_reward->OnClickCard();
}
