/*
 * Flushes settings from one KeyValueStore and reads them through another on the same path, so that
 * what counts is what reached the disk. Further tests check that an unchanged store writes
 * nothing, and that a broken file or a folder in its place leaves an empty store that can still be
 * flushed.
 */
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace engine {

class KeyValueStoreTest : public testing::Test {
protected:
    void TearDown() override { std::filesystem::remove_all(directory); }

    const std::string directory = testing::TempDir() + "store";
    const std::string path = directory + "/settings.json";
};

TEST_F(KeyValueStoreTest, KeepsWhatWasFlushed) {
    KeyValueStore store(path);
    store.set("uid", "12\"ü");
    store.set("level", -7);
    store.set("time", int64_t(1) << 60);
    store.set("music", false);
    store.set("volume", 0.1);
    store.set("gone", 1);
    store.remove("gone");
    EXPECT_TRUE(store.flush());
    // This change is not flushed, so the next store must still read -7.
    store.set("level", 8);

    KeyValueStore next(path);
    EXPECT_EQ(next.text("uid"), "12\"ü");
    EXPECT_EQ(next.integer("level"), -7);
    EXPECT_EQ(next.integer64("time"), int64_t(1) << 60);
    // The fallback is the opposite of the stored value, so false can have come just from the file;
    // the missing keys give their fallbacks.
    EXPECT_FALSE(next.flag("music", true));
    EXPECT_EQ(next.number("volume"), 0.1);
    EXPECT_EQ(next.integer("gone", 5), 5);
    EXPECT_TRUE(next.flag("sound", true));
}

TEST_F(KeyValueStoreTest, WritesOnlyChanges) {
    KeyValueStore store(path);
    store.set("level", 3);
    store.flush();
    // With the file gone, its return shows whether flush wrote. Setting 3 again changes nothing,
    // so flush succeeds without writing; 4 brings the file back.
    std::filesystem::remove(path);
    store.set("level", 3);
    EXPECT_TRUE(store.flush());
    EXPECT_FALSE(std::filesystem::exists(path));
    store.set("level", 4);
    EXPECT_TRUE(store.flush());
    EXPECT_TRUE(std::filesystem::exists(path));
}

TEST_F(KeyValueStoreTest, SetsABrokenFileAside) {
    writeFile(path, R"({"uid":"12","lev)");
    KeyValueStore store(path);
    EXPECT_FALSE(store.has("uid"));
    // The unreadable text is kept unaltered beside the path, so a later flush does not destroy it.
    EXPECT_EQ(readFile(path + ".broken"), R"({"uid":"12","lev)");
    store.set("uid", "13");
    EXPECT_TRUE(store.flush());
    EXPECT_EQ(KeyValueStore(path).text("uid"), "13");
}

TEST_F(KeyValueStoreTest, BeginsEmptyWhereAFolderStandsInItsWay) {
    // The second round meets whatever the first one left beside the path, so making way has to
    // work repeatedly. The folder is not empty, and the file flushed in the first round must go
    // before a folder can take its name.
    for (int time = 0; time < 2; ++time) {
        std::filesystem::remove(path);
        std::filesystem::create_directories(path + "/more");
        KeyValueStore store(path);
        EXPECT_FALSE(store.has("uid"));
        store.set("uid", "13");
        EXPECT_TRUE(store.flush());
        EXPECT_EQ(KeyValueStore(path).text("uid"), "13");
    }
}

}  // namespace engine
