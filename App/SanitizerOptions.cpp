// For the checked build.

// The compiler's runtime misreads the dynamic storage of threads, and its leak checker then crashes at the end of a run
// that went well. Real leaks are still found.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0:print_suppressions=0";
}

// Newer graphics drivers point just behind what they hold, where the leak checker doesn't look, and forget their
// display before it looks.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libgallium\nleak:libEGL_mesa";
}
