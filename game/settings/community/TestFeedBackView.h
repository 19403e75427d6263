/*
 * Declares two popups for testers' feedback: one with a list and two edit boxes, and an editor for
 * a single comment, which is given an index and an opening text. Both are made through `create`,
 * which passes its arguments on to the matching `init`. The editor overrides `onExit`, because its
 * text is told of on closing.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// Testers comment on the changes of a version, and say who they are.
class TestFeedBackView : public PopupBaseView {
public:
    static TestFeedBackView* create() { return engine::makeInitialised<TestFeedBackView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void initData();
    void showTopics();
    void onOkClick();
    void onCloseBtnClick() { closeSelf(); }

    CCSafeObject<engine::Object> m_wheel;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::EditBox> m_serverBox, m_nameBox;
    CCSafeObject<engine::Node> m_listNode;
};

/// One comment. `News::feedbackWritten` tells what was written, when the view closes.
class TestEditView : public PopupBaseView {
public:
    static TestEditView* create(int index, const std::string& text) { return engine::makeInitialised<TestEditView>(index, text); }
    bool init(int index, const std::string& text);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    // Does no saving of its own, because closing is what gets the text reported.
    void onOkClick() { closeSelf(); }

    int m_index = -1;
    std::string m_openingText;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<InputFieldMultiLine> m_input;
};
