/*
 * Checks the small helpers for numbers, times, strings, chance and crossing lines, mostly by
 * comparing one call with a known result. Two tests depend on more than their arguments: the times
 * need a fixed time zone, and the chance test relies on the series of earlier draws.
 */
#include "game/base/CCMathUtils.h"
#include "game/base/PathCrossing.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/text/Utf8Utils.h"

#include <cstdlib>
#include <ctime>
#include <gmock/gmock.h>

using namespace CCCommonUtils;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(Numbers, AreGroupedInThousands) {
    EXPECT_EQ(CC_CMDITOA(999), "999");
    EXPECT_EQ(CC_CMDITOA(1234567), "1,234,567");
    EXPECT_EQ(CC_CMDITOA(-1234), "-1,234");
    EXPECT_EQ(CC_CMDITOA(-123), "-123");
    EXPECT_EQ(CC_CMDITOA(5000000000), "5,000,000,000");
    EXPECT_EQ(CC_CMDITOAD(1234.6), "1,235");
    EXPECT_EQ(getResourceStr(-5), "0");
}

// Rounding may reach the next suffix: 999,999 would be 1000.0K and becomes 1.0M. E is the last
// one, so 1e30 keeps twelve zeros before it.
TEST(Numbers, AreShortenedWithASuffix) {
    EXPECT_EQ(CC_ITOA_K(999), "999");
    EXPECT_EQ(CC_ITOA_K(1000), "1.0K");
    EXPECT_EQ(CC_ITOA_K(2500000), "2.5M");
    EXPECT_EQ(CC_ITOA_K(999900), "999.9K");
    EXPECT_EQ(CC_ITOA_K(999999), "1.0M");
    EXPECT_EQ(CC_ITOA_K(-7), "-7");
    EXPECT_EQ(CC_ITOA_K(1e30), "1000000000000.0E");
}

// Both amounts would shorten to 1.5K, which hides that 1,460 is less than 1,540. They are written
// out when the first falls short of the second.
TEST(Numbers, TellWhatIsMissingHoweverLittle) {
    EXPECT_EQ(shortAmounts(1460, 1540), std::pair(std::string("1,460"), std::string("1,540")));
    EXPECT_EQ(shortAmounts(1540, 1460), std::pair(std::string("1.5K"), std::string("1.5K")));
}

TEST(Times, AreWrittenAsClocksAndDates) {
    // The dates are written in local time, and tzset makes the new zone take effect.
    setenv("TZ", "UTC", 1);
    tzset();
    EXPECT_EQ(timeStampToDate(0), "1970-01-01  00:00:00");
    EXPECT_EQ(timeStampToDHM(4102444800), "2100-01-01  00:00");
    EXPECT_EQ(UTCDataToTimeStamp("2001-09-09 01:46:40"), 1000000000);
    EXPECT_EQ(timeLeftToCountDown(-3), "00:00:00");
    // 360,061 seconds are 100 hours, one minute and one second; hours do not turn into days.
    EXPECT_EQ(timeLeftToCountDown(360061, "-"), "100-01-01");
}

TEST(Strings, AreSplitWithAndWithoutEmptyPieces) {
    EXPECT_THAT(splitString("a;;b", ";"), ElementsAre("a", "b"));
    EXPECT_THAT(splitString(";a;", ";"), ElementsAre("a"));
    // Either character separates, and the empty piece between comma and space is dropped.
    EXPECT_THAT(splitString("a, b,c", ", "), ElementsAre("a", "b", "c"));
    EXPECT_THAT(splitString(";", ";"), IsEmpty());
    EXPECT_THAT(split("a;;b", ";"), ElementsAre("a", "", "b"));
    EXPECT_EQ(replaceString("a{0}b{0}", "{0}", "{0}{0}"), "a{0}{0}b{0}{0}");
    EXPECT_EQ(getPointByString("236,48", ","), (engine::Vec2{236, 48}));
    EXPECT_LT(compareVersions("1.9.12", "1.10.0"), 0);
    EXPECT_GT(compareVersions("2.0", "1.10.7"), 0);
    // A missing part counts as zero.
    EXPECT_EQ(compareVersions("1.2.0", "1.2"), 0);
}

TEST(Strings, AreCutBetweenCharacters) {
    // Four characters of 2, 1, 3 and 4 bytes.
    EXPECT_EQ(Utf8Utils::strlen("дa城😀"), 4);
    EXPECT_EQ(subStrByUtf8("дa城😀", 1, 2), "a城");
    EXPECT_EQ(subStrByUtf8("abcde", 3, 10), "de");
    EXPECT_EQ(subStrByUtf8("abc", 3, 1), "");
    EXPECT_EQ(Utf8Utils::strlen("a\xE5\x9F"), 2) << "a broken last character is one";
    EXPECT_EQ(Utf8Utils::withoutLast("a\xE5\x9F"), "a");
    std::string endless(20000, 'x');
    EXPECT_EQ(Utf8Utils::utf8sub(endless, 0, 20000), endless);
}

TEST(Chance, RepeatsItselfWithinItsBounds) {
    std::vector<int> throws;
    for (int i = 0; i < 200; ++i) throws.push_back(CCMathUtils::getRandomInt(1, 6));
    EXPECT_THAT(throws, testing::Each(testing::AllOf(testing::Ge(1), testing::Le(6))));
    EXPECT_THAT(throws, testing::IsSupersetOf({1, 2, 3, 4, 5, 6}));
    // After 200 draws the same series begins again, which is why the keys 7 and 207 agree below.
    for (int thrown : throws) ASSERT_EQ(CCMathUtils::getRandomInt(1, 6), thrown);
    EXPECT_EQ(CCMathUtils::getRandomIntWithKey(1, 100, 7), CCMathUtils::getRandomIntWithKey(1, 100, 207));
    EXPECT_FLOAT_EQ(CCMathUtils::getAngle({0, 0}, {0, 1}), 90);
}

TEST(Paths, AreCrossedOnlyInTheirMiddle) {
    // The points are taken in pairs, as two upright lines. Were they one connected path, the
    // slanting piece from 0,10 to 5,0 would add a crossing at 2.5,5.
    std::vector<engine::Vec2> path = {{0, 0}, {0, 10}, {5, 0}, {5, 10}};
    EXPECT_THAT(getCrossPoints(path, {-5, 5}, {10, 5}), ElementsAre(engine::Vec2{0, 5}, engine::Vec2{5, 5}));
    // The point -1,-1 stands for no crossing.
    EXPECT_EQ(getCrossPoint(path, {-5, 5}, {0, 5}), (engine::Vec2{-1, -1})) << "touching is not crossing";
    EXPECT_EQ(getCrossPoint(path, {1, 0}, {1, 10}), (engine::Vec2{-1, -1})) << "nor is running beside it";
}
