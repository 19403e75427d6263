#pragma once

#include "engine/widgets/Label.h"

#include <string>
#include <string_view>

/// Holds many small labels of one font, such as the levels of all buildings of a map.
class CCLabelBatchNode : public engine::Node {
public:
    static CCLabelBatchNode* create(std::string_view fontFile);

    const std::string& getFontFile() const { return m_fontFile; }

private:
    std::string m_fontFile;
};

/// A label in a batch node. Its colour and opacity are tinted by what it stands in.
class CCLabelBatch : public engine::Label {
public:
    static CCLabelBatch* create() { return engine::make<CCLabelBatch>(); }
    CCLabelBatch();

    /// Adds the label to the batch node. A width below 0 never wraps.
    void initWithBatchNode(std::string_view text, CCLabelBatchNode* batchNode, float width = -1,
                           engine::HorizontalAlignment alignment = engine::HorizontalAlignment::Center);

    void setWidth(float width) { setDimensions({std::max(0.f, width), 0}); }

    // Nothing in the game calls these.
    /// Adds the label to another one of the batch. A width below 0 never wraps.
    void initWithBatch(std::string_view text, CCLabelBatch* other, float width = -1,
                       engine::HorizontalAlignment alignment = engine::HorizontalAlignment::Center);
};
