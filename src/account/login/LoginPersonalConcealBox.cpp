/*
 * Swaps the question for the full text of a clause and back again. Agreeing confirms the box first
 * and then starts the channel's kit, the passport server and the store.
 */
#include "account/login/LoginPersonalConcealBox.h"

#include "account/PassportServer.h"
#include "account/PluginConnect.h"
#include "account/Seams.h"

void LoginPersonalConcealBox::Read(std::string_view clause) {
  m_pobjMain->Hide();
  closesPanel = {this, &LoginPersonalConcealBox::OnClickCloseAgreen};
  m_pobjAgreementView_new->Init(std::string(clause));
}

void LoginPersonalConcealBox::OnClickCloseAgreen() {
  m_pobjAgreementView_new->object().Hide();
  m_pobjMain->Show();
  closesPanel = {};
}

void LoginPersonalConcealBox::OnClickConfirm() {
  Confirm();
  PluginConnect::Instance().initSDK();
  PP::PassportServer::Init();
  seams::InitStore();
}
