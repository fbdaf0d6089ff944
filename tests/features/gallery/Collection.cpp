/*
 * Loads tables, profile, cards and items from the test server without going through a login, then
 * opens the card, bag and item windows directly. The windows read from shared stores such as
 * UserData, AlbumData and PropDataBase, so these have to be filled first. Requests are awaited by
 * stepping frames until they are done.
 */
#include "Tour.h"
#include "core/GameClient.h"
#include "data/player/AlbumData.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/DatabaseController.h"
#include "data/static/PropDataBase.h"
#include "net/GameServer.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropConsumeMultiBox.h"
#include "ui/kit/items/PropGiftBagBox.h"

// A player looks at a card, dresses it anew, spends an item and opens a bag.
TEST_F(Tour, CardSkinItemAndBag) {
  GameClient::Instance().m_strHost = server.address();
  bool tables = false;
  DatabaseController::UpdateAll(true, {Forever, [&](bool) { tables = true; }});
  Task<bool> profile = UserData::RequestUserInfo();
  // The callback writes to a local by reference, so the test must not leave this scope before the
  // tables have arrived.
  ASSERT_TRUE(StepUntil([&] { return tables && !profile.running(); }));
  Task<bool> cards = UserData::RequestUserCards();
  ASSERT_TRUE(StepUntil([&] { return !cards.running(); }));

  auto items = GameServer::Request("prop.php?do=GetUserProps");
  ASSERT_TRUE(StepUntil([&] { return !items.running(); }));
  AlbumData::Instance().ResetUserPropData(items.result().Body);

  CardRuneDetailsWindow::ShowUserCard("50005");
  StepFor(1);
  Shoot("card");
  Tap("Skins");
  Read("Captain Whiskers");
  Tap("m_skinitem_template");  // the card's own look
  Shoot("skins");
  Tap("Wear");
  // Waits for the request itself, since nothing on screen is checked after Wear.
  ASSERT_TRUE(StepUntil([&] { return !server.Requests("userCardSkins.php?do=EquipCardSkin").empty(); }));
  StepFor(0.5);
  Input::Key("Escape");
  StepFor(0.5);

  PropGiftBagBox* bag = PropGiftBagBox::Create();
  bag->Init(PropDataBase::Instance().GetPropForID("200"), PropGiftBagBox::kOpen, {});
  ASSERT_TRUE(StepUntil([&] { return bag->inited(); }));
  Shoot("bag");
  Tap("Open");
  ASSERT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
  StepFor(1);
  Shoot("bag-opened");
  Input::Key("Escape");
  StepFor(0.5);

  UISystem::CreateMessageBox(PropConsumeMultiBox::kPath,
                             {Forever, [](UIMessageBox* box) {
                                // The box can be filled once it exists, hence the callback. The
                                // cast to a reference throws if another kind of box was created.
                                dynamic_cast<PropConsumeMultiBox&>(*box).Init(
                                    PropDataBase::Instance().GetPropForID("100000"), "7", {});
                              }});
  StepFor(1);
  Drag({-220, -84}, {300, 0});
  Shoot("item");
  Tap("Use");
  Read("It worked!");
  // The player's data is shared, so it is cleared for the tests that follow.
  UserData::Clear();
}
