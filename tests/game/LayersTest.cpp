#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>
#include <utility>

namespace fs = std::filesystem;

namespace {

/// The layers from the lowest up, by their folders.
enum Layer { Engine, Base, Records, Toolkit, Transport, Features, Host };

Layer layerOf(const std::string& path) {
    static const std::pair<std::string_view, Layer> folders[] = {
        {"engine/", Engine},       {"game/base/", Base},  {"game/texts/", Base},    {"game/models/", Records},
        {"game/common/", Records}, {"game/ui/", Toolkit}, {"game/net/", Transport}, {"game/", Features}};
    for (auto [folder, layer] : folders)
        if (path.starts_with(folder)) return layer;
    return Host;
}

/// Whom records ask: what stands in the city, where a tile lies, what a reward or an alliance is called. They change nothing
/// there, so that one can make a record just to look at it; whoever brings news hands on what they mean for others. Only an item
/// tells of its new number itself.
const std::set<fs::path> askedByRecords = {"DragonBuildingController", "FunBuildController", "MailController",
                                           "RewardController",         "TalentController",   "TileTexts",
                                           "ToolController",           "VqUrlImageCache",    "WorldController"};

/// What the sources of common rules, toolkit and transport may call above them, beside the controllers.
const std::set<fs::path> calledFromBelow = {
    // Screens that dialogs and popups lead to
    "AllianceInfoView", "NewGoldChangeView", "PromoteInfoView", "VipDetailView",
    // What stands in a controller's place
    "ChatServiceVantor", "GuideStep", "PushBase", "SceneTransition", "UIComponent", "WorldMapView",
    // How the transport logs in, catches up and logs out
    "InitCommand", "LoginCommand", "LoginPushes"};

bool isCalledFromBelow(const fs::path& header, const std::string& file) {
    auto name = header.stem().string();
    if (file.starts_with("game/models/")) return askedByRecords.contains(name);
    return name.ends_with("Controller") || name.ends_with("Manager") || calledFromBelow.contains(name);
}

/// Whoever tells of a change or observes one may know its name, whichever feature it belongs to.
bool holdsNamesOfNews(const fs::path& header) { return header.filename() == "News.h"; }

bool mayInclude(const std::string& file, const std::string& header) {
    auto from = layerOf(file), to = layerOf(header);
    if (holdsNamesOfNews(header) && file.ends_with(".cpp") && from > Engine) return true;
    return to <= from || (file.ends_with(".cpp") && from > Base && to < Host && isCalledFromBelow(header, file));
}

const fs::path project = fs::path(__FILE__).parent_path().parent_path().parent_path();

std::vector<std::string> includesOf(const fs::path& file) {
    constexpr std::string_view directive = "#include \"";
    std::vector<std::string> headers;
    std::ifstream text(file);
    for (std::string line; std::getline(text, line);)
        if (line.starts_with(directive)) headers.push_back(line.substr(directive.size(), line.rfind('"') - directive.size()));
    return headers;
}

/// Every source with the headers that it includes, by its path in the project.
using Sources = std::map<std::string, std::vector<std::string>>;

Sources sourcesIn(std::initializer_list<const char*> folders) {
    Sources sources;
    for (auto* folder : folders)
        for (auto& entry : fs::recursive_directory_iterator(project / folder))
            if (entry.is_regular_file()) sources[entry.path().lexically_relative(project)] = includesOf(entry);
    return sources;
}

TEST(LayersTest, NothingIncludesWhatStandsAboveIt) {
    for (auto& [file, headers] : sourcesIn({"engine", "game"}))
        for (auto& header : headers) EXPECT_TRUE(mayInclude(file, header)) << file << " includes " << header;
}

TEST(LayersTest, HeadersOfNewsHoldOnlyNames) {
    const std::string names = "game/base/News.h";
    for (auto& [file, headers] : sourcesIn({"game"}))
        if (holdsNamesOfNews(file) && file != names) EXPECT_EQ(headers, std::vector{names}) << file;
}

/// The header of the class that a source implements or continues: the longest name that its own begins with. Empty for sources
/// that stand alone, such as the steps of a log-in.
std::string headerOf(const std::string& source, const Sources& sources) {
    auto name = fs::path(source).replace_extension().string();
    for (auto folder = name.rfind('/') + 1; name.size() > folder; name.pop_back())
        if (sources.contains(name + ".h")) return name + ".h";
    return "";
}

/// Living classes know the old city, in case it is shown, but no switch of scenes leads there.
bool isOldCity(const std::string& file) { return file.starts_with("game/legacy/"); }

/// Follows the includes from the programs, and from what stands alone in the game, into the sources of each class on the way.
std::set<std::string> reachedFromEntryPoints(const Sources& sources) {
    std::multimap<std::string, std::string> sourcesOfHeader;
    std::vector<std::string> ahead;
    for (auto& [file, headers] : sources) {
        auto header = file.ends_with(".cpp") ? headerOf(file, sources) : "";
        if (!header.empty()) sourcesOfHeader.emplace(header, file);
        if (!file.starts_with("game/") || (file.ends_with(".cpp") && header.empty())) ahead.push_back(file);
    }

    std::set<std::string> reached;
    while (!ahead.empty()) {
        auto file = ahead.back();
        ahead.pop_back();
        if (isOldCity(file) || !sources.contains(file) || !reached.insert(file).second) continue;
        auto& headers = sources.at(file);
        ahead.insert(ahead.end(), headers.begin(), headers.end());
        for (auto [own, end] = sourcesOfHeader.equal_range(file); own != end; ++own) ahead.push_back(own->second);
    }
    return reached;
}

bool liesAmongTheUnopened(const std::string& file) { return file.starts_with("game/unopened/") || isOldCity(file); }

TEST(LayersTest, WhatNothingOpensLiesApart) {
    auto sources = sourcesIn({"game", "host", "library"});
    auto reached = reachedFromEntryPoints(sources);
    for (auto& [file, headers] : sources) {
        if (!file.starts_with("game/") || !file.ends_with(".h") || file == "game/Precompiled.h") continue;
        if (liesAmongTheUnopened(file) == reached.contains(file))
            ADD_FAILURE() << file
                          << (reached.contains(file) ? " can be reached now: it belongs to its feature."
                                                     : " can't be reached: it belongs into game/unopened.");
    }
}

TEST(LayersTest, WhatNothingOpensIsTestedApart) {
    for (auto& [file, headers] : sourcesIn({"tests"})) {
        if (file.starts_with("tests/game/unopened/") || file.starts_with("tests/game/legacy/")) continue;
        for (auto& header : headers)
            if (liesAmongTheUnopened(header))
                ADD_FAILURE() << file << " includes " << header
                              << ". Use a living class, or move the test to where that one is tested.";
    }
}

/// What lies in front may be a notice that has come up meanwhile: a screen closes itself, by `leaveView(this)`. Only the cards
/// that scripts draw have no name for the popup that holds them.
TEST(LayersTest, NothingClosesWhateverIsInFront) {
    for (auto& [file, headers] : sourcesIn({"game"})) {
        if (file.starts_with("game/ui/popups/") || file == "game/scripts/ScriptFunctions.cpp") continue;
        std::ifstream stream(project / file);
        const std::string text{std::istreambuf_iterator(stream), {}};
        for (auto* call : {"removeLastPopupView(", "goBackPopupView("})
            EXPECT_EQ(text.find(call), text.npos) << file << " calls " << call << ")";
    }
}

/// What a header says that nothing in the game needs.
struct Unneeded {
    std::set<std::string> classes;  // each below "Nothing in the game uses this class."
    std::set<std::string> methods;  // below "Nothing in the game calls these.", up to the next empty line
};

Unneeded unneededIn(const std::string& header) {
    static const std::regex classHead("(class|struct) (\\w+)"), methodHead("(\\w+)\\(");
    Unneeded found;
    std::smatch name;
    bool isClassNext = false;
    auto margin = std::string::npos;  // of the methods: what stands further to the right belongs to the one before
    std::ifstream text(project / header);
    for (std::string line; std::getline(text, line);) {
        auto indent = line.find_first_not_of(' ');
        if (indent == line.npos || line.substr(indent).starts_with("// Nothing in the game calls these.")) margin = indent;
        else if (line == "// Nothing in the game uses this class.") isClassNext = true;
        else if (line[indent] == '/') continue;
        else if (std::exchange(isClassNext, false) && std::regex_search(line, name, classHead)) found.classes.insert(name[2]);
        else if (indent == margin && std::regex_search(line, name, methodHead)) found.methods.insert(name[1]);
    }
    return found;
}

/// The files in which a name stands, and those that call it or hand it over to be called.
struct Uses {
    std::set<std::string> files, callers;
};

void noteUses(const std::string& file, std::map<std::string, Uses, std::less<>>& uses) {
    std::ifstream stream(project / file);
    const std::string text{std::istreambuf_iterator(stream), {}};
    auto isLetter = [](unsigned char sign) { return std::isalnum(sign) || sign == '_'; };
    for (auto end = text.begin(), begin = end; (begin = std::find_if(end, text.end(), isLetter)) != text.end();) {
        end = std::find_if_not(begin, text.end(), isLetter);
        auto name = uses.find(std::string_view(begin, end));
        std::string_view before(text.begin(), begin), after(end, text.end());
        if (name == uses.end() || after.starts_with(".h\"")) continue;
        name->second.files.insert(file);
        if (before.ends_with("::") || after.starts_with('(')) name->second.callers.insert(file);
    }
}

/// Where several headers know a name, nobody can tell whose method is called.
bool isKnownToOneHeader(const Uses& uses) {
    return std::ranges::count_if(uses.files, [](auto& file) { return file.ends_with(".h"); }) == 1;
}

TEST(LayersTest, NothingNeedsWhatHeadersCallUnneeded) {
    auto sources = sourcesIn({"engine", "game"});
    std::map<std::string, Unneeded> unneeded;
    std::map<std::string, Uses, std::less<>> uses;
    for (auto& [file, headers] : sources) {
        if (!file.ends_with(".h")) continue;
        auto& found = unneeded[file] = unneededIn(file);
        for (auto* names : {&found.classes, &found.methods})
            for (auto& name : *names) uses[name];
    }
    for (auto& [file, headers] : sources) noteUses(file, uses);

    for (auto& [header, found] : unneeded) {
        auto expectOwn = [&](const std::string& name, const std::set<std::string>& users) {
            for (auto& file : users)
                if (headerOf(file, sources) != header)
                    ADD_FAILURE() << header << " says that nothing in the game needs " << name << ", but " << file
                                  << " does. Take the line above the class away, or move the method up to its kin.";
        };
        for (auto& name : found.classes) expectOwn(name, uses[name].files);
        for (auto& name : found.methods)
            if (isKnownToOneHeader(uses[name])) expectOwn(name, uses[name].callers);
    }
}

}  // namespace
