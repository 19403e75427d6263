#pragma once

namespace engine {
struct HttpAnswer;
}

/// Pictures of their own that players upload. The app's Java part picks the photo and sends it; this confirms it at the web
/// gateway, and then has the game server take it.
class UploadImageController : public engine::Object {
public:
    static UploadImageController* shared();

    /// Whether uploaded pictures are shown at all: 0 for no.
    int getUploadImageFlag() const { return m_uploadImageFlag; }
    void setUploadImageFlag(int flag) { m_uploadImageFlag = flag; }

    /// Whether the player has uploaded a picture that is not yet in force.
    static bool isUnderReview();
    /// Has the player take or choose a photo. `source` tells the Java part whether to use the camera or the album.
    void onUploadImage(int source);

private:
    void confirmUpload(engine::TextValue* address);
    /// Has the game server take the photo, if it has arrived.
    void onLoadHeadCmd(const engine::HttpAnswer& answer);

    int m_uploadImageFlag = 0;
};

inline UploadImageController& uploads() { return *UploadImageController::shared(); }
