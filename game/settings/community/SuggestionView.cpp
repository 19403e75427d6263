/*
 * Takes a longer text from the player and sends it to the server as a suggestion. What is typed is
 * also handed to keptWords() under one fixed form name, so this form has a single draft.
 */
#include "game/settings/community/SuggestionView.h"

#include "game/base/LocalController.h"
#include "game/chat/KeptWords.h"
#include "game/net/OneWayCommand.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

class SuggestionCommand : public OneWayCommand {
public:
    explicit SuggestionCommand(const std::string& contents) : OneWayCommand("suggestion.make") { putParam("contents", contents); }
};

}  // namespace

bool SuggestionView::init() {
    if (!setLayout("SuggestionView")) return false;
    setTitleName(textFor(Text::yourIdeas));
    m_editText->setMaxChars(1024);
    m_editText->setLineNumber(10);
    m_editText->setShowLineNum(10);
    m_editText->setFontColor({122, 66, 0});
    m_editText->setPlaceHolder(textFor(Text::tapToWriteIdea));
    keptWords().follow(m_editText, WordsBox::ofForm("suggestion"));
    return true;
}

void SuggestionView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_editText));
    layout.handler("onPostBtnClick", this, &SuggestionView::onPostBtnClick);
}

void SuggestionView::onPostBtnClick() {
    auto text = m_editText->getText();
    // Blank text is turned away with a hint before the keyboard is closed, so the player can go on
    // typing.
    if (m_editText->isBlank()) return CCCommonUtils::flyText(textFor(Text::ideaIsEmpty));
    m_editText->closeIME();
    sendAndWait(new SuggestionCommand(text), this, this, &SuggestionView::onSent);
}

void SuggestionView::onSent() {
    // The box is emptied here and not at the tap, so the text stays in place until the request's
    // callback comes.
    m_editText->setText("");
    CCCommonUtils::flyText(textFor(Text::ideaReceived));
}
