#pragma once
#include <initializer_list>
#include <string>

/// What a benchmark may take at most. Times are compared with those of a yardstick in the same run,
/// so that they hold on any machine.
struct Limit {
  struct Milliseconds {  // on the machine of the first figures, on which `Yardstick` takes one
    double most;
  };

  Limit(std::string name, double times, std::string yardstick)
      : name(std::move(name)), yardstick(std::move(yardstick)), most(times) {}
  Limit(std::string name, Milliseconds time) : Limit(std::move(name), time.most, "Yardstick") {}
  Limit(std::string name, std::string counter, double most)
      : name(std::move(name)), counter(std::move(counter)), most(most) {}

  std::string name, yardstick, counter;
  double most;
};

/// Tells `bench/run`, which ends with 1 if one is exceeded.
struct Limits {
  Limits(std::initializer_list<Limit> limits);
};
