/*
 * Gives the layouts of coordinate systems, reference axes, planes and points, and of the data that
 * defines them, and passes them to a RecordFamily when the program starts. Most rows are read from
 * their layout text alone. The default plane has an empty layout and a reader function instead.
 */
#include "Features/scene/ReferenceFeatures.h"
#include "archive/LayoutText.h"

namespace {

// ReadBy is given a function that takes just the archive, so the flag for ReadPlaneData has to be
// bound here.
void ReadStandardPlane(su_CArchive& in) { ReadPlaneData(in, true); }

// Order matters as much as size. In moFaceRefPlnData_c, version 3800 has its 32 extra bytes behind
// the skip48 and later versions have them before it: 80 bytes either way, but not the same fields.
constexpr RecordClass kReferenceGeometryRows[] = {
    // As a tolerance scheme has it, where its display holds its end. Among the features it is longer.
    {"moCoordSys_c", "feature skip152 [>12000 skip4] u16*2 obj*2"},
    {"moDisplayCoordSys_c", "u16 u32 obj skip35 [>14000 skip32] skip39"},
    {"moCSysAxisData_c", "skip26"},
    {"moRefAxis_c", "referencegeometry obj"},
    {"moRefCylinder_c", "referencegeometry f64*7"},  // a point, the axis, the radius
    {"moRefPlane_c", "referencegeometry obj"},
    {"moRefPoint_c", "referencegeometry obj"},
    {"moLineAxisData_c", "skip112 obj"},
    {"moPlaneInterAxisData_c", "skip112 obj*2"},
    {"moTwoPtsAxisData_c", "skip112 obj*2"},
    {"moPlanePtAxisData_c", "skip112 obj*2"},
    {"moAbsoluteRefPlnData_c", "planedata"},
    {"moRefPlnData_c", "planedata"},
    {"moFixedRefPlnData_c", "planedata"},
    {"moLinePtRefPlnData_c", "planedata obj*2 [>14000 skip8]"},
    {"moRefThreePtsData_c", "planedata obj*3"},
    {"moPerLinePtRefPlnData_c", "planedata obj*2 u16 [>2200 u32]"},
    {"moDefaultRefPlnData_c", "", Create<ReadBy<ReadStandardPlane>>},
    {"moFaceRefPlnData_c", R"(
        planedata obj u16 obj u32*2 ?u16(transform)
        ?u16(transform) skip16 stamp
        [>2800 u32] [>3400 u32] [>3800 skip32]
        skip48 [=3800 skip32]
        [>3400 transform] [>3800 skip24]
        obj u32 [>2800 skip8] [>4100 u32])"},
    {"moFacePtRefPlnData_c", "planedata obj*2 skip32 [>2800 u32] skip48"},
    {"moRefAtAngleData_c", "planedata obj<moCompRefPlane_c> skip32 stamp [>2800 u32] skip48 obj*2 u32"},
    {"moAlongCurveRefPointData_c", "obj skip20 a:u32 obj u32 !a(u32)"},
    {"moCenterEdgeRefPointData_c", "obj u32"},
    {"moFaceVertexProjectionPointData_c", "u16 obj*2 u32"},
    {"moBBoxCenterData_c", "skip36 [>3800 f64] {u16: u32}"},

    // No document has shown these yet: look here first for a wrong width.
    {"moTwoEdgeRefPointData_c", "obj*2 skip12"},
};
// The unnamed namespace hides this object, so constructing it is the one way the table gets out of
// here.
const RecordFamily kReferenceGeometryFamily(kReferenceGeometryRows);

}  // namespace
