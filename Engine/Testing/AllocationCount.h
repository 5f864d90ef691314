#pragma once

#include <cstddef>

#ifdef __SANITIZE_ADDRESS__
// Part of the sanitizer's library, which comes without this header.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*));
#endif

// How often memory was asked for since this was made. Counts in builds with sanitizers only, else stays 0.
class AllocationCount
{
public:
    AllocationCount()
    {
#ifdef __SANITIZE_ADDRESS__
        [[maybe_unused]] static const int installed = __sanitizer_install_malloc_and_free_hooks(
            [](const volatile void*, size_t) { ++count; }, [](const volatile void*) {});
#endif
        start = count;
    }

    int Get() const
    {
        return count - start;
    }

private:
    static inline thread_local int count = 0;
    int start = 0;
};
