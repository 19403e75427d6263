#pragma once

#include "game/base/LocalController.h"

#include "engine/system/Files.h"

#include <gtest/gtest.h>

#include <filesystem>

/// Puts small tables in place of the game's own while a test runs.
class TestTables {
public:
    TestTables(std::string_view groups, std::string_view texts) : m_searchPaths(engine::Files::shared().getSearchPaths()) {
        m_folder = std::filesystem::path(testing::TempDir()) / ("tables." + std::to_string(getpid()));
        engine::writeFile(m_folder / "local/database.local.xml", "<database>" + std::string(groups) + "</database>");
        engine::writeFile(m_folder / "local/text_zh_TW.ini", texts);
        engine::Files::shared().setSearchPaths({m_folder.string()});
        LocalController::shared()->init();
    }
    ~TestTables() {
        engine::Files::shared().setSearchPaths(m_searchPaths);
        LocalController::shared()->init();
        std::filesystem::remove_all(m_folder);
    }
    TestTables(const TestTables&) = delete;

private:
    std::filesystem::path m_folder;
    std::vector<std::string> m_searchPaths;
};
