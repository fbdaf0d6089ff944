#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

// Tables as text: a line a row, with commas between the fields. Errors of the stream are thrown as
// std::ios_base::failure.
namespace ZFramework::Utilities {

struct CsvRow : std::vector<std::string> {
  std::string LineText;  // as it was read or written last
};

class CsvFileReader {
 public:
  explicit CsvFileReader(std::istream& stream) : stream_(stream) {}
  explicit CsvFileReader(const std::filesystem::path& file);

  // False at the end of the text, and at an empty line; `row` keeps its fields then.
  bool ReadRow(CsvRow& row);

 private:
  std::ifstream file_;
  std::istream& stream_;
  bool begun_ = false;
};

class CsvFileWriter {
 public:
  explicit CsvFileWriter(std::ostream& stream) : stream_(stream) {}
  explicit CsvFileWriter(const std::filesystem::path& file);  // a new one, in place of what is there

  void WriteRow(CsvRow& row);

 private:
  std::ofstream file_;
  std::ostream& stream_;
};

}  // namespace ZFramework::Utilities
