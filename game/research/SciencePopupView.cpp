/*
 * Shows one piece of research with its level, effect and needs, and lets the player begin it,
 * speed it up or buy it. What is shown follows from a mode that `currentMode` derives from the
 * player's records. `updateInfo` stores it in `m_mode` and fills the whole popup; `onSecond`
 * compares the two and otherwise renews just time and price. The buttons lead, partly through a
 * dialog, to requests that go out by `ScienceController` or the queues, after which the popup
 * closes without waiting for the answer.
 */
#include "game/research/SciencePopupView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/upgrade/Requirement.h"
#include "game/buildings/upgrade/RequirementRow.h"
#include "game/buildings/upgrade/UpgradeCellNew.h"
#include "game/common/Percent.h"
#include "game/common/prices/Prices.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/NeededLevel.h"
#include "game/models/city/ResourceInfo.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Prices.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

/// What the next level needs, the most pressing first.
std::vector<Requirement> requirementsOf(const ScienceItemInfo& research) {
    std::vector<Requirement> needs;
    auto* scholars = queues().findBusy(QueueType::Research);
    // The queue itself is needed besides the test, because for this kind of requirement `amount`
    // carries the queue's id.
    if (scholars && ScienceController::areScholarsBusy(research))
        needs.push_back({.kind = Requirement::Queue, .amount = scholars->qid});
    // The two lists are written differently: buildings are parted by "|", research by ";". A
    // building's condition is passed on whole, while one of research is split into id and level
    // first.
    for (int condition : numbersIn<int>(research.buildingCondition, "|")) needs.push_back({Requirement::Building, condition, 0});
    // From level 1 on, the needed research is listed only while `getCondition` reports something,
    // which is also what makes `currentMode` say `Locked`.
    if (research.level < 1 || research.getCondition() > 0) {
        for (int condition : numbersIn<int>(research.scienceCondition, ";")) {
            auto [id, level] = NeededLevel::ofResearch(condition);
            needs.push_back({Requirement::Research, id, level});
        }
    }
    for (auto [type, amount] : ScienceController::getPrice(research)) needs.push_back({Requirement::Resource, type, amount});
    return needs;
}

/// The first of an effect's values; empty for research that opens something instead.
std::string valueText(const ScienceItemInfo& research, const std::string& values) {
    // With `show` 1, "5|10" becomes "5%"; with another `show` it becomes "5".
    auto all = splitString(values, "|");
    return all.empty() ? "" : all.front() + (research.show == 1 ? "%" : "");
}

Shortage shortageFor(const ScienceItemInfo& research) {
    auto missing = ScienceController::getMissingResources(research);
    // Asking the map by brackets gives 0 for a resource that is not missing, so all four can be
    // read without a test.
    return {{.wood = int(missing[Resource::Wood]),
             .stone = int(missing[Resource::Stone]),
             .iron = int(missing[Resource::Iron]),
             .food = int(missing[Resource::Food])},
            ScienceController::getGoldForMissing(research)};
}

}  // namespace

bool SciencePopupView::init(int researchId) {
    if (!ScienceController::findScience(researchId) || !setLayout("ScienceUpView")) return false;
    // The id and the list have to stand before `updateInfo` is handed to `fillBy`, since it reads
    // the research by the one and puts rows into the other.
    m_researchId = researchId;
    m_list = ListView::create(m_infoList);
    m_list->setBoard(m_bigBG);
    closeOnTapOutside(m_bigBG);

    fillBy(&SciencePopupView::updateInfo);
    refillAfter(this, StateKind::Research | StateKind::Buildings | StateKind::Queues | StateKind::Resources);
    schedule(&SciencePopupView::onSecond, 1);
    return true;
}

void SciencePopupView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bigBG, m_nameLabel, m_picNode, m_desLabel, m_bar, m_barLabel, m_curLabel, m_curNumLabel, m_nextNode,
                           m_nextLabel, m_nextNumLabel, m_maxMsgLabel, m_infoNode, m_infoList, m_btnNode, m_timeBarNode,
                           m_timeBar, m_timeLabel, m_instantBtn, m_btnMsgLabel, m_inBtnGoldNum, m_upBtn));
    layout.handler("onClickCloseBtn", this, &SciencePopupView::closeWithSound);
    layout.handler("onInstantClick", this, &SciencePopupView::onInstantClick);
    layout.handler("onResearchBtnClick", this, &SciencePopupView::onResearchBtnClick);
}

Node* SciencePopupView::getGuideNode(int researchId) const {
    // The guide may point at the button only while it can be pressed, and only if this popup shows
    // the research that is meant.
    return researchId == m_researchId && m_upBtn->isEnabled() ? m_upBtn.get() : nullptr;
}

