/*
 * Fetches the pieces the player holds before the window is made, then passes what happens to the
 * page of the chosen tab. What is worn is kept apart in group_, which RequestGroup fills.
 */
#include "features/equipment/HeroEquip.h"

#include "data/player/UserData.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"

Task<> HeroEquip::Open(const Component* asker) {
  const auto answer = co_await Ask(asker, "equip.php?do=UserEquip");
  if (!answer) co_return;
  UserData::UpdateEquips(answer.Body["info"]);
  UISystem::CreateWindow(kPath);
}

Task<> HeroEquip::LoadAnew() {
  co_await Ask(this, UserData::RequestUserEquip);
  ChangeIndex();
}

void HeroEquip::OnLoad(Navigation&) {
  UserData::RequestUserInfo();
  OnClickTihuan();
}

void HeroEquip::ChangeIndex() {
  for (const auto& each : m_pages) each->selectEquips.clear();
  page().Open();
}

// Empties the group before asking, so that group() gives nothing old while the answer is awaited
// or after a refusal.
Task<bool> HeroEquip::RequestGroup() {
  group_.reset();
  const auto answer = co_await Ask(this, "equip.php?do=EquipGroupInfo");
  if (answer)
    group_ = equipment::Group::From(answer.Body["info"]);
  else
    m_tabs->AskAgain();
  co_return answer.Success();
}

void HeroEquip::onBtnRule() {
  UISystem::CreateMessageBox("GUI/StrengthenRoom/HeroEquipRule");
}
