#include "game/unopened/ui/pictures/LoadWebImg.h"

#include "engine/base/Weak.h"

using namespace engine;

void LoadWebImg::setLoadURL(const std::string& url) {
    // The picture belongs to this node, and so must not keep it.
    m_image->startLoadImageAsync(url, Callback::create(nullptr, [self = Weak<LoadWebImg>(this)](Object*) {
                                     if (auto kept = self.keep()) self->onLoaded();
                                 }));
}

void LoadWebImg::onLoaded() {
    if (auto* texture = m_image->getTexture()) setTexture(texture);
}
