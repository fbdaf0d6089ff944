#pragma once

#include <set>

#include "Tour.h"

// The new player of the sample game, who does what the guides ask for and nothing else.
class GuideTour : public Tour {
 protected:
  GuideTour();

  // Enters the hub at a level, with only these guides still to be played.
  void Begin(int level, const std::set<std::string>& guides);
  void SetPlayer(int level, const std::set<std::string>& guides);  // what the server tells from now on
  void StartAgain();  // a new run of the program, up to whatever follows the sign-in

  static std::string Dialog();  // the name of the guide's dialog; empty without one
  static bool Says(std::string_view text);
  static bool Barred();  // the invisible wall is up
  static void Touch(Vec2 point);
  static void SkipGuide();

  // Touches where the hand points, anywhere when there is none, and closes boxes.
  void FollowUntil(const std::function<bool()>& done, Line line = Line::current());
  void FollowTo(std::string_view dialog, Line line = Line::current());
  void FollowThrough(const std::string& guide, Line line = Line::current());

  std::string Reports(std::string_view operation = "user.php?do=EditFresh") const;  // "2_10 2_17"
  std::string film;  // when it is set, each dialog leaves a picture of this name

 private:
  int shots_ = 0;
};
