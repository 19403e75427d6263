/*
 * Words the report about a place that troops were sent to occupy. The small tests at the top sort
 * the reports by place, troop list and former holder, and both addHead and addContents rely on
 * them, so that the banner and the rows tell the same story. A failed attempt gets a note in place
 * of a list of troops.
 */
#include "game/mail/reports/OccupyMailPopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/reports/ReportWording.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/world/MarchMap.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;
using CCCommonUtils::castDict;
using enum WorldCityType;

namespace {

class FormerHolderRow : public ListRow {
public:
    FormerHolderRow() { setLayout("MailLordCell"); }

    void setData(const Dictionary* user) {
        showPortrait(m_picHeadNode, user->text("uid"), user->text("pic"), user->integer("picVer"), 92);
        showFitted(m_playerName, user->text("name"));
        m_playLv->setString(levelText(user->text("lv")));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picHeadNode, m_playerName, m_playLv)); }

    CCSafeObject<Node> m_picHeadNode;
    CCSafeObject<Label> m_playerName, m_playLv;
};

WorldCityType placeOf(const MailInfo& report) { return WorldCityType(report.pointType); }
bool hasFormerHolder(const MailInfo& report) { return !castDict(report.occupyUser)->empty(); }
// The list may be null, and for a throne or a trebuchet it is left out even if present. Callers
// use a true result as proof that occupyArms can be read.
bool listsTroops(const MailInfo& report) {
    return report.occupyArms && placeOf(report) != Throne && placeOf(report) != Trebuchet;
}
// Failure is not stored but inferred: a list is there, it is empty, and nobody held the place
// before. listsTroops must stand first, since it keeps a null list from being read.
bool hasFailed(const MailInfo& report) { return listsTroops(report) && report.occupyArms->empty() && !hasFormerHolder(report); }

}  // namespace

void OccupyMailPopUpView::addHead(ListRows& rows) {
    auto place = placeOf(mail());
    bool isOnDarkSoil = place == ZodiacBuilding || place == Trebuchet || place == Throne;
    MailBanner::Data banner{isOnDarkSoil ? "Mail_darksoil.png" : "Mail_zhaying_succeed.png", textFor(Text::fieldReport), "",
                            mail().createTime};
    // Until the content is there, the banner keeps its general title and has neither a place nor a
    // tap action.
    if (mail().isReadContent) {
        if (hasFailed(mail())) {
            banner.description = textFor(Text::reportCampFailed);
        } else {
            auto headline = ReportHeadline::ofOccupation(mail());
            banner.title = headline.title;
            if (isOnDarkSoil) banner.description = headline.description;  // that of a camp is only its place
        }
        auto tile = ReportedPlace::of(mail(), mail().contentPointId);
        banner.place = tile.in(Text::reportCoordinates);
        // Captured by value, because the tap comes after addHead has returned and its local tile
        // is gone.
        banner.onPosClick = [tile] { tile.goThere(); };
    }
    rows.add<MailBanner>(banner);
}

void OccupyMailPopUpView::addContents(ListRows& rows) {
    if (hasFormerHolder(mail())) rows.add<FormerHolderRow>(mail().occupyUser);
    if (hasFailed(mail())) addMailText(rows, plainRuns(textFor(Text::reportPlaceOccupied)));
    // A failed attempt ends here, after its note, as its list is empty. The test for null in
    // listsTroops must come before the call of empty.
    if (!listsTroops(mail()) || mail().occupyArms->empty()) return;
    rows.add<MailHeading>(textFor(Text::troopsHeading), textFor(Text::reportTroopNumber));
    for (auto* soldiers : recordsOf(mail().occupyArms))
        rows.add<DetectArmyCell>(soldiers->text("armyId"), soldiers->integer64("armyNum"));
}
