/*
 * Asks a question in the recharge box and reduces the answer to yes or no.
 */
#include "ui/kit/boxes/AskWithRecharge.h"

#include "core/Once.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

Task<bool> AskWithRecharge(std::string id, std::vector<std::string> values) {
  Once once(nullptr, id + '\n' + Text::Join(values, "\n"));
  auto box = co_await UISystem::OpenBox<AgreeCancelRechargeBox>();
  box->Init(id, values);
  // The recharge button reports 2, which counts as no, like 0.
  co_return co_await box->Result() == 1;
}
