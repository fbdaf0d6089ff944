/*
 * Opens and closes panels by moving the mask and the content together, and sells the boss's next
 * level. BossBreath holds the offer in _data from Init until LoadAnew empties it. While it is
 * empty, a click asks BossWar for the next offer instead of buying.
 */
#include "features/bosswar/BossPanels.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/bosswar/BossWar.h"
#include "net/Ask.h"
#include "platform/motion/Tween.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace bosswar {
namespace {

constexpr double kMotion = 0.2;  // seconds

}  // namespace

void PopPanel::Open() {
  // A closing still under way would otherwise hide the panel at its end, after it has been opened
  // again.
  Tween::StopAll(this);
  m_bClosing = false;
  object().Show();
  Tween::Alpha(m_widMask, 1, kMotion).from(0).owner(this);
  Tween::Scale(m_transContent, 1, kMotion).from(0).owner(this);
}

void PopPanel::OnClose() {
  if (!object().shown() || std::exchange(m_bClosing, true)) return;
  Tween::Scale(m_transContent, 0, kMotion).owner(this);
  Tween::Alpha(m_widMask, 0, kMotion).owner(this).then({this, [this] { object().Hide(); }});
}

}  // namespace bosswar

void BossBreath::Init(const Json& data) {
  _data = data;
  const auto compare = [&](const char* key, Label& before, Label& after) {
    before.text = data["Before"][key].text();
    after.text = data["After"][key].text();
  };
  compare("Level", *m_labelLevel, *m_labelLevelto);
  compare("HpMax", *m_labelDamage, *m_labelDamageto);
  compare("AtkAdd", *m_labelAttack, *m_labelAttackto);
  m_labelGold->Show(data["Coins"], &UserInfo::Coins);
  m_labelGen->Show(data["Cash"], &UserInfo::Cash);
}

Task<> BossBreath::OnUograde() {
  auto& window = *object().GetAbove<BossWar>();
  if (m_bClosing) co_return;
  if (!_data) co_return void(window.OnBreach());  // the next one has not come
  const std::vector price{_data["Coins"].text(), _data["Cash"].text()};
  if (!co_await AgreeCancelBox::Ask("ui_BossBreath_confirmLevelup", price)) co_return;
  // The prices are copied into the closure, so what is taken off does not depend on what _data
  // holds by then.
  const auto pay = [coins = _data["Coins"].integer(), cash = _data["Cash"].integer()] {
    UserData::Info()->Gain("Coins", -coins);
    UserData::Info()->Gain("Cash", -cash);
  };
  if (co_await Act(this, "boss.php?do=Upgrade", {}, pay)) LoadAnew();
}

void BossBreath::LoadAnew() {
  auto& window = *object().GetAbove<BossWar>();
  // Emptied before the next offer is asked for, so a click in between cannot buy at the old price.
  _data = {};
  window.NetSGetBoss();
  window.OnBreach();
}
