/*
 * Shows the player's profile and, separately, the totals and camps of the default deck.
 * updateUserInfo needs only the profile, while updateAck also needs the decks to have come.
 * updateAck keeps the camp counts in camp_Powerlist, from which both the grid and the box of
 * OnCooperationPower are filled.
 */
#include "features/decks/overview/UICardUserInfo.h"

#include "account/UserPassportData.h"
#include "data/player/UserCardGroup.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/slots/DeckSlots.h"
#include "features/seasons/Offers.h"
#include "platform/drawing/Screen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

void CampItem::Init(const std::string& Campid, const std::string& CampNum) {
  ImgLoader::Show(m_TexCamp.get(), "Imgs/Camp/Activated/" + Campid);
  m_labNum->text = "x" + CampNum;
}

void UICardUserInfo::updateUserInfo() {
  const UserInfo& player = *UserData::Info();
  const auto exp = static_cast<double>(player.Exp()), begin = static_cast<double>(player.PrevExp()),
             end = static_cast<double>(player.NextExp());
  m_uilabHeroName->text = player.NickName();
  m_uilabExpNum->text = fmt::format("{:.0f}", std::max(end - exp, 0.0));
  // The bar shows the share of the current level. With a level from 100 to 300 and 150 points, 150
  // are still needed and the bar stands at 0.25. Where the next bound is not above the previous
  // one the bar is full, which also avoids a division by zero.
  m_uisprExpRed->value = end <= begin ? 1.f : static_cast<float>((exp - begin) / (end - begin));
  m_uilabHP->text = player.HP();
  m_uilabCost->text = player.LeaderShip();
  m_uilabLevel->text = player.Level();
  m_uilabServerName->text = UserPassportData::ServerName();
  ImgLoader::Show(m_uitexHeadImg.get(),
                  Common::GetCardHeadPath(player.Avatar(), player.isMale() ? "0" : "1"));
}

void UICardUserInfo::updateAck() {
  const std::string id = UserData::Info()->DefaultGroup();
  const UserCardGroups& all = *UserData::CardGroup();
  const Known<UserCardGroup> deck = all.GetUserCardGroup(id);
  m_uilabAck->text = all.GetAttack(id);
  m_uilabEnergy->text = all.GetEnergy(id);
  m_uilabGroupID->text = deck ? deck->Name() : "";

  // Rebuilt from nothing each time, so that camps of an earlier deck do not linger.
  camp_Powerlist.clear();
  const Json counts = deck ? deck->CampNum() : Json();
  for (auto [camp, count] : counts.members()) camp_Powerlist.emplace_back(camp, count);
  // The entry "a" is removed from a copy only: the grid shows real camps, but the box gets the
  // full list.
  CampCounts camps = camp_Powerlist;
  std::erase_if(camps, [](const auto& camp) { return camp.first == "a"; });
  FillGrid(m_gridItem, m_uiCampItem, camps, [](CampItem& item, const CampCounts::value_type& camp) {
    item.Init(camp.first, camp.second.text());
  });
}

void UICardUserInfo::Frame() {
  // The record starts at 0, so the first frame sets the layout as well; after that only a new
  // screen width does.
  if (std::exchange(m_nWidthRecord, Screen::pixelWidth()) != Screen::pixelWidth())
    ChangeLayout(decks::LayoutRatio());
}

void UICardUserInfo::ChangeLayout(float ratio) {
  // Scaling the parent takes whatever sits beside the label along with it.
  for (auto* label : {&m_uilabHP, &m_uilabCost, &m_uilabGroupID, &m_uilabAck, &m_uilabEnergy})
    (*label)->object().parent()->SetScale(ratio);
}

Task<> UICardUserInfo::OnCooperationPower() {
  (co_await UISystem::OpenBox<CooperationPower>())->CampInit(camp_Powerlist);
}
