/*
 * Packs entries into one string of bytes, opens it and reads them back by name and kind, then
 * offers Open bytes that are cut, altered or described by a false table. Both refusal tests go
 * through Refusal, which turns the outcome into text they can compare.
 */
#include "platform/files/Package.h"

#include <gtest/gtest.h>

#include "platform/values/Encoding.h"

using namespace std::string_literals;

namespace {

// Empty if opening and reading went well, even when there is no such entry, otherwise the error's
// message. Reading is included so that a fault noticed only then counts too.
std::string Refusal(const std::string& bytes) {
  try {
    Package::Open(bytes)->Read("a", "Text");
    return "";
  } catch (const std::runtime_error& problem) {
    return problem.what();
  }
}

TEST(Package, GivesBackWhatWasPacked) {
  const std::string large(100'000, 'x');
  auto package = Package::Open(
      Package::Pack({{"a", "Text", "one\n\0two"s}, {"a", "Picture", large}, {"Żółć \"b\"", "Text", ""}}));
  EXPECT_EQ(package->Read("a", "Text"), "one\n\0two"s);
  EXPECT_EQ(package->Read("a", "Picture"), large);
  // An empty entry is found and gives empty text, while a missing one gives nullopt.
  EXPECT_EQ(package->Read("Żółć \"b\"", "Text"), "");
  EXPECT_EQ(package->Read("a", "Sound"), std::nullopt);
  EXPECT_TRUE(Package::Open(Package::Pack({})));
}

TEST(Package, NeitherCutNorDamagedOnesAreOpened) {
  const std::string whole = Package::Pack({{"a", "Text", "some text"}, {"b", "Text", "more of it"}});
  for (std::size_t at = 0; at < whole.size(); ++at) {
    EXPECT_NE(Refusal(whole.substr(0, at)), "") << "cut at " << at;
    std::string damaged = whole;
    // Flipping one bit makes sure the byte changes: 'a' becomes 'e'.
    damaged[at] ^= 4;
    EXPECT_NE(Refusal(damaged), "") << "damaged at " << at;
  }
  EXPECT_NE(Refusal(whole + "x"), "");
}

// The digest says nothing about who wrote the package.
TEST(Package, TablesThatLieAreRefused) {
  const std::string text(1000, 'x'), stream = Encoding::Compress(text), size = std::to_string(stream.size());
  const auto with = [&](const std::string& table) {
    const std::string rest = table + "\n" + stream;
    // The digest is computed over the false table as well, so it fits, and the refusal has to come
    // from checking the table.
    return Refusal("CARDPACK1 " + Encoding::Md5(rest) + "\n" + rest);
  };
  // A row holds name, kind, packed length and unpacked length. The true row must pass, or the
  // refusals below would prove nothing.
  EXPECT_EQ(with("[[\"a\",\"Text\"," + size + ",1000]]"), "");
  for (const std::string& table : std::initializer_list<std::string>{
           "[[\"a\",\"Text\"," + size + ",999]]",
           "[[\"a\",\"Text\"," + size + ",1001]]",
           "[[\"a\",\"Text\"," + size + ",-1]]",
           "[[\"a\",\"Text\"," + size + ",99999999999]]",
           "[[\"a\",\"Text\"," + std::to_string(stream.size() + 1) + ",1000]]",
           "[[\"a\",\"Text\",-1,1000]]",
           "[[\"a\",\"Text\",1,1000]]",
           "[[\"a\",\"Text\",0,0],[\"a\",\"Text\"," + size + ",1000]]",
           "[[\"a\",\"Text\"]]",
           "{\"a\": 1}",
           "nonsense",
           "",
       }) {
    EXPECT_NE(with(table), "") << table;
  }
}

}  // namespace
