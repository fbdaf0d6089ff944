#include "features/gacha/capsule/CapsuleToy.h"

#include "data/player/UserData.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"

void CapsuleToy::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_machine->onSettled = {this, [this](bool roundOver) {
                            if ((roundOver || reloadDue_) && isTopWindow()) Reload();  // else on coming back
                          }};
  Reload();
}

Task<> CapsuleToy::Reload() {
  reloadDue_ = m_machine->drawing();
  if (reloadDue_) co_return;  // the answer would have the draw in it, which is still to be booked
  const auto answer = co_await AskToShow(this, "gachapon.php?do=Default");
  reloadDue_ = !answer;
  if (answer)
    m_machine->SetRound(answer);
  else
    ask::OnLostAct(nullptr);  // a round that is over could be paid for once more
}

void CapsuleToy::OnClickInoriStone() {
  if (seams::IsAccountBound()) return TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
  UISystem::CreateMessageBox("GUI/Store/ChooseBindingTypeMessagebox");
}

void CapsuleToy::OnClickClose() {
  UserData::RequestUserInfo();
  UISystem::Backward(this);
}
