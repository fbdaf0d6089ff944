#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

#include "platform/files/Assets.h"
#include "platform/scene/Layout.h"

// Takes the place of the client's assets for as long as it stands: a folder with just the files that a test
// writes.
class TempAssets {
 public:
  TempAssets() {
    Layout::Forget();
    Assets::SetFolder(folder_.string());
  }
  ~TempAssets() {
    Layout::Forget();
    Assets::SetFolder(before_);
    std::filesystem::remove_all(folder_);
  }
  TempAssets(const TempAssets&) = delete;
  TempAssets& operator=(const TempAssets&) = delete;

  void Write(std::string_view path, std::string_view text) const {
    std::filesystem::create_directories((folder_ / path).parent_path());
    std::ofstream(folder_ / path, std::ios::binary) << text;
  }
  const std::filesystem::path& folder() const { return folder_; }

 private:
  std::string before_ = Assets::Folder();
  std::filesystem::path folder_ =
      std::filesystem::temp_directory_path() / ("cardbattle-test-" + std::to_string(::getpid()));
};
