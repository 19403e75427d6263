#include "game/mail/reports/scouting/DetectMailPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/reports/ReportSharing.h"
#include "game/mail/reports/scouting/DetectBgCell.h"
#include "game/mail/reports/scouting/DetectCells.h"
#include "game/mail/reports/scouting/ScoutSections.h"
#include "game/models/GlobalData.h"
#include "game/world/WorldCityType.h"

using namespace engine;
using enum WorldCityType;

namespace {

const Dictionary* targetOf(const MailInfo& report) {
    return CCCommonUtils::castDict(report.detectContent)->as<Dictionary>("user");
}

BattleReport::Headline headlineOf(const MailInfo& report) {
    constexpr auto stronghold = "Mail_darksoil.png";
    switch (WorldCityType(report.pointType)) {
        case Throne: return {stronghold, textFor("105708")};
        case AllianceFortress: return {stronghold, textFor("115356")};
        case AllianceBanner: return {stronghold, textFor("115539")};
        case Trebuchet: return {stronghold, textFor("105709")};
        case ZodiacBuilding: {
            int tile = report.pointId != 0 ? report.pointId : CCCommonUtils::castDict(report.detectContent)->integer("pointId");
            return {stronghold, textFor("S000188", textFor(GlobalData::shared()->getZodiacSprByPos(tile, "name")))};
        }
        default: return {"Mail_zhencha_succeed.png", textFor("105527")};
    }
}

}  // namespace

bool DetectMailPopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return initWithMail(mail);
}

void DetectMailPopUpView::addHead(ListRows& rows) {
    auto [picture, caption] = isWarning() ? BattleReport::Headline{"Mail_zhencha_succeed.png", mail().title} : headlineOf(mail());
    rows.add<MailBanner>(MailBanner::Data{picture, textFor("105522"), caption, mail().createTime});
}

void DetectMailPopUpView::addContents(ListRows& rows) {
    if (isWarning()) return addBlocks(rows, DetectedByPlayerCell::create(mail()));
    if (mail().pointType == stoppedScouts) return addBlocks(rows, DetectPlayerInfoCell::create(nullptr, mail()));
    for (auto* block : ScoutSections::of(mail())) addBlocks(rows, block);
}

MailReadingView::MainAction DetectMailPopUpView::mainAction() {
    if (isWarning() || !canBeShared(mail())) return {};
    return {textFor("107098"), [this] { onShareClick(); }};
}

bool DetectMailPopUpView::isWarning() const { return mail().type == MailType::Scout; }

void DetectMailPopUpView::onShareClick() {
    auto* target = targetOf(mail());
    shareReport(mail(), "115297",
                target ? std::optional(nameWithAlliance(target->text("abbr"), target->text("name"))) : std::nullopt);
}