const ScienceItemInfo& SciencePopupView::research() const {
    // An empty record stands in when the id is no longer found, so that callers can read fields
    // without testing for null. The record is looked up at each call, which keeps the popup from
    // holding on to an old one.
    static const ScienceItemInfo none;
    auto* research = ScienceController::findScience(m_researchId);
    return research ? *research : none;
}

// The order decides. A level that is due comes before `Complete` and `Locked`, because until the
// server tells of it the stored level is the old one. After that, level 10 of 10 is `Complete`,
// and level 9 of 10 is `Locked` or `Ready` depending on its conditions.
SciencePopupView::Mode SciencePopupView::currentMode() const {
    if (secondsLeft() > 0) return Mode::Running;
    if (ScienceController::isLevelDue(research())) return Mode::LevelDue;
    if (research().level >= research().maxLv) return Mode::Complete;
    return research().getCondition() > 0 ? Mode::Locked : Mode::Ready;
}

int SciencePopupView::secondsLeft() const { return ScienceController::getSecondsLeft(research()); }

void SciencePopupView::updateInfo() {
    auto& shown = research();
    // A level below 0 is shown as 0, so the bar and its text never start beneath it.
    int level = std::max(shown.level, 0);
    // Comes before the show methods, because they read `m_mode` and do not work it out themselves.
    m_mode = currentMode();
    m_nameLabel->setString(shown.getName());
    m_desLabel->setString(shown.getDescription());
    m_barLabel->setString(shareText(level, shown.maxLv));
    m_bar->setPercent(percentOf(level, shown.maxLv));
    CCCommonUtils::setSpriteGray(showIcon(m_picNode, shown.getIcon(), 120), m_mode == Mode::Locked);
    showValues();
    onUpdateRes();
    onChangeBG();
    showTimeAndPrice();
}

void SciencePopupView::showValues() {
    auto now = valueText(research(), research().para2), next = valueText(research(), research().nextPara2);
    m_curLabel->setString(now.empty() ? "" : textFor(Text::researchEffectNow, ""));
    m_curNumLabel->setString(now);
    m_nextNode->setVisible(m_mode != Mode::Complete && !next.empty());
    // Counts from 0 at the least, as in `updateInfo`: level -1 announces level 1, and level 3
    // announces level 4.
    m_nextLabel->setString(textFor(Text::nextLevelBrings, CC_ITOA(std::max(research().level, 0) + 1)));
    m_nextNumLabel->setString(next);
}

void SciencePopupView::onUpdateRes() {
    constexpr Vec2 middleOfRow{270, 27};
    constexpr float rowHeight = 54;
    ListRows rows;
    // Needs matter only before a level begins. In the other modes the list gets a single row
    // without height.
    if (m_mode == Mode::Ready || m_mode == Mode::Locked) {
        for (auto& need : requirementsOf(research())) {
            auto* row = UpgradeCellNew::create(need, need.kind == Requirement::Resource);
            // Not each need yields a row; one without is left out and takes up no height.
            if (!row) continue;
            row->setTouchNode(m_infoList, m_researchId, RequirementRow::Research);
            row->setPosition(middleOfRow);
            rows.addNode(row, rowHeight);
        }
    } else {
        rows.addSpace(0);  // the board ends there
    }
    m_list->show(std::move(rows));

    // While research runs, both buttons stay usable because they then serve to shorten it. While a
    // level is due they are off, as the next price is not known yet. Otherwise the research itself
    // decides.
    bool isPossible = m_mode == Mode::Running || (m_mode != Mode::LevelDue && research().CanResearch());
    m_upBtn->setEnabled(isPossible);
    m_instantBtn->setEnabled(isPossible);
}

void SciencePopupView::onChangeBG() {
    m_infoNode->setVisible(!isUnderWay() && m_mode != Mode::Complete);
    m_btnNode->setVisible(m_mode != Mode::Complete);
    m_maxMsgLabel->setVisible(m_mode == Mode::Complete);
    m_timeBarNode->setVisible(isUnderWay());
    // The same two buttons serve both purposes, so their texts have to change along with what
    // `onResearchBtnClick` and `onInstantClick` do.
    CCCommonUtils::setButtonTitle(m_upBtn, textFor(isUnderWay() ? Text::useSpeedUpItems : Text::startResearch));
    m_btnMsgLabel->setString(textFor(isUnderWay() ? Text::speedUp : Text::researchAtOnce));
}

void SciencePopupView::onSecond(float) {
    // `m_mode` is what was last drawn, `currentMode` what holds now. If the time runs out while
    // `Running` is still drawn, the popup closes; if a refill has already stored the new mode, it
    // stays open and shows that. Other changes, such as from `LevelDue` to `Ready`, fill it
    // afresh.
    if (m_mode == currentMode()) showTimeAndPrice();
    else if (m_mode == Mode::Running) closeSelf();
    else updateInfo();
}

