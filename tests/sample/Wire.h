/*
 * Exchanges raw bytes with a server on this machine, for tests that must see what an HTTP client
 * hides. Send and Expect turn the notation into bytes first, and Expect compares them with what
 * Read collects. Failures are reported as test expectations, so the caller runs on after them.
 */
#pragma once

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <string>
#include <string_view>

// A plain socket. Bytes are written as they are seen on the wire, texts between quotation marks: "02000000
// 0100" or "03000000 'Ada'".
class Wire {
 public:
  explicit Wire(int port) : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // A silent server fails the test after five seconds instead of hanging it.
    const timeval patience{5, 0};
    setsockopt(socket_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    EXPECT_EQ(connect(socket_, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  }
  ~Wire() { close(socket_); }
  Wire(const Wire&) = delete;
  Wire& operator=(const Wire&) = delete;

  void Send(std::string_view notation) {
    const std::string bytes = Bytes(notation);
    // Without MSG_NOSIGNAL, writing to a closed connection could end the whole test process by
    // SIGPIPE.
    EXPECT_EQ(send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL), static_cast<ssize_t>(bytes.size()));
  }

  void Expect(std::string_view notation) {
    const std::string expected = Bytes(notation);
    EXPECT_EQ(Read(expected.size()), expected) << notation;
  }

  // As many bytes, or fewer when the connection ends.
  std::string Read(std::size_t size) {
    std::string bytes(size, '\0');
    const ssize_t got = recv(socket_, bytes.data(), size, MSG_WAITALL);
    // A reset counts as the end of the connection; a timeout before the first byte is a failure.
    EXPECT_TRUE(got >= 0 || errno == ECONNRESET) << "nothing came";
    bytes.resize(got < 0 ? 0 : static_cast<std::size_t>(got));
    return bytes;
  }

  // What is there at once: one piece of what was sent.
  std::string ReadPiece() {
    std::string bytes(1024, '\0');
    // Without MSG_WAITALL this returns as soon as something is there, up to 1024 bytes.
    const ssize_t got = recv(socket_, bytes.data(), bytes.size(), 0);
    return bytes.substr(0, got < 0 ? 0 : static_cast<std::size_t>(got));
  }

 private:
  static std::string Bytes(std::string_view notation) {
    std::string bytes;
    for (std::size_t i = 0; i < notation.size(); ++i) {
      if (notation[i] == ' ') continue;
      if (notation[i] == '\'') {
        const std::size_t end = notation.find('\'', i + 1);
        bytes += notation.substr(i + 1, end - i - 1);
        i = end;
      } else {
        // Takes two hex digits: i++ here and ++i in the loop step over them, so a pair must not be
        // split by a space.
        bytes += static_cast<char>(std::stoi(std::string(notation.substr(i++, 2)), nullptr, 16));
      }
    }
    return bytes;
  }

  int socket_;
};
