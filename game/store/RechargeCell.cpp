/*
 * Fills a gift's row with its picture, its count and its name, or its full name when namesLevel is
 * set.
 */
#include "game/store/RechargeCell.h"

#include "game/base/text/NumberTexts.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void RechargeCell::setData(const Reward& gift, bool namesLevel) {
    showIcon(m_iconNode, gift.picture(), 52);
    m_nameLabel->setString(namesLevel ? gift.fullName() : gift.name());
    m_numLabel->setString(CC_CMDITOA(gift.amount));
}

void RechargeCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_iconNode, m_nameLabel, m_numLabel)); }
