#pragma once

#include "engine/base/Object.h"

#include <concepts>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

/// The text table of one language: lines of "key=value".
///
/// In a value, the two characters "\n" stand for a line break and "{0}", "{1}" … for what the caller fills in.
class CCINIParser : public engine::Object {
public:
    /// Reads the first of the two files that can be read. Null when neither can. The result belongs to the frame.
    static CCINIParser* parseWithFile(std::string_view path, std::string_view fallbackPath);

    bool initWithFile(std::string_view path);

    /// The text of a key with its places filled in order; empty when the key is missing.
    template <std::convertible_to<std::string_view>... Arguments>
    std::string getObjectByKey(std::string_view key, const Arguments&... arguments) const {
        return filled(key, {std::string_view(arguments)...});
    }

private:
    std::string filled(std::string_view key, std::initializer_list<std::string_view> arguments) const;

    std::map<std::string, std::string, std::less<>> m_texts;
};
