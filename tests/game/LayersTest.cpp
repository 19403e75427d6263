#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <set>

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

/// What the sources of records, toolkit and transport may call above them, beside the controllers.
const std::set<fs::path> calledFromBelow = {
    // Screens that dialogs and popups lead to
    "AllianceInfoView", "NewGoldChangeView", "PromoteInfoView", "VipDetailView",
    // What stands in a controller's place
    "ChatServiceVantor", "GuideStep", "UIComponent", "VipUtil", "WorldMapView", "PushBase",
    // How the transport logs in, catches up and logs out
    "InitCommand", "LoginCommand", "LoginPushes", "LogoutCommand",
    // What records need to show themselves
    "VqUrlImageCache", "WorldCityType"};

bool isCalledFromBelow(const fs::path& header) {
    auto name = header.stem().string();
    return name.ends_with("Controller") || name.ends_with("Manager") || calledFromBelow.contains(name);
}

bool mayInclude(const std::string& file, const std::string& header) {
    auto from = layerOf(file), to = layerOf(header);
    return to <= from || (file.ends_with(".cpp") && from > Base && to < Host && isCalledFromBelow(header));
}

std::vector<std::string> includesOf(const fs::path& file) {
    constexpr std::string_view directive = "#include \"";
    std::vector<std::string> headers;
    std::ifstream text(file);
    for (std::string line; std::getline(text, line);)
        if (line.starts_with(directive)) headers.push_back(line.substr(directive.size(), line.rfind('"') - directive.size()));
    return headers;
}

TEST(LayersTest, NothingIncludesWhatStandsAboveIt) {
    auto project = fs::path(__FILE__).parent_path().parent_path().parent_path();
    for (auto* folder : {"engine", "game"}) {
        for (auto& entry : fs::recursive_directory_iterator(project / folder)) {
            if (!entry.is_regular_file()) continue;
            auto file = entry.path().lexically_relative(project).string();
            for (auto& header : includesOf(entry)) EXPECT_TRUE(mayInclude(file, header)) << file << " includes " << header;
        }
    }
}

}  // namespace
