#include "account/login/AgreementMessagebox.h"

void AgreementMessagebox::Init(std::string) {}
