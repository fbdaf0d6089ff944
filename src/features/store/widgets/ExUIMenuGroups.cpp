/*
 * Lets the player choose a pay channel and then one of the goods sold through it. ActivateMenu
 * numbers the tabs that fit a channel and gives them its pay id, while goods are filed separately
 * under their own pay id; the two meet when Entries looks up the selected tab. Drawing the grid
 * and reading the choice both go through Entries, so a pressed index fits what is shown as long as
 * neither the goods nor the selected tab change in between.
 */
#include "features/store/widgets/ExUIMenuGroups.h"

#include <array>

#include "core/ResourceSystem.h"

namespace {

// The order matters: an entry's place in the grid, modulo the length of this list, is its brand.
constexpr std::array m_yiBaoPayName = {"QQCARD", "TELECOM",  "JIUYOU", "ZHENGTU",  "JUNNET",
                                       "UNICOM", "SNDACARD", "SOHU",   "TIANHONG", "TIANXIA",
                                       "WANMEI", "NETEASE",  "SZX",    "YPCARD",   "ZONGYOU"};

}  // namespace

void ExUIMenuBtn::Created() {
  m_ElementObj = ResourceSystem::Load<Layout>("GUI/Store/RechargeGoods");
}

void ExUIMenuBtn::Init(int index, std::string id) {
  Index = index;
  PayID = std::move(id);
  object().SetName(std::to_string(index) + object().name());
}

Object& ExUIMenuBtn::CreateElement(const GoodsData& goods, Object& parent) const {
  Object& element = m_ElementObj->Create(&parent);
  element.Call("InitGoods", goods);
  return element;
}

void ExUIMenuBtn::SetMenuSelect(int index) {
  IsSelect = index == Index;
  m_btnSprite->sprite = IsSelect ? "button_huodong1" : "button_huodong2";
  const Vec3 place = m_btnSprite->object().position();
  m_btnSprite->object().SetPosition({place.x, IsSelect ? 0.f : 2.f, place.z});
}

void ExUIMenuGroups::ClearUI() {
  ClearGrid();
  for (const auto& menu : m_ExUIMenuBtn) menu->object().Hide();
  SelectMenu = m_n32SelectGoods = -1;
}

void ExUIMenuGroups::ClearGrid() {
  Object& grid = m_GridGoods->object();
  if (auto* scroll = grid.GetAbove<ScrollPanel>(); scroll && grid.childCount() > 0) scroll->ResetPosition();
  grid.DestroyChildren();
}

// A tab fits when the channel's name contains its PayChannel. Several may fit one channel, and
// then each takes the next number; the first to be numbered becomes the selection if there is none
// yet.
void ExUIMenuGroups::ActivateMenu(const std::string& channel, const std::string& payID) {
  for (const auto& menu : m_ExUIMenuBtn) {
    // The id is static, so all groups share it, and it is set here only while it is still empty.
    if (m_YiBaoPayID.empty() && channel.find("YEEPAY") != channel.npos) m_YiBaoPayID = payID;
    if (channel.find(*menu->PayChannel) == channel.npos) continue;
    menu->object().SetName(std::to_string(m_n32MenuNum) + channel);
    menu->object().Show();
    menu->Init(m_n32MenuNum, payID);
    if (SelectMenu < 0) SelectMenu = m_n32MenuNum;
    ++m_n32MenuNum;
  }
}

ExUIMenuBtn* ExUIMenuGroups::Menu(int index) const {
  for (const auto& menu : m_ExUIMenuBtn) {
    if (index >= 0 && menu->Index == index) return &*menu;
  }
  return nullptr;
}

std::string ExUIMenuGroups::GetMenuPayID(int index) const {
  return Menu(index) ? Menu(index)->PayID : "";
}

std::string ExUIMenuGroups::GetMenuPayChannel(int index) const {
  return Menu(index) ? *Menu(index)->PayChannel : "";
}

bool ExUIMenuGroups::IsYiBaoPay() const {
  return !m_YiBaoPayID.empty() && GetMenuPayID(SelectMenu) == m_YiBaoPayID;
}

std::vector<GoodsData> ExUIMenuGroups::Entries() const {
  const auto listed = m_DicGoods.find(GetMenuPayID(SelectMenu));
  // A missing tab has an empty pay id, which could still match goods filed under an empty one, so
  // the tab itself is checked too.
  if (!Menu(SelectMenu) || listed == m_DicGoods.end()) return {};
  std::vector<GoodsData> entries;
  for (const GoodsData& goods : listed->second) {
    if (!IsYiBaoPay()) entries.push_back(goods);
    // Two YeePay goods become 30 entries: 0 to 14 are the brands of the first, 15 to 29 those of
    // the second.
    for (std::size_t brand = 0; IsYiBaoPay() && brand < m_yiBaoPayName.size(); ++brand)
      entries.emplace_back(goods).productName = m_yiBaoPayName[brand];
  }
  for (int index = 0; GoodsData & entry : entries) entry.index = index++;
  return entries;
}

void ExUIMenuGroups::ShowPageGoods(int index) {
  if (index < 0 || index >= static_cast<int>(m_ExUIMenuBtn.size())) return;
  ClearGrid();
  // Entries and IsYiBaoPay read SelectMenu, so it has to change before the goods are listed.
  SelectMenu = index;
  m_n32SelectGoods = -1;
  // If no tab bears this index, Entries is empty and Menu(index) is not dereferenced.
  for (const GoodsData& entry : Entries())
    Menu(index)->CreateElement(entry, m_GridGoods->object()).SetName(std::to_string(entry.index) + "_Goods");
  m_GridGoods->RepositionSoon();
  for (const auto& menu : m_ExUIMenuBtn) menu->SetMenuSelect(index);
}

std::optional<GoodsData> ExUIMenuGroups::GetSelectGoods() const {
  const std::vector<GoodsData> entries = Entries();
  if (m_n32SelectGoods < 0 || m_n32SelectGoods >= std::ssize(entries)) return {};
  GoodsData goods = entries[static_cast<std::size_t>(m_n32SelectGoods)];
  // Leads back from the grid to the place among the channel's goods: entry 17 becomes 17 / 15 = 1,
  // the second of them, and productName keeps the brand, here JIUYOU.
  if (IsYiBaoPay()) goods.index /= static_cast<int>(m_yiBaoPayName.size());
  return goods;
}
