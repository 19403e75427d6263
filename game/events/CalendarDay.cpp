/*
 * Compares today's day of the month with the one each controller saw last, and marks its daily
 * data as stale when they differ.
 */
#include "game/events/CalendarDay.h"

#include "game/base/LocalTime.h"
#include "game/events/ChristmasActController.h"
#include "game/events/PortActController.h"
#include "game/models/GlobalData.h"

namespace {

void noticeDay(int today, int& lastSeenDay, bool& isStale) {
    // Zero means no day seen yet, so the first call marks nothing.
    if (lastSeenDay != 0 && lastSeenDay != today) isStale = true;
    lastSeenDay = today;
}

}  // namespace

void noticeCalendarDay() {
    int today = localTime(GlobalData::shared()->getTimeStamp()).tm_mday;
    auto* holidays = ChristmasActController::getInstance();
    auto* port = PortActController::getInstance();
    noticeDay(today, holidays->lastSeenDay, holidays->dayChanged);
    noticeDay(today, port->lastSeenDay, port->dailyStale);
}
