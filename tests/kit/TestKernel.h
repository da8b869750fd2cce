#pragma once

#include <functional>
#include <string>
#include <vector>

#include "host/kernel/StandInKernel.h"
#include "platform/File.h"

// How long the text is that stands before the data in a file for the kernel.
constexpr std::size_t kTextHeaderSize = 492;

// What a document writes on an entity: the definition's name, the values of its integer fields, a text.
struct KernelAttribute {
  std::string definition;
  std::vector<std::vector<std::int32_t>> fields;
  std::string text;
};

// A body, told by its faces. Vertices and edges are counted from 1; a loop that walks along edge 3 names it
// 3, or -3 against its direction. All else that a kernel knows follows from that.
struct KernelBody {
  struct Edge {
    int start;
    int end;
    std::vector<KernelAttribute> attributes;
  };
  struct Loop {
    std::vector<int> edges;
    std::int32_t type = kPsUnclearLoop;
  };
  struct Face {
    std::vector<Loop> loops;
    int surface = 0;  // faces with the same number lie on one surface; 0: on one of its own
    std::vector<KernelAttribute> attributes;
    bool isMesh = false;
  };

  std::int32_t type = kPsSolid;
  int vertices = 0;
  std::vector<Edge> edges;
  std::vector<Face> faces;
  std::vector<KernelAttribute> attributes;
  std::vector<Buffer> transmitData;  // what the kernel gives for it, block by block
};

// A cube: its body carries the atom id `id`, its faces and edges an id list {1, id, n, 0} with n from 1 on.
KernelBody Cube(std::int32_t id);
// A body of loose faces, which these features have made. 0 stands for no atom, and for a face without an id.
KernelBody BodyOfFaces(std::int32_t atomId, const std::vector<std::int32_t>& features);

// The stand-in kernel with written bodies in place of those that it is given to receive, for the cases that
// no real document has. From construction on it is the registered one.
class TestKernel : public StandInKernel {
 public:
  TestKernel();
  ~TestKernel();

  // All entries; drop some and register the rest anew to see what happens without them.
  static PsFunctionTable Table();

  // The bodies that the next receive answers with, then those of the one after it …. Behind the last, and
  // from the beginning where there are none, this finds them in the data; without it, the receive fails.
  std::vector<std::vector<KernelBody>> coming;
  std::function<std::vector<KernelBody>(const Buffer& data)> unpack;

  struct Received {
    std::string path;    // empty when it came in memory
    Buffer data;         // empty when there is no such file
    Buffer companion{};  // the file of meshes beside it
  };
  std::vector<Received> received;

  int opened = 0;  // notifications

  PsTag Add(const KernelBody& body);
};
