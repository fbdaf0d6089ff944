#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/drawing/Bitmap.h"

// A font as labels name it: "main" for all text, "title" for what should stand out, and "main italic" and
// "title italic", which are the same but slanted. Behind a name stands a chain of files, each for the letters
// that the ones before it lack, so that one text may mix scripts.
class Typeface {
 public:
  static const Typeface& Find(std::string_view name);  // an unknown or empty one is "main"
  // Puts a file in front of a name's chain: one of the assets ("Fonts/Title.ttf") or of the system
  // ("NotoSans-Bold.ttf"). An empty one takes it away again.
  static void Set(std::string_view name, std::string_view file);
  static unsigned version();  // changes with every Set
  // Throws std::runtime_error, with what to install, when there is no font for Latin letters at all.
  static void Check();

  std::size_t FileFor(char32_t letter) const;
  // The width of a text that is all from one file, in letter heights.
  float Width(std::size_t file, std::string text) const;
  // It brings colours of its own, as emoji do.
  bool IsColored(std::size_t file) const { return files_[file].colored; }
  // Its letters in white or their own colours, `pixels` high. They stand on the line `baseline` pixels below
  // the bitmap's top.
  struct Drawn {
    Bitmap letters;
    int baseline = 0;
  };
  // The same text is drawn only once while it is in use. Letters come in sizes an eighth of a pixel apart, so
  // `pixels` should be the Nearest one.
  std::shared_ptr<const Drawn> Draw(std::size_t file, const std::string& text, float pixels) const;
  static float Nearest(float pixels);

 private:
  struct File {
    std::string path;
    bool bolder = false;  // has no bold letters of its own
    bool colored = false;
    const char* script = nullptr;  // written from right to left
    bool slanted = false;
  };
  void Load(std::string_view name);
  static Drawn Render(const File& file, const std::string& whole, int steps);

  std::string preferred_;
  std::vector<File> files_;
  mutable std::unordered_map<char32_t, std::size_t> fileFor_;
  mutable std::unordered_map<std::string, float> wordWidths_;
};
