/*
 * Keeps texts in a ValueFile whose contents pass through Encrypt and Decrypt. Both read the key
 * from a file of its own; only Encrypt makes one when it is missing or has the wrong size. Any
 * failure of the cipher throws, so half a result never gets out. The functions at the end work on
 * the one shared ValueFile.
 */
#include "platform/files/ProtectedStore.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

#include "platform/files/Files.h"
#include "platform/files/ValueFile.h"

namespace ProtectedStore {
namespace {
constexpr const char* kKeyFile = "secrets.key";
constexpr std::size_t kKeySize = 32, kNonceSize = 12, kTagSize = 16;  // AES-256-GCM

// libcrypto counts in unsigned char and int.
unsigned char* Bytes(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
int Size(std::string_view text) {
  return static_cast<int>(text.size());
}

void Check(bool done) {
  if (!done) throw std::runtime_error("the cipher failed");
}

std::string RandomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  // Compared with 1, because RAND_bytes may also fail with -1, which would count as true.
  Check(RAND_bytes(Bytes(bytes), Size(bytes)) == 1);
  return bytes;
}

// Frees the cipher's state on every way out, also when Check throws. A copy would free it twice.
struct Context {
  EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
  Context() = default;
  Context(const Context&) = delete;
  ~Context() { EVP_CIPHER_CTX_free(context); }
  operator EVP_CIPHER_CTX*() const { return context; }
};

// The file: nonce, tag, then the encrypted text.
std::string Encrypt(const std::string& text) {
  // A key that is there but cannot be read now must throw. If it passed for missing, a new one
  // would replace it, and what the old one encrypted would be lost.
  std::string key = Files::ReadOrThrow(kKeyFile).value_or("");
  if (key.size() != kKeySize) {
    key = RandomBytes(kKeySize);
    // The key is written before it is used, so no text is encrypted with a key that is not on the
    // disk.
    if (!Files::Write(kKeyFile, key)) throw std::runtime_error("there is no key");
  }
  // New for every encryption: GCM breaks down when a nonce is used twice with one key.
  const std::string nonce = RandomBytes(kNonceSize);
  std::string tag(kTagSize, '\0'), secret(text.size(), '\0');
  Context context;
  int size = 0;
  // The tag can be asked for only after the final step. GCM adds no padding, so the secret is as
  // long as the text: 5 bytes make a file of 12 + 16 + 5 = 33.
  Check(EVP_EncryptInit_ex(context, EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce)) &&
        EVP_EncryptUpdate(context, Bytes(secret), &size, Bytes(std::string_view(text)), Size(text)) &&
        EVP_EncryptFinal_ex(context, nullptr, &size) &&
        EVP_CIPHER_CTX_ctrl(context, EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()));
  return nonce + tag + secret;
}

std::string Decrypt(const std::string& file) {
  const std::string key = Files::ReadOrThrow(kKeyFile).value_or("");
  // A missing key counts as an empty one and fails here; a new one could not open the file anyway.
  // The file's size is checked before it is cut up, and exactly 28 bytes are an empty text.
  Check(key.size() == kKeySize && file.size() >= kNonceSize + kTagSize);
  const std::string nonce = file.substr(0, kNonceSize);
  std::string tag = file.substr(kNonceSize, kTagSize);
  const std::string secret = file.substr(kNonceSize + kTagSize);
  std::string text(secret.size(), '\0');
  Context context;
  int size = 0;
  // The tag must be set before the final step, which compares it. Until then the decrypted text is
  // unproven, so it is returned only after the whole chain has succeeded.
  Check(EVP_DecryptInit_ex(context, EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce)) &&
        EVP_DecryptUpdate(context, Bytes(text), &size, Bytes(secret), Size(secret)) &&
        EVP_CIPHER_CTX_ctrl(context, EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()) &&
        EVP_DecryptFinal_ex(context, nullptr, &size));  // fails when the file or the key is another one
  return text;
}

ValueFile& Values() {
  static auto* values =
      new ValueFile("secrets", Encrypt, Decrypt, kKeyFile);  // never destroyed, like the preferences
  return *values;
}
}  // namespace

std::string Text(std::string_view key, std::string_view otherwise) {
  Json value = Values().Get(key);
  return value.isText() ? value.text() : std::string(otherwise);
}
void SetText(std::string_view key, std::string_view value) {
  Values().Set(key, value);
}
bool Has(std::string_view key) {
  // Only texts count here, so a key that Has confirms is one that Text can read.
  return Values().Get(key).isText();
}
void Delete(std::string_view key) {
  Values().Delete(key);
}
void DeleteAll() {
  Values().DeleteAll();
}
bool Save() {
  return Values().Save();
}
bool IsSaved(std::string_view key) {
  return Values().IsSaved(key);
}
void Load() {
  Values().Load();
}

}  // namespace ProtectedStore
