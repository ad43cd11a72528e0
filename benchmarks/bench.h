#pragma once

#include <functional>
#include <string>

// The benchmarks of ./bench. Each is one number under one name, such as "engine.routines_ms".
//
//     MEASURE("engine.routines_ms") { return bench::BestMs([&] { frame.Step(); }); }
namespace bench {

struct Measurement {
    Measurement(std::string name, std::function<double()> run);
};

// The shortest of several runs, in milliseconds: the least disturbed one.
double BestMs(const std::function<void()>& run, int runs = 7);

// The processor time that this thread has had, in milliseconds. What else runs on the machine doesn't count.
double ThreadMs();

// Keeps the compiler from leaving out work whose result nobody reads.
template <class T>
void Keep(const T& value) {
    asm volatile("" : : "r,m"(value) : "memory");
}

}  // namespace bench

#define MEASURE_CONCAT_(a, b) a##b
#define MEASURE_CONCAT(a, b) MEASURE_CONCAT_(a, b)
#define MEASURE(name)                                                        \
    static double MEASURE_CONCAT(Measure, __LINE__)();                       \
    static const ::bench::Measurement MEASURE_CONCAT(measurement, __LINE__){ \
        name, MEASURE_CONCAT(Measure, __LINE__)};                            \
    static double MEASURE_CONCAT(Measure, __LINE__)()
