#pragma once

#include <cstdint>
#include <string_view>

// What a stream holds, told from its name (and, for some, its storage). Readers ask by kind. Streams
// from Other on are left in the file until somebody asks for them.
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
  VirtualComponent = 43,   // a whole document inside this one
  ImportedComponent = 44,  // the same, made from another system's file
  EmbeddedObject = 45,     // of another application, such as the workbook of a design table
};

StreamKind ClassifyStream(std::u16string_view folder, std::u16string_view name);
