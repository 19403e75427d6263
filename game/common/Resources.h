#pragma once

#include <string>

namespace CCCommonUtils {

/// What players call a kind of resource; empty for what has no name.
std::string getResourceNameByType(int type);
/// What is gathered, as news and reports call it.
std::string getResourceProductByType(int type);

}  // namespace CCCommonUtils
