/*
 * Checks how messages turn into bytes and back, and how a stream of bytes is cut into frames. A
 * frame is a size in four bytes, a type in two and then the content, with the low byte first. The
 * Protocol tests hold Pack and Message against bytes written out by hand, and the FrameStream
 * tests feed frames in pieces and read them back.
 */
#include <gtest/gtest.h>

#include "net/ChatProtocol.h"
#include "net/FrameStream.h"
#include "net/ProtocolBase.h"
#include "platform/system/Time.h"

namespace {
using namespace ProtocolBase;
using namespace std::string_literals;

struct Member {
  std::string uid;
  std::int16_t level;
};
struct Team {
  enum { id = 2003 };
  std::int32_t room;
  std::vector<Member> members;
  std::uint16_t status;
};

// The content of a frame of type 7. What follows it in the same block belongs to others.
Message Received(const std::string& content, std::string& frame) {
  // The size counts the type's two bytes and the content, but not its own four.
  const std::int32_t size = static_cast<std::int32_t>(content.size()) + 2;
  frame.assign(reinterpret_cast<const char*>(&size), 4);
  // A read past the frame's end would find these zeros and seem to succeed, so they show whether
  // the size is respected.
  frame += "\x07\0"s + content + std::string(100, '\0');
  return Message(frame);
}

TEST(Protocol, FramesAreExactToTheByte) {
  EXPECT_EQ(Pack(ChatProtocol::Heart{}), "\x02\0\0\0\x01\0"s);
  EXPECT_EQ(Pack(ChatProtocol::EnterChannel{"中"}), "\x09\0\0\0\x6b\0\x03\0\0\0中"s);

  Message message(300);
  message.AddObject(101);
  message.AddObject("ab");
  message.AddObject("");
  const std::string frame = "\x10\0\0\0\x2c\x01\x65\0\0\0\x02\0\0\0ab\0\0\0\0"s;
  EXPECT_EQ(message.Result(), frame);
  message.AddObject(std::int16_t{-2});
  EXPECT_EQ(message.Result(), "\x12"s + frame.substr(1) + "\xfe\xff");
}

TEST(Protocol, FieldsComeBackInTheirOrder) {
  std::string frame;
  // Room 1, then two members, counted in two bytes: "a" with level 5 and "" with level -1. Texts
  // have their length in four bytes. Status 3 comes last, and the three dots stay unread.
  Message message = Received("\x01\0\0\0\x02\0\x01\0\0\0a\x05\0\0\0\0\0\xff\xff\x03\0..."s, frame);
  const auto team = message.ReadObject<Team>();
  EXPECT_EQ(team.room, 1);
  ASSERT_EQ(team.members.size(), 2u);
  EXPECT_EQ(team.members[0].uid, "a");
  EXPECT_EQ(team.members[0].level, 5);
  EXPECT_EQ(team.members[1].uid, "");
  EXPECT_EQ(team.members[1].level, -1);
  EXPECT_EQ(team.status, 3);
}

TEST(Protocol, WhatIsTooShortIsNotRead) {
  for (const std::string& content : {""s, "\x01\0\0"s,                         // a number that is cut
                                     "\x01\0\0\0\xff\xff"s,                    // less than no members
                                     "\x01\0\0\0\x01\0\x05\0\0\0abcd"s,        // a text that is cut
                                     "\x01\0\0\0\x01\0\xff\xff\xff\xff\0\0"s,  // a text of negative length
                                     "\x01\0\0\0\xff\x7f\0\0\0\0\0\0"s}) {     // more members than there are
    std::string frame;
    Message message = Received(content, frame);
    try {
      message.ReadObject<Team>();
      ADD_FAILURE() << testing::PrintToString(content);
    } catch (const MessageError& error) {
      EXPECT_TRUE(std::string(error.what()).ends_with("Team  error, buff too short")) << error.what();
    }
    // A failed read takes nothing: the message stands at its start again, so the room can still be
    // read.
    if (content.size() > 4) EXPECT_EQ(message.ReadObject<std::int32_t>(), 1);
  }
}

TEST(Protocol, AFrameHasALargestLength) {
  // The 4 is for the length that stands before the text.
  const std::size_t room = MAX_MESSAGE_SIZE - kHeadLength - 4;
  EXPECT_EQ(Pack(ChatProtocol::EnterChannel{std::string(room, 'x')}).size(), MAX_MESSAGE_SIZE);
  EXPECT_THROW(Pack(ChatProtocol::EnterChannel{std::string(room + 1, 'x')}), MessageError);
}

TEST(FrameStream, FindsFramesInAnyCuts) {
  std::string sent;
  for (int i = 0; i < 10'000; ++i)
    sent += Pack(ChatProtocol::EnterChannel{std::string(i % 90, 'x') + std::to_string(i)});
  Random::Seed(1);
  for (int longest : {1, 7, 200, 65536}) {
    FrameStream stream;
    int next = 0;
    for (std::size_t at = 0, length = 0; at < sent.size(); at += length) {
      length = static_cast<std::size_t>(Random::Whole(1, longest + 1));
      stream.Add(sent.substr(at, length));
      // One piece may end several frames, so they are taken until an empty view says that the rest
      // is incomplete.
      for (std::string_view frame = stream.Next(); !frame.empty(); frame = stream.Next()) {
        const std::string text = Message(frame).ReadObject<std::string>();
        ASSERT_EQ(text, std::string(next % 90, 'x') + std::to_string(next));
        ++next;
      }
    }
    EXPECT_EQ(next, 10'000);
  }
}

TEST(FrameStream, RefusesSizesThatNoFrameHas) {
  // A size below 2 has no room for a type, and 65'533 is one more than the largest. The good frame
  // in front must still come out.
  for (std::int32_t size : {-1, 0, 1, 65'533, 0x7fffffff, -0x7fffffff - 1}) {
    FrameStream stream;
    stream.Add(Pack(ChatProtocol::Heart{}) + std::string(reinterpret_cast<const char*>(&size), 4));
    EXPECT_EQ(stream.Next().size(), 6u);
    EXPECT_THROW(stream.Next(), MessageError) << size;
  }
  FrameStream stream;
  // The size is 65'532, which makes 65'536 bytes with its own four. One byte is missing until the
  // "x" comes.
  stream.Add("\xfc\xff\0\0"s + std::string(65'531, 'x'));
  EXPECT_TRUE(stream.Next().empty());
  stream.Add("x");
  EXPECT_EQ(stream.Next().size(), 65'536u);
}

}  // namespace
