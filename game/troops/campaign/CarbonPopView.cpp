/*
 * Shows the campaign one chapter at a time, as a scrolling map with a marker for each stage whose
 * quest is found. showChapter builds the map anew, both when the player turns the page and when
 * quest news reach updateStages. Markers compare their quest id with that of
 * Campaign::currentStage, as ids grow with chapter and number, and look the quest up again on a
 * click. The sweep has its own path: news lead through updateSweep and refreshSweep to a request,
 * and its reply starts showSweepStatus, which counts down while a sweep runs.
 */
#include "game/troops/campaign/CarbonPopView.h"

#include "engine/widgets/ImageView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/kingdom/ranks/RankListView.h"
#include "game/net/SendAndThen.h"
#include "game/quests/daily/DailyActiveBoxInfoView.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Battle.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/Rooms.h"
#include "game/troops/campaign/CarbonPopInfoView.h"
#include "game/troops/campaign/CarbonWeepView.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/hints/LevelCheck.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/drawing/QoFieldMonsterNode.h"
#include "game/world/WorldController.h"

using namespace engine;
using namespace CCCommonUtils;
using Campaign::Sweep;

namespace {

QuestInfo* questOf(int id) { return quests().findQuest(std::to_string(id)); }

/// The text that tells why no sweep can begin now; null if one can.
const char* obstacleToSweep() {
    if (world().sweepAccount >= world().sweepMax) return Text::noSweepsLeftToday;
    auto stage = Campaign::currentStage();
    // One stage behind the player is enough. At the very first stage nothing lies behind him, but
    // if its fight is won, claiming the chest will change that, so he is pointed to it.
    if (stage.stagesBefore() > 0) return nullptr;
    auto* quest = questOf(stage.questId());
    return quest && quest->isFinished() ? Text::openStageChestFirst : Text::nothingToSweep;
}

std::string nameOf(int chapter) {
    constexpr std::array names = {Text::chapterGreenMarches, Text::chapterDryHills,     Text::chapterWhitePass,
                                  Text::chapterAshenFields,  Text::chapterOutlawsVale,  Text::chapterSeaOfSand,
                                  Text::chapterFrozenReach,  Text::chapterBlightedMoor, Text::chapterLastMeadows,
                                  Text::chapterUsurpersWaste};
    return textFor(names[std::min(size_t(chapter - 1), names.size() - 1)]);
}

/// The text of each language has a place for the Chinese numeral or for the digits.
std::string titleOf(int chapter) {
    // Begins with zero, so that the chapter is the index itself, unlike in nameOf, where chapter 1
    // has index 0.
    constexpr std::array numerals = {"零", "一", "二", "三", "四", "五", "六", "七", "八", "九", "十"};
    return textFor(Text::campaignChapter, std::string(numerals[std::min(size_t(chapter), numerals.size() - 1)]),
                   std::to_string(chapter));
}

/// Chapters beyond a list of pictures have its first.
std::string pictureOf(int chapter, const char* list) {
    auto pictures = split(rowFor("game_carbon")->text(list), ";");
    if (pictures.empty()) return {};
    return pictures[size_t(chapter - 1) < pictures.size() ? size_t(chapter - 1) : 0];
}

/// Nothing where the layout's place holds.
std::optional<Vec2> placeOf(CampaignStage stage) {
    auto pieceOf = [](const std::string& text, const char* separator, int number) {
        auto pieces = split(text, separator);
        return size_t(number - 1) < pieces.size() ? pieces[size_t(number - 1)] : std::string();
    };
    // Chapters are parted by "|", stages by ";" and coordinates by ",". From "10,20;30,40|50,60",
    // stage 2 of chapter 1 gets 30,40, while stage 2 of chapter 2 has no pair and gives nullopt.
    auto pair = pieceOf(pieceOf(rowFor("game_carbon")->text("pos"), "|", stage.chapter), ";", stage.number);
    if (split(pair, ",").size() != 2) return std::nullopt;
    return getPointByString(pair, ",");
}

/// A stage on the map: its monster until it is won, then its chest.
class StageMarker : public CCAniNode {
public:
    StageMarker(const QuestInfo& quest, const std::string& picture) : m_questId(intOf(quest.id)) {
        if (!setLayout("game_copynode.csb")) return;
        int current = Campaign::currentStage().questId();
        m_name->setString(textFor(quest.name1));
        m_ground->setFrame(CCLoadSprite::getSF(picture));
        // The id is tested first: a stage behind the player shows the chest picture whatever state
        // its quest has. At or beyond his stage, the quest's state decides between chest and
        // monster.
        if (m_questId < current) m_chest->setFrame(CCLoadSprite::getSF("fuben_onbaoxiang.png"));
        else if (quest.isFinished()) getAnimationManager()->play("baoxiang_dong");
        else showMonster(quest.icon1, m_questId > current);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Text_1", m_name);
        layout.member("icon_1", m_chest);
        layout.member("fuben_1", m_ground);
        layout.member("monsterPlace", m_monsterPlace);
        layout.handler("onStageClick", this, &StageMarker::onStageClick);
    }

