/*
 * Holds settings as a dictionary in memory and as a JSON file on disk. `open` replaces both the
 * path and the dictionary, changes raise m_changed, and `flush` writes the whole dictionary only
 * when that is set.
 */
#include "engine/system/KeyValueStore.h"

#include "engine/system/Files.h"
#include "engine/system/Json.h"

#include <cstdio>
#include <filesystem>

namespace engine {

KeyValueStore& KeyValueStore::shared() {
    static KeyValueStore store(Files::shared().getWritablePath() + "settings.json");
    return store;
}

void KeyValueStore::open(std::string filePath) {
    m_filePath = std::move(filePath);
    m_changed = false;
    m_values = Dictionary::create();

    std::error_code ignored;
    if (!std::filesystem::exists(m_filePath, ignored)) return;
    if (auto* values = dynamic_cast<Dictionary*>(parseJson(readFile(m_filePath).value_or("")))) {
        m_values = values;
        return;
    }
    auto aside = m_filePath + ".broken";
    std::filesystem::remove_all(aside, ignored);  // else a folder in the file's place could not take that name
    std::filesystem::rename(m_filePath, aside, ignored);
    logError("{} is broken and was set aside as {}", m_filePath, aside);
}

void KeyValueStore::setValue(std::string_view key, Object* value) {
    auto* previous = m_values->object(key);
    // Compared as JSON, so equal contents in another object, or 5 as a long instead of an int,
    // cause no new write.
    if (previous && writeJson(previous) == writeJson(value)) return;
    m_values->set(key, value);
    m_changed = true;
}

void KeyValueStore::remove(std::string_view key) {
    if (!has(key)) return;
    m_values->remove(key);
    m_changed = true;
}

bool KeyValueStore::flush() {
    // A failed write leaves m_changed set, so the next flush tries again.
    if (m_changed) m_changed = !writeFile(m_filePath, writeJson(m_values));
    return !m_changed;
}

}  // namespace engine
