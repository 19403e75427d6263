#pragma once

#include <string>

namespace CCCommonUtils {

/// An attribute of a row of the data tables; empty when the row or the attribute is missing.
std::string getPropById(const std::string& id, const std::string& attribute);
/// What players call a building, a soldier, a general, an item …
std::string getNameById(const std::string& id);
/// The file of the picture that a row names.
std::string getIcon(const std::string& id);
std::string getIcon(int id);

}  // namespace CCCommonUtils
