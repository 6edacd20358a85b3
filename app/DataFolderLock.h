#pragma once

#include <string>

// Makes the player's data folder his alone: other users can't look into it, and while this lives no second game starts
// on it, which would save its old state over the newer one. The lock goes with the process, however that ends.
class DataFolderLock {
public:
    // Throws std::runtime_error when another game has the folder.
    explicit DataFolderLock(const std::string& folder);
    ~DataFolderLock();
    DataFolderLock(const DataFolderLock&) = delete;
    DataFolderLock& operator=(const DataFolderLock&) = delete;

private:
    int m_descriptor = -1;
};
