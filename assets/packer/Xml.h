#pragma once

#include <tinyxml2.h>

#include <filesystem>
#include <string>

namespace packer {

using Element = tinyxml2::XMLElement;

/// Reads a file into a document, and returns its outermost element.
const Element& load(const std::filesystem::path& file, tinyxml2::XMLDocument& document);

std::string attribute(const Element& element, const char* name, const char* otherwise = "");

}  // namespace packer
