/*
 * Loads the results that still wait to be received and lets the player receive them. Load gets the
 * card album and the defaults before the list, then fills and unveils it. OnClickReceive opens the
 * award box and goes back, or on failure stays in the window.
 */
#include "features/gacha/results/PrayResult.h"

#include "data/player/UserData.h"
#include "features/gacha/PrayData.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"

void PrayResult::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

Task<> PrayResult::Load() {
  PrayData& data = PrayData::Instance();
  data.pendingFailed = true;  // unless the list comes
  // Awaited before the list is filled, because a result item checks the album just once, in its
  // Init.
  co_await UserData::RequestUserCardAlbum();
  if (!co_await data.NeedDefaults()) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  const auto answer = co_await AskToOpen(this, "Inori.php?do=GetReceivePurchaseRecord");
  data.pendingFailed = false;
  m_results->Fill(answer.Data());
  m_results->Unveil();
}

Task<> PrayResult::OnClickReceive() {
  const auto answer = co_await m_results->Receive(PrayResultList::Then::Leave);
  // After a refusal he may have to leave and make room for them.
  PrayData::Instance().pendingFailed = !answer && !answer.NetError();
  // Shown after a network error too, although pendingFailed is then false.
  m_close->Show(!answer);
  if (!answer) co_return;
  auto box = co_await UISystem::OpenBox<SeasonReceiveAward>(std::string(SeasonReceiveAward::kPath),
                                                            Layer_MessageBox_Medium);
  box->Init(answer.Data());
  UISystem::Backward(this);
}
