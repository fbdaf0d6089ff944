#include "platform/sound/SoundStandIns.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <complex>
#include <cstdint>
#include <numbers>
#include <vector>

namespace {

constexpr int kRate = 22050;  // plenty for sounds as soft as these
constexpr int kGrain = 32;    // samples from one look at a tone's volume to the next

// One tone. Keys are numbered as on a piano roll: 60 is middle C, 12 an octave.
struct Note {
  double at, seconds;
  int key;
  double volume;
};

// Tones that mix into one strip of sound. What rings beyond its end goes on at its start, so that it can be
// repeated.
class Strip {
 public:
  explicit Strip(double seconds) : samples_(static_cast<std::size_t>(seconds * kRate)) {}

  // A string that is plucked: a quick rise, a long fall, and a trace of the octave above.
  void Pluck(const Note& note) {
    auto shape = [&](double t) {
      return std::min({1.0, t / 0.004, (note.seconds - t) / 0.01}) * std::exp(-5 * t / note.seconds);
    };
    Add(note, shape, 0.25);
  }
  // A soft chord tone that swells and fades.
  void Swell(const Note& note) {
    Add(note, [&](double t) { return std::pow(std::sin(std::numbers::pi * t / note.seconds), 2); }, 0.12);
  }
  // A tone that slides from its key to another one while it dies away: a thud, a drop, a whistle.
  void Slide(const Note& note, int toKey) {
    double phase = 0;
    for (int i = 0; i < note.seconds * kRate; ++i) {
      const double part = i / (note.seconds * kRate), key = std::lerp(note.key, toKey, part);
      phase += 2 * std::numbers::pi * 440 * std::exp2((key - 69) / 12) / kRate;
      samples_[static_cast<std::size_t>(note.at * kRate + i) % samples_.size()] +=
          note.volume * std::min(1.0, part * 40) * (1 - part) * (1 - part) * std::sin(phase);
    }
  }
  // Air: noise that gets darker. It hisses when it is bright, and rumbles when it is not.
  void Brush(double seconds, double volume, double bright = 1) {
    std::uint32_t seed = 1;
    double soft = 0, softer = 0;
    for (std::size_t i = 0; i < static_cast<std::size_t>(seconds * kRate); ++i) {
      const double part = static_cast<double>(i) / (seconds * kRate);
      seed = seed * 1664525 + 1013904223;
      const double noise = static_cast<double>(seed >> 8) / (1 << 23) - 1;
      soft += bright * (0.14 - 0.1 * part) * (noise - soft);
      softer += 0.03 * (soft - softer);
      samples_[i % samples_.size()] +=
          volume * std::pow(std::sin(std::numbers::pi * std::sqrt(part)), 2) * (soft - softer);
    }
  }

  std::string Wav() const {
    std::string file;
    auto number = [&](std::uint32_t value, int bytes) {
      for (; bytes > 0; --bytes, value >>= 8) file += static_cast<char>(value & 255);
    };
    const auto size = static_cast<std::uint32_t>(samples_.size() * 2);
    file += "RIFF";
    number(size + 36, 4);
    file += "WAVEfmt ";
    number(16, 4);         // bytes of the format
    number(1, 2);          // plain samples,
    number(1, 2);          // on one side,
    number(kRate, 4);      // so many a second,
    number(kRate * 2, 4);  // and bytes a second,
    number(2, 2);          // two bytes each,
    number(16, 2);         // which are 16 bits
    file += "data";
    number(size, 4);
    for (double sample : samples_) {
      number(static_cast<std::uint32_t>(std::lround(std::clamp(sample, -1.0, 1.0) * 32767)), 2);
    }
    return file;
  }

