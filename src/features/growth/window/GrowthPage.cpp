#include "features/growth/window/GrowthPage.h"

#include "data/player/AlbumData.h"
#include "data/player/AtLevel.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/window/CardGrowthWindow.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/EnhanceMaterial.h"

int GrowthContext::Level() const {
  return owned() ? m_userCardInfo.Level() : 1;
}
int GrowthContext::CurrentMaxLevel() const {
  return owned() ? CardData::MaxLevelAfterEvolution() : Common::Card_Level_Max;
}
int GrowthContext::Attack() const {
  return AtLevel(m_cardinfo->AttackArray(), Level()) + (AtCap() ? m_userCardInfo.AddAtk() : 0);
}
int GrowthContext::Hp() const {
  return AtLevel(m_cardinfo->HpArray(), Level()) + (AtCap() ? m_userCardInfo.AddHp() : 0);
}

void GrowthContext::ChangeCard(const std::function<void(UserCardInfo&)>& change) {
  const std::string id = m_userCardInfo.UserCardId();
  change(m_userCardInfo);
  growth::ChangeOwnedCard(id, change);
}

void GrowthContext::TakeFreshCard() {
  if (!owned() || !UserData::Cards()) return;
  const UserCardInfo fresh = UserData::Cards()->GetUserCardInfo(m_userCardInfo.UserCardId());
  if (fresh && fresh.CardId() == m_userCardInfo.CardId()) m_userCardInfo = fresh;
}

void GrowthPage::RefreshWindow() const {
  CardGrowthWindow& window = *object().GetAbove<CardGrowthWindow>();
  window.RefreshCardObject();
  window.UpdateCurrency();
}

void PropertyItem::Show(std::string_view now, std::string_view next, std::string_view difference) {
  m_propertyValue_1->text = now;
  m_propertyValue_2->text = next;
  m_propertyValue_3->text = difference;
}

void PropertyItem::ShowRaise(std::int64_t now, std::int64_t next) {
  Show(std::to_string(now), std::to_string(next), fmt::format("{:+}", next - now));
}

namespace growth {

Price Price::Of(const Json& record) {
  Price price{record["Coins"].integer(), record["Cash"].integer(), {}};
  for (const Json& prop : record["Props"])
    price.materials.push_back({prop["PropId"].text(), prop["HaveNum"].integer(), prop["NeedNum"].integer()});
  return price;
}

void Price::Book() const {
  UserInfo& player = *UserData::Info();
  player.SetCoins(player.Coins() - coins);
  player.SetCash(player.Cash() - cash);
  for (const Material& material : materials) AlbumData::Instance().Spend(material.propId, material.needed);
}

void Price::ShowMaterials(const std::vector<Ref<EnhanceMaterial>>& slots) const {
  for (std::size_t i = 0; i < slots.size(); ++i) {
    const Material material = i < materials.size() ? materials[i] : Material{"0"};
    slots[i]->Init(material.propId, std::to_string(material.held), std::to_string(material.needed), true);
  }
  if (auto* grid = slots.front()->object().GetAbove<Grid>()) grid->Reposition();
}

}  // namespace growth
