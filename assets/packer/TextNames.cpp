/*
 * Collects pairs of name and key from constants in headers, then puts the keys in place of the
 * names in a layout's text.
 */
#include "assets/packer/TextNames.h"

#include "assets/packer/Output.h"

#include <algorithm>
#include <regex>
#include <stdexcept>

namespace packer {

TextNames::TextNames(const std::filesystem::path& folder) {
    const std::regex definition(R"re(const char\* (\w+) = "(.*)";)re");
    Names names("the text");
    for (auto& header : filesIn(folder, ".h")) {
        // The match iterator points into this string, so it must outlive the loop.
        auto code = readFile(header);
        for (std::sregex_iterator name(code.begin(), code.end(), definition), end; name != end; ++name) {
            // Throws on a repeated name before the map entry could be overwritten.
            names.add(name->str(1), header.string());
            m_keys[name->str(1)] = name->str(2);
        }
    }
}

std::string TextNames::withKeys(const std::filesystem::path& layout) const {
    const std::regex use(R"re(="@([^"]*)")re");
    auto source = readFile(layout);
    std::string result;
    auto rest = source.cbegin();
    for (std::sregex_iterator found(source.cbegin(), source.cend(), use), end; found != end; ++found) {
        auto& name = (*found)[1];
        auto known = m_keys.find(name);
        if (known == m_keys.end()) {
            auto line = 1 + std::count(source.cbegin(), name.first, '\n');
            throw std::runtime_error(layout.string() + ":" + std::to_string(line) + ": no text is called " + name.str());
        }
        // The copy runs up to the name, so ="@ stays; only the name gives way to its key.
        result.append(rest, name.first).append(known->second);
        rest = name.second;
    }
    return result.append(rest, source.cend());
}

}  // namespace packer
