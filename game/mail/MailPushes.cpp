/*
 * Takes in mails that the server pushes. `MailNewPush` hands out the reward and files the mail as
 * a message, a group's report or a single mail. `MailPush` lets it do so first, then passes the
 * mail to the Java part and shows a banner, for which it looks the filed mail up again in the
 * store. Confirming the account's address is a separate push that only leaves a note on the device
 * and posts news.
 */
#include "game/mail/MailPushes.h"

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/ToolController.h"
#include "game/mail/MailService.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailGroups.h"
#include "game/mail/store/MailStore.h"
#include "game/mail/store/ServiceForms.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/settings/News.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

// Only drops of the type `Item` are added to the bag here; other types are passed over.
void takeFoundItems(const Dictionary* report) {
    for (auto* drop : recordsOf(report->array("drop")))
        if (drop->integer("type") == Resource::Item) tools().addTool(drop->dictionary("value"));
}

// Changes the pushed dictionary itself: the local contents, if there are some, replace the plain
// ones, and must do so before `joinContents` works on them. Whoever reads `contents` afterwards
// gets the new form.
void handToService(Dictionary* mail) {
    if (mail->has("contentsLocal")) mail->set("contents", mail->object("contentsLocal"));
    ServiceForms::joinContents(mail);
    mailService().notifyMailData(listOfOne(mail), false);
}

/// Shows the banner of a battle's report, or of the monsters' group.
void showMailTips(const MailInfo& mail) {
    constexpr float heightRatio = 0.7f;
    bool isBattle = mail.type != MailType::MonsterFolder;
    auto [title, description] = isBattle ? ReportHeadline::ofBattle(mail) : ReportHeadline::ofMonsters(mail);
    // A headline lacking either part means there is nothing to tell, so no banner flies.
    if (title.empty() || description.empty()) return;
    logDebug("title:{},   description:{}", title, description);
    CCCommonUtils::flyHint("icon_suxing.png", title, description, 0, false, heightRatio, mail.uid);
}

void tellOfFight(const Dictionary* params) {
    int type = params->integer("type");
    // A monster fight is told from its group and not from the pushed report, which is filed inside
    // that group.
    if (auto* group = MailStore::firstMailOfType(MailType::MonsterFolder); group && type == group->type)
        return showMailTips(*group);

    auto* report = MailStore::findMail(params->text("uid"));
    auto* battle = params->as<Dictionary>("fightContents");
    if (type != MailType::Battle || !report || !battle) return;
    // Set before the banner is worded, since the contents come with the push and need not be asked
    // for.
    report->isReadContent = true;
    MailContents::refreshMailContent(report->uid, battle);
    showMailTips(*report);
}

}  // namespace

void MailPush::handleResponse(Dictionary* message) {
    auto* params = message->as<Dictionary>("params");
    if (!params) return;
    // Filing comes first: `tellOfFight` finds the group or the report only once it is stored, and
    // `handToService` rewrites the contents that filing reads.
    MailNewPush::handleResponse(message);
    // Messages of conversations are left out, as this list takes mails only.
    if (mailService().getIsNewMailListEnable() && !MailType::isMessage(params->integer("type"))) handToService(params);
    tellOfFight(params);
}

void MailNewPush::handleResponse(Dictionary* message) {
    auto* params = message->as<Dictionary>("params");
    if (!params) return;
    // Paid out before the mail is filed, whatever its type.
    if (auto* reward = params->as<Dictionary>("reward")) rewardFlights().retReward(reward);

    int type = params->integer("type");
    if (type == MailType::ResourceFolder)
        for (auto* report : recordsOf(params->array("collect"))) takeFoundItems(report);

    // The order matters for a type that would pass both tests: it is filed as a message. What
    // passes neither is stored as a mail of its own.
    if (MailType::isMessage(type)) MailConversations::addPushedMessage(params);
    else if (MailType::isGroup(type)) MailGroups::addPushedReport(params);
    else MailStore::addMail(params, false, true);
}

void EmailConfirmPush::handleResponse(Dictionary*) {
    remember("email_Confirm", 1);
    post(News::accountBound);
}
