/*
 * Fills the popup about one coming march and keeps its countdown running. The view keeps the
 * march's uuid, not a pointer, and looks the march up anew when it needs it, because the entry can
 * leave the watchtower's list between two calls. init paints the whole popup once; after that a
 * tick each second repaints the countdown and the bar, until the lookup gives null and the tick
 * closes the popup.
 */
#include "game/buildings/watchtower/NewEnemyInfoMoreView.h"

#include "game/alliance/commands/WarCommands.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/News.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/buildings/watchtower/MarchRows.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/common/Percent.h"
#include "game/models/world/WorldCityType.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/Watchtower.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldTravel.h"

using namespace engine;
using namespace MarchSighting;

namespace {

// A type without an entry here gets the sender's picture in its place, in addMarchInfo.
const std::map<int, const char*> kindPictures{
    {EnemyInfo::Attack, "march_battle.png"},      {EnemyInfo::Scout, "march_scout.png"},
    {EnemyInfo::Transport, "march_trade.png"},    {EnemyInfo::Rally, "march_team.png"},
    {EnemyInfo::RallyMember, "march_member.png"}, {EnemyInfo::Monster, "march_monster.png"}};

const std::map<WorldCityType, const char*> targetNames{{WorldCityType::PlayerCity, Text::watchTargetCity},
                                                       {WorldCityType::OccupiedTile, Text::watchTargetCamp},
                                                       {WorldCityType::ResourcePoint, Text::watchTargetResource},
                                                       {WorldCityType::Village, Text::watchTargetVillage},
                                                       {WorldCityType::ZodiacBuilding, Text::watchTargetPalace}};

}  // namespace

bool NewEnemyInfoMoreView::init(const std::string& uuid, int buildingKey) {
    m_uuid = uuid;
    m_buildingKey = buildingKey;
    // The lookup reads m_uuid, so that is set first. It also comes before the layout: a march
    // already gone ends init before any widget is touched.
    auto* march = getEnemyInfo();
    if (!march || !setLayout("EnemyInfoDetailView")) return false;
    setTitleOfBuilding(this, buildingKey);
    m_ignoreBtn->setVisible(!EnemyInfoController::isFriend(*march));
    m_ignoreBtn->setEnabled(!EnemyInfoController::isIgnored(uuid));
    addMarchInfo(*march);
    showProgress(*march);

    // These rows are built once. The tick does not renew them, so they show what was known when
    // the popup opened.
    ListRows rows;
    addResourceInfo(rows, *march);
    addArmyInfo(rows, *march);
    addScienceInfo(rows, *march);
    ListView::create(m_infoList)->show(std::move(rows));

    schedule(&NewEnemyInfoMoreView::onSecond, 1);
    return true;
}

void NewEnemyInfoMoreView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picContainer, m_nameText, m_labEnemyLv, m_coordTextNode, m_coordText, m_picContainer2, m_stateText,
                           m_nameText2, m_coordTextNode2, m_coordText2, m_progress, m_progressText, m_infoList, m_ignoreBtn));
    layout.handler("onClickIgnoreBtn", this, &NewEnemyInfoMoreView::onClickIgnoreBtn);
    layout.handler("onGoHomeClick", this, &NewEnemyInfoMoreView::onGoHomeClick);
}

void NewEnemyInfoMoreView::onGoHomeClick() {
    auto* march = getEnemyInfo();
    // The march may be gone by now. The command is sent all the same, with an empty team id, as
    // for a march that is no rally member.
    bool isInRally = march && march->type == EnemyInfo::RallyMember;
    sendAndWait(new YuanYunReturnCommand(m_uuid, isInRally ? march->teamId : ""));
    forgetAllAndOpen<WatchtowerView>(m_buildingKey);
}

const EnemyInfo* NewEnemyInfoMoreView::getEnemyInfo() const { return MarchSighting::find(m_uuid); }

void NewEnemyInfoMoreView::addMarchInfo(const EnemyInfo& march) {
    showSender(m_picContainer, march, 100);
    if (auto picture = kindPictures.find(march.type); picture != kindPictures.end())
        showIcon(m_picContainer2, picture->second, 100);
    else showSender(m_picContainer2, march, 100);

    showFitted(m_nameText, senderOf(march));
    m_labEnemyLv->setString(levelText(march.level));
    m_stateText->setString(kindOf(march, Wording::Details));
    m_stateText->setColor(colorOf(march));
    if (auto target = targetNames.find(WorldCityType(march.defType)); target != targetNames.end())
        m_nameText2->setString(textFor(target->second));

    // Without this text neither sender nor target gets a place or a tap, so whatever concerns
    // other marches too has to stand above this line.
    if (march.attXyText.empty()) return;
    m_coordText->setString(placeText(march.attXy));
    m_coordText2->setString(placeText(march.defXy));
    // The tile is copied into the callback: the march itself may be off the list when the player
    // taps.
    onTap(m_coordTextNode, [tile = march.attXy] { goToWorldTile(tile); });
    onTap(m_coordTextNode2, [tile = march.defXy] { goToWorldTile(tile); });
}

void NewEnemyInfoMoreView::showProgress(const EnemyInfo& march) {
    m_progressText->setString(countdownOf(march, Wording::Details));
    m_progress->setPercent(percentDone(secondsLeft(march), march.marchTime));
}

void NewEnemyInfoMoreView::onSecond(float) {
    watchtower().checkEnemyData();
    if (auto* march = getEnemyInfo()) return showProgress(*march);

    playSoundEffect("currency");
    leaveView(this);
    // WatchtowerView listens to this news and rebuilds its list without the march.
    post(News::sightingOver);
}

void NewEnemyInfoMoreView::onClickIgnoreBtn() {
    EnemyInfoController::ignore(m_uuid);
    // init sets the button's state once and the tick leaves it alone, so it is greyed here.
    m_ignoreBtn->setEnabled(false);
}
