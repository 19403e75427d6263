#include "engine/draw/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/system/Window.h"
#include "game/ui/YesNoDialog.h"
#include "game/ui/FlyHint.h"
#include "game/ui/ConfirmDialogView.h"
#include "game/ui/ConfirmCoinView.h"
#include "game/ui/TipsViews.h"
#include "game/ui/NpcTalkView.h"
#include "game/ui/WaitInterface.h"
#include "game/ui/DownLoadInterface.h"
#include "game/ui/FlySystemUpdateHint.h"
#include "game/ui/FlyRollingText.h"
#include "game/ui/RollingText.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {
Window& bigWindow() {
    // release() gives up ownership on purpose: the window is opened on first use and then serves
    // every test until the process ends.
    static Window* window = Window::open({.title = "look", .width = 640, .height = 1136, .headless = true}).release();
    return *window;
}
struct Look : RunningGame {
    Look() {
        // The window is opened before the logical size is set to the same 640 by 1136.
        bigWindow();
        Director::shared().setWinSize({640, 1136});
        scenes().currentSceneId = SceneController::City;
        auto* layer = scenes().getCurrentLayerByLevel(SceneController::SceneLevel);
        auto* grass = ColorLayer::create({96, 140, 74, 255}, {640, 1136});
        // Grass at 100 and buildings at 101: the sprites lie above the ground.
        layer->addChild(grass, 100);
        auto put = [&](const char* f, float x, float y, float s) { auto* n = Sprite::create(FrameCache::shared().getFrame(f)); n->setPosition(x, y); n->setScale(s); layer->addChild(n, 101); };
        put("icon_castle.png", 320, 800, 3); put("icon_house.png", 120, 600, 2); put("icon_tower.png", 540, 620, 2.4f);
        put("icon_house.png", 300, 420, 2); put("icon_tree.png", 80, 300, 2); put("icon_tree.png", 560, 250, 2); put("icon_tree.png", 500, 980, 2);
        put("icon_house.png", 180, 140, 2);
    }
    // The first pass lets the view be drawn before the capture, the second lets the closed popups
    // go. Only popups are cleared here; whatever is added to a layer or shown by the
    // GameController has to be removed by the test itself.
    void save(const char* name) { pass(0.1f); bigWindow().capture().savePng(std::string("/tmp/dialogs/") + name + ".png"); popups().removeAllPopupView(); pass(0.1f); }
};
Callback* nothing() { return Callback::create(nullptr, [](Object*) {}); }
// Short English, long German and Chinese without spaces, to try line breaking in different ways.
// The index must be 0, 1 or 2; it is not checked.
const char* lang(int i) { const char* t[] = {"Do you want to send your army back to the castle?", "Möchten Sie wirklich alle Truppen aus dem Bündnisgebiet in die Hauptstadt zurückbeordern und die laufende Rohstofflieferung abbrechen?", "您确定要将所有部队从联盟领地召回主城吗？正在进行的资源运输将会被取消，并且已经消耗的体力不会返还，请谨慎操作。"}; return t[i]; }
TEST_F(Look, Dialogs) {
    for (int i = 0; i < 3; ++i) {
        // The rounds differ in more than the text: only the second has a price of 250, and the
        // first passes no last callback.
        auto* d = YesNoDialog::show(lang(i), nothing(), i == 1 ? 250 : 0, nothing(), i ? nothing() : nullptr);
        d->showCancelButton();
        save(("yesno" + std::to_string(i)).c_str());
    }
    YesNoDialog::showYesDialog("Welcome back, my lord!"); save("news");
    std::string longText; for (int i = 0; i < 4; ++i) longText += std::string(lang(1)) + "\n";
    YesNoDialog::showYesDialog(longText); save("long");
    // Set before both time dialogs: the 200 of "free" lies below this limit, the 90061 of "time"
    // far above it.
    GlobalData::shared()->freeSpdT = 300;
    // 90061 seconds are one day, one hour, one minute and one second, so every part of the time
    // shown is filled.
    YesNoDialog::showTime("Skip the rest of the building time?", nothing(), 90061, "Speed up", true, 90061, 1200)->showCancelButton(); save("time");
    YesNoDialog::showTime("Skip the rest of the building time?", nothing(), 200, "Speed up", true)->showCancelButton(); save("free");
    YesNoDialog::showQueueConfirm("Both builders are busy. Hire another one?", nothing(), "Next builder free in", "This takes", 3600, 7300, "Hire", 250)->showCancelButton(); save("queue");
    auto* mute = YesNoDialog::show("For how long shall Gundobald der Schreckliche not speak?", nothing()); mute->showCancelButton(); mute->showMuteTimeNode(); mute->setTitileInfo("Mute"); save("mute");
    YesNoDialog::showResCost("Feed the dragon?", nothing(), "Feed", false, 12000, 3); save("res");
    YesNoDialog::lotteryShow("Turn the wheel?", nothing(), nullptr, nothing(), "10", "ui_money.png"); save("lottery");
}
TEST_F(Look, Hints) {
    tap({320, 500});
    // Waits half a second for the hint to appear, and after the picture another two so that the
    // next does not run into it.
    auto hint = [&](const char* icon, const char* title, const char* text, const char* name) { FlyHint::create(icon, title, text, 1, 0, true); pass(0.5f); save(name); pass(2); };
    hint("icon_kuang_gantan.png", "", "Not enough wood.", "hint1");
    hint("", "", "Not enough wood.", "hint2");
    hint("ui_wood.png", "Rohstofflieferung eingetroffen", lang(1), "hint3");
    hint("ui_wood.png", "资源", lang(2), "hint4");
    // Semicolons separate the rows. The second title is left empty, so the middle row shows how
    // icon and text stand without one.
    FlyHint::create("ui_wood.png;ui_stone.png;ui_iron.png", "Wood;;Iron", "+100;+200 Stone;+300", 1, 0, true); pass(1.2f); save("hintrows");
}

