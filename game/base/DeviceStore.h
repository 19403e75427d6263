#pragma once

#include "engine/system/KeyValueStore.h"

/// What the device remembers from one run to the next.
inline engine::KeyValueStore& deviceStore() { return engine::KeyValueStore::shared(); }
