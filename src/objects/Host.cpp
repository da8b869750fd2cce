/*
 * Turns exceptions into result codes and copies data into malloc blocks that pass to the host. The
 * blocks come from NewHostBlock and go back through FreeHostBlock, so malloc and free must stay a
 * pair. A failed allocation throws, and RunGuarded makes a code of it.
 */
#include "objects/Host.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <new>

#include "document/container/Streams.h"

void* NewHostBlock(std::size_t size) {
  void* block = std::malloc(size);
  if (!block) throw std::bad_alloc();
  return block;
}

READER_RES RunGuarded(std::recursive_mutex* lock, READER_RES (*run)(void*), void* operation) {
  try {
    // Taken inside the try, so that a failure to lock becomes a code as well.
    const auto held = lock ? std::unique_lock(*lock) : std::unique_lock<std::recursive_mutex>();
    return run(operation);
  } catch (const FileLost& file) {
    return file.result;
  } catch (...) {
    return READER_RES_FAILED;
  }
}

void* CopyForHost(const void* data, std::size_t size) { return std::memcpy(NewHostBlock(size), data, size); }

WideChar* CopyForHost(std::u16string_view text) {
  auto* copy = static_cast<WideChar*>(NewHostBlock((text.size() + 1) * sizeof(WideChar)));
  *std::copy(text.begin(), text.end(), copy) = 0;
  return copy;
}

void FreeHostBlock(void* block) { std::free(block); }

READER_RES HandOut(WideChar** out, std::u16string_view text) {
  if (!out) return READER_RES_FAILED;
  *out = CopyForHost(text);
  return READER_RES_OK;
}

READER_RES HandOut(WideChar*** out, std::span<const std::u16string> texts) {
  // Owns the copies until the array of pointers is out, so a throw or a missing place frees the
  // texts copied so far.
  std::vector<std::unique_ptr<WideChar, decltype(&FreeHostBlock)>> copies;
  for (const std::u16string& text : texts) copies.emplace_back(CopyForHost(text), &FreeHostBlock);
  std::vector<WideChar*> pointers;
  for (const auto& copy : copies) pointers.push_back(copy.get());
  const READER_RES result = HandOut<WideChar*>(out, pointers);
  if (result == READER_RES_OK) {
    for (auto& copy : copies) copy.release();
  }
  return result;
}
