#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace sample {

// The content packages, made of the folders in sample/packages whenever somebody asks. "poster_spring_3"
// holds version 3 of poster_spring, with each asset at its resource path.
//
// `file` is what the client asks for: "registry_android.patch9" or "poster_spring_3.patch9". Nothing for any
// other.
std::optional<std::string> PackedFile(const std::string& folder, const std::string& file);

// The contents of a file as servers send it: a drawing (SVG) leaves as a PNG.
std::string AsSent(std::string_view path, const std::string& bytes);

}  // namespace sample
