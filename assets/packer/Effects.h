#pragma once

#include "assets/packer/Output.h"

#include <filesystem>

namespace packer {

/// Writes a file for each particle effect of the lists in a folder.
void writeEffects(const std::filesystem::path& folder, Output& output);

}  // namespace packer
