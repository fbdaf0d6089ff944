#include "account/login/LoginMainMessagebox.h"

void LoginMainMessagebox::OnLoad(Navigation&) {}
void LoginMainMessagebox::init() {}
void LoginMainMessagebox::initPlugin(std::string, Callback<>) {}
void LoginMainMessagebox::setAgreementCheckList(bool) {}
