#pragma once

#include "engine/base/Object.h"

/// The game's holder of engine objects: keeps what it holds alive, releases it when reassigned or destroyed.
template <class T>
using CCSafeObject = engine::Ref<T>;
