#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/Texture.h"
#include "engine/system/HttpClient.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>

/// One picture from the web.
class VqUrlImage : public engine::Object {
public:
    enum class LoadState { NotStarted, Loading, Done, Failed };

    static VqUrlImage* create() { return engine::make<VqUrlImage>(); }

    /// Runs the callback with this object when the picture is there or has failed. A picture asked for before is forgotten.
    void startLoadImageAsync(std::string_view url, engine::Callback* onEnd);

    virtual const std::string& getImageUrl() const { return m_url; }
    virtual LoadState getImageLoadStat() const { return m_state; }
    /// Null as long as there is no picture.
    engine::Texture* getTexture();
    /// The picture's file as it came.
    std::shared_ptr<const std::string> getContent() const { return m_content; }

private:
    void decode(const engine::HttpAnswer& answer);
    void finish(engine::Image image);

    std::string m_url;
    LoadState m_state = LoadState::NotStarted;
    engine::HttpClient::RequestId m_request = 0;
    CCSafeObject<engine::Callback> m_onEnd;
    std::shared_ptr<const std::string> m_content;
    engine::Image m_image;
    CCSafeObject<engine::Texture> m_texture;
};
