/*
 * Reads JSON and writes it again, expecting the very same text, and checks that broken or absurdly
 * nested text gives null.
 */
#include "engine/system/Json.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Json, ComesBackAsItWasWritten) {
    // The keys are not in alphabetical order, so their order has to be kept, and 5000000000 needs
    // more than 32 bits.
    for (auto* text :
         {R"({"name":"wall","level":3,"power":5000000000,"open":true,"rate":0.5,"list":[1,null,"two",{}],"none":[]})", R"([])",
          R"("x")", R"({"quote":"\"\n"})"}) {
        auto* value = parseJson(text);
        ASSERT_TRUE(value) << text;
        EXPECT_EQ(writeJson(value), text);
    }
    for (auto* broken : {"", "{", R"({"a":})", "[1,]"}) EXPECT_FALSE(parseJson(broken)) << broken;
    EXPECT_FALSE(parseJson(std::string(1000000, '[')));
    // Sound JSON that is no dictionary gives an empty dictionary here, not null.
    EXPECT_TRUE(parseJsonDictionary("[1]")->empty());
}

TEST(Json, IsBrokenWhereItIsNestedBeyondAllSense) {
    auto nested = [](int levels, std::string_view open, std::string_view close) {
        std::string text;
        for (int i = 0; i < levels; ++i) text += open;
        text += '1';
        for (int i = 0; i < levels; ++i) text += close;
        return text;
    };
    // Lists and dictionaries are tried apart: 50 levels must be read, while 100'000 must be
    // refused with an error rather than exhaust the stack.
    for (auto [open, close] : {std::pair{"[", "]"}, {R"({"a":)", "}"}}) {
        EXPECT_TRUE(parseJson(nested(50, open, close)));
        auto tooDeep = nested(100'000, open, close);
        EXPECT_FALSE(parseJson(tooDeep));
        EXPECT_NE(jsonErrorIn(tooDeep), 0);
    }
}

}  // namespace engine
