#pragma once

#include "engine/widgets/Label.h"

#include <optional>

/// What a layout says of a label whose text and font are the code's own matter. What is missing leaves the label as it is.
struct LabelLook {
    std::optional<engine::Color3> color = {};
    std::optional<int> opacity = {};
    std::optional<float> fontSize = {};
    std::optional<engine::HorizontalAlignment> horizontalAlignment = {};
    std::optional<engine::Size> dimensions = {};
};

/// Makes such labels. This base makes none: each kind of label decides which of its looks a layout may change.
class CCLabelQoLoader {
public:
    virtual ~CCLabelQoLoader() = default;
    virtual engine::Label* load(const LabelLook&) const { return nullptr; }
};

/// Labels in the game's own letters; the layout also says how large they are.
class CCLabelQoBMFontLoader : public CCLabelQoLoader {
public:
    engine::Label* load(const LabelLook& look) const override;
};

/// Labels in the device's letters, which keep the size that the code gives them.
class CCLabelQoTTFLoader : public CCLabelQoLoader {
public:
    engine::Label* load(const LabelLook& look) const override;
};
