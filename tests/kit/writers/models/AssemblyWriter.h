#pragma once

#include "config/assembly/Attachments.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"

constexpr std::int32_t kAssemblyVersion = 12000;

// An instance in the XML text. Its id is its place in the list, from 1 on.
struct TestComponent {
  std::u16string name;  // "wheel-1"
  std::u16string path;  // of its document, whose extension tells its kind
  double x = 0;         // how far it is moved
  bool isVirtual = false;
  bool isHidden = false;
};

// What a configuration says of a component.
struct TestRecord {
  std::u16string path;
  std::uint8_t overrides = 17;
  bool isHidden = false;
  bool isSuppressed = false;
  bool isFlexible = false;
  bool isSkipped = false;
  std::optional<std::uint32_t> colour{};
  std::optional<double> x{};
  std::vector<TestRecord> children{};
  int unknownBytes = 0;  // behind it
};

// What stands before the records of a configuration.
struct TestSettings {
  bool hasScheme = false;  // of dimensions and tolerances
  bool hasDecal = false;
  bool hasScene = false;  // up to version 9000
};

// A body that the assembly has made of one of a component; without a stream, one that it has removed.
struct TestChange {
  std::u16string path;
  std::u16string stream;
  BodyPosition position{};
  std::uint32_t placeInPartition = 0;
  std::int32_t state = -1;
};

// The active configuration has the id 0. If there are records for a second one, that is its parent.
struct TestAssembly {
  std::vector<TestComponent> components;
  std::vector<TestRecord> records{};
  std::vector<TestRecord> recordsOfParent{};
  std::vector<TestChange> changes{};
  bool hasAttachments = true;
  bool hasPartitions = false;
  std::string more{};  // further children of its model in the XML text
  std::u16string configuration = u"Default";
  int unknownBytes = 0;                     // behind the first configuration
  std::int32_t version = kAssemblyVersion;  // of the configurations' stream
  TestSettings settings{};
  bool hasXml = true;

  std::string Xml() const;
  Buffer Configurations() const;
  Buffer Attachments() const;
  DocumentWriter Write() const;
};

// An entry of the list that stands in a configuration's own stream.
void WriteComponentReference(ArchiveWriter& out, std::u16string_view name, std::uint32_t id,
                             std::uint32_t document, std::uint32_t stamp = 100);

// A part whose partition holds these bytes. Assemblies expect it to have the stamp 100.
DocumentWriter WritePart(const Buffer& partition, std::uint32_t stamp = 100);
