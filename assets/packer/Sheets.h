#pragma once

#include "assets/packer/Output.h"

#include <filesystem>

namespace packer {

/// Paints every sheet that the art lists of a folder describe, and writes each as a picture with a property list beside it.
void packSheets(const std::filesystem::path& artFolder, Output& output);

}  // namespace packer
