/*
 * Offers energy at a price that depends on earlier purchases, and books the purchase once the
 * server has answered. Price only serves the box; what is taken from the player comes from the
 * answer. The seam offers the same box to callers elsewhere.
 */
#include "features/welfare/popWindow_Buy.h"

#include <algorithm>
#include <cmath>

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "net/Seams.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

static constexpr int kEnergy = 60;  // in one purchase

// The more is bought, the dearer it gets. Halves are rounded to the even price, as the server does.
int popWindow_Buy::Price(int boughtBefore, double discount) {
  // With none bought before and a discount of 0.625, 20 becomes 12.5 and is rounded to 12.
  const int full = boughtBefore <= 0 ? 20 : boughtBefore <= 4 ? 40 : boughtBefore <= 10 ? 60 : 80;
  return static_cast<int>(std::nearbyint(static_cast<float>(discount) * static_cast<float>(full)));
}

Task<> popWindow_Buy::PopBuyEnergy(Callback<int> bought) {
  if (!UserData::Info()) co_return;
  const int price = Price(UserData::Info()->EnergyBuyCount(), UserData::Info()->Discount());
  auto box = co_await UISystem::OpenBox<AgreeCancelRechargeBox>();
  box->Init("buyMoveAbility", {std::to_string(kEnergy), std::to_string(price)});
  if (co_await box->Result() != 1 || !UserData::Info()) co_return;  // a sign-in may have failed meanwhile

  const auto book = [](const GameServer::Response& answer) {
    UserInfo& player = *UserData::Info();
    // The answer tells what was spent, and a negative number counts as 0, so that booking cannot
    // add cash.
    player.Gain("Cash", -std::max<std::int64_t>(answer["Cash"].integer(), 0));
    // The server's count replaces ours, and the next Price starts from it.
    player.SetEnergyBuyCount(Narrow(answer["EnergyBuyCount"].integer()));
    player.Gain("Energy", kEnergy);
    UserData::RequestUserInfo();
  };
  if (co_await Act(nullptr, "user.php?do=EditEnergy", {}, book)) bought(1);
}

void seams::PopBuyEnergy() {
  popWindow_Buy::PopBuyEnergy();
}
