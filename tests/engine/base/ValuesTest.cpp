/*
 * Exercises the reference-counted values: how long nested ones live, how each kind reads as
 * another, and how dictionaries and arrays order, default and copy their entries. Results of
 * create are held in plain pointers and not released by the tests. The nesting test instead owns
 * its chain through one Ref, so that the moment of destruction can be observed.
 */
#include "engine/base/Values.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Values, DieHoweverDeepTheyAreNested) {
    struct Last : Object {
        explicit Last(bool& isDead) : isDead(isDead) {}
        ~Last() override { isDead = true; }
        bool& isDead;
    };
    bool isDead = false;
    Ref<Object> outermost = make<Last>(isDead);
    // Once the dictionary holds the previous value, outermost moves on to the dictionary and
    // release gives up the reference from new. That leaves one owner for a chain 300,000 deep,
    // which a destructor recursing per level could not unwind on an ordinary stack.
    for (int i = 0; i < 300'000; ++i) {
        auto* around = new Dictionary;
        around->set("a", outermost.get());
        outermost = around;
        around->release();
    }
    releaseFrameObjects();
    EXPECT_FALSE(isDead);
    outermost = nullptr;
    EXPECT_TRUE(isDead);
}

TEST(Values, ReadAsAnyKind) {
    struct Case {
        Value* value;
        const char* text;
        int64_t whole;
        double number;
        bool flag;
    };
    // 9007199254740993 is 2^53 + 1: it fits an int64_t but not a double, so whole must not be
    // computed by way of number. Values beyond the 64-bit range stop at INT64_MAX.
    const Case cases[] = {
        {TextValue::create("12px"), "12px", 12, 12, true},
        {TextValue::create(" -7.5"), " -7.5", -7, -7.5, true},
        {TextValue::create("9007199254740993"), "9007199254740993", 9007199254740993, 9007199254740992., true},
        {TextValue::create("99999999999999999999"), "99999999999999999999", INT64_MAX, 1e20, true},
        {TextValue::create("true"), "true", 0, 0, true},
        {TextValue::create("false"), "false", 0, 0, false},
        {TextValue::create("0"), "0", 0, 0, false},
        {TextValue::create(""), "", 0, 0, false},
        {LongValue::create(1ll << 40), "1099511627776", 1ll << 40, 1099511627776., true},
        {FloatValue::create(0.5f), "0.5", 0, 0.5, true},
        {DoubleValue::create(1e300), "1e+300", INT64_MAX, 1e300, true},
        {BoolValue::create(true), "true", 1, 1, true},
        {Dictionary::create(), "", 0, 0, false},
    };
    for (auto& [value, text, whole, number, flag] : cases) {
        SCOPED_TRACE(text);
        EXPECT_EQ(value->text(), text);
        EXPECT_EQ(value->integer64(), whole);
        EXPECT_DOUBLE_EQ(value->number(), number);
        EXPECT_EQ(value->flag(), flag);
    }
    EXPECT_EQ(TextValue::create("3000000000")->integer(), INT32_MAX);
}

TEST(Dictionary, KeepsOrderAndMovesReplacedKeysToTheEnd) {
    auto* dictionary = Dictionary::create();
    for (int i = 0; i < 100; ++i) dictionary->set(i, i * i);
    for (int i = 0; i < 100; i += 2) dictionary->remove(i);
    // Numbers and text name the same keys, so this replaces entry 3, which moves from second place
    // to the last.
    dictionary->set("3", "new");
    // Setting null removes the key: of the 50 odd keys, 49 remain, and 7 follows 1.
    dictionary->set(5, nullptr);

    auto keys = dictionary->keys();
    ASSERT_EQ(keys.size(), 49u);
    EXPECT_EQ(keys.front(), "1");
    EXPECT_EQ(keys[1], "7");
    EXPECT_EQ(keys.back(), "3");
    EXPECT_EQ(dictionary->text(3), "new");
    EXPECT_EQ(dictionary->integer("99"), 9801);
    EXPECT_FALSE(dictionary->has(2));
}

TEST(Dictionary, MissingAndMistakenValuesReadAsNothing) {
    auto* dictionary = Dictionary::create();
    dictionary->set("list", Array::create());
    int level = 7;
    EXPECT_FALSE(dictionary->readIfPresent("level", level));
    EXPECT_EQ(level, 7);
    // A value of the wrong kind reads like a missing one, and containers come back empty instead
    // of null, so calls can be chained.
    EXPECT_EQ(dictionary->integer("list"), 0);
    EXPECT_TRUE(dictionary->dictionary("list")->empty());
    EXPECT_TRUE(dictionary->array("none")->empty());
}

TEST(Values, CloneIsDeep) {
    auto* inner = Array::create();
    inner->add(1);
    inner->add(nullptr);
    inner->add("after the gap");
    auto* outer = Dictionary::create();
    outer->set("inner", inner);

    auto* copy = static_cast<Dictionary*>(outer->clone());
    // Emptying the original after the copy shows that the copy has an inner array of its own.
    inner->clear();
    auto* copied = copy->array("inner");
    EXPECT_EQ(copied->size(), 3u);
    EXPECT_EQ(std::distance(copied->begin(), copied->end()), 1);  // loops stop at the first empty slot
    EXPECT_EQ(copied->text(2), "after the gap");
}

}  // namespace