TEST_F(Look, Others) {
    popups().addPopupView(ConfirmDialogView::create({.wood = 12500, .iron = 300, .food = 20}, 120, nothing())); save("missing1");
    // Fills nearly every kind of cost at once, from 1 to 2000000, to see how rows and long numbers
    // fit, together with a long text and button.
    popups().addPopupView(ConfirmDialogView::create({.wood = 12500, .stone = 1, .iron = 300, .food = 2000000, .silver = 5, .reserves = 30, .item = 200201, .itemCount = 2}, 120, nothing(), lang(1), "Sofort kaufen und bauen")); save("missing2");
    popups().addPopupView(TipsView::create(lang(0))); save("tip1");
    popups().addPopupView(TipsNewView::create("Rohstofflieferungen der Allianz", lang(1), HorizontalAlignment::Left)); save("tip2");
    popups().addPopupView(TipsVipView::create("资源", lang(2))); save("tip3");
    // Twelve lines, four in each language, make a text too long for a small box.
    std::string longText; for (int i = 0; i < 12; ++i) longText += std::string(lang(i % 3)) + "\n";
    popups().addPopupView(TipsTextView::create("Alliance points", longText)); save("tip4");
    popups().addPopupView(TipsGuideView::create(lang(0), 0)); save("guide1");
    popups().addPopupView(TipsGuideView::create(lang(1), 800, HorizontalAlignment::Left)); save("guide2");
    // Given a moment more than the other popups before the picture is taken.
    popups().addPopupView(NpcTalkView::create(lang(0))); pass(0.3f); save("npc1");
    popups().addPopupView(NpcTalkView::create(lang(1))); pass(0.3f); save("npc2");
    popups().addPopupView(ConfirmCoinView::create()); save("coin");
}
TEST_F(Look, Overlays) {
    // The wait sign is not a popup, so save() does not take it away and it is removed by hand.
    GameController::getInstance()->showWaitInterface(); pass(0.1f); save("wait"); GameController::getInstance()->removeWaitInterface();
    auto* layer = scenes().getCurrentLayerByLevel(SceneController::HintLevel);
    auto banner = [&](double until, FlyHintType type, const char* text, const char* icon, const char* name) {
        // The layer holds the banner while it runs; taking it out afterwards keeps it from showing
        // up in the next picture.
        auto* b = FlySystemUpdateHint::createLocal(until, true, text, type, icon); b->setPosition(320, 926); layer->addChild(b); pass(7); save(name); b->removeFromParent();
    };
    banner(1'700'000'125'000., FlyHintType::ServerStop, "", "", "roll1");
    // The colour tag in the text shows whether a banner can change colour in the middle of a line.
    banner(0, FlyHintType::Tip, "Alles gut. <a color=\"255,80,60\">Der Drache</a> kommt aus dem Norden, lauft um euer Leben!", "icon_flag.png", "roll2");
    banner(0, FlyHintType::Alliance, lang(2), "", "roll3");
    auto* t = RollingText::create({"Build a farm", "Collect wood", "Train archers and soldiers"}, 300, white); t->setPosition(100, 700); layer->addChild(t); pass(2); save("ticker"); t->removeFromParent();
    // Removed by hand like the wait sign, after a longer wait for it to show.
    GameController::getInstance()->showDownLoadInterface(); pass(0.7f); save("download"); GameController::getInstance()->removeDownLoadInterface();
}
}
