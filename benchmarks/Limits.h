#pragma once

#include <benchmark/benchmark.h>

#include <string>

// Every benchmark stands beside its limit, and ./bench fails where one is missed:
//
//   static void SimulateSeason(benchmark::State& state) {
//       for (auto _ : state) …
//   }
//   TIME_LIMIT(SimulateSeason, 400);   // milliseconds of processor time a round, in a release build
//
//   static double SaveFileKilobytes() { … }
//   FIGURE_LIMIT(SaveFileKilobytes, "KB", 300);
//
// Where machines differ much, give a figure that compares two ways of doing the same work.
namespace limits {

bool AddTime(const char* name, void (*function)(benchmark::State&), double milliseconds);
bool AddFigure(const char* name, double (*function)(), const char* unit, double most);

}  // namespace limits

#define TIME_LIMIT(function, milliseconds) \
    static const bool function##_added = limits::AddTime(#function, function, milliseconds)
#define FIGURE_LIMIT(function, unit, most) \
    static const bool function##_added = limits::AddFigure(#function, function, unit, most)
