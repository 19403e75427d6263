#pragma once

#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/common/texts/NameTexts.h"

#include <string>
#include <string_view>
#include <unordered_map>

/// Whether the player needs no translation from a language. One that is not named counts as his own.
bool checkSameLangBySystem(std::string_view language);

/// Tells how high messages are, for lists whose rows do not exist yet. None is measured twice.
class TextMeasure {
public:
    explicit TextMeasure(float fontSize);

    /// The height of the higher of two texts, so that a row keeps its height when the player switches between them.
    float heightOf(std::string_view original, std::string_view translation, float width);

private:
    float heightOf(std::string_view written, float width);

    CCSafeObject<engine::Label> m_label;
    std::unordered_map<size_t, float> m_heights;
};
