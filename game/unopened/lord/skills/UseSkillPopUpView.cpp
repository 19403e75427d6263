/*
 * Shows the lord's active skills in a strip and lets the player use the one he taps. A cell posts
 * its skill's id, and the view fills its panel from it; the button then either leads to the skill
 * tree, for a skill not yet learned, or goes through the questions that the skill calls for and
 * sends the command. The reply is handled by the type of the skill. Cells and view both read the
 * cool-downs from the general manager each second instead of counting down themselves, so they
 * agree with each other.
 */
#include "game/unopened/lord/skills/UseSkillPopUpView.h"

#include "engine/draw/Sprite.h"
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemEffects.h"
#include "game/items/ToolController.h"
#include "game/legacy/News.h"
#include "game/lord/GeneralCommands.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/skills/SkillTypes.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/Items.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/News.h"

using namespace engine;

namespace {

constexpr auto secondWind = "622300";

// Without a lord no skill counts as learned, so the whole strip is shown locked.
bool isLearned(const std::string& skillId) {
    auto* lord = GeneralManager::getLord();
    return lord && lord->checkHaveStudy(skillId);
}

std::string abilityOf(const std::string& skillId) {
    auto* lord = GeneralManager::getLord();
    return lord ? lord->getAbilityBySkillId(skillId) : "";
}

/// The skills that the lord has learned come first.
std::vector<std::string> activeSkills() {
    std::vector<std::string> ids;
    // The types are compared by number: those below Recall are left out of the strip.
    for (auto& id : groupFor("sk")->keys())
        if (rowFor(id)->integer("type") >= SkillType::Recall) ids.push_back(id);
    // Within both halves the order of the table stays: a, b, c, d with b and d learned becomes b,
    // d, a, c.
    std::ranges::stable_partition(ids, isLearned);
    return ids;
}

/// The time until the end of a skill's cool-down, or of its effect.
int64_t secondsUntil(double SkillCDInfo::*end, const std::string& skillId) {
    // The member pointer picks which of the two times is read. A skill without an entry and a time
    // that has passed both give 0: at game time 990 an end of 1000 gives 10, and an end of 900
    // gives 0.
    auto* coolDown = findObjectIn(generals().skillCDs, skillId);
    return coolDown ? std::max<int64_t>(int64_t(coolDown->*end) - gameTime(), 0) : 0;
}

int64_t wholeCoolDownOf(const std::string& skillId) {
    static const std::map<std::string, int> usualMinutes = {{"601000", 480},   {"602700", 480},  {"610700", 720},
                                                            {secondWind, 720}, {"612000", 1440}, {"622000", 1440},
                                                            {"622100", 1080},  {"622200", 1080}, {"621900", 240}};
    // The table holds minutes and the result is in seconds. The list above only steps in where the
    // table has 0: skill 601000 then gets 480 minutes, which is 28800 seconds.
    int64_t minutes = rowFor(skillId)->integer("cd_time");
    return 60 * (minutes == 0 && usualMinutes.contains(skillId) ? usualMinutes.at(skillId) : minutes);
}

std::string descriptionOf(const std::string& skillId) {
    auto figures = CCCommonUtils::split(rowFor(skillId)->text("base"), "|");
    // The description takes two figures, and the resize makes both indices valid: "5|10" gives 5
    // and 10, while "5" gives 5 and an empty text.
    figures.resize(2);
    return textFor(rowFor(skillId)->text("description"), figures[0], figures[1]);
}

/// The group of the status in force that a skill's own would take the place of; 0 for none.
int groupReplacedBy(const Dictionary& status) {
    // A status without a positive group, or one marked as overlapping, takes the place of nothing,
    // so the running ones needn't be searched.
    if (status.integer("group") <= 0 || status.integer("overlap") != 0) return 0;
    return rowFor(tools().runningStatusLike(status))->integer("group");
}

/// Shows a skill's picture in the frame of its tree, grey and locked until it is learned.
void showSkill(Node* holder, const std::string& skillId, float size) {
    auto* icon = showIcon(holder, CCCommonUtils::getIcon(skillId), size * 0.86f);
    auto* frame = CCLoadSprite::createSprite(generals().getBgBySkill(skillId));
    CCCommonUtils::setSpriteMaxSize(frame, size, true);
    holder->addChild(frame);
    // A learned skill is finished here, in full colour and without a lock.
    if (isLearned(skillId)) return;
    for (auto* part : {icon, frame}) CCCommonUtils::setSpriteGray(part, true);
    auto* lock = CCLoadSprite::createSprite("UI_UseSkill_lock.png");
    CCCommonUtils::setSpriteMaxSize(lock, size * 0.4f, true);
    // With a size of 112 the lock is at most 44.8 large and sits at 33.6, -33.6 from the middle.
    lock->setPosition(size * 0.3f, -size * 0.3f);
    holder->addChild(lock);
}

/// The city shows what a skill has brought, once the player is there.
void showInCity(NewsName news) {
    // Outside the city the news isn't posted at all. What the city is to show must therefore be in
    // the state before this is called.
    if (isInCity()) post(news);
    else scenes().gotoScene(SceneController::City);
}

/// The glow has the colour of the skill's tree.
const char* glowOf(const std::string& skillId) {
    auto tree = abilityOf(skillId);
    if (tree == abilityTrees[1]) return "SkillGlowB";
    // Every tree but the second and third gets the last glow, and so does the empty name that
    // comes back without a lord.
    return tree == abilityTrees[2] ? "SkillGlowG" : "SkillGlowR";
}

class UseSkillItemCell : public ListRow {
public:
    UseSkillItemCell() {
        setLayout("UseSkillItemCell");
        everySecond(&UseSkillItemCell::showTimes);
    }

