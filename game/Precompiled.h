// What most sources of the game need, and what seldom changes: compiled once.
#pragma once

#include "engine/Precompiled.h"

#include "engine/base/Weak.h"
#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "engine/input/EventDispatcher.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TableView.h"

#include <array>
#include <deque>
#include <optional>
#include <ranges>
#include <set>
#include <span>
#include <unordered_set>
#include <utility>
