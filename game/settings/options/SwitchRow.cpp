/*
 * Makes the switches that the device stores, and the row that shows a `Switch` of whatever kind.
 * The row asks `isOn` again at each update, so a state that changes later moves the box without a
 * further call. A tap calls `turn` and lets the box follow the answer of `isOn`.
 */
#include "game/settings/options/SwitchRow.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/net/Waiting.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundController.h"

using namespace engine;

Switch storedSwitch(std::string title, std::string description, const char* key, const char* hintOn, const char* hintOff) {
    // Both functions keep `key` and the hints as bare pointers, so these must outlive the switch,
    // as literals do.
    auto turn = [=](bool on) {
        remember(key, on);
        if (auto* hint = on ? hintOn : hintOff) CCCommonUtils::flyWarning(textFor(hint));
    };
    return {std::move(title), std::move(description), [=] { return deviceStore().flag(key, true); }, turn};
}

Switch musicSwitch() {
    auto music = storedSwitch(textFor(Text::backgroundMusic), "", "isBGMusicOn", Text::musicOn, Text::musicOff);
    // Wraps a copy of the storing function, since `music.turn` itself is being replaced.
    music.turn = [remember = music.turn](bool on) {
        remember(on);
        if (on) sounds().playBGMusic(std::string(sounds().getBG_NAME()));
        else sounds().stopAllMusic();
    };
    return music;
}

Switch effectsSwitch() { return storedSwitch(textFor(Text::soundEffects), "", "isEffectOn", Text::soundsOn, Text::soundsOff); }

SwitchRow::SwitchRow() {
    setLayout("InnerSettingCell");
    scheduleUpdate();
}

void SwitchRow::setData(const Switch& shown) {
    m_switch = shown;
    m_titleText->setString(shown.title);
    m_titleText->setPositionY(m_box->getPositionY() + (shown.description.empty() ? 0 : 24));
    m_desText->setString(shown.description);
    update(0);
}

void SwitchRow::bindLayout(LayoutBinder& layout) {
    layout.member("m_TitleText", m_titleText);
    layout.members(BY_NAME(m_desText, m_stateText));
    layout.member("CheckBox_1", m_box);
    layout.handler("onSwitch", this, &SwitchRow::onSwitch);
}

void SwitchRow::update(float) {
    // Updates are scheduled from the constructor, so one may come before `setData` has given the
    // row a switch.
    if (!m_switch.isOn) return;
    bool isOn = m_switch.isOn();
    // An empty state text forces the first write: a switch that is off matches a fresh, unselected
    // box, yet its word is still missing.
    if (isOn == m_box->isSelected() && !m_stateText->getString().empty()) return;
    m_box->setSelected(isOn);
    m_stateText->setString(textFor(isOn ? Text::switchedOn : Text::switchedOff));
}

void SwitchRow::onSwitch() {
    bool wasOn = !m_box->isSelected();  // the tap has turned the box already
    // Puts the box back until the switch has really turned. If it was off, the tap has selected
    // it, `wasOn` is false, and it shows off again while `turn(true)` runs.
    m_box->setSelected(wasOn);
    Waiting waiting(m_box);
    m_switch.turn(!wasOn);
    update(0);
}
