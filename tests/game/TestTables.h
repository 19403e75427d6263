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

/// Has the game find a data table that lacks nearly all, as after a damaged update. All other files stay.
class DamagedDataTable {
public:
    explicit DamagedDataTable(std::string_view groups = {}) : m_searchPaths(engine::Files::shared().getSearchPaths()) {
        engine::writeFile(m_folder / "local/database.local.xml", "<database>" + std::string(groups) + "</database>");
        engine::Files::shared().addSearchPath(m_folder.string(), true);
        LocalController::shared()->init();
    }
    ~DamagedDataTable() {
        engine::Files::shared().setSearchPaths(m_searchPaths);
        LocalController::shared()->init();
        std::filesystem::remove_all(m_folder);
    }
    DamagedDataTable(const DamagedDataTable&) = delete;

private:
    const std::filesystem::path m_folder = std::filesystem::path(testing::TempDir()) / ("damaged." + std::to_string(getpid()));
    std::vector<std::string> m_searchPaths;
};
