#pragma once

#include <string>

/// Keeps pictures from the network on the device.
class VqUrlImageCache {
public:
    static VqUrlImageCache* shared();

    /// The file that a picture's address is kept in, whether it has been loaded or not.
    std::string getCachePath(const std::string& url) const;
};
