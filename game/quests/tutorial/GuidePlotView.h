#pragma once

#include "game/base/CCSafeObject.h"
#include "game/texts/quests/Tutorial.h"
#include "game/ui/layout/CCAniNode.h"

/// A caption of the tutorial: it says what to do, and stays until the step ends.
class GuidePlotView : public CCAniNode {
public:
    /// This one darkens the screen between the opening story and the game, and ends its step by itself.
    static constexpr auto interlude = Text::tutorialNextMorning;

    static GuidePlotView* create(const std::string& key) { return engine::makeInitialised<GuidePlotView>(key); }
    bool init(const std::string& key);
    /// Says that a tap leads on.
    void askForTap() { m_tapNote->setVisible(true); }
    /// Moves away from a place in the window, and from the arrow that points there.
    void keepClearOf(engine::Rect place);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refreshView();
    void playInterlude();
    /// Ends the step.
    void guideToNext();
    void guideBattleEnd();

    Sheets m_sheets{Sheet::newUI(2)};
    std::string m_key;
    CCSafeObject<engine::Node> m_colorLayer, m_tapNote;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Label> m_contentText;
};
