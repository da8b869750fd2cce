#pragma once

#include <string>
#include <vector>

#include "api/PsFunctionTable.h"
#include "host/kernel/Nodes.h"

// Stands in for the geometric kernel of a host. It receives transmit data and knows how their faces, edges
// and vertices hang together and what is written on them; it computes no geometry. Data that it cannot read
// are a solid without faces.
//
// There is one at a time, which any thread may call. Tags are valid as long as it lives.
class StandInKernel {
 public:
  StandInKernel() = default;
  StandInKernel(const StandInKernel&) = delete;
  ~StandInKernel();

  static PsFunctionTable Table();

  // Makes a part of the nodes, whose bodies are transmitted as these blocks; 0 when the tags are used up.
  static PsTag Add(Nodes nodes, std::vector<std::string> transmitData);
  // The arrays that were handed out and not given back.
  static std::size_t Outstanding();
};
