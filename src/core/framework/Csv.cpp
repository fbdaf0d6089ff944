/*
 * Reads and writes rows of comma-separated fields, one line a row. ReadRow strips the line's
 * ending and cuts it up with TakeField; WriteRow quotes what needs it and joins the fields. Both
 * leave the line itself in LineText.
 */
#include "core/framework/Csv.h"

#include <algorithm>
#include <string_view>

#include "platform/values/Text.h"

namespace ZFramework::Utilities {
namespace {

// Takes a field off the line, but not what stands behind it.
std::string TakeField(std::string_view& rest) {
  if (!rest.starts_with('"')) {
    std::string field(rest.substr(0, rest.find(',')));
    rest.remove_prefix(field.size());
    return field;
  }
  // For "a""b" the loop collects a and b, and the join gives a"b. Without a closing quote the
  // field takes the rest of the line.
  std::vector<std::string_view> parts;  // between them stood a doubled quote
  while (rest.starts_with('"')) {
    rest.remove_prefix(1);
    parts.push_back(rest.substr(0, rest.find('"')));
    rest.remove_prefix(std::min(parts.back().size() + 1, rest.size()));
  }
  return Text::Join(parts, "\"");
}

std::string Quoted(const std::string& field) {
  if (field.find_first_of("\",") == field.npos) return field;
  return '"' + Text::Join(Text::Split(field, "\""), "\"\"") + '"';
}

}  // namespace

CsvFileReader::CsvFileReader(const std::filesystem::path& file) : file_(file), stream_(file_) {
  if (!file_) throw std::ios_base::failure("cannot read " + file.string());
}

bool CsvFileReader::ReadRow(CsvRow& row) {
  bool found = static_cast<bool>(std::getline(stream_, row.LineText));
  if (stream_.bad()) throw std::ios_base::failure("cannot read a row");
  if (row.LineText.ends_with('\r')) row.LineText.pop_back();
  // The mark is three bytes in UTF-8 and counts at the first row alone; begun_ is set by the first
  // call, whatever it reads.
  if (!std::exchange(begun_, true) && row.LineText.starts_with("\uFEFF")) row.LineText.erase(0, 3);
  if (!found || row.LineText.empty()) return false;

  row.clear();
  for (std::string_view rest = row.LineText; !rest.empty();) {
    row.push_back(TakeField(rest));
    // Drops what stands up to and including the next comma. Without a comma the whole rest goes;
    // if `rest` is empty already, size() - 1 wraps to the greatest value and the + 1 brings it
    // back to 0.
    rest.remove_prefix(std::min(rest.find(','), rest.size() - 1) + 1);
  }
  return true;
}

CsvFileWriter::CsvFileWriter(const std::filesystem::path& file) : file_(file), stream_(file_) {
  if (!file_) throw std::ios_base::failure("cannot write " + file.string());
}

void CsvFileWriter::WriteRow(CsvRow& row) {
  std::vector<std::string> fields;
  std::ranges::transform(row, std::back_inserter(fields), Quoted);
  row.LineText = Text::Join(fields, ",");
  // std::endl flushes, so an error of the flush is thrown for this row too.
  if (!(stream_ << row.LineText << std::endl)) throw std::ios_base::failure("cannot write a row");
}

}  // namespace ZFramework::Utilities
