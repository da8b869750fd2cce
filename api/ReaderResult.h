#pragma once

#include <cstdint>

// UTF-16. A host for Windows that defines SWREADER_CHAR16 has the same type as on Linux.
#if defined(_WIN32) && !defined(SWREADER_CHAR16)
using WideChar = wchar_t;
#else
using WideChar = char16_t;
#endif

// What every exported function and every interface operation returns. The numbers never change.
enum READER_RES : std::int32_t {
  READER_RES_OK = 0,
  READER_RES_FAILED = -1,                // also whatever failed unexpectedly
  READER_RES_DECOMPRESS_FAILED = -1001,  // never given: such data count as unreadable
  READER_RES_BAD_DOCUMENT = -1003,       // not a readable document
  READER_RES_FILE_NOT_FOUND = -1004,
  READER_RES_NOT_ASSEMBLY = -1006,  // needs a sub-assembly, the component is a part
  READER_RES_FILE_IN_USE = -1010,
  READER_RES_INVALID_PATH = -1011,
  READER_RES_ACCESS_DENIED = -1012,
  READER_RES_PARASOLID_FAILED = -1013,  // a kernel call failed, or its optional group is missing
  READER_RES_NOT_IN_VERSION = -1014,    // documents of this version don't hold it
  READER_RES_VERSION_TOO_NEW = -1015,
  READER_RES_NO_COMPONENT_DATA = -1016,    // an assembly does not tell its components
  READER_RES_CONFIG_OUT_OF_RANGE = -1017,  // also an assembly's simplified configuration
  READER_RES_READ_FAILED = -1018,          // a stream or record cannot be read
  READER_RES_VERSION_TOO_OLD = -1019,
  READER_RES_PARASOLID_NOT_REGISTERED = -1022,  // a document is handed out all the same
  READER_RES_NOT_WRITABLE = -1024,
  READER_RES_NOT_INITIALIZED = -1026,
  READER_RES_NOT_SUPPORTED = -1027,  // meant for another kind of document or object
  READER_RES_BAD_INDEX = -1028,
  READER_RES_WRONG_TYPE = -1032,     // meant for another type of hole
  READER_RES_NOT_AVAILABLE = -1033,  // the object does not have this value
  READER_RES_FOLDER_NOT_FOUND = -1034,
  READER_RES_DATA_UNAVAILABLE = -1035,       // not stored, or stale; what there is may be handed out
  READER_RES_NO_MODEL = -1036,               // a simplified configuration; it is handed out all the same
  READER_RES_PARTITION_UNSUPPORTED = -1037,  // partitions need an optional kernel group
  READER_RES_NOT_LOADED = -1038,             // the document does not store it
  READER_RES_ENTRY_FLAGGED = -1039,          // the entry is excluded from reading
  READER_RES_REF_NOT_RESOLVED = -1040,
  READER_RES_THIRD_PARTY_PATH = -1041,  // also bytes that are no reference to an entity
  READER_RES_REF_AMBIGUOUS = -1042,     // resolved, but not in the form that the host has named
  READER_RES_THIRD_PARTY_NOT_FOUND = -1043,
  READER_RES_REF_NO_GEOMETRY = -1044,  // a reference to a kind of thing that cannot be told
  READER_RES_NO_COLOUR = -1045,
  READER_RES_MISSING_REFERENCE = -1046,     // a document that this one refers to does not open
  READER_RES_BODIES_INCOMPLETE = -1047,     // bodies are there, but not all could be loaded
  READER_RES_NO_BODIES_INCOMPLETE = -1048,  // none could be loaded, as without a kernel
};
