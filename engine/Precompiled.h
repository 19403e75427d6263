// What nearly every source of the engine, the game and the tests needs: compiled once for each of the three.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Geometry.h"
#include "engine/base/Log.h"
#include "engine/base/Object.h"
#include "engine/base/Values.h"
#include "engine/scene/Node.h"
