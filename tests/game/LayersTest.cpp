#include <algorithm>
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
const std::set<fs::path> askedByRecords = {"DragonBuildingController", "FunBuildController", "MailContents",
                                           "RewardController",         "TalentController",   "TileTexts",
                                           "ToolController",           "VqUrlImageCache",    "WorldController"};

/// What the sources of common rules, toolkit and transport may call above them, beside the controllers.
const std::set<fs::path> calledFromBelow = {
    // Screens that dialogs and popups lead to
    "AllianceInfoView", "NewGoldChangeView", "PromoteInfoView", "VipDetailView",
    // What stands in a controller's place
    "ChatServiceVantor", "GuideStep", "MailService", "PushBase", "SceneTransition", "UIComponent", "WorldMapView",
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

std::string textOf(const fs::path& file) {
    std::ifstream stream(project / file);
    return {std::istreambuf_iterator(stream), {}};
}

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
        const auto text = textOf(file);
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

constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_";

/// Calls `take` with each name in a text, what stands before it, and what after.
template <class Take>
void eachName(std::string_view text, const Take& take) {
    for (size_t end = 0, begin; (begin = text.find_first_of(letters, end)) != text.npos;) {
        end = std::min(text.find_first_not_of(letters, begin), text.size());
        take(text.substr(begin, end - begin), text.substr(0, begin), text.substr(end));
    }
}

void noteUses(const std::string& file, std::map<std::string, Uses, std::less<>>& uses) {
    eachName(textOf(file), [&](std::string_view word, std::string_view before, std::string_view after) {
        auto name = uses.find(word);
        if (name == uses.end() || after.starts_with(".h\"")) return;
        name->second.files.insert(file);
        if (before.ends_with("::") || after.starts_with('(')) name->second.callers.insert(file);
    });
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

/// The texts between `start` and the next quotation mark.
std::set<std::string> quotedAfter(std::string_view start, const std::string& text) {
    std::set<std::string> found;
    for (size_t at = 0; (at = text.find(start, at)) != text.npos;) {
        at += start.size();
        found.insert(text.substr(at, text.find('"', at) - at));
    }
    return found;
}

/// What layouts know stays among the living for their sake.
TEST(LayersTest, LayoutsUseTheControlsThatTheyKnow) {
    std::set<std::string> used{"CCModelLayer", "CCModelLayerColor", "CCEditBox"};  // by layouts that the game downloads
    for (auto& entry : fs::recursive_directory_iterator(project / "assets/layouts"))
        if (entry.is_regular_file()) used.merge(quotedAfter(" class=\"", textOf(entry)));
    for (auto& [file, headers] : sourcesIn({"game"}))
        for (auto& control : quotedAfter("registerLayoutClass(\"", textOf(file)))
            EXPECT_TRUE(used.contains(control)) << file << " makes " << control << " known, but no layout uses it.";
}

/// The functions in a header that belong to no class.
std::set<std::string> freeFunctionsIn(const std::string& header) {
    static const std::regex head("^\\w[^(]*\\b(\\w+)\\(");
    std::set<std::string> found;
    std::ifstream text(project / header);
    std::smatch name;
    for (std::string line; std::getline(text, line);)
        if (std::regex_search(line, name, head)) found.insert(name[1]);
    return found;
}

/// What partners offer is there for all.
bool isFeature(const std::string& file) {
    return layerOf(file) == Features && !liesAmongTheUnopened(file) && !file.starts_with("game/channel/");
}

TEST(LayersTest, FeaturesHaveNoFunctionsForTheUnopened) {
    auto sources = sourcesIn({"game", "host", "library"});
    std::map<std::string, std::set<std::string>> functions;
    std::map<std::string, std::map<std::string, int>, std::less<>> mentions;  // how often each file says a function's name
    for (auto& [file, headers] : sources)
        if (isFeature(file) && file.ends_with(".h"))
            for (auto& name : functions[file] = freeFunctionsIn(file)) mentions[name];
    for (auto& [file, headers] : sources)
        eachName(textOf(file), [&](std::string_view word, std::string_view, std::string_view) {
            if (auto name = mentions.find(word); name != mentions.end()) ++name->second[file];
        });

    for (auto& [header, names] : functions)
        for (auto& name : names) {
            auto isApart = [](auto& file) { return liesAmongTheUnopened(file.first); };
            auto onlyDefines = [&](auto& file) {
                return file.second == 1 && (file.first == header || headerOf(file.first, sources) == header);
            };
            auto& files = mentions[name];
            if (std::ranges::any_of(files, isApart) &&
                std::ranges::all_of(files, [&](auto& file) { return isApart(file) || onlyDefines(file); }))
                ADD_FAILURE() << header << ": only what lies apart calls " << name << ". Move it there.";
        }
}

/// Where a value stands for a kind of things, as "Kind::Value".
struct KindName {
    std::string kind;
    bool isCompared = false;  // and nothing more: there need not be any such thing
};

KindName kindBefore(std::string_view text) {
    auto takeName = [&] {
        text.remove_suffix(2);
        auto name = text.substr(text.find_last_not_of(letters) + 1);
        text.remove_suffix(name.size());
        return std::string(name);
    };
    KindName found{takeName()};
    while (text.ends_with("::")) takeName();
    found.isCompared = text.ends_with("== ") || text.ends_with("!= ") || text.ends_with("case ");
    return found;
}

/// The kinds that some sources ask for, and the names of those that numbers stand for, from the server or the tables.
std::set<std::string> kindsAskedForIn(std::initializer_list<const char*> folders) {
    std::set<std::string> kinds;
    for (auto& [file, headers] : sourcesIn(folders))
        eachName(textOf(file), [&](std::string_view word, std::string_view before, std::string_view after) {
            if (after.starts_with('(') || after.starts_with('>') || before.ends_with("using enum ")) kinds.emplace(word);
            if (!before.ends_with("::")) return;
            auto name = kindBefore(before);
            if (!name.isCompared) kinds.insert(name.kind + "::" + std::string(word));
        });
    return kinds;
}

/// Each value of the enums in a header that belongs to the game, as "Kind::Value".
std::vector<std::string> kindsIn(const std::string& text) {
    static const std::regex definition("enum class (\\w+)[^;{]*\\{([^}]*)\\}"), comment("//[^\n]*"), value("(\\w+)[^,]*");
    std::vector<std::string> found;
    for (std::sregex_iterator kind(text.begin(), text.end(), definition), end; kind != end; ++kind) {
        auto values = std::regex_replace((*kind)[2].str(), comment, "");
        for (std::sregex_iterator one(values.begin(), values.end(), value); one != end; ++one)
            found.push_back((*kind)[1].str() + "::" + (*one)[1].str());
    }
    return found;
}

TEST(LayersTest, WhatOnlyTestsAskForSaysSo) {
    auto asked = kindsAskedForIn({"game", "host", "library"}), tested = kindsAskedForIn({"tests"});
    for (auto& [file, headers] : sourcesIn({"game"})) {
        if (!file.ends_with(".h")) continue;
        const auto text = textOf(file);
        for (auto& kind : kindsIn(text)) {
            auto colon = kind.find(':');
            if (!tested.contains(kind) || asked.contains(kind) || asked.contains(kind.substr(0, colon))) continue;
            std::regex remark("Nothing asks for [^.]*`" + kind.substr(colon + 2) + "`");
            EXPECT_TRUE(std::regex_search(text, remark)) << file << ": only tests ask for " << kind << ". Say so above it.";
        }
    }
}

}  // namespace
