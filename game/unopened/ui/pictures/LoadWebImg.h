#pragma once

#include "engine/draw/Sprite.h"
#include "game/ui/pictures/VqUrlImage.h"

/// Shows a picture from the web and keeps no file of it: friends of social networks.
class LoadWebImg : public engine::Sprite {
public:
    static LoadWebImg* create() { return engine::make<LoadWebImg>(); }

    void setLoadURL(const std::string& url);

private:
    void onLoaded();

    CCSafeObject<VqUrlImage> m_image = VqUrlImage::create();
};
