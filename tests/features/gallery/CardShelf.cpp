/*
 * Walks from the gallery to the card shelf and back, answering the shelf's question on the way.
 * The first Escape leaves the shelf, and the second is pressed in the gallery itself.
 */
#include "Tour.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

// The one tour that draws all its frames.
TEST_F(Tour, GalleryAndCardShelf) {
  DrawEveryFrame();
  StepFor(1);
  ASSERT_TRUE(UISystem::InWindow("Gallery"));
  Read("The server knows version 1.2.0");
  Shoot("gallery");
  Tap("shelf");
  ASSERT_TRUE(UISystem::InWindow("CardShelf"));
  Shoot("shelf");
  Tap("putAway");
  Shoot("question");
  Tap("sure");
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  Input::Key("Escape");
  Film("back", 1, 8);
  EXPECT_TRUE(UISystem::InWindow("Gallery"));
  Input::Key("Escape");
  StepFor(0.5);
  Shoot("quit");
}
