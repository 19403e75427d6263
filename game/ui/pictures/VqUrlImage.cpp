/*
 * Downloads one picture, decodes it in the background and reports the end once. The data goes from
 * startLoadImageAsync through decode to finish, which sets the state and runs the callback;
 * getTexture makes the texture only when it is first asked for. m_request marks the latest start,
 * by which results of an earlier one are recognised.
 */
#include "game/ui/pictures/VqUrlImage.h"

#include "engine/system/Tasks.h"
#include "game/base/Settings.h"

using namespace engine;

namespace {

/// Players' own pictures are known by where they lie below one address.
std::string addressOf(const std::string& url) {
    return url.find("://") == std::string::npos ? Settings::shared().pictureAddress + url : url;
}

}  // namespace

void VqUrlImage::startLoadImageAsync(std::string_view url, Callback* onEnd) {
    // An empty URL is answered with null and leaves a load that is already running untouched.
    if (!expect(!url.empty(), "url cant be null")) {
        if (onEnd) onEnd->runWith(nullptr);
        return;
    }
    HttpClient::shared().cancel(m_request);
    m_url = url;
    m_onEnd = onEnd;
    m_state = LoadState::Loading;
    m_image = {};
    m_texture = nullptr;
    m_request = HttpClient::shared().send({.url = addressOf(m_url)}, this, [this](const HttpAnswer& answer) { decode(answer); });
}

void VqUrlImage::decode(const HttpAnswer& answer) {
    if (!answer.succeeded()) return finish({});
    m_content = std::make_shared<std::string>(answer.body);
    auto image = std::make_shared<Image>();
    // The task shares ownership of the bytes, so they outlive a new load that replaces m_content.
    runInBackground([image, content = m_content] { *image = Image::decode(*content); },
                    [self = Ref(this), request = m_request, image] {
                        // The object may have been started again while this was decoding; the
                        // outdated image is then dropped.
                        if (request == self->m_request) self->finish(std::move(*image));
                    });
}

void VqUrlImage::finish(Image image) {
    m_image = std::move(image);
    m_state = m_image.empty() ? LoadState::Failed : LoadState::Done;
    // m_onEnd is emptied before the call, so the callback may start another load here without its
    // new callback being lost.
    if (auto onEnd = std::exchange(m_onEnd, nullptr)) onEnd->runWith(this);
}

Texture* VqUrlImage::getTexture() {
    // The image is moved into the texture and is empty from then on; later calls return the stored
    // texture.
    if (!m_texture && !m_image.empty()) m_texture = Texture::create(std::exchange(m_image, {}));
    return m_texture;
}
