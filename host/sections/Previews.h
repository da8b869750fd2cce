#pragma once

#include <filesystem>

#include "host/Sections.h"

// The size of the document's image in each form, in bytes.
Json ReadPreview(const Document& document);
Lines TellPreview(const Json& preview);

// Writes the images of the document and of its other configurations into files.
void SavePreviews(const Document& document, const std::filesystem::path& folder);
