#pragma once

/// How many pieces of memory this thread has taken from the heap so far. The graphics driver has
/// its own way to it.
extern thread_local long allocations;
