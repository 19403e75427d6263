/*
 * Shows two kinds of mail on one page: a warning that someone has sent scouts, and the report of
 * the player's own scouts. `isWarning` tells them apart by the mail's type and so decides the
 * caption, the contents and whether sharing is possible. The sections of a report come ready from
 * `ScoutSections`, and each gets a line of its own.
 */
#include "game/mail/reports/scouting/DetectMailPopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportSharing.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/reports/scouting/DetectBgCell.h"
#include "game/mail/reports/scouting/DetectCells.h"
#include "game/mail/reports/scouting/ScoutSections.h"
#include "game/models/GlobalData.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/world/WorldPlaces.h"

using namespace engine;
using enum WorldCityType;

namespace {

// Null if the report has no `user`; `onShareClick` then shares it without a holder's name.
const Dictionary* targetOf(const MailInfo& report) {
    return CCCommonUtils::castDict(report.detectContent)->as<Dictionary>("user");
}

const char* pictureOf(const MailInfo& report) {
    // The place alone does not decide: a mail that is no `ScoutReport` gets the other picture even
    // for these places.
    bool wasStronghold = isAmong(WorldCityType(report.pointType),
                                 {Throne, Trebuchet, ZodiacBuilding, AllianceFortress, AllianceBanner});
    return report.type == MailType::ScoutReport && wasStronghold ? "Mail_darksoil.png" : "Mail_zhencha_succeed.png";
}

}  // namespace

bool DetectMailPopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return initWithMail(mail);
}

void DetectMailPopUpView::addHead(ListRows& rows) {
    auto caption = isWarning() ? mail().title : ReportHeadline::ofScouting(mail()).title;
    rows.add<MailBanner>(MailBanner::Data{pictureOf(mail()), textFor(Text::scoutReport), caption, mail().createTime});
}

void DetectMailPopUpView::addContents(ListRows& rows) {
    if (isWarning()) return addBlocks(rows, DetectedByPlayerCell::create(mail()));
    // Here `pointType` holds a marker in place of a kind of place, so it is tested before any
    // sections are built. The null user makes the cell show its notice of failure.
    if (mail().pointType == stoppedScouts) return addBlocks(rows, DetectPlayerInfoCell::create(nullptr, mail()));
    for (auto* block : ScoutSections::of(mail())) addBlocks(rows, block);
}

MailReadingView::MainAction DetectMailPopUpView::mainAction() {
    // A warning, or a report that may not be shared, gets an empty action.
    if (isWarning() || !canBeShared(mail())) return {};
    return {textFor(Text::share), [this] { onShareClick(); }};
}

bool DetectMailPopUpView::isWarning() const { return mail().type == MailType::Scout; }

void DetectMailPopUpView::onShareClick() {
    auto* target = targetOf(mail());
    shareReport(mail(), Text::sharedScouting,
                target ? std::optional(scoutedHolder(*target, WorldCityType(mail().pointType))) : std::nullopt);
}
