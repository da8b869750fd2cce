#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "api/ReaderResult.h"

// Codes and values, by the operations that have led to them: "/IModelDoc 19/IConfigMgr 1" -> "0 Default".
using Answers = std::map<std::string, std::string>;

// Writes down what a host is told.
class Transcript {
 public:
  void Enter(const char* interfaceName, int slot);
  void Leave() { open_.pop_back(); }

  // An answer of the operation that was entered last. Paths of temporary files lose what makes them unique.
  void Note(double number);
  void Note(const WideChar* text);
  void NoteBlock(const void* data, std::size_t size);

  Answers answers;

 private:
  std::vector<Answers::iterator> open_;
};

// How long a block is that the library has handed out. The heap knows it to the byte under the sanitizers and
// on Windows only.
std::optional<std::size_t> SizeOfBlock(void* block);
