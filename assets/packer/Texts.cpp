/*
 * Parses files of texts for two uses. joinTexts writes each key with its reading into one file;
 * TextNames keeps the named texts and swaps names for keys in layouts. Both read through textsIn,
 * so a malformed line stops either.
 */
#include "assets/packer/Texts.h"

#include "assets/packer/Sources.h"

#include <algorithm>
#include <regex>
#include <sstream>

namespace packer {

std::vector<Text> textsIn(const std::filesystem::path& file) {
    // "repairWall: 102339=Repair" splits into repairWall, 102339 and Repair. A key holds neither =
    // nor colon, so the first = ends it and later ones belong to the reading.
    const std::regex form(R"((?:(\w+): )?([^=:]+)=(.*))");
    std::vector<Text> texts;
    std::istringstream lines(readFile(file));
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        // The file is read as binary, so a Windows line end leaves a \r, which would spoil the
        // test for blank lines.
        if (line.ends_with('\r')) line.pop_back();
        if (line.empty() || line.starts_with('#')) continue;
        std::smatch found;
        if (!std::regex_match(line, found, form)) throw errorAt(file, number, "a line reads NAME: KEY=TEXT or KEY=TEXT");
        texts.push_back({found.str(1), found.str(2), found.str(3)});
    }
    return texts;
}

void joinTexts(const std::filesystem::path& folder, const std::string& name, Output& output) {
    std::string joined;
    Names keys("the text");
    for (auto& file : filesIn(folder, ".ini")) {
        for (auto& text : textsIn(file)) {
            keys.add(text.key, file.string());
            joined += text.key + '=' + text.reading + '\n';
        }
    }
    output.write(name, joined, folder.string());
}

TextNames::TextNames(const std::filesystem::path& folder) {
    Names names("the text");
    for (auto& file : filesIn(folder, ".ini")) {
        for (auto& text : textsIn(file)) {
            // Unnamed texts would all share the empty name and be refused as duplicates.
            if (text.name.empty()) continue;
            names.add(text.name, file.string());
            m_keys[text.name] = text.key;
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
            throw errorAt(layout, int(line), "no text is called " + name.str());
        }
        result.append(rest, name.first).append(known->second);
        rest = name.second;
    }
    return result.append(rest, source.cend());
}

}  // namespace packer
