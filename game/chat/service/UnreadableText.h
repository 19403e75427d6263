#pragma once

#include <source_location>

/// Reports that the chat service has given null where a text was due. From any thread.
void reportUnreadableText(const std::source_location& place);
