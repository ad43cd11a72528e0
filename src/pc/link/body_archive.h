#pragma once

#include "pc/link/row.h"

namespace pc {

// Visits a message's body in the link's order and widths: the field lists, with the row's odd cases applied.
// The reader, the writer and the catalogue are such archives, so they can't disagree.
class BodyArchive : public packets::Archive {
public:
    // `content` is the row's record, or the packets::Packet that it copies.
    bool VisitBody(void* content, int64& gc_key);

protected:
    BodyArchive(const Row& row, Use use) : Archive(use), row_(row), fills_(use == Use::kFills) {}

    virtual bool VisitValue(const packets::Field& field) = 0;  // a number, flag or text
    virtual bool VisitList(const packets::Field& field) = 0;
    virtual bool VisitRecord(const packets::Field& field);

    bool VisitElement(const packets::Field& list, size_t index);

    static size_t BytesOf(Width number);

private:
    // A record with fields that travel last is walked twice.
    enum class Pass { kFirst, kFirstWithFieldsLeft, kSecond };

    bool Visit(const packets::Field& field) final;
    bool VisitByWidth(const packets::Field& field);
    bool VisitAs(const packets::Field& field, Width width);
    bool VisitFields(const packets::Type& type, void* record);

    const Row& row_;
    const bool fills_;
    Pass pass_ = Pass::kFirst;
};

}  // namespace pc
