// Linked into every sanitized program.

// Following the threads' local storage makes the leak check crash now and then, since the graphics
// driver loads its libraries late. Keeping 32 MB of freed memory apart, in place of 256, takes a
// fifth off the tests, since fewer fresh pages are touched. Remembering four callers of each piece
// of memory, in place of 30, takes off another tenth.
extern "C" const char* __asan_default_options() {
  return "intercept_tls_get_addr=0:quarantine_size_mb=32:malloc_context_size=4";
}

extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }

// The desktop's message library keeps a buffer for good; it is not ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus"; }
