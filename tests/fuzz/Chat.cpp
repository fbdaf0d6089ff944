// Whatever a chat server may send, in any cuts. Run it in the project's folder:
//
//   cmake --preset fuzz && ninja -C build/fuzz fuzz-chat && build/fuzz/fuzz-chat

#include "net/ChatServer.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static ChatServer& chat = [] -> ChatServer& {
    Log::Listen([](Log::Level, std::string_view) {});
    return ChatServer::Instance();
  }();
  if (size == 0) return 0;
  const std::size_t length = 1 + data[0];  // of a block
  std::string_view rest(reinterpret_cast<const char*>(data) + 1, size - 1);
  FrameStream stream;
  try {
    for (; !rest.empty(); rest.remove_prefix(std::min(rest.size(), length))) {
      stream.Add(std::string(rest.substr(0, length)));
      for (std::string_view frame = stream.Next(); !frame.empty(); frame = stream.Next())
        chat.Client().Handle(frame);
    }
  } catch (const ProtocolBase::MessageError&) {
  }
  chat.ClearChat();
  Stage::Step(1 / 60.0);  // what the messages have set going
  return 0;
}
