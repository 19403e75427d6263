/*
 * Makes labels of two kinds and lays a layout's look over them through one shared helper, which
 * sets only the values that are present.
 */
#include "game/unopened/ui/text/CCLabelLoaders.h"

#include "game/unopened/ui/text/CCLabelQoBMFont.h"

using namespace engine;

namespace {

template <class Kind>
Kind* dress(Kind* label, const LabelLook& look) {
    if (look.color) label->setColor(*look.color);
    if (look.opacity) label->setOpacity(*look.opacity);
    if (look.horizontalAlignment) label->setAlignment(*look.horizontalAlignment);
    if (look.dimensions) label->setDimensions(*look.dimensions);
    return label;
}

}  // namespace

Label* CCLabelQoBMFontLoader::load(const LabelLook& look) const {
    auto* label = dress(CCLabelQoBMFont::create(), look);
    if (look.fontSize) label->setSystemFontSize(*look.fontSize);
    // Comes last, because setSystemFontSize merely stores the size and setScale works it in.
    label->setScale(1);
    return label;
}

Label* CCLabelQoTTFLoader::load(const LabelLook& look) const { return dress(Label::create(), look); }
