/*
 * Speaks to the sample's chat server in raw bytes, written as hex and quoted text, and checks the
 * bytes that come back. The first test logs two players in and follows lines to all, to a group
 * and to one player; the others send broken frames and switch on the server's deliberate bad
 * manners. Answers are read in the order they arrive, so a frame sent to the wrong player would
 * upset that player's next Expect.
 */
#include "sample/Chat.h"

#include <gtest/gtest.h>

#include <thread>

#include "tests/sample/Peer.h"
#include "tests/sample/Wire.h"

namespace {

// A frame is a little-endian length of four bytes and a type of two, then its contents; the length
// counts what follows it, here only the type.
constexpr const char* kHeart = "02000000 0100";
constexpr const char* kHeartAnswer = "02000000 0200";
// 2 for the type, then 4 + 9, 4 + 4 and 4 + 3 for the three texts make 30, or 1e.
constexpr const char* kAdaComes = "1e000000 6400 09000000 'hearthfox' 04000000 '1001' 03000000 'Ada'";
constexpr const char* kBenComes = "1e000000 6400 09000000 'hearthfox' 04000000 '1002' 03000000 'Ben'";
constexpr const char* kAccepted = "06000000 6500 01000000";

}  // namespace

TEST(SampleChat, CarriesLinesToWhomTheyConcern) {
  Peer peer;
  Wire ada(peer.server.chat().port()), ben(peer.server.chat().port());
  ada.Send(kHeart);
  ada.Expect(kHeartAnswer);
  ada.Send("10000000 6b00 0a000000 'Legion_700'");
  ada.Expect("06000000 0500 02000000");  // not logged in
  ada.Send(kAdaComes);
  ada.Expect(kAccepted);
  ben.Send(kBenComes);
  ben.Expect(kAccepted);
  EXPECT_EQ(peer.server.chat().guests(), 2u);

  // Text lengths count bytes: the five letters take seven in UTF-8.
  ada.Send("1f000000 6e00 65000000 0a000000 'chat_world' 07000000 'Grüße'");
  const char* const line =
      "2e000000 7000 65000000 04000000 '1001' 03000000 'Ada' 0a000000 'chat_world' 07000000 'Grüße'";
  ada.Expect(line);
  ben.Expect(line);

  ben.Send("10000000 6b00 0a000000 'Legion_700'");
  ben.Expect("10000000 6c00 0a000000 'Legion_700'");
  ada.Send("1a000000 6e00 65000000 0a000000 'Legion_700' 02000000 'hi'");
  ben.Expect("29000000 7000 65000000 04000000 '1001' 03000000 'Ada' 0a000000 'Legion_700' 02000000 'hi'");

  ada.Send("14000000 6f00 65000000 04000000 '1002' 02000000 'hi'");  // Ada heard nothing of the legion's line
  ada.Expect("23000000 7100 65000000 04000000 '1001' 03000000 'Ada' 04000000 '1002' 02000000 'hi'");
  ada.Send("14000000 6f00 65000000 04000000 '1009' 02000000 'hi'");
  ada.Expect("06000000 0500 03000000");  // nobody of that id is here

  Wire second(peer.server.chat().port());
  second.Send(kAdaComes);
  second.Expect(kAccepted);
  ada.Expect("06000000 0500 01000000");  // logged in elsewhere
  EXPECT_EQ(ada.Read(1), "");
  EXPECT_TRUE(peer.server.Complaints().empty());
}

TEST(SampleChat, RefusesWhatIsNoSoundFrame) {
  Peer peer;
  // The last frame gives its length rightly as 31, and only reading its three texts shows the byte
  // left over.
  for (const char* frame : {
           "01000000 0100 00",        // shorter than its type
           "ffffffff 0100",           // negative
           "02000000 6300",           // a type that nobody knows
           "06000000 6400 ff000000",  // a text longer than the frame
           "1f000000 6400 09000000 'hearthfox' 04000000 '1001' 03000000 'Ada' 00",  // a byte too many
       }) {
    SCOPED_TRACE(frame);
    const std::size_t complaints = peer.server.Complaints().size();
    Wire wire(peer.server.chat().port());
    wire.Send(frame);
    EXPECT_EQ(wire.Read(1), "");
    EXPECT_GT(peer.server.Complaints().size(), complaints);
  }
  // A sound frame with a wrong key is answered with 0, not met with silence like the frames above.
  Wire stranger(peer.server.chat().port());
  stranger.Send("1e000000 6400 09000000 'hearthfax' 04000000 '1001' 03000000 'Ada'");
  stranger.Expect("06000000 6500 00000000");
}

TEST(SampleChat, MisbehavesOnDemand) {
  Peer peer;
  sample::Chat& chat = peer.server.chat();
  Wire ada(chat.port());
  chat.SetManners(sample::Chat::Manners::Cut);
  ada.Send(kHeart);
  // The six bytes of the answer arrive in two halves.
  EXPECT_EQ(ada.ReadPiece().size(), 3u);
  EXPECT_EQ(ada.ReadPiece().size(), 3u);

  chat.SetManners(sample::Chat::Manners::Silent);
  // No answer comes to wait for, so the guest count tells when the login has been handled and the
  // manners may change.
  ada.Send(kAdaComes);
  while (!chat.guests()) std::this_thread::yield();
  chat.SetManners(sample::Chat::Manners::Garbage);
  ada.Send(kHeart);
  EXPECT_EQ(ada.Read(64), std::string(64, '\xee'));

  chat.SetManners(sample::Chat::Manners::HangUp);
  EXPECT_EQ(ada.Read(1), "");
  Wire late(chat.port());
  EXPECT_EQ(late.Read(1), "");
}
