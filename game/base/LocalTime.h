#pragma once

#include <ctime>

/// A Unix time as the device's calendar and clock show it.
inline std::tm localTime(std::time_t moment) {
    std::tm local{};
    localtime_r(&moment, &local);
    return local;
}
