#include "game/settings/options/PushSettingView.h"

#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/commands/DeviceCommands.h"
#include "game/models/GlobalData.h"
#include "game/models/lord/UserInfo.h"

#include <ranges>

using namespace engine;

namespace {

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

bool covers(int type, const PushSettingInfo& setting) {
    return type == allKinds ? kinds.contains(setting.type) : setting.type == type;
}

/// Notices come until the player turns them off: who has never chosen has no records.
bool isAnySet(int type, int PushSettingInfo::*flag) {
    auto chosen = settings() | std::views::filter([=](auto& setting) { return covers(type, *setting); });
    return chosen.empty() || std::ranges::any_of(chosen, [=](auto& setting) { return setting.get()->*flag == 1; });
}

PushSettingInfo& settingOf(int type) {
    auto found = std::ranges::find_if(settings(), [=](auto& setting) { return setting->type == type; });
    if (found != settings().end()) return **found;
    auto* setting = make<PushSettingInfo>();
    setting->type = type;
    return *settings().emplace_back(setting);
}

void change(int type, bool comes, bool sounds) {
    auto* command = new PushSettingCommand(type, comes, sounds, type == allKinds);
    command->setSuccessCallback(Callback::create(nullptr, [=](Object*) {
        for (auto& [kind, texts] : kinds) {
            if (type != allKinds && type != kind) continue;
            auto& setting = settingOf(kind);
            std::tie(setting.status, setting.audio) = std::pair(comes, sounds);
        }
        if (type == finishedQueues || type == allKinds) QueueController::getInstance()->ResetNoticeParam(comes, sounds);
    }));
    command->sendAndRelease();
}

Switch switchOf(int type, Texts texts) {
    return {textFor(texts.title), textFor(texts.description), [=] { return isAnySet(type, &PushSettingInfo::status); },
            [=](bool on) { change(type, on, on); }};
}

Switch soundSwitchOf(int type) {
    auto turn = [=](bool on) {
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
        if (!kinds.contains(type) || !listed.insert(type).second) continue;
        rows.add<SwitchRow>(switchOf(type, kinds.at(type)));
        rows.add<SwitchRow>(soundSwitchOf(type));
        rows.addSpace(24);
    }
    m_list->show(std::move(rows));
    return true;
}
