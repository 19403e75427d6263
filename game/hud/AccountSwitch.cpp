/*
 * Shows the stored device id and takes another in its place. The layout has to be set first in
 * init, because the label and the edit box used after it are bound there. Both handlers end in
 * onClose, which stores a typed id and leaves the old one alone if the box is empty.
 */
#include "game/hud/AccountSwitch.h"

#include "engine/widgets/Label.h"
#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/channel/News.h"

using namespace engine;

namespace {

constexpr auto deviceId = "uvr";

}  // namespace

AccountSwitch::AccountSwitch() = default;
AccountSwitch::~AccountSwitch() = default;

bool AccountSwitch::init() {
    if (!setLayout("AccountSwitch")) return false;
    setAnchorPoint({0, 0});
    m_currentId->setString(deviceStore().text(deviceId));
    m_typedId->setDelegate(this);
    return true;
}

void AccountSwitch::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_typedId, m_currentId, m_switchButton));
    layout.handler("onClose", this, &AccountSwitch::onClose);
    layout.handler("onSwitch", this, &AccountSwitch::onSwitch);
}

void AccountSwitch::onClose() {
    if (std::string id(m_typedId->getText()); !id.empty()) remember(deviceId, id);
    removeFromParent();
}

void AccountSwitch::onSwitch() {
    // Stores the id before the news goes out. The removal in it may end this object, so no member
    // is used afterwards.
    onClose();
    post(News::accountChanged);
}
