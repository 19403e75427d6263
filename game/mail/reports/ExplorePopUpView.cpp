#include "game/mail/reports/ExplorePopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportLines.h"
#include "game/mail/reports/scouting/DetectBgCell.h"

using namespace engine;
using CCCommonUtils::castDict;

bool ExplorePopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return mail && initWithMail(mail, mail->title);
}

void ExplorePopUpView::addHead(ListRows& rows) {
    MailBanner::Data banner{"Mail_yijitanxian.png", textFor("108675"), textFor("108655"), mail().createTime};
    if (mail().isReadContent) {
        auto point = reportedPoint(mail().explorePoint);
        banner.description = textFor(mail().exploreWon ? "S000025" : "105561", CC_SECTOA(mail().exploredTime),
                                     textFor("108655") + " " + placeText(point));
    }
    rows.add<MailBanner>(banner);
}

void ExplorePopUpView::addContents(ListRows& rows) {
    addGet(rows);
    addLost(rows);
}

void ExplorePopUpView::addGet(ListRows& rows) {
    if (!mail().exploreReward || mail().exploreReward->empty()) return;
    auto* section = DetectBgCell::create(textFor("105562"));
    for (auto& entry : *mail().exploreReward) {
        auto* reward = castDict(entry);
        section->add<ExploreRewardPreviewCell>(reward->integer("type"), reward->integer("itemId"), reward->integer64("value"));
    }
    addBlocks(rows, section);
}

void ExplorePopUpView::addLost(ListRows& rows) {
    auto* losses = castDict(mail().exploreTrap);
    if (losses->empty()) return;
    auto* section = DetectBgCell::create(textFor("X000125"));
    for (auto& [armId, count] : *losses) section->add<ExploreLossPreviewCell>(armId, losses->integer64(armId));
    addBlocks(rows, section);
}