    void showMonster(const std::string& figure, bool isAhead) {
        m_chest->setVisible(false);
        m_ground->setGrey(isAhead);
        auto* monster = QoFieldMonsterNode::create();
        auto* skeleton = monster->setSpineState(figure, QoFieldMonsterNode::Idle, true, nullptr, 0);
        if (skeleton && isAhead) skeleton->setColor({120, 120, 120});
        monster->setScale(1.2f);
        m_monsterPlace->addChild(monster);
    }

    void onStageClick() {
        int currentId = Campaign::currentStage().questId();
        // Stages behind the player are settled by id alone, before the quests are looked up.
        if (m_questId < currentId)
            return Campaign::allowsRepeats() ? openStage(true) : flyWarning(textFor(Text::stageAlreadyCleared));
        auto *quest = questOf(m_questId), *current = questOf(currentId);
        if (!quest || !current || quest->state > QuestState::Finished) return;
        playSoundEffect("currency");
        if (quest->isFinished()) openChest();
        else if (quest != current && current->isFinished()) flyWarning(textFor(Text::openStageChestFirst));
        else openStage(quest == current);
    }

    void openStage(bool canFight) {
        tellGuide("carbon_level1");
        openPopup(CarbonPopInfoView::create(m_questId, canFight));
    }

    void openChest() {
        tellGuide("carbon_level1");
        openPopup(DailyActiveBoxInfoView::createForQuest(m_questId));
    }

    int m_questId;
    CCSafeObject<Label> m_name;
    CCSafeObject<Sprite> m_chest, m_ground;
    CCSafeObject<Node> m_monsterPlace;
};

}  // namespace

bool CarbonPopView::tellIfNotOpenYet() { return tellIfLevelIsTooLow("carbon", Text::campaignOpensAtLevel); }

bool CarbonPopView::init() {
    if (!setLayout("game_copy.csb")) return false;
    showCurrentChapter();
    follow(News::questsChanged, &CarbonPopView::updateStages);
    observe(News::stageChanged, &CarbonPopView::updateSweep);
    follow(News::freshState, &CarbonPopView::updateSweep);
    GuideController::share()->guideCarbon();
    return true;
}

void CarbonPopView::bindLayout(LayoutBinder& layout) {
    layout.member("copy_di", m_list);
    layout.member("copy_name", m_chapterName);
    layout.member("Button_1", m_previousButton);
    layout.member("Button_2", m_nextButton);
    layout.member("Button_4", m_sweepButton);
    layout.member("Text_22", m_sweepStatus);
    layout.handler("onPreviousClick", this, &CarbonPopView::onPreviousClick);
    layout.handler("onNextClick", this, &CarbonPopView::onNextClick);
    layout.handler("onRankClick", this, &CarbonPopView::onRankClick);
    layout.handler("onSweepClick", this, &CarbonPopView::onSweepClick);
}

void CarbonPopView::onEnter() {
    hud().setCopyBtnVisible(true, ViewHelp::Dungeon);
    // Asked on each entry, because endGetWeepInfo shows nothing for a reply that comes while the
    // view is not running.
    updateSweep();
}

void CarbonPopView::showCurrentChapter() {
    auto stage = Campaign::currentStage();
    m_currentStage = stage.questId();
    showChapter(stage.chapter);
}

/// Shows the stages anew. The player stays where he is looking until the campaign itself has moved on.
void CarbonPopView::updateStages() {
    if (Campaign::currentStage().questId() != m_currentStage) return showCurrentChapter();
    // Read before showChapter, which replaces the map and scrolls to the stage in focus; setting
    // it afterwards undoes that scroll.
    Vec2 seen = m_list->getContentOffset();
    showChapter(m_chapter);
    m_list->setContentOffset(seen);
}

void CarbonPopView::showChapter(int chapter) {
    m_chapter = chapter;
    m_chapterName->setString(nameOf(chapter));
    setTitleName(titleOf(chapter));
    auto colour = [](bool leadsOn) { return leadsOn ? "btn_small_blue.png" : "btn_small_grey.png"; };
    setButtonSprite(m_previousButton, colour(chapter > 1));
    // Blue only if a later chapter has been reached: a player in chapter 3 sees it blue on 2 and
    // grey on 3. The colour blocks nothing; onNextClick makes the same checks and warns.
    setButtonSprite(m_nextButton, colour(chapter < std::min(Campaign::currentStage().chapter, CampaignStage::lastChapter)));
    if (auto* map = createNode("game_copyicon.csb")) showMap(map);
}

