/*
 * Counts the thrones under each banner from the kingdoms that the world controller holds, sorts
 * the banners and shows them as a list. The work is done once, in init, so an open view doesn't
 * follow later changes of kings.
 */
#include "game/unopened/kingdom/ranks/WorldBannerRankView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/kingdom/ranks/RankRows.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Flags.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

using Banner = std::pair<std::string, int>;  // a country's code and its thrones

std::vector<Banner> sortBanner() {
    std::map<std::string, int> thrones;
    // A kingdom without a king's name is passed over, so a banner with no king at all gets no row
    // instead of a row with 0.
    for (auto& kingdom : world().kingdoms)
        if (!kingdom.kingName.empty()) ++thrones[kingdom.banner];
    std::vector<Banner> banners(thrones.begin(), thrones.end());
    // The map hands the banners over in the order of their codes, and the stable sort keeps that
    // order between equal counts: DE 2, FR 3, US 2 becomes FR, DE, US.
    std::ranges::stable_sort(banners, std::greater(), &Banner::second);
    return banners;
}

class WorldBannerRankCell : public RankRow {
public:
    WorldBannerRankCell() { setLayout("WorldBannerRankCell"); }

    void setData(const Banner& banner) {
        showPlace(getIdx(), false);
        showCountryFlag(m_bannerNode, banner.first, 66);
        m_text1->setString(textFor(banner.first));
        m_text2->setString(CC_CMDITOA(banner.second));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        RankRow::bindLayout(layout);
        layout.members(BY_NAME(m_bannerNode));
    }

    CCSafeObject<Node> m_bannerNode;
};

}  // namespace

bool WorldBannerRankView::init() {
    if (!setLayout("WorldBannerRankView")) return false;
    setTitleName(textFor(Text::bannerRankings));
    ListView::create(m_infoList)->show<WorldBannerRankCell>(sortBanner());
    return true;
}

void WorldBannerRankView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }
