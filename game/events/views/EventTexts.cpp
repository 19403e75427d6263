#include "game/events/views/EventTexts.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/GlobalData.h"

std::string eventTimeText(int64_t start, int64_t end) {
    int64_t now = GlobalData::shared()->getWorldTime();
    if (start == 0 && end == 0) return textFor("events_running");
    if (now < start) return textFor("105804", CC_SECTOA(start - now));
    return now < end ? textFor("105805", CC_SECTOA(end - now - 1)) : textFor("events_ended");
}
