#include "game/ui/text/CCLabelBatch.h"

#include "game/ui/text/CCLabelQoBMFont.h"

using namespace engine;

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
    setWidth(width);
    setAlignment(alignment);
    setString(text);
    batchNode->addChild(this);
}

void CCLabelBatch::initWithBatch(std::string_view text, CCLabelBatch* other, float width, HorizontalAlignment alignment) {
    setFont(other->getFont());
    setWidth(width);
    setAlignment(alignment);
    setString(text);
    other->addChild(this);
}
