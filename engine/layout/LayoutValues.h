#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/draw/ProgressTimer.h"
#include "engine/draw/text/TextBlock.h"
#include "engine/input/TextInput.h"
#include "engine/layout/LayoutFile.h"
#include "engine/widgets/TableView.h"

#include <string>
#include <string_view>

/// How the texts in layout files are read as values. Each `read` returns whether the text makes sense.
namespace engine::layout {

/// One number for both directions, or one for each.
struct Scale {
    float x, y;
};

/// "Grade.fnt 30", or only one of both.
struct FontChoice {
    std::string name = "Helvetica";
    float size = 24;
};

bool read(std::string_view text, float& value);
bool read(std::string_view text, int& value);
bool read(std::string_view text, bool& value);
bool read(std::string_view text, std::string& value);
bool read(std::string_view text, Vec2& value);
bool read(std::string_view text, Scale& value);
bool read(std::string_view text, Color4& value);
bool read(std::string_view text, Color3& value);
bool read(std::string_view text, LayoutText& value);
bool read(std::string_view text, LayoutPicture& value);
bool read(std::string_view text, FontChoice& value);
bool read(std::string_view text, LayoutLengths& value);
bool read(std::string_view text, NineSlice::Insets& value);
bool read(std::string_view text, HorizontalAlignment& value);
bool read(std::string_view text, VerticalAlignment& value);
bool read(std::string_view text, ScrollDirection& value);
bool read(std::string_view text, ProgressWay& value);
bool read(std::string_view text, InputMode& value);
bool read(std::string_view text, ReturnKey& value);
bool read(std::string_view text, TableFillOrder& value);
bool read(std::string_view text, Blend& value);

}  // namespace engine::layout
