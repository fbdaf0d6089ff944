/*
 * Checks that preferences survive a restart once saved, that missing keys and values of another
 * kind give the default, and that trouble with the file loses nothing. Values live in memory until
 * Save writes preferences.json, and they are loaded at the first use after a restart.
 */
#include "platform/files/Preferences.h"

#include "Harness.h"
#include "Limit.h"
#include "platform/files/Files.h"

namespace {
class PreferencesTest : public Harness {
 protected:
  // Setting the same folder again stands in for a restart: values in memory are dropped.
  static void StartAgain() { Files::SetFolder(Files::Folder()); }
};

TEST_F(PreferencesTest, SavedValuesOutliveTheProgram) {
  Preferences::SetText("name", "阿狸 \"x\"\n");
  Preferences::SetText("half", "\xe9\x98");  // a letter cut in half must not spoil the rest
  // This is 2^53 + 1. Passing through a double would turn the final 3 into a 2.
  Preferences::SetWhole("PatchVersion", 9'007'199'254'740'993);
  Preferences::SetReal("volume", 1);
  Preferences::SetWhole("gone", 1);
  Preferences::Delete("gone");
  Preferences::Save();
  Preferences::SetText("name", "never saved");

  StartAgain();
  EXPECT_EQ(Preferences::Text("name"), "阿狸 \"x\"\n");
  EXPECT_TRUE(Preferences::Has("half"));
  EXPECT_EQ(Preferences::Whole("PatchVersion"), 9'007'199'254'740'993);
  EXPECT_EQ(Preferences::Real("volume"), 1);
  EXPECT_FALSE(Preferences::Has("gone"));

  Preferences::DeleteAll();
  Preferences::Save();
  StartAgain();
  EXPECT_FALSE(Preferences::Has("name"));
}

TEST_F(PreferencesTest, MissingAndOtherKindsGiveTheDefault) {
  Preferences::SetText("text", "12");
  Preferences::SetWhole("whole", 12);
  for (const char* key : {"text", "none"}) {
    // The text "12" is not converted to a number, nor the number 12 to text below.
    EXPECT_EQ(Preferences::Whole(key, -1), -1) << key;
    EXPECT_EQ(Preferences::Real(key, 0.5), 0.5) << key;
  }
  EXPECT_EQ(Preferences::Text("whole", "x"), "x");
}

TEST_F(PreferencesTest, DamagedFilesAreKeptAside) {
  int count = 0;
  // An empty file is damage too, and so is valid JSON that is no object.
  for (const char* damaged : {"", "{\"a\": 1, \"b", "[1]"}) {
    Files::Write("preferences.json", damaged);
    StartAgain();
    ExpectLogged("preferences.json is damaged");
    EXPECT_FALSE(Preferences::Has("a"));
    EXPECT_EQ(Files::Read(fmt::format("preferences.json.damaged-{}", ++count)), damaged);

    Preferences::SetWhole("a", 2);
    Preferences::Save();
    StartAgain();
    EXPECT_EQ(Preferences::Whole("a"), 2);
  }
}

TEST_F(PreferencesTest, AFileThatCannotBeReadNowIsReadLater) {
  Preferences::SetWhole("a", 1);
  Preferences::Save();
  StartAgain();
  {
    // With no descriptor to be had, the file exists but cannot be opened.
    const Limit noFiles(RLIMIT_NOFILE, 0);
    EXPECT_THROW(Preferences::Load(), std::exception);
    // Setting a value needs the old ones loaded first. Otherwise a later Save could replace the
    // file with this value alone.
    EXPECT_THROW(Preferences::SetWhole("a", 2), std::exception);
    ExpectLogged("cannot be read");
    EXPECT_FALSE(Preferences::Save());
  }
  EXPECT_EQ(Preferences::Whole("a"), 1);
  // No copy was put aside, because a file that cannot be opened is not taken for a damaged one.
  EXPECT_EQ(Files::List(), std::vector<std::string>{"preferences.json"});
}

TEST_F(PreferencesTest, FailedSaveIsMadeUpForByTheNext) {
  Preferences::SetWhole("a", 1);
  {
    const Limit fullDisk(RLIMIT_FSIZE, 0);
    ExpectLogged("writing \"preferences.json\"");
    EXPECT_FALSE(Preferences::Save());
    EXPECT_EQ(Preferences::Whole("a"), 1);
  }
  // Nothing was set since the failed try, so Save must still know that there is something to
  // write.
  EXPECT_TRUE(Preferences::Save());
  StartAgain();
  EXPECT_EQ(Preferences::Whole("a"), 1);
}
}  // namespace
