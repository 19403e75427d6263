/*
 * Lists what allies have sent, a row for each report with the sender, the tile, the time and a
 * line for each kind of goods. ResourceHelpListView adds only its kind and its rows to the shared
 * list, which does the loading and deleting.
 */
#include "game/mail/reports/ResourceHelpListView.h"

#include "game/base/Lists.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/rewards/RewardController.h"
#include "game/mail/News.h"
#include "game/mail/reports/ReportRow.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

constexpr float lineStep = 55, heightWithoutLines = 90;

class ResourceHelpCell : public ReportRow {
public:
    static float heightFor(const MailResourceHelpInfo& report) {
        size_t kinds = report.reward ? report.reward->size() : 0;
        // Room for one line is kept even without goods: none or one kind gives 90 + 55 = 145,
        // three give 90 + 165 = 255. The list and the cell's head both take the height from here,
        // so they agree.
        return heightWithoutLines + lineStep * float(std::max<size_t>(kinds, 1));
    }

    ResourceHelpCell() { setLayout("ResourceHelpCell"); }
    void setData(MailResourceHelpInfo* report) {
        std::vector<ReportedGain> goods;
        for (auto* sent : recordsOf(report->reward)) {
            int type = sent->integer("t");
            // The value is read twice, as an int to choose the picture and in 64 bits for the
            // figure, so that a large amount is not cut.
            goods.push_back({rewardKeeper().getPicByType(type, sent->integer("v")), rewardKeeper().getNameByType(type),
                             changeText(sent->integer64("v"))});
        }
        // Only the index is given, so the map type keeps its default, the home kingdom.
        showHead(heightFor(*report), {report->pointId}, report->createTime);
        showFitted(m_nameText, nameWithAlliance(report->alliance, report->fromName));
        showGains(m_PicNode, goods, lineStep);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        // The base must bind its members too, because showHead writes to them.
        ReportRow::bindLayout(layout);
        layout.members(BY_NAME(m_nameText, m_PicNode));
    }

    CCSafeObject<Label> m_nameText;
    CCSafeObject<Node> m_PicNode;
};

}  // namespace

bool ResourceHelpListView::init(MailResourceHelpCellInfo* mail) {
    return initList(mail, {MailList::ResourceHelp, Text::helpFromAllies, "mail_pic_flag_2.png", News::gatheringReportsChanged});
}

ListRows ResourceHelpListView::rowsOf(MailInfo& group) const {
    ListRows rows;
    // The cast holds because init takes only this class of mail and storedGroup returns no mail of
    // a different class.
    for (auto& report : static_cast<MailResourceHelpCellInfo&>(group).folderList)
        rows.add<ResourceHelpCell>(report.get()).setHeight(ResourceHelpCell::heightFor(*report));
    return rows;
}
