#pragma once

#include "engine/system/KeyValueStore.h"

/// What the device remembers from one run to the next.
inline engine::KeyValueStore& deviceStore() { return engine::KeyValueStore::shared(); }

/// Sets one value and writes the store. False when it can't be written.
template <class T>
bool remember(std::string_view key, const T& value) {
    deviceStore().set(key, value);
    return deviceStore().flush();
}
