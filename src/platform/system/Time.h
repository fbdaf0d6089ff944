#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Time as the game sees it. A frame never sees it move: all values belong to the current frame and change
// between frames only, so a test that steps frames owns them all (see Stage::Step).
namespace Time {

int Frame();         // number of the current frame
double Now();        // scaled seconds since start: the game's time
double Delta();      // scaled seconds of this frame
double Real();       // real seconds since start, also those that the computer has slept
double RealDelta();  // real seconds of this frame, but none of sleep: for what moves
double Scale();
void SetScale(double scale);  // 0 stops the game's time; from the next frame on

// What waits does so for a moment of Real(). These are the whole seconds until then, one that has begun
// included; 0 when it is over.
int SecondsTo(double moment);

// Called by the stage at the start of each frame, with the real seconds that have passed. While the computer
// sleeps, the game's time stands still.
void Advance(double seconds, double slept = 0);
void Restart();  // tests: as at the start of the program

}  // namespace Time

// The wall clock, in milliseconds since 1970 (UTC). A test sets it; it then moves with Time::Real().
namespace Clock {

std::int64_t NowMs();
void Set(std::int64_t ms);
// By the clock of a server, when this device's is far off: deadlines are the servers'.
void Correct(std::int64_t ms);

struct Date {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
  int weekday = 4;  // Sunday is 0
  friend bool operator==(const Date&, const Date&) = default;
};
Date Local(std::int64_t ms);
Date Utc(std::int64_t ms);
Date InZone(std::int64_t ms, int offsetMinutes);
// As servers write it: "2024-03-01 12:30:00", the time of day may be missing. Nothing for what is no date.
std::optional<Date> Read(std::string_view text);
std::int64_t FromLocal(const Date& date);
std::int64_t FromUtc(const Date& date);

}  // namespace Clock

// Chance. A test seeds it.
namespace Random {

void Seed(std::uint64_t seed);
int Whole(int from, int below);         // `below` is never drawn; an empty range gives `from`
double Real(double from, double upTo);  // both ends can be drawn

}  // namespace Random
