#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "archive/DataParser.h"
#include "document/DocumentInfo.h"

// What a stream holds, told from its name (and, for some, its storage). Readers ask by kind.
enum class StreamKind : std::uint8_t {
  Header = 0,
  ConfigPreview = 1,
  CMgr = 2,
  CMgrHdr = 3,
  Config = 4,
  Schema = 5,
  Body = 6,
  CaBody = 7,
  Partition = 8,
  ResolvedFeatures = 9,
  MatesList = 10,
  Definition = 12,
  DisplayLists = 13,
  DisplayListUpdateStamp = 15,
  MaterialTree = 16,
  History = 17,
  LocalBodies = 18,
  BodyGroupOther = 19,
  Information = 20,
  ComponentTree = 21,
  SummaryInformation = 22,
  DocumentSummaryInformation = 23,
  LightweightData = 24,
  Attachment = 25,
  SwNgReStream = 28,
  Keywords = 29,
  Biography = 30,
  VisualStates = 31,
  CaBodyPartition = 32,
  MeshData = 33,
  VisibilityLists = 34,
  ModelHeader = 35,
  DisplayListsMultipleConfigs = 36,
  CusProps = 37,
  OleItems = 38,
  CustomProperties = 39,
  FaceTessellationDirectory = 40,
  FaceTessellation = 41,
  Other = 42,
};

StreamKind ClassifyStreamName(std::u16string_view name);

// One stream of a document, whatever container it lies in. It is kept as stored, or stays in the
// file, and is inflated when first asked for.
class Stream {
 public:
  const std::u16string& Name() const;    // without its storages
  const std::u16string& Folder() const;  // the storages it lies in, such as "Contents"; '/' between them
  StreamKind Kind() const;
  // Empty when the stream cannot be read. Valid as long as the document.
  Bytes Data() const;
  CDataParser Parser() const { return CDataParser(Data()); }
};
