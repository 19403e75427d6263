/*
 * Lists what troops have brought back from gathering, one row for each report. gainsOf turns a
 * report into lines, and their number sets the height of the row, both in rowsOf and when the cell
 * fills itself. The cell keeps its report and group, because its delete button needs the uids of
 * both.
 */
#include "game/mail/reports/MailResourcePopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/mail/News.h"
#include "game/mail/reports/ReportRow.h"
#include "game/mail/store/MailRemoval.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/MailThreads.h"
#include "game/texts/world/WorldNews.h"

using namespace engine;

namespace {

constexpr float lineStep = 55, heightWithoutLines = 90;

// A chip is named by its own "rewardId", as its type alone does not tell which one it is. The int
// read of "v" serves the picture lookup, and the shown amount is read in 64 bits.
ReportedGain gatheredOf(const Dictionary* reward) {
    int type = reward->integer("t");
    auto amount = changeText(reward->integer64("v"));
    if (type == RewardType::Chip)
        return {CCCommonUtils::getResourceIconByType(type), CCCommonUtils::getNameById(reward->text("rewardId")), amount};
    return {rewardKeeper().getPicByType(type, reward->integer("v")), rewardKeeper().getNameByType(type), amount};
}

/// What was gathered, then what was found; or why there is nothing.
std::vector<ReportedGain> gainsOf(const MailResourceInfo& report) {
    bool wasDrivenOff = report.reason == "allianceOccupy";
    // No reward list at all gives a single line with a flag and the reason, without an amount. An
    // empty list goes on below and may yield no lines.
    if (!report.reward)
        return {{"mail_pic_flag_5.png", textFor(wasDrivenOff ? Text::allianceTookGround : Text::targetAlreadyTaken)}};

    std::vector<ReportedGain> gains;
    // This line has only a name, yet it counts towards the height: with two rewards after it there
    // are three lines, and the row is 90 + 3 * 55 = 255 tall.
    if (wasDrivenOff) gains.push_back({.name = textFor(Text::allianceTookGround)});
    for (auto* reward : recordsOf(report.reward)) gains.push_back(gatheredOf(reward));
    for (auto* drop : recordsOf(report.drop)) {
        auto* found = drop->dictionary("value");
        auto* item = tools().findTool(found->integer("itemId"));
        // A drop that is no item, or whose id findTool does not know, gets no line and so takes up
        // no height.
        if (item && drop->integer("type") == Resource::Item)
            gains.push_back(
                {.name = item->getName(), .amount = changeText(found->integer64("rewardAdd")), .itemId = item->itemId});
    }
    return gains;
}

/// Only what was gathered there tells what kind of place it was.
std::string placeNameOf(const MailResourceInfo& report) {
    constexpr int ofAlliance = -1;
    // The order must follow the values of Resource, starting at 0, because the type is used as the
    // index.
    constexpr const char* allianceMines[] = {Text::allianceSawmill, Text::allianceQuarry, Text::allianceIronMine,
                                             Text::allianceFarm};  // by `Resource`
    if (!report.reward || report.reward->empty()) return textFor(Text::placeOfResource);
    int type = report.reward->dictionary(0)->integer("t");
    // The cast turns a negative type into a huge number, so one comparison catches both ends. With
    // four names, types 0 to 3 get one, while 4 or -1 gives an empty text.
    if (report.level == ofAlliance) return size_t(type) < std::size(allianceMines) ? textFor(allianceMines[type]) : "";
    return levelText(report.level) + " " +
           (report.isResource ? textFor(Text::placeOfResource) : CCCommonUtils::getResourceProductByType(type));
}

class MailResourceCell : public ReportRow {
public:
    // Leaves room for at least one line, so a report without gains is still 90 + 55 = 145 tall.
    static float heightFor(size_t gains) { return heightWithoutLines + lineStep * float(std::max<size_t>(gains, 1)); }

    MailResourceCell() { setLayout("MailResourceCell"); }
    void setData(MailResourceInfo* report, MailInfo* group) {
        m_report = report;
        m_group = group;
        auto gains = gainsOf(*report);
        showHead(heightFor(gains.size()), ReportedPlace::of(*report, report->pointId), report->createTime);
        m_nameText->setString(placeNameOf(*report));
        showGains(m_PicNode, gains, lineStep);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        ReportRow::bindLayout(layout);
        layout.members(BY_NAME(m_nameText, m_PicNode));
        layout.handler("onDeleteBtnClick", this, &MailResourceCell::onDeleteBtnClick);
    }
    void onDeleteBtnClick() {
        // tellIfSaved returning true stops the removal. The uid is passed as a string of its own,
        // so it does not depend on the report while that is being removed.
        if (!MailRemoval::tellIfSaved(*m_group)) MailRemoval::removeOneMailResource(m_group->uid, std::string(m_report->uid));
    }

    CCSafeObject<MailResourceInfo> m_report;
    CCSafeObject<MailInfo> m_group;
    CCSafeObject<Label> m_nameText;
    CCSafeObject<Node> m_PicNode;
};

}  // namespace

bool MailResourcePopUpView::init(MailResourceCellInfo* mail) {
    return initList(mail, {MailList::Gathering, Text::gatheringReports, "Mail_caiji.png", News::gatheringReportsChanged});
}

ListRows MailResourcePopUpView::rowsOf(MailInfo& group) const {
    ListRows rows;
    for (auto& report : static_cast<MailResourceCellInfo&>(group).folderList)
        rows.add<MailResourceCell>(report.get(), &group).setHeight(MailResourceCell::heightFor(gainsOf(*report).size()));
    return rows;
}
