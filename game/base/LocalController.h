#pragma once

#include "game/base/CCINIParser.h"
#include "game/base/CCRapidXMLParser.h"

#include <string>

/// Owns the data table and the text table of the game's language, taken from the app's own files or from newer downloaded ones.
class LocalController {
public:
    static LocalController* shared();

    /// Reads both tables anew. What was handed out before is released.
    void init();
    void purgeData();

    /// Null, with a line in the log, while there is no table.
    CCRapidXMLParser* DBXMLManager() const;
    CCINIParser* TextINIManager() const;

    /// The code of the language whose texts are shown.
    const std::string& getLanguageFileName();

    // Nothing in the game calls these.
    /// The code for the language that the device is set to.
    std::string getLanguageFileNameBasedOnUserSystem() const;

private:
    engine::Ref<CCRapidXMLParser> m_dataTable;
    engine::Ref<CCINIParser> m_textTable;
    std::string m_language;
};

inline LocalController& localization() { return *LocalController::shared(); }

/// The text of a key in the game's language, its places filled in order.
template <class... Arguments>
std::string textFor(std::string_view key, const Arguments&... arguments) {
    auto* texts = localization().TextINIManager();
    return texts ? texts->getObjectByKey(key, arguments...) : std::string();
}

/// The data tables' row of an id; an empty one when there is none.
inline engine::Dictionary* rowFor(const engine::DictionaryKey& id) {
    auto* table = localization().DBXMLManager();
    return table ? table->getObjectByKey(id) : engine::Dictionary::create();
}

/// The rows of one of the data tables' groups by their ids; empty when there is none.
inline engine::Dictionary* groupFor(std::string_view name) {
    auto* table = localization().DBXMLManager();
    return table ? table->getGroupByKey(name) : engine::Dictionary::create();
}
