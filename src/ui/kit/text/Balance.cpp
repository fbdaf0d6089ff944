/*
 * Writes one currency of the profile into the label, or 0 without a profile.
 */
#include "ui/kit/text/Balance.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

void Balance::OnUpdateUserInfo() {
  object().Get<Label>()->text = UserData::Info() ? UserData::Info()->OriginalData()[*currency].integer() : 0;
}