void SciencePopupView::showTimeAndPrice() {
    m_timeLabel->setString(CC_SECTOA(isUnderWay() ? secondsLeft() : ScienceController::getResearchTime(research())));
    m_timeBar->setPercent(ScienceController::getPercentDone(research()));
    showGoldPrice(m_inBtnGoldNum, price());
}

/// What gold buys costs: the next level, or the rest of the time for it.
int SciencePopupView::price() const {
    // The dialog in `onInstantClick` gets the same `WorkPrice::FreeAtLast`; the two have to agree,
    // or the button would show another price than the question.
    return isUnderWay() ? goldToFinish(secondsLeft(), WorkPrice::FreeAtLast) : ScienceController::getInstantGold(research());
}

void SciencePopupView::onResearchBtnClick() {
    // The cases exclude one another in this order: running research takes items, busy scholars
    // stop the order, and missing resources call for a question about gold. Only when none of
    // these holds does the research begin directly.
    if (m_mode == Mode::Running) return offerItems();
    if (ScienceController::areScholarsBusy(research())) {
        CCCommonUtils::flyHint("icon_time.png", "", textFor(Text::scholarsAreBusy));
        return post(News::requirementMissed);
    }
    if (ScienceController::getGoldForMissing(research()) == 0) return lastResearch();
    playSoundEffect("currency");
    // The shortage is passed as a function and not as a figure, so that it can be worked out again
    // while the dialog is open and resources change.
    openPopup(ConfirmDialogView::create([this] { return shortageFor(research()); },
                                        Callback::create(this, &SciencePopupView::lastResearch),
                                        textFor(Text::askGoldForResources), textFor(Text::startResearch)));
}

void SciencePopupView::offerItems() {
    playSoundEffect("currency");
    // The queue may be gone by the time of the tap; then no items are offered.
    if (auto* queue = queues().findBusy(QueueType::Research))
        PropSpeedupView::show(SpeedUp::Research, city().getItemIdByType(BuildingType::Research), queue->qid);
}

void SciencePopupView::lastResearch() {
    playSoundEffect("currency");
    // Copied because the guide is told after the popup has closed, when its members should not be
    // read any more.
    int id = m_researchId;
    // The gold is worked out at the moment of sending. After a dialog it is thus the price for
    // what is missing now, not for what was missing when the question appeared.
    academy().startResearchScience(id, ScienceController::getGoldForMissing(research()));
    closeAfterRequest();
    tellGuide(fmt::format("SC3_{}_research", id));
}

/// Asks whether to end the research that is under way, or to have the next level at once, for gold. What is free needs no
/// question.
void SciencePopupView::onInstantClick() {
    playSoundEffect("determine");
    city().checkFreeTime(false);  // VIP time may have run out in this very second
    bool isRunning = m_mode == Mode::Running;
    // A price of 0 skips the dialog in both cases. The methods called here are the ones that the
    // dialogs call on consent, so the free way and the paid way end alike.
    if (price() == 0) return isRunning ? buyTimeLeft() : buyLevel();
    if (isRunning) {
        playSoundEffect("currency");
        askToFinishNow([this] { return secondsLeft(); }, WorkPrice::FreeAtLast,
                       Callback::create(this, &SciencePopupView::buyTimeLeft));
    } else {
        YesNoDialog::showButtonAndGold(
            textFor(Text::askToResearchAtOnce), Callback::create(this, &SciencePopupView::buyLevel),
            textFor(Text::researchAtOnce), [this] { return ScienceController::getInstantGold(research()); },
            ScienceController::getGoldForMissing(research()) > 0 ? textFor(Text::priceCoversMissing) : "");
    }
}

void SciencePopupView::buyLevel() {
    // Asked again here, since price and gold may have changed while the dialog was open. With too
    // little gold nothing is sent and the popup stays.
    if (tellIfTooLittleGold(price())) return;
    playSoundEffect("diamonds");
    academy().researchAtOnce(m_researchId);
    closeAfterRequest();
}

void SciencePopupView::buyTimeLeft() {
    // Taken once, so that the sum tested against the player's gold is also the sum sent, even if
    // the price falls in between.
    int gold = price();
    if (tellIfTooLittleGold(gold)) return;
    playSoundEffect("diamonds");
    auto* queue = queues().findWorkOn(QueueController::getKey(m_researchId, QueueType::Research));
    // The research may have finished by itself while the question stood open. Then no gold is
    // spent, yet the popup closes all the same.
    if (queue && secondsLeft() > 0) queues().finishForGold(queue->qid, gold, SpeedUpFor::Research);
    closeAfterRequest();
}

// Shared ending of the three ways to place an order. Closing comes last, so callers should not
// rely on the popup's members afterwards.
void SciencePopupView::closeAfterRequest() {
    post(News::researchOrdered);
    closeSelf();
}
