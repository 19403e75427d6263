#pragma once

#include <string>

/// Whether a type of building belongs at a place.
bool mayStandAt(const std::string& type, int pos);
