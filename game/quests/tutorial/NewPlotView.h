#pragma once

#include "engine/widgets/RichText.h"
#include "game/base/CCSafeObject.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/ui/layout/CCAniNode.h"

#include <vector>

/// A dialogue of the tutorial: rows of the data table, said one after the other by one speaker or by two. A tap brings the next;
/// `News::plotEnded` tells of the end.
class NewPlotView : public CCAniNode {
public:
    /// The ids of the lines, parted by ";".
    static NewPlotView* create(const std::string& lines) { return engine::makeInitialised<NewPlotView>(lines); }
    bool init(const std::string& lines);
    engine::Node* getGuideNode() const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    enum Mode { Left = 1, Right = 2, Both = 3 };

    void onEnter() override;
    /// Shows the next line.
    void refreshWord();
    void showSpeaker(const engine::Dictionary& line);
    void showSpeakers(const engine::Dictionary& line);
    void showRichText(const std::string& key);
    void showAttackButton(const std::string& lineId);
    void playMove();
    /// Lets the player tap on.
    void canClick(float);
    void onTapAnywhere();
    void onCloseClick();  // brings the next line
    /// Ends the dialogue.
    void onAtkClick();

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(6), Sheet::common(307)};
    std::vector<std::string> m_lines;
    size_t m_lineIndex = 0;
    Mode m_mode = Left;
    bool m_clickable = false;
    GuideStep m_step = GuideStep::current();
    engine::Vec2 m_mainPlace;  // as the layout has it
    CCSafeObject<engine::RichText> m_richText;
    CCSafeObject<engine::Node> m_mainNode, m_iconNode, m_txtNode, m_nextNode, m_main2Node, m_icon2Node, m_txt2Node;
    CCSafeObject<engine::Sprite> m_leftArr, m_rightArr;
    CCSafeObject<engine::Label> m_contentText, m_content2Text;
    CCSafeObject<engine::ControlButton> m_atkBtn;
};
