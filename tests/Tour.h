#pragma once

#include <source_location>

#include "Harness.h"
#include "platform/drawing/Geometry.h"
#include "sample/Server.h"

// A walk through the real client and the sample game, as a player would take it: by touches on what is seen.
// It leaves pictures in build/tour, and fails on any error that is logged and any complaint of the server.
// Each feature has its own, in tests/features/:
//
//   TEST_F(HubTour, Shop) {
//     Tap("m_pobjShopButton");
//     ExpectTop("Shop");
//     Shoot("shop");
//     FailNext("shop.php?do=Buy");
//     Tap("Buy");
//     Read(kRefusal);
//     Back();
//     Tap("Buy");
//     EXPECT_EQ(Asked("shop.php?do=Buy"), 2);
//     EXPECT_EQ(Sent("shop.php?do=Buy")["GoodsId"], "1");
//   }
//
// A HubTour begins signed in, in the hub; a StartTour as the program does, with the logo; a plain Tour in the
// gallery, signed in to nothing. Frames are drawn for pictures only. A wait that fails ends the tour, tells
// what was on the screen and leaves its picture as build/tour/failed-<test>.png. TOUR_WIDTH=960 takes
// the pictures at 4:3, TOUR_WIDTH=1600 at 20:9.
class Tour : public Harness {
 protected:
  using Line = std::source_location;
  static constexpr std::string_view kRefusal = "This request was told to fail.";  // the message of FailNext

  explicit Tour(std::string scene = "Main/Gallery", sample::Settings settings = {});
  ~Tour() override;
  void Restart();  // the program ends and starts again; its files and the server stay

  // Signs in without the screens of that, and opens the hub with nothing in front of it. For a plain Tour
  // that sets answers first.
  void EnterHub(Line line = Line::current());

  // Waiting. All of it concerns the box on screen, or else the top window.

  static void Read(std::string_view text, Line line = Line::current());       // until a label says this
  static void ExpectTop(std::string_view name, Line line = Line::current());  // its layout's name or path
  static void Settle(
      Line line = Line::current());  // until nothing loads, and what opens or closes has done so
  static bool StepUntil(const std::function<bool()>& condition, double seconds = 60,
                        Line line = Line::current());
  [[noreturn]] static void GiveUp(std::string_view why, Line line = Line::current());

  // Looking, at once. Something is named by its name, by a path from any ancestor on, or by its text or a
  // part of it.

  static Object* Seen(std::string_view name);  // null when it is not
  static std::string OnScreen();               // the windows and boxes, and the texts of the one in front

  // Doing. Each takes half a second, but for Drag.

  static void Tap(std::string_view name, Line line = Line::current());       // waits until it is seen
  static void TapTwice(std::string_view name, Line line = Line::current());  // as hurried hands do
  static void TapEvent(std::string_view name, Line line = Line::current());  // in the hub's panel of events
  static void Type(std::string_view input, std::string_view text, Line line = Line::current());
  static void Back();                                            // the phone's key
  static void Drag(Vec2 from, Vec2 way, double seconds = 0.15);  // in units from the screen's centre

  // The server. Operations are written as the client asks for them: "shop.php?do=Buy". Asked and Sent also
  // know what is still on its way.

  int Asked(std::string_view operation) const;                                         // how often
  sample::Fields Sent(std::string_view operation, Line line = Line::current()) const;  // the last time
  void FailNext(std::string operation);  // a refusal; server.Next knows other trouble

  // Pictures.

  static void Shoot(std::string_view name);  // build/tour/<name>.png
  // What moves, in one picture: the screen at even steps of so many seconds, to be read like a page.
  static void Film(std::string_view name, double seconds, int shots = 12);
  static void DrawEveryFrame();

  sample::Server server;

 private:
  void Start();
  const std::string scene_;
};

class StartTour : public Tour {
 protected:
  StartTour();
};

// It enters the hub after the constructors, so that of a feature's own fixture can still set answers.
class HubTour : public Tour {
 protected:
  void SetUp() override { EnterHub(); }
};
