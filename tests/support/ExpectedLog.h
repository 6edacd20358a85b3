#pragma once

#include <string>

// A test fails on every warning and error that it did not announce:  ExpectedLog missing("no such file");
// Any number of lines may match while it lives; none at all is a failure.
class ExpectedLog {
public:
    explicit ExpectedLog(std::string part);
    ~ExpectedLog();
    ExpectedLog(const ExpectedLog&) = delete;
    ExpectedLog& operator=(const ExpectedLog&) = delete;
    int Count() const { return m_count; }

private:
    friend struct LogGuard;
    std::string m_part;
    int m_count = 0;
};