    void setData(const std::string& skillId) {
        m_skillId = skillId;
        showSkill(m_head, skillId, 84);
        // The row can be filled again for another skill, so the old glow has to go first or the
        // glows would pile up.
        m_pNode->removeAllChildren();
        // The glow is only made if the effect is in force at this moment. The timer can hide or
        // show what was added here, but adds none itself.
        if (secondsUntil(&SkillCDInfo::actTime, skillId) > 0) addParticles(m_pNode, glowOf(skillId), 4);
        showTimes();
    }

    void onTapped() override {
        m_ccNode->runAction(actions::sequence({actions::scaleTo(0.15f, 1.1f), actions::scaleTo(0.1f, 1)}));
        post(News::skillTapped, boxed(m_skillId));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_ccNode, m_head, m_pNode, m_cdNode, m_timeTxt)); }

    // Cool-down and effect have ends of their own, so the glow may go out while the time is still
    // running down.
    void showTimes() {
        int64_t left = secondsUntil(&SkillCDInfo::endTime, m_skillId);
        m_cdNode->setVisible(left > 0);
        m_timeTxt->setString(CC_SECTOA(left));
        m_pNode->setVisible(secondsUntil(&SkillCDInfo::actTime, m_skillId) > 0);
    }

    std::string m_skillId;
    CCSafeObject<Node> m_ccNode, m_head, m_pNode, m_cdNode;
    CCSafeObject<Label> m_timeTxt;
};

}  // namespace

bool UseSkillPopUpView::init() {
    if (!setLayout("UseSkillViewCCB")) return false;
    m_strip = ListView::create(m_listContainer, ScrollDirection::Horizontal);
    m_strip->setScrollMarks(m_sprL, m_sprR);
    m_strip->show<UseSkillItemCell>(activeSkills());

    observe(News::skillTapped, &UseSkillPopUpView::onPicClick);
    everySecond(&UseSkillPopUpView::updateCDTime);
    return true;
}

void UseSkillPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listContainer, m_viewBg, m_clickArea, m_useSkillNode, m_useNode, m_useBgNode, m_head, m_sprL, m_sprR,
                           m_skillName, m_descTxt, m_tipsTxt, m_useTxt, m_useBtn));
    layout.handler("onUseClick", this, &UseSkillPopUpView::onUseClick);
}

void UseSkillPopUpView::onTouchEnded(Touch* touch) {
    // A touch on the click area keeps the view open only while the panel of the chosen skill is
    // visible; once that is hidden, the same spot counts as outside.
    if (!isTouchInside(m_viewBg, touch) && !(m_useSkillNode->isVisible() && isTouchInside(m_clickArea, touch))) closeSelf();
}

// The chosen skill

void UseSkillPopUpView::onPicClick(const std::string& skillId) {
    // The id is stored first because updateCDTime, at the end, reads it. The panel of the chosen
    // skill and the one shown after use take turns, so the other is hidden here.
    m_skillId = skillId;
    m_useSkillNode->setVisible(true);
    m_useNode->setVisible(false);
    m_skillName->setString(CCCommonUtils::getNameById(skillId));
    m_descTxt->setString(descriptionOf(skillId));
    showSkill(m_head, skillId, 112);
    CCCommonUtils::setButtonTitle(m_useBtn, textFor(isLearned(skillId) ? Text::useNow : Text::learnThisSkill));
    updateCDTime();
}

void UseSkillPopUpView::updateCDTime() {
    // The timer runs from the opening of the view, before there is a choice to show.
    if (m_skillId.empty()) return;
    // A skill not yet learned counts as having no time left, which keeps the button enabled for
    // the way to the skill tree.
    int64_t left = isLearned(m_skillId) ? secondsUntil(&SkillCDInfo::endTime, m_skillId) : 0;
    m_useBtn->setEnabled(left == 0);
    // During a cool-down the tip shows the rest of it, otherwise its whole length, so that the
    // player knows the wait before he uses the skill.
    m_tipsTxt->setString(isLearned(m_skillId)
                             ? textFor(Text::skillCoolDown, CC_SECTOA(left > 0 ? left : wholeCoolDownOf(m_skillId)))
                             : textFor(Text::skillNotLearned));
}

