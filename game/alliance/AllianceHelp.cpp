#include "game/alliance/AllianceHelp.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/Fields.h"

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
        case QueueType::VillageBuilding: return textFor("115082", CC_ITOA(level), buildingName);
        case QueueType::Research:
        case QueueType::Forging: return textFor("115080", buildingName);
        case QueueType::Healing: return textFor("115081");
        default: return fmt::format("type{}", allianceHelpType);
    }
}
