/*
 * Shows the report of an exploration: a banner, then what was found, then the soldiers lost. The
 * base view gets the mail in init, and both overrides read it from there. The two sections are
 * independent, and either is left out when its list is empty.
 */
#include "game/mail/reports/ExplorePopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/reports/ReportLines.h"
#include "game/mail/reports/scouting/DetectBgCell.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"

using namespace engine;
using CCCommonUtils::castDict;

bool ExplorePopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    // The null check has to stand first, because the title is read from the mail in the same
    // expression.
    return mail && initWithMail(mail, mail->title);
}

void ExplorePopUpView::addHead(ListRows& rows) {
    MailBanner::Data banner{"Mail_yijitanxian.png", textFor(Text::explorationTitle), textFor(Text::ruinsToExplore),
                            mail().createTime};
    // Until the content has been read the banner keeps its general description. Afterwards
    // exploreWon chooses the wording, which is given the time taken and the place.
    if (mail().isReadContent) {
        auto point = ReportedPlace::of(mail(), mail().explorePoint).point();
        banner.description = textFor(mail().exploreWon ? Text::explorationReportGuardsBeaten : Text::explorationReport,
                                     CC_SECTOA(mail().exploredTime), textFor(Text::ruinsToExplore) + " " + placeText(point));
    }
    rows.add<MailBanner>(banner);
}

void ExplorePopUpView::addContents(ListRows& rows) {
    addGet(rows);
    addLost(rows);
}

void ExplorePopUpView::addGet(ListRows& rows) {
    if (!mail().exploreReward || mail().exploreReward->empty()) return;
    auto* section = DetectBgCell::create(textFor(Text::mailRewards));
    for (auto* reward : recordsOf(mail().exploreReward))
        section->add<ExploreRewardPreviewCell>(reward->integer("type"), reward->integer("itemId"), reward->integer64("value"));
    addBlocks(rows, section);
}

void ExplorePopUpView::addLost(ListRows& rows) {
    auto* losses = castDict(mail().exploreTrap);
    if (losses->empty()) return;
    auto* section = DetectBgCell::create(textFor(Text::explorationSoldiersLost));
    // The count is looked up again by armId, because integer64 gives it as a number; the entry's
    // own value is not used.
    for (auto& [armId, count] : *losses) section->add<ExploreLossPreviewCell>(armId, losses->integer64(armId));
    addBlocks(rows, section);
}
