#include "kit/ask/Transcript.h"

#include <charconv>
#include <cstring>

#include "platform/Path.h"
#include "platform/Process.h"
#include "platform/Text.h"

#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
extern "C" std::size_t __sanitizer_get_allocated_size(const volatile void* block);
std::optional<std::size_t> SizeOfBlock(void* block) { return __sanitizer_get_allocated_size(block); }
#elif defined(_WIN32)
#include <malloc.h>
std::optional<std::size_t> SizeOfBlock(void* block) { return _msize(block); }
#else
std::optional<std::size_t> SizeOfBlock(void*) { return {}; }
#endif

void Transcript::Enter(const char* interfaceName, int slot) {
  const std::string route = (open_.empty() ? "" : open_.back()->first) + '/' +
                            std::strchr(interfaceName, 'I') + ' ' + std::to_string(slot);
  open_.push_back(answers.try_emplace(route).first);
}

void Transcript::Note(double number) {
  char digits[32];
  open_.back()->second.append(digits, std::to_chars(digits, std::end(digits), number).ptr) += ' ';
}

void Transcript::Note(const WideChar* text) {
  static const std::u16string temporary = TempFolder() + u'\\';
  const std::u16string_view whole = text;
  open_.back()->second += WideToUtf8(whole.starts_with(temporary) ? FileNameOf(whole) : whole) + ' ';
}

void Transcript::NoteBlock(const void* data, std::size_t size) {
  const std::size_t hash = std::hash<std::string_view>()({static_cast<const char*>(data), size});
  open_.back()->second += std::to_string(size) + " bytes #" + std::to_string(hash) + ' ';
}
