/*
 * Splits a text file into keys and values and builds texts from them on request. parseWithFile
 * turns to the fallback path when the first file can't be read or is empty. m_texts holds the raw
 * values; line breaks and places are replaced in filled, anew for each call.
 */
#include "game/base/CCINIParser.h"

#include "engine/system/Files.h"

#include <charconv>

using namespace engine;

namespace {

/// Which argument a place such as "{12}" at the beginning of the text asks for, and how long the place is; length 0 for no place.
struct Placeholder {
    size_t argument = 0;
    size_t length = 0;
};

Placeholder placeAt(std::string_view text) {
    if (text.front() != '{') return {};
    auto close = text.find('}');
    if (close == std::string_view::npos) return {};
    Placeholder place;
    // The number must fill the braces: "{12}" gives argument 12 and length 4, while "{}" and
    // "{1a}" are no places.
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + close, place.argument);
    if (error != std::errc() || end != text.data() + close) return {};
    place.length = close + 1;
    return place;
}

}  // namespace

CCINIParser* CCINIParser::parseWithFile(std::string_view path, std::string_view fallbackPath) {
    auto* parser = make<CCINIParser>();
    return parser->initWithFile(path) || parser->initWithFile(fallbackPath) ? parser : nullptr;
}

bool CCINIParser::initWithFile(std::string_view path) {
    auto text = Files::shared().read(path);
    if (!text || text->empty()) return false;

    std::string_view rest = *text;
    while (!rest.empty()) {
        // The length 3 is needed because the set contains a null character, which would otherwise
        // end it. "\r\n" yields an extra empty line, skipped for want of a "=".
        auto line = rest.substr(0, rest.find_first_of(std::string_view("\r\n\0", 3)));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        // Only the first "=" splits, so "a=b=c" gives the key "a" and the value "b=c". A repeated
        // key keeps its last value.
        auto equals = line.find('=');
        if (equals != std::string_view::npos)
            m_texts.insert_or_assign(std::string(line.substr(0, equals)), line.substr(equals + 1));
    }
    return true;
}

std::string CCINIParser::filled(std::string_view key, std::initializer_list<std::string_view> arguments) const {
    auto found = m_texts.find(key);
    if (found == m_texts.end()) {
        if (!key.empty()) logWarning("no text {}", key);
        return {};
    }

    std::string result;
    for (std::string_view text = found->second; !text.empty();) {
        if (text.starts_with("\\n")) {
            result += '\n';
            // A place without an argument, such as "{2}" with two arguments, stays in the text as
            // it is. Filled-in text is not searched for places.
            text.remove_prefix(2);
        } else if (auto place = placeAt(text); place.length && place.argument < arguments.size()) {
            result += arguments.begin()[place.argument];
            text.remove_prefix(place.length);
        } else {
            result += text.front();
            text.remove_prefix(1);
        }
    }
    return result;
}
