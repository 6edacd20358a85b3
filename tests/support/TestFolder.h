#pragma once

#include <filesystem>
#include <string>

#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"

// An empty data folder for one test; everything in it goes with the test.
class TestFolder {
public:
    TestFolder() : m_previous(engine::Files::DataFolder()), m_path(m_previous + "/one-test") {
        std::filesystem::remove_all(m_path);
        Enter();
    }
    ~TestFolder() {
        engine::Files::SetDataFolder(m_previous);
        std::filesystem::remove_all(m_path);
    }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    const std::string& Path() const { return m_path; }
    std::string operator/(const std::string& name) const { return m_path + "/" + name; }
    // Reads the settings store anew, as the next start of the game does.
    void Enter() { engine::Files::SetDataFolder(m_path); }

private:
    std::string m_previous, m_path;
};
