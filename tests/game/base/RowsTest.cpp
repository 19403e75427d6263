/*
 * Checks the readers of packed texts, in which one separator divides entries and another the
 * fields of an entry. Entries that do not fit the asked types are left out and the rest is still
 * read, so a broken entry does not cost its neighbours.
 */
#include "game/base/text/Rows.h"

#include <cstdint>
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::Pair;

TEST(RowsTest, APackedTextIsReadEntryByEntry) {
    EXPECT_THAT((rowsIn<int, int>("200201;3|200202;1", "|;")), ElementsAre(FieldsAre(200201, 3), FieldsAre(200202, 1)));
    EXPECT_THAT((rowsIn<std::string, int64_t, float>("wood:9000000000:0.5,:-1:2", ",:")),
                ElementsAre(FieldsAre("wood", 9'000'000'000, 0.5f), FieldsAre("", -1, 2.f)));
    // An optional last field may be missing, as in "7", or empty, as in "6;"; both give no value.
    EXPECT_THAT((rowsIn<int, std::optional<int>>("7|8;9|6;", "|;")),
                ElementsAre(FieldsAre(7, std::nullopt), FieldsAre(8, 9), FieldsAre(6, std::nullopt)));
    EXPECT_THAT((rowsIn<int, double>(" 7; +5|-8; -.5", "|;")), ElementsAre(FieldsAre(7, 5), FieldsAre(-8, -0.5)));
    EXPECT_THAT((fieldsIn<int, int>("7;8", ";")), testing::Optional(FieldsAre(7, 8)));
    EXPECT_FALSE((fieldsIn<int, int>("7", ";")));
    EXPECT_FALSE((fieldsIn<int, int>("7;8;9", ";")));
    // With OrMore surplus fields are ignored, so "7;8;9" gives 7 and 8, but "5" is still too short
    // and is skipped.
    EXPECT_THAT((rowsIn<int, int>("7;8;9|5|1;2", "|;", rows::OrMore)), ElementsAre(FieldsAre(7, 8), FieldsAre(1, 2)));
}

TEST(RowsTest, WhatIsBrokenIsSkipped) {
    // Each text has one or more broken entries among the same two good ones, so a single
    // expectation serves for the whole table.
    struct {
        const char *what, *text;
    } cases[] = {{"too short", "1;2|3|4;5"},
                 {"empty", "|1;2||4;5|"},
                 {"a field is missing", "1;2|;3|3;|4;5"},
                 {"words for a number", "1;2|3;infantry|4;5"},
                 {"too long", "1;2;|3;4;5|4;5"}};
    for (auto& [what, text] : cases)
        EXPECT_THAT((rowsIn<int, int>(text, "|;")), ElementsAre(FieldsAre(1, 2), FieldsAre(4, 5))) << what;
    EXPECT_THAT((rowsIn<int, int>("", "|;")), testing::IsEmpty());
}

TEST(RowsTest, AListOfNumbersIsReadByPlaceByLevelAndWithItsPartner) {
    // Unlike rows, a list drops the empty entry but reads words as 0, and a number too large for
    // the type becomes the largest one.
    EXPECT_THAT(numbersIn<int>("3|-5||words|9000000000", "|"), ElementsAre(3, -5, 0, INT_MAX));
    EXPECT_THAT(numbersIn<float>("0.5|2", "|"), ElementsAre(0.5f, 2.f));
    // The third key has no partner and is left out.
    EXPECT_THAT((pairsIn<int, int64_t>("200201|200202|200203", "3|9000000000", "|")),
                ElementsAre(Pair(200201, 3), Pair(200202, 9'000'000'000)));

    struct {
        int place, there, forLevel;
    } cases[] = {{-1, 0, 10}, {0, 10, 10}, {1, 20, 10}, {2, 30, 20}, {3, 0, 30}, {4, 0, 30}};
    for (auto& [place, there, forLevel] : cases) {
        EXPECT_EQ(numberAt<int>("10;20;30", ";", size_t(place)), there) << place;
        EXPECT_EQ(numberForLevel<int>("10;20;30", ";", place), forLevel) << place;
    }
    EXPECT_EQ(numberForLevel<int>("", ";", 1), 0);
}

}  // namespace