/// Shows the chapter's land, with its stages and the player's own in view.
void CarbonPopView::showMap(Node* map) {
    ImageView* land = nullptr;
    findPart(map, "Image_1", land);
    land->setPicture(pictureOf(m_chapter, "pic"));
    m_list->removeAllChildren();
    m_list->addChild(map);
    // Taken after setPicture, so that it fits this chapter's picture, and set before scrollTo asks
    // how far the map goes.
    m_list->setContainerSize(land->getContentSize());

    // The number is 11 once the campaign is through, hence the limit of 10. It is used for earlier
    // chapters too: a player at stage 3 of chapter 4 sees chapter 2 at its stage 3.
    int inFocus = std::min(Campaign::currentStage().number, CampaignStage::perChapter);
    for (CampaignStage stage{m_chapter, 1}; stage.number <= CampaignStage::perChapter; ++stage.number) {
        Node* place = nullptr;
        findPart(map, fmt::format("FileNode_{}", stage.number), place);
        place->setPosition(placeOf(stage).value_or(place->getPosition()));
        auto* quest = questOf(stage.questId());
        Node* marker = quest ? make<StageMarker>(*quest, pictureOf(m_chapter, "cell_pic")) : nullptr;
        if (marker) place->addChild(marker);
        // Set anew with each map, even to null, since the marker before went with the old map.
        if (stage.number == 1) m_firstMarker = marker;
        if (stage.number == inFocus) scrollTo(place->getPositionY());
    }
}

/// Brings a height of the map to the middle, as far as the map goes.
void CarbonPopView::scrollTo(float height) {
    // With a view of 800 and a lowest offset of -1200, height 1000 gives -600, in the middle.
    // Height 200 would give 200 and is held at 0; height 1900 would give -1500 and is held at
    // -1200.
    float centred = m_list->getViewSize().height / 2 - height;
    m_list->setContentOffset({0, std::max(std::min(centred, 0.f), m_list->minContainerOffset().y)});
}

void CarbonPopView::onPreviousClick() {
    playSoundEffect("currency");
    if (m_chapter <= 1) return flyWarning(textFor(Text::thisIsFirstChapter));
    showChapter(m_chapter - 1);
}

void CarbonPopView::onNextClick() {
    playSoundEffect("currency");
    // Tested first, because a player who is in the last chapter meets the next condition as well
    // and would be told to clear it.
    if (m_chapter >= CampaignStage::lastChapter) return flyWarning(textFor(Text::thisIsLastChapter));
    if (m_chapter >= Campaign::currentStage().chapter) return flyWarning(textFor(Text::clearThisChapterFirst));
    showChapter(m_chapter + 1);
}

void CarbonPopView::onRankClick() {
    playSoundEffect("currency");
    openFullView(RankListView::create(RankListView::Campaign));
}

/// Asks for the sweep a moment later, and once: its news come in bursts.
void CarbonPopView::updateSweep() { scheduleOnce(&CarbonPopView::refreshSweep, 0.1f); }

void CarbonPopView::refreshSweep(float) {
    auto* command = new SweepInfoAccountCommand;
    command->waitOver(m_sweepButton);
    sendAndHear(command, this, &CarbonPopView::endGetWeepInfo);
    // Opens the result unasked, without waiting for the reply: the state comes from the queue,
    // while the reply brings the counts.
    if (m_offersSweepResult && Campaign::sweepState() == Sweep::Finished) openSweep();
}

void CarbonPopView::endGetWeepInfo(NetResult* result) {
    auto* params = result->getParams();
    // Stored even if the player has left the view meanwhile, as the counts belong to the world
    // controller; only the display is skipped.
    params->readIfPresent("sweepAccount", world().sweepAccount);
    params->readIfPresent("sweepMax", world().sweepMax);
    if (!isRunning()) return;
    // Started before the direct call, which shows the status at once and can stop the timer again
    // if no sweep is running.
    schedule(&CarbonPopView::showSweepStatus, 0.5f);
    showSweepStatus();
}

void CarbonPopView::showSweepStatus(float) {
    switch (Campaign::sweepState()) {
        // Returns past the unschedule below, so the countdown goes on. The first tick after the
        // end shows the finished text and stops the timer.
        case Sweep::Running: return m_sweepStatus->setString(CC_SECTOA(Campaign::sweepSecondsLeft()));
        case Sweep::Finished: m_sweepStatus->setString(textFor(Text::campaignSweep) + ": " + textFor(Text::alreadyDone)); break;
        case Sweep::Idle:
            m_sweepStatus->setString(
                textFor(Text::sweepsToday, std::to_string(world().sweepAccount), std::to_string(world().sweepMax)));
    }
    unschedule(&CarbonPopView::showSweepStatus);
}

void CarbonPopView::openSweep() {
    // Cleared on a click too, so that refreshSweep does not open the same result by itself
    // afterwards.
    m_offersSweepResult = false;
    openPopup(CarbonWeepView::create(Campaign::currentStage().questId()));
}

void CarbonPopView::onSweepClick() {
    playSoundEffect("currency");
    // The limits concern a new sweep only. One that is running or finished can be opened even when
    // it was the last allowed today.
    auto* obstacle = Campaign::sweepState() == Sweep::Idle ? obstacleToSweep() : nullptr;
    if (obstacle) return flyWarning(textFor(obstacle));
    openSweep();
}
