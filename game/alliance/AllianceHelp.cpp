/*
 * Turns the record of one call for help into a struct and words its request. The constructor looks
 * up the name behind "itemId" before anything else, then copies the remaining fields by their
 * keys. `getText` later picks a sentence by the queue's type and fills in that name, so it needs
 * no lookup of its own.
 */
#include "game/alliance/AllianceHelp.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/Fields.h"
#include "game/texts/alliance/AllianceEconomy.h"

AllianceHelp::AllianceHelp(const engine::Dictionary* data) : buildingName(CCCommonUtils::getNameById(data->text("itemId"))) {
    readAll(data, {{"helpId", helpId},
                   {"senderId", senderId},
                   {"allianceId", allianceId},
                   {"name", name},
                   {"pic", pic},
                   {"picVer", picVer},
                   {"isValid", isValid},
                   {"stats", stats},
                   {"qType", allianceHelpType},
                   {"level", level},
                   {"nowcount", currentHelp},
                   {"maxcount", amount}});
}

std::string AllianceHelp::getText() const {
    switch (allianceHelpType) {
        case QueueType::Building:
        case QueueType::VillageBuilding: return textFor(Text::helpMeWithBuilding, CC_ITOA(level), buildingName);
        case QueueType::Research:
        case QueueType::Forging: return textFor(Text::helpMeWithWork, buildingName);
        case QueueType::Healing: return textFor(Text::helpMeWithHealing);
        // A type without a sentence of its own shows its bare number after the word "type", so the
        // row still has a text.
        default: return fmt::format("type{}", allianceHelpType);
    }
}
