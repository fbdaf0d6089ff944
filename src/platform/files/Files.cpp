/*
 * Keeps the client's files below one folder, which is found at the first use and shared by all
 * functions here. PathOf turns a name into a path and throws for an unsafe one; the work on it is
 * done by the File class or std::filesystem, which throw as well. Try runs that work under a guard
 * and gives a bool, so failures end here, except in ReadOrThrow, which passes them on. TakeFolder
 * locks the folder against a second client.
 */
#include "platform/files/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>

#include "platform/files/Assets.h"
#include "platform/system/Log.h"

namespace fs = std::filesystem;

namespace Files {
namespace {
constexpr std::string_view kUnfinished = ".tmp";

std::string FindFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  // A relative path is ignored, as it would depend on where the program was started. "/data" gives
  // "/data/cardbattle"; without it, a HOME of "/home/me" gives "/home/me/.local/share/cardbattle".
  if (data && *data == '/') return std::string(data) + "/cardbattle";
  const char* home = std::getenv("HOME");
  const passwd* account = home && *home ? nullptr : getpwuid(getuid());
  if (account) home = account->pw_dir;
  return std::string(home ? home : ".") + "/.local/share/cardbattle";
}

std::string& TheFolder() {
  static std::string folder = FindFolder();
  return folder;
}
// Goes up with each SetFolder, so that whoever holds values from the old folder can tell by
// comparing.
int changes = 0;

fs::path PathOf(std::string_view name) {
  if (!Assets::IsSafe(name))
    throw std::invalid_argument("the name could leave the folder of the client's files");
  return fs::path(TheFolder()) / name;
}

// An open file; whatever fails throws std::system_error.
class File {
 public:
  // Others get no rights to a new file. O_CLOEXEC keeps the descriptor, and with it a lock, from
  // programs that this one starts. When opening fails, the constructor throws and the destructor
  // does not run.
  File(const fs::path& path, int flags) : file_(open(path.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR)) {
    Check(file_);
  }
  File(const File&) = delete;
  ~File() { close(file_); }

  std::string Read() {
    struct stat info{};
    Check(fstat(file_, &info));
    std::string bytes(static_cast<std::size_t>(info.st_size), '\0');
    // One read may give less than was asked for, so it goes on until the size is reached. A file
    // that got shorter meanwhile ends it early: of 100 expected bytes with 60 there, the text is
    // cut to 60, which also ends the loop.
    for (std::size_t size = 0; size < bytes.size();) {
      const ssize_t got = read(file_, bytes.data() + size, bytes.size() - size);
      if (got < 0 && errno == EINTR) continue;
      // This has to come before the cast, which would make a huge size of -1.
      Check(got);
      if (got == 0) bytes.resize(size);
      size += static_cast<std::size_t>(got);
    }
    return bytes;
  }
  void Write(std::string_view bytes) {
    while (!bytes.empty()) {
      ssize_t written = write(file_, bytes.data(), bytes.size());
      if (written < 0 && errno == EINTR) continue;
      Check(written);
      bytes.remove_prefix(static_cast<std::size_t>(written));
    }
  }
  void Sync() { Check(fsync(file_)); }
  // Does not wait. Only a lock held elsewhere gives false; a file system that cannot lock counts
  // as success, so that the client still starts there.
  bool Lock() { return flock(file_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }

 private:
  // Reads errno, so nothing may come between the system call and this.
  static void Check(ssize_t result) {
    if (result < 0) throw std::system_error(errno, std::generic_category());
  }
  int file_;
};

bool Try(std::string_view doing, std::string_view name, const std::function<void()>& action) {
  return Log::Guard(fmt::format("{} \"{}\"", doing, name), action);
}
}  // namespace

bool TakeFolder() {
  // Stays true when the folder cannot be opened: false means another client, not a failure.
  bool taken = true;
  Try("opening", TheFolder(), [&] {
    fs::create_directories(TheFolder());
    // Static, because closing the descriptor would give up the lock. A second call closes the old
    // one first and so does not stand in its own way.
    static std::optional<File> folder;  // the system ends its lock with the program, however that ends
    taken = folder.emplace(TheFolder(), O_RDONLY | O_DIRECTORY).Lock();
    // Creating the folder leaves its rights to the umask, and it may be an older one with wider
    // rights.
    fs::permissions(TheFolder(), fs::perms::owner_all);
  });
  return taken;
}

const std::string& Folder() {
  return TheFolder();
}
void SetFolder(std::string folder) {
  TheFolder() = std::move(folder);
  ++changes;
}
int FolderChanges() {
  return changes;
}

bool Has(std::string_view name) {
  std::error_code error;
  return Assets::IsSafe(name) && fs::is_regular_file(fs::path(TheFolder()) / name, error);
}

std::optional<std::string> Read(std::string_view name) {
  std::optional<std::string> result;
  Try("reading", name, [&] { result = ReadOrThrow(name); });
  return result;
}

std::optional<std::string> ReadOrThrow(std::string_view name) {
  // Outside the try, so an unsafe name throws and does not pass for a missing file.
  const fs::path path = PathOf(name);
  try {
    return File(path, O_RDONLY).Read();
  } catch (const std::system_error& problem) {
    if (problem.code() == std::errc::no_such_file_or_directory ||
        problem.code() == std::errc::not_a_directory)
      return {};
    throw std::system_error(problem.code(), path.string() + " cannot be read");
  }
}

bool Write(std::string_view name, std::string_view bytes) {
  return Try("writing", name, [&] {
    fs::path path = PathOf(name);
    // Beside the target, hence on the same file system, where a rename replaces the old file in
    // one step. "oaid.cer" is first written as "oaid.cer.tmp".
    fs::path unfinished = path;
    unfinished += kUnfinished;
    fs::create_directories(path.parent_path());
    try {
      File file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
      file.Write(bytes);
      // Before the rename; else a crash could leave the new name on contents that never reached
      // the disk.
      file.Sync();
      fs::rename(unfinished, path);
    } catch (...) {
      std::error_code ignored;
      fs::remove(unfinished, ignored);
      throw;
    }
    // The rename is an entry in the folder, so the folder must be synced too before it is sure to
    // outlast a crash.
    File(path.parent_path(), O_RDONLY | O_DIRECTORY).Sync();
  });
}

bool Append(std::string_view name, std::string_view bytes) {
  return Try("writing", name, [&] {
    fs::path path = PathOf(name);
    fs::create_directories(path.parent_path());
    File(path, O_WRONLY | O_CREAT | O_APPEND).Write(bytes);
  });
}

bool Rename(std::string_view from, std::string_view to) {
  return Try("renaming", from, [&] { fs::rename(PathOf(from), PathOf(to)); });
}

bool Remove(std::string_view name) {
  return Try("removing", name, [&] { fs::remove(PathOf(name)); });
}

std::vector<std::string> List(std::string_view folder) {
  std::vector<std::string> names;
  Try("listing", folder, [&] {
    // PathOf refuses an empty name, so the top folder is a case of its own.
    fs::path top = folder.empty() ? fs::path(TheFolder()) : PathOf(folder);
    if (!fs::exists(top)) return;
    for (const auto& entry : fs::recursive_directory_iterator(top)) {
      // Leftovers of a Write that a crash cut short are no files of the client.
      if (!entry.is_regular_file() || entry.path().extension() == kUnfinished) continue;
      names.push_back(entry.path().lexically_relative(TheFolder()).string());
    }
  });
  // Also reached after a failure, with the names found until then.
  std::ranges::sort(names);
  return names;
}

}  // namespace Files
