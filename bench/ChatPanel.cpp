// A thousand lines that arrive while the chat is open: the processor time of single frames, without a
// graphics card. The second argument is how many lines come in one frame.

#include "RunningClient.h"
#include "features/chat/ChatUI.h"

namespace {

void ChatPanelFlood(benchmark::State& state) {
  constexpr int kLines = 1000;
  constexpr double kFrame = 1 / 60.0;
  const int width = static_cast<int>(state.range(0)), atOnce = static_cast<int>(state.range(1));
  const RunningClient client(width, width * 9 / 16);
  ChatUI::Instance().Open(-100);
  for (int i = 0; i < 120; ++i) Stage::Step(kFrame);

  std::vector<std::string> lines;
  for (int i = 0; i < kLines; ++i) {
    lines.push_back(ProtocolBase::Pack(ChatProtocol::ServerToChannel{
        ChatProtocol::ChatMessageType_Channel, "1002", "Ben", "chat_world",
        fmt::format(R"(<a href="event:user_1002##Ben"><u>Ben</u></a> : Who has seen my cat? Day {})", i)}));
  }
  std::vector<double> frames;
  for (auto _ : state) {
    for (int frame = 0, sent = 0; frame < kLines / atOnce + 40; ++frame) {
      const double start = ProcessorMs();
      for (int i = 0; i < atOnce && sent < kLines; ++i) ChatServer::Instance().Client().Handle(lines[sent++]);
      Stage::Step(kFrame);
      frames.push_back(ProcessorMs() - start);
    }
  }
  if (ChatUI::Instance().m_rows->childCount() != ChatServer::CHAT_MAX_KEEP)
    state.SkipWithError("the lines are not shown");
  ReportFrames(state, std::move(frames));
}
BENCHMARK(ChatPanelFlood)
    ->ArgsProduct({{1280, 1920}, {1000, 10}})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
