/*
 * Sends the player from the hub to one target after another, checks that a window other than the
 * hub or the city is on top, then walks home with the back key.
 */
#include "Tour.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/UIJumpRouter.h"

// Wherever a task sends the player, the place is ready, and the back key leads home.
TEST_F(HubTour, JumpsReachTheirPlaces) {
  using To = UIJumpTarget;
  const UILayer* hub = UISystem::TopLayer();
  for (const std::string_view target : {To::Map,
                                        To::Shop,
                                        To::Equip,
                                        To::CardStrengthenShop,
                                        To::EquipCastingShop,
                                        To::InoriShop,
                                        To::Arena,
                                        To::MysTower,
                                        To::OrcShop,
                                        To::SecLand,
                                        To::PVE,
                                        To::Palace,
                                        To::BossTower,
                                        To::NewBoss,
                                        To::EvilWave,
                                        To::Abyss,
                                        To::SeasonArena,
                                        To::CardComposeShop,
                                        To::EnergyBuy,
                                        To::Yunyou}) {
    SCOPED_TRACE(target);
    EXPECT_TRUE(UIJumpRouter::Jump(target));
    StepFor(1);
    Settle();
    EXPECT_NE(UISystem::TopLayer(), hub);
    // A route may pass through the city, but a jump that stops there has not arrived.
    EXPECT_NE(UISystem::TopLayer()->object().name(), "InnerCity");
    Shoot("jump-" + std::string(target));
    // Six steps back are the limit, so a window that refuses to close ends in the failure below
    // and not in an endless loop.
    for (int i = 0; i < 6 && UISystem::TopLayer() != hub; ++i) {
      Back();
      Settle();
    }
    // Stops the whole test, as the next jump has to start from the hub.
    ASSERT_EQ(UISystem::TopLayer(), hub) << OnScreen();
  }
}
