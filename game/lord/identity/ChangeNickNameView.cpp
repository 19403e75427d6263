/*
 * Renames the lord in the shared one-line editor, which opens with a name already rolled. Each
 * name, rolled or typed, takes the same path through the server's check before the button can be
 * used. Confirming spends the rename item if there is one, and otherwise asks whether to pay in
 * gold. Both ways end in `rename`.
 */
#include "game/lord/identity/ChangeNickNameView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/State.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

std::string randomNamePart(const char* list) {
    // The field holds text keys parted by semicolons, and a remainder picks one: with 7 keys a
    // roll of 100 gives 100 % 7 = 2, the third key. No keys give an empty part, as a remainder by
    // zero must not be reached.
    auto keys = CCCommonUtils::splitString(rowFor("RandUserName")->text(list), ";");
    return keys.empty() ? "" : textFor(keys[size_t(state().getRand(0, 999)) % keys.size()]);
}

}  // namespace

bool ChangeNickNameView::init() {
    if (!initEditor({.titleKey = Text::yourLordName,
                     .tooLongKey = Text::nameIsTooLong,
                     .buttonKey = Text::renameLord,
                     .pricedButtonKey = Text::buyAndRename,
                     .mostCounted = mostLettersInLordName,
                     .mostTyped = 12}))
        return false;
    m_editBox->setPlaceholder(textFor(Text::typeLordName));
    m_editBox->setStartsAnew(true);
    onDiceClick();
    return true;
}

CommandBase* ChangeNickNameView::createCheck(const std::string& text) const {
    // With no command the verdict stays at Awaited, so an empty name leaves the button disabled.
    return text.empty() ? nullptr : new CheckNickNameCommand(text);
}

int ChangeNickNameView::lengthOf(const std::string& text) const { return lettersIn(text); }
bool ChangeNickNameView::isTooShort(int length) const { return length < fewestLettersInName; }

void ChangeNickNameView::onDiceClick() {
    // Drawn in a statement of its own, because within one sum C++ leaves open which of the two is
    // drawn first.
    auto beginning = randomNamePart("title");
    write(beginning + randomNamePart("name"));
}

void ChangeNickNameView::onOkBtnClick() {
    if (hasRenameItem()) return rename();
    YesNoDialog::show(textFor(Text::askToBuyName, CC_CMDITOA(renamePrice())),
                      Callback::create(this, &ChangeNickNameView::renameForGold));
}

void ChangeNickNameView::renameForGold() {
    playSoundEffect("diamonds");
    // The gold is looked at only after the player has agreed, so it is the amount he has then that
    // counts.
    if (!tellIfTooLittleGold(renamePrice())) rename();
}

void ChangeNickNameView::rename() {
    // The same call serves the item and the gold. The popup closes through the callback, not right
    // after the tap.
    tools().useItemChnageName(ItemId::Rename, m_editBox->getText(), Callback::create(this, &ChangeNickNameView::closeSelf));
}

void openRename() {
    playSoundEffect("writeletters");
    openPopup(ChangeNickNameView::create());
}
