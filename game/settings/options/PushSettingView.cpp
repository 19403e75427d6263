/*
 * Offers the notice settings in two forms: one switch for all kinds, and a list with a pair of
 * switches for each kind on record. The switches read the shared `pushSettingList` whenever they
 * are asked. Turning one sends a command, and the records change in its success callback, so until
 * then a switch still reads its old state.
 */
#include "game/settings/options/PushSettingView.h"

#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/commands/DeviceCommands.h"
#include "game/models/GlobalData.h"
#include "game/models/lord/UserInfo.h"

#include <ranges>

using namespace engine;

namespace {

// No key of `kinds` is 0, so it can stand for all of them.
constexpr int allKinds = 0, finishedQueues = 1;

struct Texts {
    const char *title, *description;
};

/// The kinds that the player may choose about.
const std::map<int, Texts> kinds{
    {1, {"105600", "105630"}}, {2, {"105601", "105631"}}, {3, {"105606", "105635"}}, {5, {"105602", "105632"}},
    {6, {"105609", "105637"}}, {7, {"105604", "105633"}}, {8, {"105605", "105634"}}, {9, {"105607", "105636"}},
};

auto& settings() { return GlobalData::shared()->pushSettingList; }

/// Those that a switch is for.
std::vector<int> kindsOf(int type) {
    if (type != allKinds) return {type};
    auto all = std::views::keys(kinds);
    return {all.begin(), all.end()};
}

/// Notices come, and sound, until the player turns them off: a kind about which he has never chosen has no record.
bool isAnySet(int type, int PushSettingInfo::*flag) {
    // A kind is on unless a record of it has the flag at 0. With a single record, kind 1 at status
    // 0, `isAnySet(1, ...)` is false, but for `allKinds` it is true, because kind 2 and the others
    // still count as on.
    auto isOn = [=](int kind) {
        return std::ranges::none_of(settings(),
                                    [=](auto& setting) { return setting->type == kind && setting.get()->*flag == 0; });
    };
    return std::ranges::any_of(kindsOf(type), isOn);
}

// The reference is to the record itself, not to its slot in the list, so it outlasts the list's
// growth.
PushSettingInfo& settingOf(int type) {
    auto found = std::ranges::find_if(settings(), [=](auto& setting) { return setting->type == type; });
    if (found != settings().end()) return **found;
    auto* setting = make<PushSettingInfo>();
    setting->type = type;
    return *settings().emplace_back(setting);
}

void change(int type, bool comes, bool sounds) {
    auto* command = new PushSettingCommand(type, comes, sounds, type == allKinds);
    // Captures by value, because the reply comes after `change` has returned.
    command->setSuccessCallback(Callback::create(nullptr, [=](Object*) {
        for (int kind : kindsOf(type)) {
            auto& setting = settingOf(kind);
            std::tie(setting.status, setting.audio) = std::pair(comes, sounds);
        }
        // The queues are told when their own kind changes, alone or among all.
        if (type == finishedQueues || type == allKinds) QueueController::getInstance()->ResetNoticeParam(comes, sounds);
    }));
    command->sendAndRelease();
}

Switch switchOf(int type, Texts texts) {
    // Sound follows the notices both ways: turning a kind back on also turns on a sound that was
    // off before.
    return {textFor(texts.title), textFor(texts.description), [=] { return isAnySet(type, &PushSettingInfo::status); },
            [=](bool on) { change(type, on, on); }};
}

Switch soundSwitchOf(int type) {
    auto turn = [=](bool on) {
        // While the notices of a kind are off, a tap on its sound sends nothing and the switch
        // stays as it was.
        if (isAnySet(type, &PushSettingInfo::status)) change(type, true, on);
    };
    return {textFor("push_sound"), "", [=] { return isAnySet(type, &PushSettingInfo::audio); }, turn};
}

}  // namespace

bool PushSettingTempView::init() { return SwitchDialog::init("S000325", {switchOf(allKinds, {"101217", "S000280"})}); }

bool PushSettingView::init() {
    if (!SettingsList::init("101217")) return false;
    ListRows rows;
    std::set<int> listed;
    for (auto& setting : settings()) {
        int type = setting->type;
        // Skips kinds that have no texts, which `kinds.at` would throw on, and repeated ones:
        // records of the types 4, 1, 1 give one pair of rows, for 1. A kind without a record gets
        // no row.
        if (!kinds.contains(type) || !listed.insert(type).second) continue;
        rows.add<SwitchRow>(switchOf(type, kinds.at(type)));
        rows.add<SwitchRow>(soundSwitchOf(type));
        rows.addSpace(24);
    }
    m_list->show(std::move(rows));
    return true;
}
