#pragma once

#include "objects/documents/ModelDoc.h"

inline constexpr Holds kAssemblyAppearance{.since = {0, 4100}};
inline constexpr Holds kMates{.since = {0, 4700}};

class CAssemblyDoc final : public CModelDoc<IAssemblyDoc> {
 public:
  using CModelDoc::CModelDoc;

  READER_RES GetAppearance(IAppearance**) override { return Unread(kAssemblyAppearance); }
  READER_RES GetMissingDocumentList(std::int32_t*, WideChar***) override { return Unread(); }
  READER_RES GetComponentCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetComponent(std::int32_t, IComponent**) override { return Unread(); }
  READER_RES GetAssemblyBodyCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetAssemblyBodyComponents(std::int32_t, std::int32_t*, std::uint32_t**, std::uint32_t*,
                                       std::uint32_t*, std::uint32_t*, std::uint8_t) override {
    return Unread();
  }
  READER_RES GetAssemblyBodyInfo(std::int32_t, WideChar**, std::uint32_t*, std::uint32_t*, std::uint32_t*,
                                 std::uint8_t) override {
    return Unread();
  }
  READER_RES GetAssemblyBodyTag(std::int32_t, std::uint32_t*) override { return Unread(); }
  READER_RES GetAssemblyBodyData(std::int32_t, std::int32_t*, std::uint8_t**) override { return Unread(); }
  READER_RES GetAssemblyBodyFaces(std::int32_t, std::uint32_t*, IFace***) override { return Unread(); }
  READER_RES GetAssemblyBody(std::int32_t, IBody**) override { return Unread(); }
  READER_RES GetBodyCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetBody(std::int32_t, IBody**) override { return Unread(); }
  READER_RES GetComponentAppearanceCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetComponentAppearanceTarget(std::int32_t, std::int32_t*, std::uint32_t**, IAppearance**,
                                          std::uint8_t*) override {
    return Unread();
  }
  READER_RES GetComponentAppearance(std::int32_t, WideChar**, IAppearance**, std::uint8_t*) override {
    return Unread();
  }
  READER_RES GetComponentGroupCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetComponentGroupTargets(std::int32_t, std::int32_t*, std::uint32_t**, std::uint8_t*,
                                      std::int32_t*, std::uint32_t**, double***) override {
    return Unread();
  }
  READER_RES GetComponentGroup(std::int32_t, WideChar**, std::uint8_t*, std::int32_t*, WideChar***,
                               double***) override {
    return Unread();
  }
  READER_RES GetMateCount(std::uint32_t*) override { return Unread(kMates); }
  READER_RES GetMate(std::int32_t, IMate**) override { return Unread(); }
};
