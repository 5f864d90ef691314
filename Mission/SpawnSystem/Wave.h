#pragma once

// The number of the wave under way, -1 before the first one.
class Wave
{
public:
    static int Value() { return value; }
    static void Reset() { value = -1; }
    static void Next() { ++value; }

private:
    static inline int value = -1;
};
