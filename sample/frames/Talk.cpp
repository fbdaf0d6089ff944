/*
 * Answers the frames of the chat: heartbeats, logins, entering a channel, and lines to a channel
 * or to one person. A map leads from the number of a frame to its handler, which reads the fields
 * in their order and sends the replies. Login gives a visitor the id and name that later lines
 * carry, and entering a channel decides what it hears.
 */
#include "sample/Chat.h"
#include "sample/Request.h"

namespace sample {
namespace {

enum : int { Heart = 1, HeartAck, ReturnCode = 5, Login = 100, LoginAck, EnterChannel = 107, ChannelEntered };
enum : int { ToChannel = 110, ToTarget, ChannelLine, PrivateLine };
enum : int { LoggedInElsewhere = 1, NotReached = 3 };

constexpr int kChat = 101;  // the kind of line that players write

// Two channels reach everybody; the others need to be entered first.
bool Hears(const Visitor& visitor, const std::string& channel) {
  return channel == "chat_world" || channel == "_coopParty_" || visitor.channels.contains(channel);
}

// Takes the kind off the front of the content, so it has to run before the other fields are read.
void ReadKind(FrameReader& content) {
  if (content.Number() != kChat) throw Complaint("a line of a kind that players do not write");
}

const FrameTypes kTalk{
    {Heart, [](Chat&, Visitor& from, FrameReader&) { from.Send(Frame(HeartAck)); }},
    {Login,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       // One declaration reads the fields from left to right, in the order of the frame;
       // reordering the names would mix them up.
       const std::string key = content.Text(), id = content.Text(), name = content.Text();
       if (key != chat.key() || id.empty()) return from.Send(Frame(LoginAck).Number(0));
       // A second login on the same connection must not throw itself out.
       if (Visitor* other = chat.Find(id); other && other != &from) {
         other->Send(Frame(ReturnCode).Number(LoggedInElsewhere));
         // The old visitor gives up the id before the new one takes it.
         other->id.clear();
         other->Leave();
       }
       from.id = id;
       from.name = name;
       from.Send(Frame(LoginAck).Number(1));
     }},
    {EnterChannel,
     [](Chat&, Visitor& from, FrameReader& content) {
       const std::string channel = content.Text();
       from.channels.insert(channel);
       from.Send(Frame(ChannelEntered).Text(channel));
     }},
    {ToChannel,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       ReadKind(content);
       const std::string channel = content.Text(), text = content.Text();
       const Frame line =
           Frame(ChannelLine).Number(kChat).Text(from.id).Text(from.name).Text(channel).Text(text);
       for (Visitor* visitor : chat.visitors())
         if (Hears(*visitor, channel)) visitor->Send(line);
     }},
    // The sender gets the line as well; the client shows only what the server sends.
    {ToTarget,
     [](Chat& chat, Visitor& from, FrameReader& content) {
       ReadKind(content);
       const std::string id = content.Text(), text = content.Text();
       Visitor* const target = chat.Find(id);
       if (!target) return from.Send(Frame(ReturnCode).Number(NotReached));
       const Frame line = Frame(PrivateLine).Number(kChat).Text(from.id).Text(from.name).Text(id).Text(text);
       target->Send(line);
       // A line to oneself would otherwise arrive twice.
       if (target != &from) from.Send(line);
     }},
};

}  // namespace
}  // namespace sample
