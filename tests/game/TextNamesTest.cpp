#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace fs = std::filesystem;

namespace {

const auto project = fs::path(__FILE__).parent_path().parent_path().parent_path();

std::string contentsOf(const fs::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

/// Hands over all that a pattern's first group finds in a folder's files.
template <class Use>
void forEachFound(const fs::path& folder, const std::string& pattern, Use use) {
    const std::regex expression(pattern);
    for (auto& entry : fs::recursive_directory_iterator(project / folder)) {
        if (!entry.is_regular_file()) continue;
        auto text = contentsOf(entry);
        for (std::sregex_iterator found(text.begin(), text.end(), expression), end; found != end; ++found)
            use(entry.path().lexically_relative(project).string(), (*found)[1].str());
    }
}

TEST(TextNamesTest, TheGameAsksForTextsByNamesThatHaveAReading) {
    std::set<std::string> keys;
    forEachFound("assets/texts", "(?:^|\n)([^#=\n]+)=", [&](const std::string&, const std::string& key) { keys.insert(key); });
    ASSERT_FALSE(keys.empty());

    constexpr auto forJavaChat = "game/chat/service/TextExports.cpp";  // lists the keys that the chat asks for
    forEachFound("game", "\"([A-Z]?[0-9]{6}|[^\"\n]+(?=\";))\"", [&](const std::string& file, const std::string& key) {
        bool isName = file.starts_with("game/texts/");
        if (isName) EXPECT_TRUE(keys.contains(key)) << file << " names " << key << ", which has no reading";
        else if (file != forJavaChat && key.size() >= 6 && std::ranges::all_of(key.substr(1), isdigit))
            EXPECT_FALSE(keys.contains(key)) << file << " asks for " << key << ": give it a name in game/texts";
    });
}

}  // namespace
