/*
 * Fills the settings list with switches. Each one carries its texts, a function that reads the
 * present state and one that is called with the new state. Some choices are kept on the device and
 * others go to the server, so a change may take effect only when the reply comes.
 */
#include "game/unopened/settings/options/InnerSettingView.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/equipment/EquipmentController.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

void showEquipment(bool on) {
    // The player's value changes with the reply and not with the tap, so until then the switch's
    // reader still gives the old one. The new state is captured by value because this function has
    // long returned by that time.
    sendAndThen(new SetUserEquipShowCommand(on), [on](Dictionary*) { player().showEquip = on; });
}

void useColourBlindMode(bool on) {
    // The message too waits for the reply, so that it doesn't announce a change the server hasn't
    // answered yet.
    sendAndThen(new daltoncmd(on), [on](Dictionary*) {
        CCCommonUtils::flyWarning(textFor(on ? Text::colourBlindModeOn : Text::colourBlindModeOff));
    });
}

/// Only for players of a Chinese store.
Switch autoDownloadSwitch() {
    constexpr auto key = "isAutoDownloadOn";
    auto turn = [](bool on) {
        remember(key, on ? "1" : "0");
        CCCommonUtils::flyWarning(on ? "您已经成功开启了自动下载" : "您已经成功关闭了自动下载");
    };
    // A device that has stored nothing yet counts as on. The value is kept as "1" or "0", and turn
    // and this reader must agree on both the key and that form.
    return {"自动下载设置", "是否关闭游戏安装包自动下载", [] { return deviceStore().text(key, "1") == "1"; }, turn};
}

}  // namespace

bool InnerSettingView::init() {
    if (!SettingsList::init(Text::gameSettings)) return false;
    std::vector<Switch> switches{
        effectsSwitch(),
        musicSwitch(),
        storedSwitch(textFor(Text::questTips), textFor(Text::questTipsHint), "TASK_TIPS_ON", Text::questTipsOn,
                     Text::questTipsOff),
        {textFor(Text::showMyEquipment), textFor(Text::showMyEquipmentHint), [] { return player().showEquip; }, showEquipment},
        {textFor(Text::colourBlindMode), textFor(Text::colourBlindModeHint), [] { return player().colorblind; },
         useColourBlindMode},
        {textFor(Text::scrollEquipment), textFor(Text::scrollEquipmentHint), [] { return player().scrollEquip; },
         [](bool on) { equipment().setScrollEquipSwitch(on); }},
        storedSwitch(textFor(Text::showCityLooks), textFor(Text::showCityLooksHint), "WORLD_CASTLE_SKIN_ON"),
    };
    // Added after the common switches, and for this one store only, as its texts are in Chinese
    // and don't go through textFor.
    if (state().analyticID == "cn1") switches.push_back(autoDownloadSwitch());
    m_list->show<SwitchRow>(switches);
    return true;
}
