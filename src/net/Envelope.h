#pragma once

#include <string>
#include <string_view>

#include "net/Form.h"

// How a request to the game server is signed and packed, apart from where its parts come from.
namespace Envelope {

// What the server recognises a client by. The salt is a secret of the build.
struct Signer {
  std::string_view salt, host, uid;  // the host as it is set, scheme and slashes included
};
std::string Signature(const Signer& signer, int number);

// Query and form in the two fields "z" and "b". `padding`, which nobody reads, makes equal requests differ.
Form Packed(std::string_view query, const Form& form, std::string_view padding, std::string_view key);
std::string RandomPadding();

}  // namespace Envelope
