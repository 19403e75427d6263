/*
 * Fills the page of a gathering trip: a banner with the place and the time, then a heading and a
 * row for each resource brought home. The kind of tile is not read from the map but worked out
 * from the first resource, so a trip without yield shows the banner alone, without a description.
 */
#include "game/mail/reports/ResourceMailPopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/mail/Mail.h"

using namespace engine;

namespace {

// Must be asked before nameOfTile, which reads the first record without a check; both callers do
// so.
bool hasYield(const MailInfo& report) { return report.reward && !report.reward->empty(); }

/// The first thing that was brought home tells what kind of tile it was.
std::string nameOfTile(const MailInfo& report) {
    return levelText(report.level) + " " + CCCommonUtils::getResourceProductByType(report.reward->dictionary(0)->integer("t"));
}

}  // namespace

void ResourceMailPopUpView::addHead(ListRows& rows) {
    auto tile = ReportedPlace::of(mail(), mail().pointId);
    rows.add<MailBanner>(
        MailBanner::Data{.picture = "Mail_caiji.png",
                         .title = textFor(Text::gatheringReports),
                         .description = hasYield(mail()) ? textFor(Text::troopsBackFrom, nameOfTile(mail())) : "",
                         .createTime = mail().createTime,
                         .place = placeText(tile.point()),
                         .onPosClick = [tile] { tile.goThere(); }});
}

void ResourceMailPopUpView::addContents(ListRows& rows) {
    if (!hasYield(mail())) return;
    rows.add<MailHeading>(textFor(Text::resourcesTitle), nameOfTile(mail()));
    for (auto* yield : recordsOf(mail().reward)) rows.add<ResourceRewardPreviewCell>(yield->integer("t"), yield->integer64("v"));
}
