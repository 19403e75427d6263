/*
 * Builds small archives with minizip in a scratch directory and checks that unpackZip restores a
 * whole tree but refuses an archive that leads out of the target, claims a huge size or is
 * damaged. pack writes the archive, and two of the tests then patch its bytes on disk before
 * unpacking.
 */
#include "engine/system/Files.h"
#include "engine/system/Zip.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <minizip/zip.h>

namespace engine {

class ZipTest : public testing::Test {
protected:
    void TearDown() override { std::filesystem::remove_all(directory); }

    void pack(const std::vector<std::pair<std::string, std::string>>& entries) const {
        std::filesystem::create_directories(directory);
        // Mode 0 creates the file anew, so packing again in a loop replaces the last archive.
        auto* zip = zipOpen64(archive.c_str(), 0);
        for (auto& [name, content] : entries) {
            zipOpenNewFileInZip(zip, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 6);
            zipWriteInFileInZip(zip, content.data(), unsigned(content.size()));
            zipCloseFileInZip(zip);
        }
        zipClose(zip, nullptr);
    }

    const std::string directory = testing::TempDir() + "zip";
    const std::string archive = directory + "/a.zip";
    const std::string target = directory + "/in/target";
};

TEST_F(ZipTest, UnpacksFilesAndDirectories) {
    const std::string large(200'000, 'x');
    pack({{"lua/", ""}, {"lua/main.lua", "return 1"}, {"lua/ccbi/large", large}, {"empty", ""}});
    // Longer than what replaces it, so that a file written over without being cut would show a
    // leftover tail.
    writeFile(target + "/lua/main.lua", "a much longer script than the new one");
    ASSERT_TRUE(unpackZip(archive, target));
    EXPECT_EQ(readFile(target + "/lua/main.lua"), "return 1");
    EXPECT_EQ(readFile(target + "/lua/ccbi/large"), large);
    EXPECT_EQ(readFile(target + "/empty"), "");
}

TEST_F(ZipTest, RefusesWhatLeadsOut) {
    // Seen from in/target, all three names end at in/out.
    for (auto& name : {std::string("../out"), std::string("a/../../out"), directory + "/in/out"}) {
        pack({{"fine", "1"}, {name, "2"}});
        EXPECT_FALSE(unpackZip(archive, target)) << name;
        // pack doesn't create "in", so its absence shows that not even "fine", which comes first,
        // was written.
        EXPECT_FALSE(std::filesystem::exists(directory + "/in")) << name;
    }
}

TEST_F(ZipTest, RefusesWhatWouldFillTheDisk) {
    pack({{"fine", "1"}, {"large", "2"}});
    auto content = *readFile(archive);
    // The last such signature starts the central directory's header for "large"; its unpacked size
    // stands 24 bytes in, lowest byte first.
    size_t entry = content.rfind("PK\x01\x02");
    content.replace(entry + 24, 4, "\xFF\xFF\xFF\x7F");  // what it says to unpack to
    writeFile(archive, content);
    EXPECT_FALSE(unpackZip(archive, target));
    EXPECT_FALSE(std::filesystem::exists(target));
}

TEST_F(ZipTest, FailsOnABrokenArchive) {
    EXPECT_FALSE(unpackZip(archive, target));
    pack({{"file", std::string(1000, 'a')}});
    auto content = *readFile(archive);
    // The local header takes 30 bytes and the name 4, so byte 40 lies within the packed data.
    content[40] ^= 0x55;
    writeFile(archive, content);
    EXPECT_FALSE(unpackZip(archive, target));
}

}  // namespace engine
