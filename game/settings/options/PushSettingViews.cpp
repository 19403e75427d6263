/*
 * Builds switches for notices over the shared `pushSettingList`, either one for all kinds or a
 * pair for each kind on record. Whether notices come is asked of `isPushNotify`, and whether they
 * sound is read from the records. A turn goes through `change`, which sends a command and leaves
 * the records alone until the reply is handled. The rows then pick up the new state by asking
 * again.
 */
#include "game/settings/options/PushSettingViews.h"

#include "game/app/DeviceCommands.h"
#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/PushSettings.h"
#include "game/models/settings/PushSettingInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"

#include <ranges>

using namespace engine;

namespace {

// Is no key of `kinds`, so it cannot be mistaken for a single kind.
constexpr int allKinds = 0;

struct Texts {
    const char *title, *description;
};

/// The kinds that the player may choose about.
const std::map<int, Texts> kinds{
    {1, {Text::notifyWork, Text::notifyWorkHint}},       {2, {Text::notifyAttacks, Text::notifyAttacksHint}},
    {3, {Text::notifyMail, Text::notifyMailHint}},       {5, {Text::notifyAlliance, Text::notifyAllianceHint}},
    {6, {Text::notifyMarches, Text::notifyMarchesHint}}, {7, {Text::notifyGifts, Text::notifyGiftsHint}},
    {8, {Text::notifyEvents, Text::notifyEventsHint}},   {9, {Text::notifyResources, Text::notifyResourcesHint}},
};

auto& settings() { return state().pushSettingList; }

/// The kinds of notice that a switch is for.
std::vector<int> kindsOf(int type) {
    // For `allKinds` this gives the eight keys in rising order: 1, 2, 3, 5, 6, 7, 8, 9.
    if (type != allKinds) return {type};
    auto all = std::views::keys(kinds);
    return {all.begin(), all.end()};
}

// The switch for all kinds therefore reads as on while even one kind still comes, and reads as off
// when none does.
bool comesAny(int type) { return std::ranges::any_of(kindsOf(type), CCCommonUtils::isPushNotify); }

/// A kind about which the player has never chosen has no record yet.
PushSettingInfo& settingOf(int type) {
    // Takes the first record of the type. If there is none, one is added, so a caller always gets
    // a record that it can write to.
    auto found = std::ranges::find_if(settings(), [=](auto& setting) { return setting->type == type; });
    if (found != settings().end()) return **found;
    auto* setting = make<PushSettingInfo>();
    setting->type = type;
    return *settings().emplace_back(setting);
}

void change(int type, bool comes, bool sounds) {
    // One command serves even for all kinds, with its last argument marking that case. The handler
    // then writes the eight records itself.
    sendAndThen(new PushSettingCommand(type, comes, sounds, type == allKinds), [=](Dictionary*) {
        for (int kind : kindsOf(type)) {
            auto& setting = settingOf(kind);
            setting.status = comes;
            setting.audio = sounds;
        }
        // Runs once, after the last record has its new values, rather than once for each kind.
        CCCommonUtils::renewNotices();
        // `allKinds` is tested by itself because it includes work without being that kind.
        if (type == allKinds || NoticeKind(type) == NoticeKind::Work) queues().ResetNoticeParam(comes, sounds);
    });
}

Switch switchOf(int type, Texts texts) {
    return {textFor(texts.title), textFor(texts.description), [=] { return comesAny(type); },
            [=](bool on) { change(type, on, on); }};
}

}  // namespace

bool PushSettingTempView::init() {
    return SwitchDialog::init(Text::notificationSettings,
                              {switchOf(allKinds, {Text::receiveNotifications, Text::receiveNotificationsHint})});
}

// Nothing in the game calls these: a switch for each kind of notice.

namespace {

/// Whether notices of a type sound, which they do until the player turns that off.
bool sounds(int type) {
    // Without a record nothing speaks against the sound, so the answer is true. Unlike `comesAny`,
    // this does not spread `allKinds` over the kinds, so it is meant for a single one.
    return std::ranges::none_of(settings(), [=](auto& setting) { return setting->type == type && setting->audio == 0; });
}

Switch soundSwitchOf(int type) {
    auto turn = [=](bool on) {
        // Sound can change only while the notices come. Otherwise `change` with `true` would turn
        // them back on as a side effect.
        if (comesAny(type)) change(type, true, on);
    };
    return {textFor(Text::notifyWithSound), "", [=] { return sounds(type); }, turn};
}

}  // namespace

bool PushSettingView::init() {
    if (!SettingsList::init(Text::receiveNotifications)) return false;
    ListRows rows;
    std::set<int> listed;
    for (auto& setting : settings()) {
        int type = setting->type;
        // `insert` reports false for a type already seen, so a second record of it adds no second
        // pair of rows. Types without texts are passed over before `kinds.at` could throw.
        if (!kinds.contains(type) || !listed.insert(type).second) continue;
        rows.add<SwitchRow>(switchOf(type, kinds.at(type)));
        rows.add<SwitchRow>(soundSwitchOf(type));
        rows.addSpace(24);
    }
    m_list->show(std::move(rows));
    return true;
}
