#include "schema/language/FeatureSchema.h"

#include <algorithm>
#include <charconv>
#include <span>
#include <utility>

#include "resources/Schema.h"
#include "schema/language/Words.h"

namespace {

using Text = std::string_view;

constexpr std::int32_t kVersions[] = {4700,  5000,  6000,  7000,  8000,  9000, 10000,
                                      11000, 12000, 13000, 14000, 15000, 16000};

constexpr std::pair<Text, Hook> kHooks[] = {
    {"edgeRadiusObject_c", Hook::Radius},
    {"faceRadiusObject_c", Hook::Radius},
    {"featRadiusObject_c", Hook::Radius},
    {"loopRadiusObject_c", Hook::Radius},
    {"pointRadiusObject_c", Hook::Radius},
    {"edgeParamsObject_c", Hook::Radius},
    {"faceParamsObject_c", Hook::Radius},
    {"pointParamsObject_c", Hook::Radius},
    {"moExtruRefSurface_c", Hook::ExtrudedSurface},
    {"moEdgeFlange_c", Hook::EdgeFlange},
    {"moHem_c", Hook::EdgeFlange},
    {"moCThreadData_c", Hook::Thread},
    {"moContourChooser_c", Hook::ContourChooser},
    {"moProfileFeature_c", Hook::Profile},
    {"moGeneralCurveRef_w", Hook::CurveReference},
};

Text Trim(Text text) {
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  return text.substr(0, text.find_last_not_of(" \r") + 1);
}

// Takes what stands before the separator off the text.
Text Take(Text& text, char separator) {
  const Text first = text.substr(0, text.find(separator));
  text.remove_prefix(std::min(first.size() + 1, text.size()));
  return first;
}

std::int32_t NumberOf(Text text) {
  std::int32_t number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

// Takes "[>9000]" or "[<=9000]" off a line: whether it is there in this version.
bool TakeGates(Text& line, std::int32_t version) {
  bool holds = true;
  for (line = Trim(line); line.starts_with('['); line = Trim(line)) {
    const Text gate = Take(line, ']');
    holds &=
        gate.starts_with("[>") ? version > NumberOf(gate.substr(2)) : version <= NumberOf(gate.substr(3));
  }
  return holds;
}

Amount InRegister(Text word) { return {Amount::Register, IndexOf(*FindWord(word))}; }

Amount AmountOf(Text argument) {
  if (argument.empty()) return {};
  if (argument[0] == 's' || argument[0] == 'i') return InRegister(argument.substr(0, 1));
  return {Amount::Number, NumberOf(argument)};
}

// "3", "i", "cnt, s" or "var, i2".
Amount CountOf(Text count) {
  const Text how = Trim(Take(count, ',')), what = Trim(count);
  if (what.empty()) return how.empty() ? Amount{Amount::Number} : AmountOf(how);
  if (how == "var" && what.starts_with('i') && FindWord(what)) return InRegister(what);
  if (how == "cnt" && (what == "s" || what == "i"))
    return {what == "s" ? Amount::Stored16 : Amount::Stored32};
  return {Amount::Number};
}

// The first line is the statement.
Statement Resolve(std::span<const Text> lines) {
  Text rest = lines[0];
  const Text name = Take(rest, ',');
  Statement statement{.word = FindWord(name), .amount = AmountOf(Trim(rest)), .objects = name};
  const auto linesUpTo = [&](Text end) {
    const auto last =
        std::find_if(lines.begin() + 1, lines.end(), [&](Text it) { return it.find(end) != Text::npos; });
    return static_cast<std::int32_t>(last - lines.begin());
  };
  if (name == "obj") {
    statement.objects = Trim(Take(rest, ','));
    statement.amount = CountOf(rest);
  } else if (name.ends_with("_st")) {
    statement.word = FindWord("_st");
  } else if (name == "c" || name == "start") {
    statement.extent = linesUpTo(name == "c" ? "c, end" : "end");
  } else if (name == "iUc" && lines.size() > 1) {
    statement.extent = NumberOf(lines[1].substr(lines[1].find('*') + 1));
  }
  return statement;
}

Definition Define(Text name, std::span<const Text> lines) {
  Definition definition{name, {}};
  for (; !lines.empty(); lines = lines.subspan(1)) definition.statements.push_back(Resolve(lines));
  if (name.ends_with("Elmt_c")) definition.hook = Hook::Element;
  for (const auto& [className, hook] : kHooks) {
    if (name == className) definition.hook = hook;
  }
  return definition;
}

}  // namespace

FeatureSchema::FeatureSchema(Text text, std::int32_t version) {
  struct Entry {
    Text name;
    bool holds;
    std::vector<Text> lines = {};
  };
  std::vector<Entry> entries;
  while (!text.empty()) {
    Text line = Take(text, '\n');
    const bool isName = !line.starts_with(' ');
    line = Take(line, '#');
    const bool holds = TakeGates(line, version);
    if (line.empty()) continue;
    if (isName) {
      entries.push_back({line, holds});
    } else if (holds && !entries.empty()) {
      entries.back().lines.push_back(line);
    }
  }
  for (const Entry& entry : entries) {
    if (!entry.holds) continue;
    if (IsFamily(entry.name)) {
      families_.emplace(entry.name, entry.lines);
    } else {
      definitions_.emplace(entry.name, Define(entry.name, entry.lines));
    }
  }
}

const FeatureSchema& FeatureSchema::Of(std::int32_t version) {
  static const std::vector<FeatureSchema> schemas = [] {
    std::vector<FeatureSchema> all;
    for (const std::int32_t key : kVersions) all.emplace_back(kSchemaText, key);
    all.emplace_back("", 0);
    return all;
  }();
  return schemas[std::ranges::find(kVersions, version) - kVersions];
}

const Definition* FeatureSchema::Find(Text name) const {
  const auto found = definitions_.find(name);
  return found == definitions_.end() ? nullptr : &found->second;
}

bool FeatureSchema::IsMember(Text className, Text family) const {
  const auto found = families_.find(family);
  const auto matches = [&](Text member) {
    if (member.find('*') == Text::npos) return member == className;
    const Text begin = Take(member, '*');
    return className.starts_with(begin) && className.substr(begin.size()).ends_with(member);
  };
  return found != families_.end() && std::ranges::any_of(found->second, matches);
}
