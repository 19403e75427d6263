#pragma once

/// What earlier versions of the app have kept on the device, in the form of this one. Nothing else needs to know that it was
/// different.
///
/// The form of the device's own records has a number in the store, and so has that of each lord's: whoever gives records another
/// form adds a step to the end of `EarlierRecords.cpp`. Forms that others rely on, such as that of the kept orders, never change.
namespace EarlierRecords {

/// Rewrites what earlier versions have kept for the device. The launch begins with it.
void bringDeviceUpToDate();
/// Rewrites what earlier versions have kept for the lord who has logged in, as soon as he and his kingdom are known.
void bringLordUpToDate();

}  // namespace EarlierRecords
