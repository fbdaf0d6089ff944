#pragma once

#include "Harness.h"
#include "platform/drawing/Geometry.h"
#include "sample/Server.h"

// A walk through the real client and the sample game, as a player would take it: by touches on what is seen.
// It leaves pictures in build/tour, and fails on any error that is logged and any complaint of the server.
// Each feature has its own, in tests/features/:
//
//   TEST_F(Tour, Shop) {
//     UISystem::CreateWindow("GUI/Store/Shop");
//     Read("Choose a pack");
//     Shoot("shop");
//     Tap("Buy");
//   }
//
// It begins in the gallery, signed in to nothing. TEST_F(StartTour, SignIn) begins as the program does, with
// the logo.
class Tour : public Harness {
 protected:
  explicit Tour(std::string scene = "Main/Gallery");
  ~Tour() override;

  static void Read(std::string_view text);  // waits until a label says this
  // Waits for something to be seen and touches it: by its text or a part of it, by its name, or
  // by a path from any ancestor on.
  static void Tap(std::string_view name);
  static void Drag(Vec2 from, Vec2 way, double seconds = 0.15);  // in units from the screen's centre
  static void Shoot(std::string_view name);                      // build/tour/<name>.png
  // What moves, in one picture: the screen at even steps of so many seconds, to be read like a page.
  static void Film(std::string_view name, double seconds, int shots = 12);

  sample::Server server;

 private:
  static Object* Seen(std::string_view name);
};

class StartTour : public Tour {
 protected:
  StartTour();
};
