/*
 * Sets a gift pack's row into the event's frame and draws the reward bar around it. The highest
 * key of "awards" stands for the full bar, and the foreground and the nodes are all placed by
 * their share of it.
 */
#include "features/store/shops/BuyGiftAct.h"

#include <algorithm>

void GiftNode::Init(std::int64_t times, std::int64_t curTimes) {
  m_times->text = times;
  m_null->Show(curTimes < times);
  m_full->Show(curTimes >= times);
}

void BuyGiftAct::Init(UIStoreNewItem& item, const Json& data) {
  item.object().SetParent(m_itemParent);
  item.object().SetPosition({});
  item.object().Child("background")->Hide();
  m_buyTimes->text = data["buyTimes"].integer();

  // Starting at 1 keeps share from dividing by zero when "awards" is empty.
  std::int64_t most = 1;
  for (auto [times, awards] : data["awards"].members()) most = std::max(most, Json(times).integer());
  // With rewards at 1, 3 and 5 and 3 purchases made, the share is 0.6: the foreground is scaled to
  // 112.2 and the node for 3 stands at 109.2.
  const auto share = [most](std::int64_t times) {
    return std::clamp(static_cast<float>(times) / static_cast<float>(most), 0.f, 1.f);
  };
  const std::int64_t bought = data["currTimes"].integer();
  const Vec3 size = m_sliderForeground->scale();
  m_sliderForeground->SetScale({share(bought) * MAX_ForegroundWidth, size.y, size.z});
  for (auto [key, awards] : data["awards"].members()) {
    const std::int64_t times = Json(key).integer();
    GiftNode& node = m_giftNode->Create<GiftNode>(m_nodeParent);
    node.object().SetPosition({share(times) * MAX_NodePosX, 0, 0});
    node.Init(times, bought);
  }
}
