/*
 * Fills a box with the details of one pool from a single server answer. Init keeps the answer's
 * data, fills the parts that are the same for every rarity and then chooses tab 0. OnRarityTab
 * reads the kept data, so details_ has to be set before a tab is chosen.
 */
#include "features/gacha/pray/PrayDetails.h"

#include "data/static/Names.h"
#include "net/Ask.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/CommonReward.h"

Task<> PrayDetails::Init(std::int64_t poolType) {
  const auto answer = co_await Ask(this, "Inori.php?do=GetInoriDetails", {{"Type", poolType}});
  if (!answer) co_return Cancel();
  details_ = answer.Data();
  m_upSection->Show(details_.has("UPInfos"));
  FillGrid(m_gridUp, m_upCard, details_["UPInfos"], [](CommonReward& icon, const Json& featured) {
    const std::string card = featured["PropertyConf"].text();
    icon.Init(Json::Object({{"AwardType", award::kCard}, {"AwardValue", card}}));
    icon.m_labName->text = NameOfCard(card);
  });
  m_labDescription->text = details_["InoriDetails"].text();
  m_labRules->text = details_["InoriRules"].text();
  m_labUpRate->text = details_["RateInfo"]["URUPRate"].text();
  m_tabs->Choose(0);
}

void PrayDetails::OnRarityTab(int tab) {
  if (!m_labGoods->text->empty()) m_labGoods->object().GetAbove<ScrollPanel>()->ResetPosition();
  // Tabs count from 0, the pictures from 1: tab 2 reads ActivityDetail[2], RateInfo[3] and picture
  // 3.
  m_labGoods->text = details_["ActivityDetail"][tab].text();
  m_labRate->text = details_["RateInfo"][tab + 1].text();  // that of the featured cards comes first
  ImgLoader::Show(m_texRarity, fmt::format("UIAtlas/Pray/Rairty/{}", tab + 1));
}
