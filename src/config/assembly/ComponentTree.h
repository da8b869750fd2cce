#pragma once

#include <map>

#include "config/assembly/Attachments.h"
#include "config/assembly/ComponentState.h"
#include "config/assembly/ReferenceList.h"

// What one configuration of an assembly consists of. What its sub-assemblies consist of, their documents
// tell.

constexpr std::uint32_t kNoStamp = 0xFFFFFFFF;

struct ComponentFileRecord {
  bool isAssembly = false;
  std::u16string storedPath{};
  std::u16string importedPath{};  // of the other system's file that it was made from
};

// A document in one of its configurations.
struct ComponentModelRecord {
  std::u16string configurationName;
  std::int32_t fileRef = -1;
  // The document's when the assembly last saw it: by the list of references, where that has one, and by the
  // XML text, which may have a newer one.
  std::uint32_t lastModifiedStamp = kNoStamp;
  std::uint32_t stampInXml = kNoStamp;
};

struct ComponentInstanceRecord : ComponentState {
  std::u16string fullName;  // "wheel-1"
  std::u16string name;      // "wheel"
  std::int32_t componentId = -1;
  std::int32_t modelRef = -1;
  std::int32_t configurationId = -1;
  Transform transform{};
  bool zone = false;
  bool isVirtual = false;
  // Only the list of references has these.
  bool referenceFlag = false;
  bool isListedAsSuppressed = false;
};

struct ComponentPropertyRecord {
  std::u16string componentPath;
  Look appearance;
};

struct ComponentInstanceTree {
  std::map<std::int32_t, ComponentFileRecord> files;
  std::map<std::int32_t, ComponentModelRecord> models;
  std::vector<ComponentInstanceRecord> instances;
  std::vector<ComponentPropertyRecord> properties;
  std::vector<AttachmentRecord> attachments;
  bool isFromXml = false;
};

// The tree as its XML text describes it. Nothing when the text is damaged or does not know the configuration.
std::optional<ComponentInstanceTree> ReadComponentXml(Bytes text, std::int32_t configId);

// The tree as the references of a configuration and its header give it. It knows no looks, and nothing
// hidden.
ComponentInstanceTree MakeComponentTree(const std::vector<ComponentReference>& references,
                                        const DocumentHeader& header);
