#pragma once

#include "game/ui/popups/ArcPopupBaseView.h"

// The views of the dragons themselves. They show their layouts, with the names of their parts for captions, and do nothing yet.

/// The dragons and their buildings.
inline constexpr Sheet dragonSheet{"Imperial/Imperial_%d.plist", 28};

template <class Base>
class DragonShellView : public Base {
private:
    void bindLayout(engine::LayoutBinder& layout) override {
        layout.members(BY_NAME(m_buildBG));
        layout.handler("onOKClick", this, &DragonShellView::onOKClick);
    }
    void onOKClick() { engine::logInfo(" OOOOOOOOOO ok"); }

    Sheets m_sheets{dragonSheet};

protected:
    CCSafeObject<engine::Node> m_buildBG;
};

/// The view of the nest.
class DragonBornView : public DragonShellView<ArcPopupBaseView> {
public:
    static DragonBornView* create() { return engine::makeInitialised<DragonBornView>(); }
    bool init() { return setLayout("DragonBornView"); }

private:
    void onEnter() override;
};

/// The view of the hatchery.
class DragonMakeEggView : public DragonShellView<PopupBaseView> {
public:
    static DragonMakeEggView* create() { return engine::makeInitialised<DragonMakeEggView>(); }
    bool init();
};

// Nothing in the game uses this class.
class DragonInfoView : public DragonShellView<ArcPopupBaseView> {
public:
    static DragonInfoView* create() { return engine::makeInitialised<DragonInfoView>(); }
    bool init() { return setLayout("DragonInfoView"); }

private:
    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
};

// Nothing in the game uses this class.
class DragonUpgradeView : public DragonShellView<ArcPopupBaseView> {
public:
    static DragonUpgradeView* create() { return engine::makeInitialised<DragonUpgradeView>(); }
    bool init() { return setLayout("DragonUpgradeView"); }

private:
    void onEnter() override;
};
