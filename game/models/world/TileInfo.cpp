/*
 * Reads the city's building places and large pieces of ground from their table rows, and
 * translates the table's unlock number into a TileState. The state is worked out once per read, so
 * a later change to unlock alone does not move it.
 */
#include "game/models/world/TileInfo.h"

#include "game/models/Fields.h"

using namespace engine;

void TileInfo::SetInfoFromXml(const Dictionary* item) {
    readAll(item, {{"position", position}, {"unlock", unlock}, {"hide", hide}});
    // Small places know no unlocking stage: a 2 becomes None here.
    state = unlock == 0 ? TileState::Locked : unlock == 1 ? TileState::Open : TileState::None;
}

void BigTileInfo::SetInfoFromXml(const Dictionary* item) {
    readAll(item, {{"id", id},
                   {"unlock", unlock},
                   {"silver", silver},
                   {"wood", wood},
                   {"stone", stone},
                   {"food", food},
                   {"iron", iron},
                   {"lv", lv},
                   {"position", position},
                   {"pos", pos}});
    // The numbers of the table and of TileState differ: 1 becomes 2, and 2 becomes 16.
    switch (unlock) {
        case 0: state = TileState::Locked; break;
        case 1: state = TileState::Open; break;
        case 2: state = TileState::Unlocking; break;
        default: state = TileState::None;
    }
}
