/*
 * Checks by a table of inputs how NoticeText splits a login notice at its bars into body, group,
 * group key and link.
 */
#include "game/login/LoginNotice.h"

#include <gmock/gmock.h>

namespace {

TEST(NoticeTextTest, TellsGroupAndLinkApart) {
    struct Case {
        const char* notice;
        std::vector<std::string> parts;  // body, group, its key, link
    };
    // Of a group's fields the first and third count: "ravens;Ravens;key" gives "ravens" and "key".
    // A fourth part, as in "a|b|c|d", leaves just the body.
    const Case cases[] = {
        {"", {"", "", "", ""}},
        {"Hello", {"Hello", "", "", ""}},
        {"Hello|http://x", {"Hello", "", "", "http://x"}},
        {"Hello|ravens;;key", {"Hello", "ravens", "key", ""}},
        {"Hello|ravens;Ravens;key|http://x", {"Hello", "ravens", "key", "http://x"}},
        {"Hello||http://x", {"Hello", "", "", "http://x"}},
        {"a|b|c|d", {"a", "", "", ""}},
        {"a|b;", {"a", "b", "", ""}},
    };
    for (auto& [notice, parts] : cases) {
        NoticeText text(notice);
        EXPECT_THAT((std::vector{text.body, text.group, text.groupKey, text.link}), testing::ElementsAreArray(parts)) << notice;
    }
}

}  // namespace
