#pragma once

/// What this thread has taken from the heap so far; the graphics driver has an own way to it.
extern thread_local long allocations;
