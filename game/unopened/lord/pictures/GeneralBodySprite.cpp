/*
 * Puts off loading the general's sheets until a tenth of a second after construction, then adds
 * the bust, scaled and greyed as asked; if there is no frame the node stays empty.
 */
#include "game/unopened/lord/pictures/GeneralBodySprite.h"

#include "game/common/Generals.h"
#include "game/lord/GeneralManager.h"
#include "game/ui/sheets/CCLoadSprite.h"

GeneralBodySprite::GeneralBodySprite(const std::string& generalId, int height, bool gray)
    : m_generalId(generalId), m_height(height), m_isGray(gray) {
    scheduleOnce(&GeneralBodySprite::showBust, 0.1f);
}

void GeneralBodySprite::showBust(float) {
    // The sheets come before the frame that is looked up in them, and the member keeps them for as
    // long as the node lives.
    m_sheets.reset(new Sheets{Sheet::common(307), Sheet::general(generals().getBustPlistIndex(m_generalId))});
    auto* frame = CCLoadSprite::getSF(CCCommonUtils::getGeneralBustPicById(m_generalId));
    if (!frame) return;
    auto* bust = engine::Sprite::create(frame);
    bust->setGrey(m_isGray);
    // A height of 210 and a picture 400 tall give (210 - 10) / 400, a scale of 0.5.
    if (m_height > 0) bust->setScale(float(m_height - 10) / bust->getContentSize().height);
    addChild(bust);
}
