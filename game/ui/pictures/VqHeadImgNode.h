#pragma once

#include "engine/base/Values.h"
#include "engine/base/Weak.h"
#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"

#include <string>

class PlayerInfo;

/// Brings a player's uploaded picture onto a view. A view has one for each place and uses it again for the next player: what
/// was on its way then no longer arrives.
class VqHeadImgNode : public engine::Node {
public:
    static VqHeadImgNode* create() { return engine::make<VqHeadImgNode>(); }

    /// Adds the picture to a parent once it is there, in place of all children if asked. With a `maxSize` it is fitted into that,
    /// else it takes the scale. A position of (0, 0) changes nothing.
    void initHeadImgUrl2(engine::Node* parent, const std::string& url, float scale, float maxSize, bool removeOld,
                         engine::Vec2 position);

    // Exchange what a sprite shows.
    /// Shows the standard picture.
    void initHeadImg(engine::Sprite* picture, float scale);
    /// Forgets the picture that is on its way: the sprite stays as it is.
    void showHeadImg();

    /// A frame by name, or all of a picture file; null when there is neither.
    static engine::SpriteFrame* getSpriteFrame(const std::string& name);

    // Nothing in the game calls these.
    void initHeadImgUrl(engine::Sprite* picture, const std::string& url, float scale);
    /// Shows the player's own picture, or the one chosen among those of the game.
    void initHeadImgUrl(engine::Sprite* picture, const PlayerInfo& player, float scale);
    /// Backgrounds need nothing done to them.
    engine::Sprite* initHeadImgBg(engine::Sprite* picture) { return picture; }
    engine::NineSlice* initHeadImg9Bg(engine::NineSlice* picture) { return picture; }

private:
    static constexpr auto standardFrame = "no_iconFlag.png";
    using Handler = void (VqHeadImgNode::*)(engine::TextValue* path);

    void load(const std::string& url, Handler handler);
    engine::SpriteFrame* takeFrame(engine::TextValue* path, Handler handler);
    void onMyheadImgBack(engine::TextValue* path);
    void onMyHeadImgLoaded(engine::TextValue* path);

    std::string m_url;  // of what is on its way; empty for nothing
    engine::Weak<engine::Sprite> m_picture;
    engine::Weak<engine::Node> m_parent;
    float m_scale = 0;
    float m_maxSize = 0;
    bool m_removesOld = false;
    engine::Vec2 m_place;
    std::string m_defaultFrame = standardFrame;
    int m_retries = 0;
};