 private:
  template <class Shape>
  void Add(const Note& note, Shape&& shape, double octave) {
    const std::complex<double> step =
        std::polar(1.0, 2 * std::numbers::pi * 440 * std::exp2((note.key - 69) / 12.0) / kRate);
    std::complex<double> turn = 1;  // its height is the tone
    std::size_t at = static_cast<std::size_t>(note.at * kRate) % samples_.size();
    double volume = 0;
    for (int i = kGrain; i < note.seconds * kRate + kGrain; i += kGrain) {
      const double next = note.volume * shape(std::min(static_cast<double>(i) / kRate, note.seconds));
      for (int grain = 0; grain < kGrain; ++grain) {
        volume += (next - volume) / (kGrain - grain);
        samples_[at] += volume * turn.imag() * (1 + 2 * octave * turn.real());
        if (++at == samples_.size()) at = 0;
        turn *= step;
      }
    }
  }
  std::vector<double> samples_;
};

std::string Plucked(double seconds, std::initializer_list<Note> notes) {
  Strip strip(seconds);
  for (const Note& note : notes) strip.Pluck(note);
  return strip.Wav();
}

std::string Card() {
  Strip strip(0.2);
  strip.Brush(0.2, 0.7);
  return strip.Wav();
}

// The sounds of battles: some air, a tone that slides, and a run of plucked ones.
struct Clash {
  std::string_view name;
  double seconds;
  double air, bright;
  int from, to;           // keys; 0: nothing slides
  std::vector<int> keys;  // plucked one after another
};
const Clash kClashes[] = {
    {"hit_blade", 0.3, 0.4, 5, 55, 36, {98}},
    {"hit_claw", 0.25, 0.8, 2, 48, 31, {}},
    {"spell_cast", 0.4, 0.15, 3, 0, 0, {69, 76, 81}},
    {"spell_summon", 0.8, 0.3, 1, 45, 69, {69, 73, 76, 81}},
    {"spell_fire", 0.7, 1.3, 0.7, 43, 31, {}},
    {"spell_frost", 0.6, 0.15, 6, 0, 0, {100, 95, 103, 91, 98}},
    {"spell_lightning", 0.5, 0.5, 7, 96, 30, {}},
    {"spell_poison", 0.5, 0.2, 0.5, 48, 62, {58, 64, 55, 61}},
    {"spell_healing", 0.9, 0, 0, 0, 0, {76, 79, 84, 88}},
    {"spell_shadow", 0.8, 0.4, 0.4, 58, 40, {46, 47}},
    {"spell_wind", 0.6, 0.8, 2.5, 0, 0, {}},
    {"spell_stone", 0.6, 1.8, 0.3, 40, 28, {38, 35, 40}},
    {"spell_ward", 0.8, 0, 0, 55, 62, {74, 86}},
    {"spell_might", 0.6, 0.3, 1, 43, 55, {55, 62, 67}},
    {"sfx_fall", 0.6, 0.7, 0.5, 52, 28, {}},
    {"sfx_rune_active", 0.4, 0, 0, 0, 0, {86, 93}},
    {"sfx_rune_", 1.1, 0.3, 1, 38, 50, {50, 57, 62, 69, 74}},
    {"sfx_buff_", 0.35, 0, 0, 0, 0, {}},  // each has two tones of its own
};

std::string Play(const Clash& clash, std::string_view name) {
  std::vector<int> keys = clash.keys;
  if (clash.name == "sfx_buff_") {
    int number = 0;
    std::from_chars(name.data() + clash.name.size(), name.data() + name.size(), number);
    keys = {62 + number % 16, 57 + number % 16 * 7 % 16};
  }
  Strip strip(clash.seconds);
  if (clash.air > 0) strip.Brush(clash.seconds, clash.air, clash.bright);
  if (clash.from > 0) strip.Slide({0, clash.seconds, clash.from, 0.3}, clash.to);
  for (double at = 0; int key : keys) {
    strip.Pluck({at, clash.seconds - at, key, 0.11});
    at += 0.07;
  }
  return strip.Wav();
}

// Four calm chords, five seconds each, and a slow figure above them.
std::string Music() {
  constexpr int kChords[4][4] = {{45, 57, 60, 64}, {41, 57, 60, 65}, {48, 55, 60, 64}, {43, 55, 59, 62}};
  constexpr int kFigure[8] = {1, 3, 2, 3, 1, 2, 3, 2};
  Strip strip(20);
  for (int chord = 0; chord < 4; ++chord) {
    for (int key : kChords[chord]) strip.Swell({chord * 5.0, 7, key, 0.05});
    for (int beat = 0; beat < 8; ++beat) {
      const int key = kChords[chord][kFigure[(beat + chord) % 8]] + 12;
      strip.Pluck({chord * 5 + beat * 0.625, 2.5, key, beat % 4 ? 0.04 : 0.06});
    }
  }
  return strip.Wav();
}

}  // namespace

std::optional<std::string> SoundStandIn(std::string_view path) {
  std::string name(path.substr(path.rfind('/') + 1));
  std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
  auto is = [&](std::string_view word) { return name.find(word) != name.npos; };
  if (is("bgm")) {
    [[clang::no_destroy]] static const std::string music = Music();
    return music;
  }
  for (const Clash& clash : kClashes) {
    if (name.starts_with(clash.name)) return Play(clash, name);
  }
  if (is("card")) return Card();
  if (is("chatter")) {
    return Plucked(1.6, {{0, 0.2, 74, 0.2},
                         {0.2, 0.2, 78, 0.2},
                         {0.4, 0.3, 76, 0.2},
                         {0.8, 0.2, 81, 0.2},
                         {1, 0.2, 78, 0.2},
                         {1.2, 0.4, 74, 0.2}});
  }
  if (is("click")) return Plucked(0.09, {{0, 0.09, 79, 0.22}});
  if (is("back")) return Plucked(0.25, {{0, 0.15, 76, 0.16}, {0.07, 0.18, 69, 0.16}});
  if (is("open")) return Plucked(0.3, {{0, 0.15, 69, 0.16}, {0.07, 0.23, 76, 0.16}});
  if (is("error")) return Plucked(0.35, {{0, 0.2, 57, 0.2}, {0.12, 0.23, 53, 0.2}});
  if (is("reward")) {
    return Plucked(1.1,
                   {{0, 0.5, 72, 0.14}, {0.09, 0.5, 76, 0.14}, {0.18, 0.5, 79, 0.14}, {0.27, 0.8, 84, 0.16}});
  }
  return {};
}
