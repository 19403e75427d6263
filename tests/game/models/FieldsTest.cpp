/*
 * Copies values from a Dictionary into variables through lists of Field, each tying a key to a
 * variable whose type decides the conversion. The three readers differ in what a missing or empty
 * key does to the variable. The wrappers gameClock and seconds also turn milliseconds into
 * seconds, and readNumbered gathers keys that end in a number.
 */
#include "game/models/Fields.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

TEST(Fields, DifferInWhatMissingAndEmptyKeysDo) {
    auto* data = recordOf({{"empty", ""}, {"given", "12"}});
    struct Case {
        void (*read)(const Dictionary*, std::initializer_list<Field>);
        int missing, empty;
    };
    // Variables start at 7 to show whether they were touched. readAll sets both to 0, readPresent
    // does so for the empty key, and readFilled leaves both alone.
    for (auto& [read, expectedMissing, expectedEmpty] : {Case{readAll, 0, 0}, Case{readPresent, 7, 0}, Case{readFilled, 7, 7}}) {
        int missing = 7, empty = 7, given = 7;
        read(data, {{"missing", missing}, {"empty", empty}, {"given", given}});
        EXPECT_EQ(missing, expectedMissing);
        EXPECT_EQ(empty, expectedEmpty);
        EXPECT_EQ(given, 12);
        // A null dictionary acts like one without the key: readAll writes 0, the other two keep
        // the 12.
        read(nullptr, {{"given", given}});
        EXPECT_EQ(given, expectedMissing == 0 ? 0 : 12);
    }
}

TEST(Fields, TakeEveryKindOfMember) {
    auto* list = Array::create();
    // The value of "exact" is one above 2 to the 53rd, which a double cannot hold, so it must be
    // read as a whole number.
    auto* data = recordOf(
        {{"text", "a b"}, {"flag", "true"}, {"share", "0.25"}, {"power", 1.5e10}, {"exact", "9007199254740993"}, {"list", list}});
    std::string text;
    bool flag = false;
    float share = 0;
    int64_t power = 0, exact = 0;
    Ref<Array> array;
    // It starts out set, so that being null afterwards proves the array under "list" cleared it.
    Ref<Dictionary> notADictionary = data;
    readAll(data, {{"text", text},
                   {"flag", flag},
                   {"share", share},
                   {"power", power},
                   {"exact", exact},
                   {"list", array},
                   {"list", notADictionary}});
    EXPECT_EQ(text, "a b");
    EXPECT_TRUE(flag);
    EXPECT_EQ(share, 0.25f);
    EXPECT_EQ(power, 15'000'000'000);
    EXPECT_EQ(exact, 9007199254740993);
    EXPECT_EQ(array, list);
    EXPECT_FALSE(notADictionary);
}

TEST(Fields, TakeAValueOfAnotherKindForAbsent) {
    auto* data = recordOf({{"gold", Dictionary::create()}, {"name", Array::create()}, {"list", "none"}});
    int64_t gold = 50, end = 60;
    std::string name = "Rowena";
    Ref<Array> list = Array::create();
    EXPECT_FALSE(data->readIfPresent("gold", gold));
    // The keys are there but hold the wrong kind of value, and the old values survive, also
    // through the seconds wrapper.
    readPresent(data, {{"gold", gold}, {"gold", seconds(end)}, {"name", name}, {"list", list}});
    EXPECT_EQ(std::tie(gold, end, name), std::tuple(50, 60, "Rowena"));
    EXPECT_TRUE(list);
}

using TimeFields = StateTest;

TEST_F(TimeFields, TurnMillisecondsIntoSeconds) {
    state().setWorldTime(1'000'000, 8);
    auto* data = recordOf({{"none", "0"}, {"late", "5000000001999"}});
    int64_t none = 1, late = 0;
    double lateOnServer = 0;
    readAll(data, {{"none", gameClock(none)}, {"late", gameClock(late)}, {"late", seconds(lateOnServer)}});
    EXPECT_EQ(none, 0);
    // The last 999 ms are cut and eight hours added, which gives 5000028801. A time of 0 means
    // none and gets no hours.
    EXPECT_EQ(late, 5'000'000'001 + 8 * 3600);
    EXPECT_EQ(lateOnServer, 5'000'000'001);
}

TEST(Fields, CountNumberedKeysUpToTheFirstGap) {
    auto* data = recordOf({{"k1", 10}, {"k2", 20}, {"k4", 40}});
    // A map stops at the missing k3. An array asks for a key for each of its slots instead, so the
    // third becomes 0 and k4 still lands in the fourth.
    std::map<int, std::string> entries;
    readNumbered(data, "k", entries);
    EXPECT_EQ(entries, (std::map<int, std::string>{{1, "10"}, {2, "20"}}));
    std::array<int, 4> elements{9, 9, 9, 9};
    readNumbered(data, "k", elements);
    EXPECT_EQ(elements, (std::array{10, 20, 0, 40}));
}

}  // namespace
