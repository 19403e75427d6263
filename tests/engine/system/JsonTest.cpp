#include "engine/system/Json.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Json, ComesBackAsItWasWritten) {
    for (auto* text : {R"({"name":"wall","level":3,"power":5000000000,"open":true,"rate":0.5,"list":[1,"two",{}],"none":[]})",
                       R"([])", R"("x")", R"({"quote":"\"\n"})"}) {
        auto* value = parseJson(text);
        ASSERT_TRUE(value) << text;
        EXPECT_EQ(writeJson(value), text);
    }
    for (auto* broken : {"", "{", R"({"a":})", "[1,]"}) EXPECT_FALSE(parseJson(broken)) << broken;
    EXPECT_FALSE(parseJson(std::string(1000000, '[')));
    EXPECT_TRUE(parseJsonDictionary("[1]")->empty());
}

}  // namespace engine
