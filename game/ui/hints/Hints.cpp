/*
 * Gives the game its short ways to tell the player something, and settles for each where it stands
 * and whether the tutorial silences it. Most banners pass through addHint, which creates and
 * places them; the callers then add what is special, such as a mail or the mark of news. Dialogs
 * go to YesNoDialog, rising texts to CCFloatingText, and system updates to the scripts.
 */
#include "game/ui/hints/Hints.h"

#include "engine/base/Log.h"
#include "engine/scene/Director.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/scripts/LuaController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/CCFloatingText.h"
#include "game/ui/hints/FlyHint.h"

using namespace engine;

namespace {

constexpr auto warningIcon = "icon_kuang_gantan.png";

/// Null when the hint is shown elsewhere, or the same one waits already.
FlyHint* addHint(std::string_view icon, std::string_view title, std::string_view text, float offset, bool centred,
                 float heightRatio) {
    auto* hint = FlyHint::create(icon, title, text, 1.5f, offset, false);
    // A banner with rows isn't centred even when asked: it takes the height ratio if that is above
    // 0, and otherwise stays where its offset put it.
    if (hint && centred && !hint->hasRows()) hint->standAt(0.5f);
    else if (hint && heightRatio > 0) hint->standAt(heightRatio);
    return hint;
}

}  // namespace

namespace CCCommonUtils {

void flyText(std::string_view text, bool hint) {
    // Either way the tutorial keeps it silent: tellInDialog makes the check for itself, while
    // flyWarning makes none, so it is made here.
    if (!hint) tellInDialog(text);
    else if (!GuideController::share()->isInTutorial()) flyWarning(text);
}

void tellInDialog(std::string_view text) {
    if (!GuideController::share()->isInTutorial()) YesNoDialog::showYesDialog(text);
}

void flyHint(std::string_view icon, std::string_view title, std::string_view text, float offset, bool centred, float heightRatio,
             std::string_view mailId) {
    logDebug("CCCommonUtils::flyHint");
    auto* hint = addHint(icon, title, text, offset, centred, heightRatio);
    // A banner that wasn't added has nothing to carry the mail's id.
    if (hint && !mailId.empty()) hint->setMailId(mailId);
}

void flyWarning(std::string_view text) { flyHint(warningIcon, "", text); }

void flyNews(std::string_view text, std::string_view subject) {
    // Neither centred nor given a ratio, since standOnTop decides its place below.
    auto* hint = addHint(warningIcon, "", text, 0, false, 0);
    if (!hint) return;
    hint->standOnTop();
    hint->setNews(subject);
}

void flyNews(std::string_view icon, std::string_view title, std::string_view text) {
    // No subject is given, so these news don't replace one another while they wait.
    if (auto* hint = addHint(icon, title, text, 0, true, 0)) hint->setNews();
}

void flyHintWithInfo(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                     int fontSize) {
    if (auto* hint = FlyHint::create(icon, title, text, seconds, offset, true)) hint->setFontSize(fontSize);
}

void flyHintWithDefault(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset) {
    FlyHint::create(icon, title, text, seconds, offset, true);
}

void flySystemUpdateHint(double until, bool rollsAtOnce, std::string_view text, FlyHintType type, std::string_view icon) {
    scripts().addSystemUpdate(until, rollsAtOnce, text, type, icon);
}

void flyTextOnParent(std::string_view text, Node* parent, Vec2 position, Color3 color) {
    flyUiResText(text, parent, position, color, FloatingTypeEnum::Rise, 32);
}

void flyUiResText(std::string_view text, Node* parent, Vec2 position, Color3 color, FloatingTypeEnum type, int fontSize) {
    // Without a parent the position, colour, type and size have no use, and only the words reach
    // the dialog, which the tutorial silences.
    if (!parent) return tellInDialog(text);
    auto* floating = CCFloatingText::create(text, fontSize);
    if (!floating) return;
    floating->setColor(color);
    floating->setFloatingType(type);
    floating->setPosition(position);
    parent->addChild(floating);
    // The animation starts last, when the text has its type, its place and its parent.
    floating->startAnimation();
}

}  // namespace CCCommonUtils
