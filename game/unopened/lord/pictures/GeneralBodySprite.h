#pragma once

#include "game/ui/sheets/Sheets.h"

/// The bust of a general, which comes a moment after the node. Its middle is the origin.
class GeneralBodySprite : public engine::Node {
public:
    /// A height of 0 leaves the picture as large as it is.
    static GeneralBodySprite* create(const std::string& generalId, int height, bool gray) {
        return engine::make<GeneralBodySprite>(generalId, height, gray);
    }
    GeneralBodySprite(const std::string& generalId, int height, bool gray);

private:
    void showBust(float);

    std::string m_generalId;
    int m_height;
    bool m_isGray;
    std::unique_ptr<Sheets> m_sheets;
};
