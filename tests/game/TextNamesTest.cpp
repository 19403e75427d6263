#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <set>

namespace fs = std::filesystem;

namespace {

const auto project = fs::path(__FILE__).parent_path().parent_path().parent_path();

/// Hands over the parts of a folder's files that a character ends, each with its file.
template <class Use>
void forEachPart(const fs::path& folder, char end, Use use) {
    for (auto& entry : fs::recursive_directory_iterator(project / folder)) {
        if (!entry.is_regular_file()) continue;
        std::ifstream text(entry.path());
        auto file = entry.path().lexically_relative(project).string();
        for (std::string part; std::getline(text, part, end);) use(file, part);
    }
}

/// "102313" or "X000054": says nothing to who reads it.
bool isNumber(const std::string& key) {
    bool hasLetter = key.size() == 7 && !isdigit(key.front());
    return (hasLetter || key.size() == 6) && std::ranges::all_of(key.substr(hasLetter), isdigit);
}

/// The keys of all texts, or of those that have a name: "allianceHelp: 115077=Help".
std::set<std::string> textKeys(bool onlyNamed = false) {
    std::set<std::string> keys;
    forEachPart("assets/texts", '\n', [&](auto&, auto& line) {
        auto key = line.substr(0, line.find('='));
        auto space = key.rfind(' ');
        if (space != key.npos || !onlyNamed) keys.insert(key.substr(space + 1));
    });
    return keys;
}

TEST(TextNamesTest, TheGameAsksForTextsByTheirNames) {
    auto keys = textKeys();
    constexpr auto forJavaChat = "game/chat/service/TextExports.cpp";  // lists the keys that the chat asks for
    forEachPart("game", '"', [&](auto& file, auto& part) {
        if (!isNumber(part) || file == forJavaChat) return;
        EXPECT_FALSE(keys.contains(part)) << file << " asks for " << part << ": give it a name in assets/texts";
    });
}

TEST(TextNamesTest, TestsUseTheNamesThatTextsHave) {
    auto named = textKeys(true);
    std::string before;
    forEachPart("tests", '"', [&](auto& file, auto& part) {
        if (before.ends_with("textFor(")) EXPECT_FALSE(named.contains(part)) << file << " asks for " << part << " by its key";
        before = part;
    });
}

}  // namespace
