/*
 * Backs a popup in which the player picks one of three yields for a village. A tap only records
 * the choice in m_choice and moves the check mark. The command goes out in onExit, so the player
 * may change his mind as often as he likes and just the last choice counts.
 */
#include "game/unopened/world/villages/VillageResourceView.h"

#include "game/base/LocalController.h"
#include "game/buildings/BuildingCommands.h"
#include "game/texts/world/Villages.h"
#include "game/world/villages/Village.h"

using namespace engine;

bool VillageResourceView::init(int tile) {
    m_tile = tile;
    auto village = Village::at(tile);
    if (!village || !RoomBase::init() || !setLayout("villageResourceChange.csb")) return false;
    setTitleName(textFor(Text::villageYield));
    onTap(m_woodButton, [this] { choose(VillageWood); });
    onTap(m_foodButton, [this] { choose(VillageFood); });
    onTap(m_ironButton, [this] { choose(VillageIron); });
    markChosen(village->record().starNum);
    return true;
}

void VillageResourceView::bindLayout(LayoutBinder& layout) {
    layout.member("candleBtn_2", m_woodButton);
    layout.member("CheckBox_2", m_woodBox);
    layout.member("candleBtn_3", m_foodButton);
    layout.member("CheckBox_3", m_foodBox);
    layout.member("candleBtn_1", m_ironButton);
    layout.member("CheckBox_1", m_ironBox);
}

void VillageResourceView::onExit() {
    // Taking the choice out empties it, so a second exit without a new tap sends nothing. The
    // village is looked up again here, as the record may have changed since init; a choice equal
    // to its present starNum is not sent either.
    auto choice = std::exchange(m_choice, std::nullopt);
    auto village = choice ? Village::at(m_tile) : std::nullopt;
    if (village && village->record().starNum != *choice)
        (new FunChangeResCommand(village->record().uuid, *choice))->sendAndRelease();
    RoomBase::onExit();
}

void VillageResourceView::choose(VillageYield yield) {
    m_choice = yield;
    markChosen(yield);
}

void VillageResourceView::markChosen(int yield) {
    m_woodBox->setSelected(yield == VillageWood);
    m_foodBox->setSelected(yield == VillageFood);
    m_ironBox->setSelected(yield == VillageIron);
}
