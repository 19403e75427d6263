#pragma once

#include "engine/base/Object.h"

#include <functional>
#include <string_view>

/// Has somebody hear all news ahead of their observers, whether there are any or not. Null for nobody.
void setNewsListener(std::function<void(std::string_view name, engine::Object* object)> listener);
