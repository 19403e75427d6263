#pragma once

#include <string>

/// Whoever plays in a folder holds its lock: two games would overwrite each other's progress. It stays with the folder when that
/// is moved.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

    /// Whether another game runs with the folder.
    bool isHeldByOther() const { return m_isHeldByOther; }

private:
    int m_file = -1;
    bool m_isHeldByOther = false;
};
