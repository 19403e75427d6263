/*
 * Writes below a relative writable folder and reads the file after the working directory has
 * changed back, so the path from getWritablePath must not depend on where the process stands.
 */
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(FilesTest, WhatIsWrittenToARelativeFolderIsFoundThere) {
    auto before = std::filesystem::current_path();
    std::filesystem::current_path(testing::TempDir());
    Files files;
    files.setWritablePath("data");
    auto path = files.getWritablePath() + "map.tmx";
    writeFile(path, "ground");
    std::filesystem::current_path(before);
    EXPECT_EQ(files.read(path), "ground");
}

}  // namespace
