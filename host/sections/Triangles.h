#pragma once

#include "api/Display.h"
#include "host/Sections.h"

// What the keys "triangles" and "tessellations" hold of these faces.
std::size_t CountTriangles(const std::vector<ITessellation*>& faces);
Json DescribeTessellations(const std::vector<ITessellation*>& faces);

// What was last drawn of a part.
Json ReadFaceCount(const Document& document);
Json ReadTriangleCount(const Document& document);
Json ReadTessellations(const Document& document);
Lines TellTessellations(const Json& tessellations);
