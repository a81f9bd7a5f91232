/*
 * Replaces global operator new and delete with malloc and free, counting each request on the
 * calling thread.
 */
#include "Allocations.h"

#include <cstdlib>
#include <new>

thread_local long allocations = 0;

void* operator new(size_t size) {
  ++allocations;
  if (void* made = std::malloc(size ? size : 1)) return made;
  throw std::bad_alloc();
}
void operator delete(void* pointer) noexcept { std::free(pointer); }
void operator delete(void* pointer, size_t) noexcept { std::free(pointer); }
