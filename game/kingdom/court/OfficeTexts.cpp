#include "game/kingdom/court/OfficeTexts.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/common/texts/NameTexts.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/models/GlobalData.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

std::string holderName(const OfficeInfo& office) { return nameWithAlliance(office.abbr, office.playerName); }

std::string effectsOf(const OfficeInfo& office) {
    std::string lines;
    for (size_t i = 0; i < std::min(office.tips.size(), office.params.size()); ++i)
        lines += (i ? "\n" : "") + textFor(office.tips[i], office.params[i]);
    return lines;
}

void showOfficePicture(Node* holder, const OfficeInfo& office, float size) {
    if (office.uid.empty()) showIcon(holder, office.icon + ".png", size);
    else showPortrait(holder, office.uid, office.pic, office.picVer, size);
}

int64_t barredFor(const OfficeInfo& office) {
    return office.appointTime > 0 ? GlobalData::shared()->getWorldTime() - int64_t(office.appointTime) : 0;
}

bool checkKingMayAct() { return !tellIfInCrossFight(); }

void askToDismiss(OfficeInfo* office) {
    YesNoDialog::show(textFor("110084", office->playerName, office->name), [office = CCSafeObject<OfficeInfo>(office)] {
        if (office->uid.empty()) return;
        auto* command = KingdomExecCommand::remove(office->uid, office->id);
        command->setSuccessCallback(Callback::create(office.get(), [office](Object*) {
            office->setHolder(Dictionary::create());
            post("remove_appoint_officer", boxed(office->id));
        }));
        command->waitOver();
        command->sendAndRelease();
    });
}