void UseSkillPopUpView::showUsed(std::string_view textKey, std::string_view picture) {
    m_useSkillNode->setVisible(false);
    m_useNode->setVisible(true);
    m_useTxt->setString(textFor(textKey));
    showIcon(m_useBgNode, picture, 140);
}

// Using the skill

void UseSkillPopUpView::onUseClick() {
    // The lock is checked before anything else, as the questions below only make sense for a skill
    // that can be used.
    if (!isLearned(m_skillId)) return goToLearn();
    if (m_skillId == secondWind) return restoreStamina();

    auto& status = *rowFor(rowFor(m_skillId)->text("para1"));
    // Groups of one kind are compared by number. If the skill's status has group 2 and the running
    // one 3, the use is refused; with 3 against 2, or 3 against 3, the player is asked first; with
    // none running, the command goes out at once.
    int replaced = groupReplacedBy(status);
    if (replaced <= 0) sendUseSkillCommand();
    else if (status.integer("group") < replaced) YesNoDialog::showYesDialog(textFor(Text::strongerEffectInForce));
    else YesNoDialog::show(textFor(Text::askToReplaceEffect), Callback::create(this, &UseSkillPopUpView::sendUseSkillCommand));
}

void UseSkillPopUpView::restoreStamina() {
    int64_t lost = staminaLostOf(rowFor(m_skillId)->integer64("base"));
    // Full stamina is checked first and ends the matter with a message, without a command.
    // Otherwise the player has to agree if part of the gain would be lost, and a loss of 0 needs
    // no question.
    if (isRested()) CCCommonUtils::flyWarning(textFor(Text::staminaIsFull));
    else if (lost > 0)
        YesNoDialog::show(warningOfLostStamina(lost), Callback::create(this, &UseSkillPopUpView::sendUseSkillCommand));
    else sendUseSkillCommand();
}

void UseSkillPopUpView::goToLearn() {
    auto* lord = GeneralManager::getLord();
    if (GeneralSkillListPopUpView::tellIfNotOpenYet() || !lord) return;
    // The tree is made before the view closes, because it takes the chosen skill from this view's
    // member.
    auto* tree = GeneralSkillListPopUpView::create(lord->uuid, abilityOf(m_skillId), m_skillId);
    closeSelf();
    openFullView(tree);
}

void UseSkillPopUpView::sendUseSkillCommand() {
    auto* lord = GeneralManager::getLord();
    if (!lord) return;
    auto* command = new UseSkillCommand(m_skillId, lord->uuid);
    command->waitOver();
    sendAndThen(command,
                [view = CCSafeObject(this), skillId = m_skillId](Dictionary* params) { view->successCallBack(skillId, params); });
}

void UseSkillPopUpView::successCallBack(const std::string& skillId, const Dictionary* params) {
    auto& skill = *rowFor(skillId);
    // Strip and button are brought up to date before the switch, since some of its cases return
    // and leave the view open.
    m_strip->refresh();
    updateCDTime();
    logDebug("type={}", skill.text("type"));
    switch (skill.integer("type")) {
        // The cases that return skip the closing below: Recall changes the scene, while Rescue and
        // Muster show their result in this view.
        case SkillType::Recall: return scenes().gotoScene(SceneController::World);
        case SkillType::Rescue: return showUsed(Text::skillRescueUsed, "skill_use_bg1.png");
        case SkillType::Muster: return showUsed(Text::skillMusterUsed, "skill_use_bg2.png");
        case SkillType::Harvest:
            // The parameter is turned into seconds from hours: 0.5 gives "1800|2350|700". It is
            // stored before showInCity, which may change the scene.
            state().harvestEffectName = fmt::format("{}|2350|700", int64_t(skill.number("para1") * 3600));
            showInCity(News::harvestSkillUsed);
            CCCommonUtils::flyWarning(textFor(Text::skillHarvestDone));
            break;
        case SkillType::Forts: {
            auto* trap = params->dictionary("trap");
            // An empty trap clears the name, so that the one from an earlier use doesn't remain.
            state().skillEffectName = trap->empty() ? "" : trap->text("id") + "|" + trap->text("free");
            showInCity(News::fortSkillUsed);
            break;
        }
        case SkillType::Gift:
        case SkillType::Blessing: tools().retUseTool(params); break;
        case SkillType::Rest: takeForces(params->dictionary("itemEffectObj")); break;
    }
    // The player may have closed the view while the command was under way, or showInCity may have
    // changed the scene, so only a view that is still on show is closed.
    if (isRunning()) closeSelf();
}
