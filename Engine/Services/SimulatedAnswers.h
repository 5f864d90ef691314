#pragma once

#include <functional>
#include <thread>

class Fields;

// How a simulated outside service answers. Real ones are late, call from threads of their own, call twice or never.
struct SimulatedAnswers
{
    float seconds = 0.0f; // 0 answers at once, within the request; more on another thread
    int times = 1;

    void Describe(Fields& fields);

    // The thread that is going to answer; the owner of the service keeps it.
    [[nodiscard]] std::jthread Give(std::function<void()> answer) const;
};
