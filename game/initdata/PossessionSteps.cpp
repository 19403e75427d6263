/*
 * Spreads the possessions in the server's start data over the shared state: month cards, mails,
 * training programmes, troops, forts, wounded, generals and shares. Each step takes the same kind
 * of dictionary, looks up its own keys and writes to state() or to the controller in charge. The
 * steps differ in what becomes of earlier entries: some empty their list first, others only
 * overwrite what is sent again. The mails need the most care, since fetched contents and chat
 * rooms must outlast the exchange of the list.
 */
#include "game/app/GameController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/initdata/InitSteps.h"
#include "game/lord/GeneralManager.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailRenewal.h"
#include "game/mail/store/MailStore.h"
#include "game/models/city/TrainInfo.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"

using namespace engine;

namespace {

/// Replaces the records of a list by those that the data have, each under its "id".
template <class Record>
void readRecords(const Array* entries, std::map<std::string, Record>& records) {
    // Records whose id is not among the entries stay in the map. Of two entries with the same id
    // the later one wins.
    for (auto* entry : recordsOf(entries)) records[entry->text("id")] = Record(entry);
}

}  // namespace

namespace CCCommonUtils {

// The cards are filed by item id, so one without an item id is dropped, and a second card for the
// same item takes the place of the first.
void initMonthLyCards(const Dictionary* data) {
    int64_t tomorrow = data->integer64("tomorrow");
    state().setTomorrowTime(tomorrow);
    theGame().setEndOfDay(tomorrow);
    state().monthCardList.clear();
    for (auto* entry : recordsOf(data->array("monthLyCards"))) {
        auto* card = make<MonthCardInfo>(entry);
        if (!card->getItemId().empty()) state().monthCardList[card->getItemId()] = card;
    }
}

void initMails(const Dictionary* data) {
    auto* list = data->array("mails");
    auto* counts = data->dictionary("mailCount");
    // Only a total that was really sent as 0 counts as "no mails"; a missing total proves nothing.
    bool hasNone = counts->has("total") && counts->integer("total") == 0;
    auto isRoom = [](auto& mail) { return mail.type == MailType::ChatRoom; };  // those are not sent with the mails
    // A copy of the map, taken before the removal below, because the later steps compare the new
    // mails with the old ones.
    auto earlier = state().mailList;
    // An empty list alone does not clear the mails. With no mails and a total of 12 the old ones
    // stay; with a total of 0 they go. Chat rooms are spared in both cases.
    if (!list->empty() || hasNone) MailStore::removeMails(std::not_fn(isRoom));
    for (auto* mail : recordsOf(list)) MailStore::addMail(mail);

    auto& count = state().mailCountObj;
    readAll(counts, {{"saveR", count.saveR},
                     {"perR", count.perR},
                     {"sysR", count.sysR},
                     {"saveT", count.saveT},
                     {"sysT", count.sysT},
                     {"perT", count.perT},
                     {"upR", count.upR},
                     {"studioR", count.studioR},
                     {"studioT", count.studioT},
                     {"fightR", count.fightR},
                     {"fightT", count.fightT},
                     {"modR", count.modR},
                     {"modT", count.modT},
                     {"total", count.total}});
    MailRenewal::getInstance()->keepFetched(earlier);
    for (auto& [key, mail] : earlier)  // the mails that came may still count messages and reports that are deleted here
        if (auto* present = MailStore::findToday(*mail)) MailRemoval::keepDeleted(*mail, *present);
    // Comes after the server's counters have been read, which would otherwise overwrite what the
    // rooms add.
    for (auto& [key, mail] : state().mailList)
        if (isRoom(*mail)) MailCounters::count(*mail);
    if (mailService().getIsNewMailListEnable())
        ChatServiceVantor::setGlobalMailCount(count.saveR, count.studioR, count.fightR, count.modR);
    // Posted last, so that listeners find both the list and the counters complete.
    post(News::mailsChanged);
}

// First makes a fresh programme for each entry of the "train" group, then fills in the player's
// progress. The order matters: progress is looked up by "trainId", and an entry without a
// programme of that id is passed over.
void initTrain(const Dictionary* data) {
    auto& programmes = state().trainList;
    for (auto& [id, item] : *groupFor("train")) programmes[id] = make<TrainInfo>(castDict(item));
    for (auto* entry : recordsOf(data->array("train")))
        if (auto* programme = findObjectIn(programmes, entry->text("trainId"))) programme->updateTrainInfo(entry);
}

void initArmy(const Dictionary* data) {
    readRecords(data->array("army"), state().armyList);
    troops().forgetBattles();
}

void initFort(const Dictionary* data) {
    auto& forts = state().fortList;
    readRecords(data->array("fort"), forts);
    // Runs over the whole map, so forts kept from earlier data are marked as well.
    for (auto& [id, fort] : forts) fort.isArmy = false;
}

void initTreat(const Dictionary* data) {
    // The key alone decides: an empty "hospital" empties the list, while a missing one leaves it
    // as it was.
    if (data->has("hospital")) state().treatList.clear();
    for (auto* wounded : recordsOf(data->array("hospital"))) army().addWounded(wounded);
}

void initGeneral(const Dictionary* data) {
    if (auto* entries = data->as<Array>("userGenerals")) generals().initGenerals(entries);
}

void initExchange(const Dictionary* data) { replaceGoldPacks(data); }

void initFBShare(const Dictionary* data) {
    for (auto& element : *data->array("fbShare")) {
        auto* share = castDict(element);
        state().shareConfig[share->text("id")] = share;
    }
}

}  // namespace CCCommonUtils
