#pragma once

#include "engine/base/Object.h"

/// Pictures of their own that players upload.
class UploadImageController : public engine::Object {
public:
    static UploadImageController* shared();

    /// Whether uploaded pictures are shown at all: 0 for no.
    int getUploadImageFlag() const { return m_uploadImageFlag; }
    void setUploadImageFlag(int flag) { m_uploadImageFlag = flag; }

private:
    int m_uploadImageFlag = 0;
};
