/*
 * Makes sprites that are grey from the start, from a file, a frame or a frame's name. The
 * constructor sets the grey, so no way of creating one can miss it. The frame's name is looked up
 * first and then takes the same path as a frame.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/draw/TextureCache.h"

#include <string_view>

/// A picture in grey: what is locked or out of reach.
class CCGraySprite : public engine::Sprite {
public:
    // Null when there is no such picture.
    static CCGraySprite* create(std::string_view file) { return createWithTexture(engine::TextureCache::shared().get(file)); }
    static CCGraySprite* createWithSpriteFrame(engine::SpriteFrame* frame) {
        if (!frame) return nullptr;
        auto* sprite = engine::make<CCGraySprite>();
        sprite->setFrame(frame);
        return sprite;
    }
    static CCGraySprite* createWithSpriteFrameName(std::string_view name) {
        auto* frame = engine::FrameCache::shared().getFrame(name);
        // An unknown name is reported here; if the program goes on, the null frame makes the
        // result null too.
        engine::expect(frame, fmt::format("Invalid spriteFrameName: {}", name));
        return createWithSpriteFrame(frame);
    }
    CCGraySprite() { setGrey(true); }

private:
    static CCGraySprite* createWithTexture(engine::Texture* texture) {
        if (!texture) return nullptr;
        auto* sprite = engine::make<CCGraySprite>();
        sprite->setTexture(texture);
        return sprite;
    }
};
