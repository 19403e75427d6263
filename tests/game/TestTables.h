/*
 * Writes the given tables into a temporary folder, puts that folder first among the search paths
 * and has the localization read again. The destructor brings back the old paths and reads once
 * more before it deletes the folder.
 */
#pragma once

#include "engine/system/Files.h"
#include "game/base/LocalController.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <optional>

/// Puts small tables in place of the game's own while a test runs. Without texts, all but the data table stays.
class TestTables {
public:
    explicit TestTables(std::string_view groups, std::optional<std::string_view> texts = {}) {
        engine::writeFile(m_folder / "local/database.local.xml", "<database>" + std::string(groups) + "</database>");
        auto& files = engine::Files::shared();
        if (texts) {
            engine::writeFile(m_folder / "local/text_zh_TW.ini", *texts);
            files.setSearchPaths({});
        }
        files.addSearchPathInFront(m_folder.string());
        localization().init();
    }
    ~TestTables() {
        engine::Files::shared().setSearchPaths(m_searchPaths);
        localization().init();
        std::filesystem::remove_all(m_folder);
    }
    TestTables(const TestTables&) = delete;

private:
    const std::filesystem::path m_folder = std::filesystem::path(testing::TempDir()) / "tables";
    // Copied before the constructor's body runs, so these are the paths from before any change.
    const std::vector<std::string> m_searchPaths = engine::Files::shared().getSearchPaths();
};
