#pragma once

/// Lets those whose data are of one day know when another has begun. The city calls it now and then.
void noticeCalendarDay();
