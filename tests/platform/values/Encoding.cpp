/*
 * Checks digests, compression and the text codes for bytes and form fields. Decoders that can fail
 * return nullopt instead of a partial result, while FromUrl leaves what it cannot read as it
 * stands.
 */
#include "platform/values/Encoding.h"

#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

TEST(Encoding, DigestsAsMd5) {
  EXPECT_EQ(Encoding::Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Encoding::Md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
}

TEST(Encoding, CompressesAndRefusesWhatIsNoStream) {
  const std::string text = std::string(100'000, 'a') + "卡";
  const std::string stream = Encoding::Compress(text);
  EXPECT_LT(stream.size(), 500u);
  EXPECT_EQ(Encoding::Decompress(stream), text);
  // The second argument limits the size of the result: the exact size passes, one byte less is
  // refused below.
  EXPECT_EQ(Encoding::Decompress(stream, text.size()), text);
  EXPECT_EQ(Encoding::Decompress(Encoding::Compress("")), "");

  EXPECT_EQ(Encoding::Decompress(stream, text.size() - 1), std::nullopt);
  EXPECT_EQ(Encoding::Decompress(stream.substr(0, stream.size() - 1)), std::nullopt);
  EXPECT_EQ(Encoding::Decompress(stream + "x"), std::nullopt);
  EXPECT_EQ(Encoding::Decompress("no stream at all"), std::nullopt);
  // Empty input is no stream, although the stream of an empty text is valid.
  EXPECT_EQ(Encoding::Decompress(""), std::nullopt);
}

TEST(Encoding, CodesHexadecimalDigits) {
  EXPECT_EQ(Encoding::Hex("\x0A\xFF"), "0aff");
  EXPECT_EQ(Encoding::FromHex("0aFF"), "\x0A\xFF");
  EXPECT_EQ(Encoding::FromHex("0aF"), std::nullopt);
  EXPECT_EQ(Encoding::FromHex("0x"), std::nullopt);
}

TEST(Encoding, CodesBase64) {
  // The first pair is spelled out because it fixes the element type for the rest.
  for (const auto& [bytes, text] : {std::pair{"", ""},
                                    {"f", "Zg=="},
                                    {"fo", "Zm8="},
                                    {"foo", "Zm9v"},
                                    {"foobar", "Zm9vYmFy"},
                                    {"\xFB\xEF\xFF", "++//"}}) {
    EXPECT_EQ(Encoding::Base64(bytes), text);
    EXPECT_EQ(Encoding::FromBase64(text), bytes);
  }
  // Padding has to be complete and at the very end, and neither spaces nor bytes outside the
  // alphabet are skipped.
  for (const char* text : {"Zg", "Zg=", "Z===", "Zm 9", "Zg==Zg==", "=", "Zm9\xE9"}) {
    EXPECT_EQ(Encoding::FromBase64(text), std::nullopt) << text;
  }
}

TEST(Encoding, CodesForms) {
  EXPECT_EQ(Encoding::Url("a b&c=卡~/+.-_*"), "a+b%26c%3D%E5%8D%A1%7E%2F%2B.-_*");
  EXPECT_EQ(Encoding::FromUrl("a+b%26c%3d%E5%8D%A1"), "a b&c=卡");
  // A percent sign without two hexadecimal digits stays as text.
  EXPECT_EQ(Encoding::FromUrl("100%, %4 and %zz%"), "100%, %4 and %zz%");
  const std::vector<std::pair<std::string, std::string>> fields = {
      {"Name", "x y"}, {"empty", ""}, {"n", "1"}};
  EXPECT_EQ(Encoding::Form(fields), "Name=x+y&empty=&n=1");
  EXPECT_EQ(Encoding::Form({}), "");
}
