#pragma once

#include <malloc.h>

#include <ctime>
#include <fstream>
#include <string>

// What some work takes at its worst: how much more memory the program held than before it, whoever asked for it, and
// the processor's time, which doesn't depend on what else the machine does.
class Cost {
public:
    Cost() {
        malloc_trim(0);  // or it would begin with what earlier work has left
        std::ofstream("/proc/self/clear_refs") << "5";
        m_before = Kilobytes("VmRSS:");
    }
    long Megabytes() const { return (Kilobytes("VmHWM:") - m_before) / 1024; }
    double Seconds() const { return Now() - m_start; }

private:
    static long Kilobytes(const std::string& name) {
        std::ifstream status("/proc/self/status");
        for (std::string word; status >> word;)
            if (long number = 0; word == name && status >> number) return number;
        return 0;
    }
    static double Now() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

    long m_before = 0;
    double m_start = Now();
};
