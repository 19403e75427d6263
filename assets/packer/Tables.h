#pragma once

#include "assets/packer/Output.h"

#include <filesystem>

namespace packer {

/// Joins the data tables that each feature keeps in a file of its own. Groups of the same name become one.
void joinTables(const std::filesystem::path& folder, const std::string& name, Output& output);

}  // namespace packer
