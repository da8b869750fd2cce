#pragma once

#include "api/Display.h"
#include "host/Sections.h"

// The strips of a tessellation as single triangles.
struct Triangles {
  std::vector<float> vertices;         // x, y, z, x, …
  std::vector<std::uint32_t> corners;  // three indices of vertices for each
};
Triangles ReadTriangles(ITessellation& tessellation);

// What the keys "triangles" and "tessellations" hold of these faces.
std::size_t CountTriangles(const std::vector<ITessellation*>& faces);
Json DescribeTessellations(const std::vector<ITessellation*>& faces);

// Of a part.
Json ReadFaceCount(const Document& document);
Json ReadTriangleCount(const Document& document);
Json ReadTessellations(const Document& document);
std::vector<std::string> TellCount(const Json& count);
std::vector<std::string> TellTessellations(const Json& tessellations);
