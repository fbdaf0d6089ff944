/*
 * Runs the panel for a new name. Init asks the server for the price and the day's counts, which
 * decide which of the two buttons is shown. OnClickSure then either goes on to the paid rename or,
 * for a sensitive name, only reports a try.
 */
#include "features/profile/ChangeNickNameInterface.h"

#include <algorithm>

#include "account/PassportAccount.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/scene/Input.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/text/Verbatim.h"

Task<> ChangeNickNameInterface::Init() {
  m_labelNickName->text = UserData::Info()->NickName();
  if (LanguageSystem::lang() == "en") m_input->limit = 16;
  const auto answer = co_await Ask(this, "user.php?do=GetChangeNickCash");
  if (!answer) {
    UISystem::Backward(this);
    co_return;
  }
  const Json data = answer.Data();
  // Negative numbers become 0, so the price can't turn into a gain in Rename.
  const auto count = [&](const char* key) { return std::max<std::int64_t>(data[key].integer(), 0); };
  m_strGem = count("Cash");
  Attempts = count("MaxTryTimes") - count("TryChangeByDay");
  const bool can = data["ChangeSuccessByDay"].text() == "0" && data["TryChangeByDay"].text() != "3";
  m_strLabelHint0->Format({std::to_string(m_strGem)});
  m_strLabelHint1->Format({can ? data["MaxSuccessTimes"].text() : "0"});
  m_AvailableButton->Show(can);
  m_UnavailableButton->Show(!can);
}

Task<> ChangeNickNameInterface::OnClickSure() {
  const std::string name(Text::Trim(*m_input->text));
  if (!m_AvailableButton->shown()) co_return;
  if (name.empty()) co_return void(AlphaBox::Tell("ui_name_empty"));
  // An empty result means that nothing in the name was objected to.
  if (LanguageSystem::Instance().Sensitive().GetSensitiveString(name).empty()) {
    co_await Rename(name);
  } else {
    // The name itself is not sent, and the answer is not awaited, as the panel is about to go.
    Act(GameServer::Request("user.php?do=TryChangeNick", {}, Asker::Actor));
    // Attempts still includes the try just made: 2 is told as 1, and 0 or less as 0.
    AlphaBox::Tell("ChangeNickNameInterface_ModifyNicknameTips2",
                   {std::to_string(Attempts > 0 ? Attempts - 1 : 0)});
  }
  // Rename reports no result, so the panel also closes when the player declined the price or the
  // request failed.
  object().Destroy();
}

Task<> ChangeNickNameInterface::Rename(std::string name) {
  if (!co_await AgreeCancelBox::Ask("sureChangeNickName", {Verbatim(name), std::to_string(m_strGem)}))
    co_return;
  // The handler has its own copies of the name and price and does not touch the panel.
  co_await Act(this, "user.php?do=ChangeNick", {{"NickName", name}}, [name, price = m_strGem] {
    UserInfo& player = *UserData::Info();
    player.Gain("Cash", -price);
    player.SetNickName(name);
    PP::PassportAccount::UpdataNickNameToPP(name);  // for the list of servers
  });
}

void ChangeNickNameInterface::Frame() {
  // Checked each frame, so the panel drops back to its old height once the input loses focus.
  const bool covered = m_input->focused() && Input::HasScreenKeyboard();
  object().SetPosition({m_V3Old.x, covered ? *m_n32H : m_V3Old.y, m_V3Old.z});
}
