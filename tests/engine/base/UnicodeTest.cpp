/*
 * Checks that trimmed strips ASCII and Unicode blanks at both ends, keeps inner ones, and turns a
 * malformed byte into U+FFFD.
 */
#include "engine/base/Unicode.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Unicode, OnlyTheBlanksAtTheEndsAreTrimmed) {
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"Rowena", "Rowena"},
        {"  Iron  Wolves\t\n", "Iron  Wolves"},
        {"   ", ""},
        {"\u3000城\u00A0", "城"},
        {"\u200B\u2006\u3164\uFEFF", ""},
        {"\xFF ", "\uFFFD"},
    };
    for (auto& [text, left] : cases) EXPECT_EQ(trimmed(text), left) << text;
}
