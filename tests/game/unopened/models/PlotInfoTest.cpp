/*
 * Checks that PlotInfo splits its texts at the bars into lists whose equal places belong together.
 */
#include "engine/system/Json.h"
#include "game/unopened/models/quests/PlotInfo.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(PlotInfoTest, HasALineForEachSpeaker) {
    Ref<PlotInfo> plot = make<PlotInfo>();
    plot->parse(parseJsonDictionary(R"({"id": "1", "seat": "1|2", "name": "king|queen", "content": "hello|welcome"})"));
    // A null dictionary must change nothing, so the lists below are still those of the first
    // parse.
    plot->parse(nullptr);
    EXPECT_EQ(plot->seats, (std::vector<std::string>{"1", "2"}));
    EXPECT_EQ(plot->names, (std::vector<std::string>{"king", "queen"}));
    EXPECT_EQ(plot->contents, (std::vector<std::string>{"hello", "welcome"}));
}
