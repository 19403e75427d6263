#pragma once

#include <string>

/// A second of silence as a WAV file, which plays under any name: 8000 samples of 8 bits.
inline std::string silence() {
    using namespace std::string_literals;
    return "RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0\x01\0\x08\0data\x40\x1f\0\0"s +
           std::string(8000, '\x80');
}
