/*
 * Runs the real packer as a separate program and examines what it leaves on the disk. Each test
 * writes sources with `add`, calls `pack`, and then reads the results with `packed` or the
 * complaints with `errors`. A test may change its sources and pack again, which is how updates and
 * failures are tried on a folder that has been packed before.
 */
#include "engine/system/Files.h"
#include "engine/system/PropertyList.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {

using engine::readFile, engine::writeFile;

/// Runs the packer on a small folder of its own.
class PackerTest : public testing::Test {
protected:
    // The tests share one folder name, so what is left of one would become a source of the next.
    void TearDown() override { std::filesystem::remove_all(folder); }

    void add(const std::string& name, std::string_view content) const {
        // A failed assertion here leaves only `add`, not the test that called it.
        ASSERT_TRUE(writeFile(folder + "/source/" + name, content));
    }
    bool pack() const {
        // The packer is found from the test's own program, two levels up: from build/tests/assets
        // it would be build/asset_packer/asset_packer.
        auto program = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "asset_packer/asset_packer";
        // The shell empties the file of errors at each run, so `errors` tells of the last one
        // only. It also needs the folder to exist, so something must be added first.
        auto command = fmt::format("'{0}' '{1}/source' '{1}/packed' 2> '{1}/errors'", program.string(), folder);
        return std::system(command.c_str()) == 0;
    }
    // A file that isn't there reads as "missing", which keeps it apart from an empty one.
    std::string packed(const std::string& name) const { return readFile(folder + "/packed/" + name).value_or("missing"); }
    std::string errors() const { return readFile(folder + "/errors").value_or(""); }

    const std::string folder = testing::TempDir() + "packer";
};

constexpr auto shapes = R"(<art><shape name="dot"><circle x="50" y="50" r="40"/></shape></art>)";

}  // namespace

TEST_F(PackerTest, JoinsWhatFeaturesKeepApart) {
    add("art/shapes.xml", shapes);
    // Both features add to the same sheet: two names in one element make two pictures, and the
    // numbers 0-2 make walk_0 to walk_2, five frames together.
    add("art/city.xml", R"(<art><sheet name="Common/Common_7"><dot name="a.png b.png" size="30x20"/></sheet></art>)");
    add("art/mail.xml", R"(<art><sheet name="Common/Common_7"><dot name="walk_{}.png" numbers="0-2" size="8"/></sheet></art>)");
    add("database/city.xml", R"(<x><Group id="building"><i id="1" name="A &amp; B"/></Group></x>)");
    add("database/mail.xml", R"(<x><Group id="building"><i id="2"/></Group></x>)");
    // The name before the colon is for the sources only and is not packed. The text starts after
    // the first equals sign, so "One = 1" keeps its own; the remark and the empty line vanish.
    add("texts/City.ini", "# the city\none: 1=One = 1\n\n");
    add("texts/Mail.ini", "2=Two");
    add("layouts/city/Wall.ccbi", "<layout/>");
    ASSERT_TRUE(pack()) << errors();

    auto* sheet = engine::parsePropertyList(packed("Common/Common_7.plist"));
    EXPECT_EQ(sheet->text("texture"), "Common_7.png");
    EXPECT_EQ(sheet->dictionary("frames")->keys(),
              (std::vector<std::string>{"a.png", "b.png", "walk_0.png", "walk_1.png", "walk_2.png"}));
    EXPECT_EQ(sheet->dictionary("frames")->dictionary("b.png")->integer("width"), 30);
    EXPECT_TRUE(packed("Common/Common_7.png").starts_with("\x89PNG"));

    auto table = packed("local/database.local.xml");
    // The first and the last group are the same one, so the two files' groups have been merged.
    EXPECT_EQ(table.find("<Group"), table.rfind("<Group"));
    EXPECT_NE(table.find(R"(name="A &amp; B")"), std::string::npos);
    EXPECT_NE(table.find(R"(id="2")"), std::string::npos);
    EXPECT_EQ(packed("local/text_zh_TW.ini"), "1=One = 1\n2=Two\n");
    // The feature's folder, city, is gone from the packed path.
    EXPECT_EQ(packed("ccbi/Wall.ccbi"), "<layout/>");
}

