/*
 * Fetches a picture by URL through VqUrlImageCache and shows it on a given sprite or as a new
 * child of a parent. A new request first drops the old one in showHeadImg; load then notes the URL
 * and asks the cache, whose answer reaches one of two handlers, and both get their frame from
 * takeFrame. m_url ties this together, since an answer counts only if it belongs to that URL.
 * Sprite and parent are held weakly, so the handlers check that they still exist.
 */
#include "game/ui/pictures/VqHeadImgNode.h"

#include "game/lord/UploadImageController.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/pictures/VqUrlImageCache.h"

#include <filesystem>

using namespace engine;

namespace {

// Counted on top of the first load, so a picture is asked for up to seven times.
constexpr int mostRetries = 6;
constexpr float headSize = 90;

bool areUploadsShown() { return uploads().getUploadImageFlag() != 0; }

}  // namespace

void VqHeadImgNode::initHeadImgUrl2(Node* parent, const std::string& url, float scale, float maxSize, bool removeOld,
                                    Vec2 position) {
    showHeadImg();  // forgets what is on its way
    if (!areUploadsShown() || url.empty()) return;
    m_parent = parent;
    m_scale = scale;
    m_maxSize = maxSize;
    m_removesOld = removeOld;
    m_place = position;
    load(url, &VqHeadImgNode::onMyheadImgBack);
}

void VqHeadImgNode::initHeadImgUrl(Sprite* picture, const std::string& url, float scale) {
    showHeadImg();
    if (!areUploadsShown() || url.empty()) return;
    m_picture = picture;
    m_scale = scale;
    load(url, &VqHeadImgNode::onMyHeadImgLoaded);
}

// The scale that is passed in has no effect. The picture from the game is put on first and stays
// if the player's own one is switched off or never arrives.
void VqHeadImgNode::initHeadImgUrl(Sprite* picture, const PlayerInfo& player, float) {
    // A picture that has been shown before carries the scale of what it showed.
    float scale = m_picture.get() == picture ? m_scale : picture->getScale();
    m_defaultFrame = player.getPic();
    initHeadImg(picture, scale);
    if (player.isUseCustomPic()) initHeadImgUrl(picture, player.getCustomPicUrl(), scale);
}

void VqHeadImgNode::initHeadImg(Sprite* picture, float scale) {
    showHeadImg();
    m_picture = picture;
    m_scale = scale;
    picture->setScale(scale);
    auto* frame = getSpriteFrame(m_defaultFrame);
    picture->setFrame(frame ? frame : getSpriteFrame(standardFrame));
}

void VqHeadImgNode::showHeadImg() {
    // The cache finds the request by its URL, so this must happen before m_url is cleared.
    if (!m_url.empty()) VqUrlImageCache::shared()->cancelImageLoad(m_url, this);
    m_url.clear();
}

void VqHeadImgNode::load(const std::string& url, Handler handler) {
    // Has to be set before the cache is asked: for a file on the device the handler runs within
    // that call, and takeFrame compares against m_url.
    m_url = url;
    m_retries = 0;
    VqUrlImageCache::shared()->loadImageAsync(url, Callback::create(this, handler));
}

/// The frame of a file that has come. A damaged file is fetched again, a few times.
SpriteFrame* VqHeadImgNode::takeFrame(TextValue* path, Handler handler) {
    // A null path means that the cache has no picture; another path belongs to a URL that is no
    // longer wanted.
    if (!path || m_url.empty() || path->string() != VqUrlImageCache::getCachePath(m_url)) return nullptr;
    if (auto* frame = getSpriteFrame(path->string())) {
        m_url.clear();
        return frame;
    }
    std::error_code failure;
    // Only with the file gone does the cache download again; otherwise it would hand out the same
    // damaged file at once. So there is no new attempt if it can't be removed.
    if (!std::filesystem::remove(path->string(), failure) || m_retries >= mostRetries) return nullptr;
    ++m_retries;
    // Passes a copy, because the handler may run inside this call and clear m_url.
    VqUrlImageCache::shared()->loadImageAsync(std::string(m_url), Callback::create(this, handler));
    return nullptr;
}

void VqHeadImgNode::onMyheadImgBack(TextValue* path) {
    auto* frame = takeFrame(path, &VqHeadImgNode::onMyheadImgBack);
    if (!frame || !m_parent) return;
    auto* picture = Sprite::create(frame);
    if (m_removesOld) m_parent->removeAllChildren();
    m_parent->addChild(picture);
    // The size loses its fraction, so 60.7 fits the picture into 60. Smaller pictures are enlarged
    // to it.
    if (m_maxSize > 0.000001f) CCCommonUtils::setSpriteMaxSize(picture, float(int(m_maxSize)), true);
    else picture->setScale(m_scale);
    if (m_place != Vec2()) picture->setPosition(m_place);
}

void VqHeadImgNode::onMyHeadImgLoaded(TextValue* path) {
    auto* frame = takeFrame(path, &VqHeadImgNode::onMyHeadImgLoaded);
    if (!frame || !m_picture) return;
    m_picture->setFrame(frame);
    // Brings pictures of any width to the same one: a frame 180 wide with a scale of 0.5 gets 90 /
    // 180 * 0.5 = 0.25 and is shown 45 wide.
    m_picture->setScale(headSize / frame->sourceSize.width * m_scale);
}

SpriteFrame* VqHeadImgNode::getSpriteFrame(const std::string& name) {
    return expect(!name.empty(), "frame name cant be nullptr") ? SpriteFrame::find(name) : nullptr;
}
