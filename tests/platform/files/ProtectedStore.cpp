/*
 * Checks that saved secrets come back after a restart but cannot be found in the file, and how the
 * store copes with trouble. It keeps two files, secrets and secrets.key, and needs both to read
 * anything. Damage to either puts the old data aside and starts empty, whereas a key that merely
 * cannot be read throws and changes nothing.
 */
#include "platform/files/ProtectedStore.h"

#include "Harness.h"
#include "platform/files/Files.h"

namespace {
class ProtectedStoreTest : public Harness {
 protected:
  static void StartAgain() { Files::SetFolder(Files::Folder()); }
};

TEST_F(ProtectedStoreTest, KeepsSecretsUnreadable) {
  ProtectedStore::SetText("AccountPhone", "13800000000");
  ProtectedStore::SetText("old", "x");
  ProtectedStore::Delete("old");
  ProtectedStore::Save();
  std::string first = Files::Read("secrets").value_or("");
  EXPECT_EQ(first.find("AccountPhone"), std::string::npos);
  EXPECT_EQ(first.find("138"), std::string::npos);

  StartAgain();
  EXPECT_EQ(ProtectedStore::Text("AccountPhone"), "13800000000");
  EXPECT_FALSE(ProtectedStore::Has("old"));

  // Set again so that Save writes the same text a second time.
  ProtectedStore::SetText("AccountPhone", "13800000000");
  ProtectedStore::Save();
  EXPECT_NE(Files::Read("secrets"), first) << "the same text must not look the same twice";
}

TEST_F(ProtectedStoreTest, TamperingAndALostKeyStartAnew) {
  // In turn: a changed last byte, a file cut in half, an empty file, a missing key and a wrong
  // key.
  const std::function<void(const std::string&)> damages[] = {
      [](std::string file) {
        file.back() ^= 1;
        Files::Write("secrets", file);
      },
      [](const std::string& file) { Files::Write("secrets", file.substr(0, file.size() / 2)); },
      [](const std::string&) { Files::Write("secrets", ""); },
      [](const std::string&) { Files::Remove("secrets.key"); },
      [](const std::string&) { Files::Write("secrets.key", std::string(32, 'k')); },
  };
  std::string firstKey;
  for (const auto& damage : damages) {
    ProtectedStore::SetText("token", "t");
    ProtectedStore::Save();
    // Kept from the first round only, because starting anew replaces the key.
    if (firstKey.empty()) firstKey = Files::Read("secrets.key").value();
    damage(Files::Read("secrets").value());
    StartAgain();
    ExpectLogged("secrets is damaged");
    EXPECT_EQ(ProtectedStore::Text("token", "none"), "none");

    ProtectedStore::SetText("token", "new");
    ProtectedStore::Save();
    StartAgain();
    EXPECT_EQ(ProtectedStore::Text("token"), "new");
  }

  std::string first = Files::Read("secrets.damaged-1").value();
  // The first damage flipped the lowest bit of the last byte, and flipping it again restores it:
  // 0x41 became 0x40 and is 0x41 once more.
  first.back() ^= 1;
  EXPECT_EQ(Files::Read("secrets.key.damaged-1"), firstKey);
  Files::Write("secrets", first);
  // The secrets open only with the key they were saved with, so both go back together.
  Files::Write("secrets.key", firstKey);
  StartAgain();
  EXPECT_EQ(ProtectedStore::Text("token"), "t") << "what was put aside can still be repaired";
}

TEST_F(ProtectedStoreTest, AKeyThatCannotBeReadNowIsNoDamage) {
  ProtectedStore::SetText("token", "t");
  ProtectedStore::Save();
  Files::Rename("secrets.key", "elsewhere");
  // Writing below this name turns secrets.key into a folder, which exists but cannot be read as a
  // file. Just moving the key away would count as a lost key.
  Files::Write("secrets.key/in the way", "");
  StartAgain();
  EXPECT_THROW(ProtectedStore::Text("token"), std::exception);

  // The folder has to be empty before it can be removed and the key can take its name back.
  Files::Remove("secrets.key/in the way");
  Files::Remove("secrets.key");
  Files::Rename("elsewhere", "secrets.key");
  // Works without another restart, since a failed load is tried again at the next use.
  EXPECT_EQ(ProtectedStore::Text("token"), "t");
}
}  // namespace
