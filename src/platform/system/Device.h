#pragma once

#include <functional>
#include <string>

// The device that the client runs on, and the few things that it asks of the system.
namespace Device {

enum class Kind { Desktop, Android, Ios, Console };
Kind CurrentKind();
void SetKind(Kind kind);  // to see on this machine what another one would show

std::string System();    // "Debian GNU/Linux 12 (bookworm)"
std::string Language();  // that the system speaks, two or three letters: "th"
std::string Model();
std::string Package();  // the application's own identifier, as stores know it
std::string Id();       // random, and the same as long as the preferences last
std::string NewId();    // 32 hexadecimal digits that nobody guesses

std::string Clipboard();
void SetClipboard(const std::string& text);

// Shows a web address in the system's browser. Anything but http and https is refused.
void OpenAddress(const std::string& address);

// Frames a second that the frame loop aims at.
int FrameRate();
void SetFrameRate(int rate);

// Whether the screen may go dark while nobody touches it.
void AllowSleep(bool allowed);

// Gives back memory that nobody needs.
void FreeMemory();

// What only an open window can do. Without one, the clipboard is the client's own.
struct Window {
  std::function<std::string()> clipboard;
  std::function<void(const std::string&)> setClipboard;
  std::function<void(bool)> allowSleep;
};
void SetWindow(Window window);

}  // namespace Device
