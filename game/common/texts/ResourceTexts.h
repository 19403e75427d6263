#pragma once

#include <string>

namespace CCCommonUtils {

/// What players call a kind of resource; empty for what has no name.
std::string getResourceNameByType(int type);
/// What a place that yields a resource is called, by the kind of resource; empty for what no place yields.
std::string getResourceProductByType(int type);

/// The file of the picture for a kind of resource; empty for what has none.
std::string getResourceIconByType(int type);

}  // namespace CCCommonUtils
