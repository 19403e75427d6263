/*
 * Describes an office in two parts that are filled independently: parse takes the office itself
 * from its row, and setHolder takes the lord who holds it. Both write picVer, so the later call
 * decides it.
 */
#include "game/models/world/OfficeInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/models/Fields.h"

void OfficeInfo::parse(const engine::Dictionary* data) {
    if (!data) return;
    readAll(data, {{"id", id}, {"icon", icon}});
    readPresent(data, {{"picVer", picVer}, {"appointTime", gameClock(appointTime)}});
    name = textFor(data->text("name"));
    tips = CCCommonUtils::splitString(data->text("tips"), ";");
    params = CCCommonUtils::splitString(data->text("param"), ";");
    // Office 216008 still counts as an honour, and 216009 is the first that does not.
    isServant = id > lastOfHonour;
}

void OfficeInfo::setHolder(const engine::Dictionary* holder) {
    readAll(holder, {{"uid", uid},
                     {"name", playerName},
                     {"pic", pic},
                     {"abbr", abbr},
                     {"alliancename", allianceName},
                     {"picVer", picVer},
                     {"chNameFlag", chNameFlag},
                     {"chBannerFlag", chBannerFlag},
                     {"time", time}});
}

std::string OfficeInfo::getPlayerIcon() const { return pic + ".png"; }