TEST_F(PackerTest, GivesLayoutsTheKeysOfTheTextsThatTheyName) {
    add("texts/City.ini", "repairWall: 102134=Repair the wall");
    // Only a text that begins with @ is a name to look up; the plain title "Wall" has to come
    // through unchanged.
    add("layouts/Wall.csb", R"(<label text="@repairWall" font="20"/><button title="Wall"/>)");
    ASSERT_TRUE(pack()) << errors();
    EXPECT_EQ(packed("Wall.csb"), R"(<label text="@102134" font="20"/><button title="Wall"/>)");

    // The misspelt name stands on the second line, which the message must give.
    add("res/info.csb", "<layer>\n  <label text=\"@repairWal\"/>\n</layer>");
    EXPECT_FALSE(pack());
    EXPECT_NE(errors().find("res/info.csb:2: no text is called repairWal"), std::string::npos) << errors();

    // The misspelt layout is still there and would fail the packing anyway, so it is the message
    // that shows the doubled name was noticed.
    add("texts/Village.ini", "repairWall: 9=Repair");
    EXPECT_FALSE(pack());
    EXPECT_NE(errors().find(R"(the text "repairWall" stands in)"), std::string::npos) << errors();
}

TEST_F(PackerTest, WritesOnlyWhatChangedAndForgetsWhatIsGone) {
    add("art/shapes.xml", shapes);
    add("art/city.xml", R"(<art><sheet name="city"><dot name="a.png" size="20"/></sheet></art>)");
    add("art/mail.xml", R"(<art><sheet name="mail"><dot name="b.png" size="20"/></sheet></art>)");
    add("layouts/city/Wall.ccbi", "<layout/>");
    ASSERT_TRUE(pack()) << errors();
    // Set back by an hour, a picture that is written again shows a newer time at once, without
    // waiting for the clock.
    auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);
    auto city = folder + "/packed/city.png", mail = folder + "/packed/mail.png";
    for (auto& picture : {city, mail}) std::filesystem::last_write_time(picture, longAgo);

    // Only the size differs, 24 for 20, so the mail sheet must be written anew while the city
    // sheet keeps its old time.
    add("art/mail.xml", R"(<art><sheet name="mail"><dot name="b.png" size="24"/></sheet></art>)");
    std::filesystem::remove(folder + "/source/layouts/city/Wall.ccbi");
    ASSERT_TRUE(pack()) << errors();
    EXPECT_EQ(std::filesystem::last_write_time(city), longAgo);
    EXPECT_GT(std::filesystem::last_write_time(mail), longAgo);
    EXPECT_EQ(packed("ccbi/Wall.ccbi"), "missing");
}

TEST_F(PackerTest, NamesBothFilesOfADuplicate) {
    struct Case {
        const char *folder, *content, *extension;
    };
    add("art/shapes.xml", shapes);
    // The same content under two names is a duplicate in each kind of source. The first file must
    // pack alone, which shows that the second causes the failure.
    for (auto& [kind, content, extension] :
         {Case{"art", R"(<art><sheet name="s"><dot name="a.png" size="9"/></sheet></art>)", ".xml"},
          Case{"database", R"(<x><Group id="g"><i id="1"/></Group></x>)", ".xml"}, Case{"texts", "1=One\n", ".ini"}}) {
        auto name = std::string(kind) + "/";
        add(name + "first" + extension, content);
        EXPECT_TRUE(pack()) << errors();
        add(name + "second" + extension, content);
        EXPECT_FALSE(pack());
        EXPECT_NE(errors().find(name + "first"), std::string::npos) << errors();
        EXPECT_NE(errors().find(name + "second"), std::string::npos) << errors();
        // Removed so that the next kind starts from sources that pack; the first files may stay,
        // as the kinds don't clash.
        std::filesystem::remove(folder + "/source/" + name + "second" + extension);
    }
}
