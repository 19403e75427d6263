/*
 * Sets up small labels that take their font from the batch node or label they join. Both init
 * methods set the font first and leave the rest to `addLabel`, which makes the label a child once
 * its text is set.
 */
#include "game/ui/text/CCLabelBatch.h"

#include "game/ui/text/BitmapFonts.h"

using namespace engine;

namespace {

void addLabel(Node* parent, CCLabelBatch& label, std::string_view text, float width, HorizontalAlignment alignment) {
    // The default width of -1 becomes 0 in `setWidth`.
    label.setWidth(width);
    label.setAlignment(alignment);
    label.setString(text);
    parent->addChild(&label);
}

}  // namespace

CCLabelBatchNode* CCLabelBatchNode::create(std::string_view fontFile) {
    auto* node = make<CCLabelBatchNode>();
    node->m_fontFile = fontFile;
    return node;
}

CCLabelBatch::CCLabelBatch() {
    setFontSize(bitmapFontSize);
    setCascading(true);
}

void CCLabelBatch::initWithBatchNode(std::string_view text, CCLabelBatchNode* batchNode, float width,
                                     HorizontalAlignment alignment) {
    setFont(batchNode->getFontFile());
    addLabel(batchNode, *this, text, width, alignment);
}

void CCLabelBatch::initWithBatch(std::string_view text, CCLabelBatch* other, float width, HorizontalAlignment alignment) {
    setFont(other->getFont());
    addLabel(other, *this, text, width, alignment);
}
