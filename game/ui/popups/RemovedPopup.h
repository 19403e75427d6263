#pragma once

/// Which screen has been taken down, as `News::screenGone` tells.
namespace RemovedPopup {
constexpr auto items = "2", community = "3", settings = "5";
}
