#pragma once

/// One way to grow stronger.
struct Advice {
    static const Advice& byNumber(int number);

    const char* picture;
    const char* caption;  // a text key
    /// Leads from the popup in front to where it is done; or tells why not, and leaves the popup open.
    void (*follow)();
};
