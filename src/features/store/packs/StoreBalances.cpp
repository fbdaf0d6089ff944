/*
 * Copies the player's balances into the labels, or those of an empty UserInfo before there is a
 * player; call it again after each change.
 */
#include "features/store/packs/StoreBalances.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

void StoreBalances::UpdateCurrency() {
  const UserInfo player = UserData::Info() ? *UserData::Info() : UserInfo();
  m_labCoins->text = player.Coins();
  m_labCash->text = player.Cash();
  m_labTickets->text = player.Ticket();
  m_labContractTickets->text = player.ContractTicket();
  if (m_labStones) m_labStones->text = player.InoriStone();
}
