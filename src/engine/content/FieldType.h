#pragma once

#include "engine/base/Ref.h"

#include <boost/json/fwd.hpp>

#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <utility>
#include <vector>

class Component;
class Object;

// How a value of type T is written in content: `Read` and, for what holds references to objects, `Remap`.
template <class T>
struct FieldFormat;

// What stands for what in a copied subtree.
class CopiedReferences {
public:
    explicit CopiedReferences(std::vector<std::pair<const Referable*, Referable*>> copies)
        : _copies(copies.begin(), copies.end()) {}

    // The copy's part that stands for a part of the original; anything else stands for itself.
    const Referable* InCopy(const Referable* original) const {
        const auto found = _copies.find(original);
        return found == _copies.end() ? original : found->second;
    }

private:
    std::unordered_map<const Referable*, Referable*> _copies;
};

// Reads content values into fields: knows where in which file it is, and finds what references name.
class FieldReader {
public:
    virtual ~FieldReader() = default;

    // The object that a reference names, or none, which is reported.
    virtual Object* FindObject(std::string_view reference) = 0;
    // Says what is wrong with the value at hand.
    virtual void Report(std::string problem) = 0;
    // Content binds an operation of a component to an event.
    virtual void OnBound(Component& /*target*/, std::string_view /*operation*/) {}

    // A step into a member or an item, for as long as it is being read.
    class Step {
    public:
        Step(FieldReader& reader, std::string_view name) : Step(reader, name, 0) {}
        Step(FieldReader& reader, std::size_t index) : Step(reader, {}, index) {}
        ~Step() { _reader._innermost = _outer; }
        Step(const Step&) = delete;
        Step& operator=(const Step&) = delete;

    private:
        friend class FieldReader;
        Step(FieldReader& reader, std::string_view name, std::size_t index)
            : _reader(reader), _outer(reader._innermost), _name(name), _index(index) {
            reader._innermost = this;
        }

        FieldReader& _reader;
        const Step* _outer;
        std::string_view _name;  // empty for an item of a list
        std::size_t _index;
    };
    // The place of the value at hand: "rows[12].reward_tid".
    std::string Place() const;

private:
    const Step* _innermost = nullptr;
};

// How values of one C++ type are read from content and copied with their object.
class FieldType {
public:
    virtual ~FieldType() = default;

    virtual void Read(const boost::json::value& value, void* field, FieldReader& reader) const = 0;
    virtual void Copy(const void* from, void* to, const CopiedReferences& references) const = 0;
    // For a single reference to a component or an object: the class that it points to, and how to set it.
    virtual const std::type_info* ReferredClass() const { return nullptr; }
    virtual bool IsEmptyReference(const void* /*field*/) const { return false; }
    virtual void SetReference(void* /*field*/, Referable* /*target*/) const {}
    // The same for a list of references, to which `SetReference` adds one.
    virtual const std::type_info* ListedClass() const { return nullptr; }
};
