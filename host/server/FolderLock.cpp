/*
 * Takes an exclusive lock on a folder without waiting, and keeps it until the descriptor is
 * closed.
 */
#include "host/server/FolderLock.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

FolderLock::FolderLock(const std::string& folder) : m_file(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    // Other failures, such as a folder that cannot be opened, do not count as held.
    m_isHeldByOther = m_file >= 0 && flock(m_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock() {
    if (m_file >= 0) close(m_file);
}
