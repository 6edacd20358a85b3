#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/storage/Files.h"
#include "tests/support/ExpectedLog.h"

namespace {
std::vector<ExpectedLog*> g_expected;
}

struct LogGuard : testing::EmptyTestEventListener {
    static void Check(engine::LogLevel level, const std::string& line) {
        if (level < engine::LogLevel::Warning) return;
        for (ExpectedLog* expected : g_expected)
            if (line.find(expected->m_part) != std::string::npos) {
                ++expected->m_count;
                return;
            }
        ADD_FAILURE() << "unexpected line in the log: " << line;
    }
    void OnTestStart(const testing::TestInfo&) override {
        engine::SetLogListener(Check);
        engine::Random::Seed(1);  // whatever has come before
        engine::LooksRandom().Seed(1);
    }
    void OnTestEnd(const testing::TestInfo&) override { engine::SetLogListener({}); }
};

ExpectedLog::ExpectedLog(std::string part) : m_part(std::move(part)) { g_expected.push_back(this); }
ExpectedLog::~ExpectedLog() {
    std::erase(g_expected, this);
    if (m_count == 0) ADD_FAILURE() << "the log has no line with: " << m_part;
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    engine::SetLogEcho(false);
    testing::UnitTest::GetInstance()->listeners().Append(new LogGuard);
    // No test ever touches the data of whoever runs it. In memory, flushing a file takes no time.
    const char* memory = "/dev/shm";
    static std::string folder =
        std::filesystem::is_directory(memory) ? memory : std::filesystem::temp_directory_path().string();
    folder += "/kickvane-test-XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    std::atexit([] { std::filesystem::remove_all(folder); });  // a test may end the program
    engine::Files::SetDataFolder(folder);
    return RUN_ALL_TESTS();
}
