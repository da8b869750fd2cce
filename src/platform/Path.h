#pragma once

#include <string>
#include <string_view>

// Paths are spelt with '\' inside the library; what a host passes in may use '/' as well.
std::u16string WithBackslashes(std::u16string_view path);
// The same file, whatever folder the host goes to later: with its drive, and without "." and "..". One that
// cannot be meant here stays as it is.
std::u16string FullPath(std::u16string_view path);
// Whether the current folder, or drive, has no say in it.
bool IsFullPath(std::u16string_view path);
// In UTF-8, spelt as the other programs of this system want it. Empty for a path that cannot be meant here.
std::string ToNativePath(std::u16string_view path);

// "C:\a\b.sldprt": folder "C:\a\" (empty without a separator), name "b.sldprt", extension ".sldprt".
// Both separators are known.
std::u16string_view FolderOf(std::u16string_view path);
std::u16string_view FileNameOf(std::u16string_view path);
std::u16string_view ExtensionOf(std::u16string_view path);
std::u16string_view StemOf(std::u16string_view path);  // "b"

// A name taken from a document as it may become a file name: without folder, drive letter, control
// characters and leading dots, and naming no device.
std::u16string SafeFileName(std::u16string_view name);

// Whether Windows takes the name for a device, in every folder and with any extension. It waits for some.
bool NamesDevice(std::u16string_view name);
