#pragma once

// The account service's codes, where the client acts on them. Tables that only choose a text for the player
// have the codes themselves.
namespace PP {

struct Code {
  // Accounts
  static constexpr const char* kUnknown = "90401";  // there is none, or it is still being made
  static constexpr const char* kNameTaken = "90102";
  static constexpr const char* kNameInUse = "90406";  // the same to the player
  static constexpr const char* kInvalidName = "60021";
  static constexpr const char* kInvalidPassword = "60037";
  static constexpr const char* kWrongPassword = "98001";  // also for a name that is somebody else's
  static constexpr const char* kWrongOldPassword = "60133";
  static constexpr const char* kNotActivated = "90204";  // for this game
  static constexpr const char* kNoHero = "90002";        // on any game server
  static constexpr const char* kOtherRegion = "90235";
  static constexpr const char* kDeleted = "90438";
  static constexpr const char* kBanned = "90439";

  // Sign-ins that have run out
  static constexpr const char* kTokenInvalid = "60087";
  static constexpr const char* kTokenEnded = "94019";
  static constexpr const char* kPassportEnded = "90432";

  // What accounts are bound to
  static constexpr const char* kNeedsPhone = "60020";  // before it may play; or its name is too long
  static constexpr const char* kPhoneTaken = "90431";
  static constexpr const char* kHasEmail = "61101";
  static constexpr const char* kHasCard = "90424";  // an identity card
  static constexpr const char* kOddCard = "90234";
  static constexpr const char* kNotAtThisHour = "90429";  // may a minor play
};

}  // namespace PP
