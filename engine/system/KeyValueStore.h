#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What the program remembers between its runs: settings, the last account, versions of downloaded files.
/// Changes are in memory until `flush`, which replaces the file in one step: no crash can lose what was flushed before.
class KeyValueStore {
public:
    /// The program's own store, a file under the writable path.
    static KeyValueStore& shared();
    explicit KeyValueStore(std::string filePath) { open(std::move(filePath)); }

    /// Forgets everything and goes on with what another file holds.
    void open(std::string filePath);

    std::string text(std::string_view key, std::string_view otherwise = {}) const { return read(key, std::string(otherwise)); }
    int32_t integer(std::string_view key, int32_t otherwise = 0) const { return read(key, otherwise); }
    int64_t integer64(std::string_view key, int64_t otherwise = 0) const { return read(key, otherwise); }
    double number(std::string_view key, double otherwise = 0) const { return read(key, otherwise); }
    bool flag(std::string_view key, bool otherwise = false) const { return read(key, otherwise); }
    bool has(std::string_view key) const { return m_values->has(key); }
    std::vector<std::string> keys() const { return m_values->keys(); }

    template <class T>
    void set(std::string_view key, const T& value) {
        setValue(key, boxed(value));
    }
    void remove(std::string_view key);

    /// Writes the file if anything has changed since the last time. False when the file can't be written.
    bool flush();

private:
    template <class T>
    T read(std::string_view key, T value) const {
        m_values->readIfPresent(key, value);
        return value;
    }
    void setValue(std::string_view key, Object* value);

    std::string m_filePath;
    Ref<Dictionary> m_values;
    bool m_changed = false;
};

}  // namespace engine
