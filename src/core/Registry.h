#pragma once

#include <string>
#include <string_view>
#include <vector>

// What the content server publishes: its packages, and which of them serves each asset.
//
//   {"packages": [["poster_spring", 3]],
//    "assets": [["Assets/Resources/Imgs/Posters/spring", "Picture", "poster_spring", false]]}
//
// The client may come with one of its own, which describes what is built in; there the last value of an asset
// says that a copy is.
struct Registry {
  struct Package {
    std::string name;
    int version;
  };
  struct Asset {
    std::string path, type, package;
    bool local;
  };
  std::vector<Package> packages;
  std::vector<Asset> assets;

  // Throws std::runtime_error for a text that breaks the format, or for names that are no plain paths: they
  // become addresses.
  static Registry Parse(std::string_view text);
};
