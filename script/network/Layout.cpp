/*
 * Moves records between structs in memory, bytes on the wire and maps of values by walking the
 * field tables of their layouts. An offset finds a field in the struct, withType turns its wire
 * type into a C++ type, and overloads of read, fill, Writer and Converter handle the value. Bytes
 * have no names, so the order of a table is the order in which its fields are read and written.
 * Records within records recurse, and lists of them are reached as raw bytes through the layout's
 * list function.
 */
#include "network/Layout.h"

#include <stdexcept>

#include "base/Value.h"
#include "network/ByteArray.h"
#include "network/Message.h"

// The highest number that a signed short holds, so a count stays positive for a reader that takes
// it as signed.
static constexpr size_t longest = 32767;  // text or list

// Calls the action with the type that a value has in the structs.
template <class Action>
static void withType(Wire wire, Action action) {
    // Byte, Short and Int are all int in the structs, so the action still needs the wire type to
    // know how many bytes travel.
    switch (wire) {
        case Wire::Bool: return action(std::type_identity<bool>());
        case Wire::Long: return action(std::type_identity<int64_t>());
        case Wire::Float: return action(std::type_identity<float>());
        case Wire::Double: return action(std::type_identity<double>());
        case Wire::String: return action(std::type_identity<std::string>());
        default: return action(std::type_identity<int>());
    }
}

// Reading

static void read(ByteWindow& in, Wire, bool& value) { value = in.readBool(); }
static void read(ByteWindow& in, Wire, float& value) { value = in.readFloat(); }
static void read(ByteWindow& in, Wire, double& value) { value = in.readDouble(); }
static void read(ByteWindow& in, Wire, std::string& value) { value = in.readString(); }
static void read(ByteWindow& in, Wire, int64_t& value) { value = in.readLong(); }
static void read(ByteWindow& in, Wire wire, int& value) {
    value = wire == Wire::Byte ? in.readByte() : wire == Wire::Short ? in.readShort() : in.readInt();
}
// Only Long is read at full width; shorter numbers go through the int overload and are widened.
// The result is always set, even when the number is 0.
static void read(ByteWindow& in, Wire wire, RequestNumber& value) {
    int number = 0;
    if (wire != Wire::Long) read(in, wire, number);
    value = std::optional<int64_t>(wire == Wire::Long ? in.readLong() : number);
}

static void readRecords(ByteWindow& in, const Layout& layout, void* list) {
    const size_t count = in.readCount(layout.leastBytes);
    // The list gets its full size first, so this pointer stays good through the loop; resizing
    // within it could move the records.
    std::byte* record = layout.list(list, &count).data();
    for (size_t i = 0; i < count; ++i, record += layout.size) {
        if (in.isAtEnd()) {
            // Drops the records for which nothing came. With a count of 5 and bytes for 2, the end
            // is seen at i = 2 and two records stay. One that the bytes break off within is kept.
            layout.list(list, &i);
            return;
        }
        readRecord(in, layout, record);
    }
}

template <class T>
static void readValues(ByteWindow& in, Wire wire, std::vector<T>& list) {
    // Indexed by Wire, so it has to follow the order of that enum from Byte to String. Record has
    // no entry: such lists go to readRecords.
    constexpr size_t leastBytes[] = {1, 1, 2, 4, 8, 4, 8, 2};
    in.readList(list, leastBytes[static_cast<int>(wire)], [&](auto&& element) {
        // Read into a local first, because an element of std::vector<bool> is a proxy that can't
        // bind to bool&.
        T value;
        read(in, wire, value);
        element = std::move(value);
    });
}

void readRecord(ByteWindow& in, const Layout& layout, void* record) {
    // A layout's own reader replaces the loop below, so it must take the same bytes from the
    // window, or whatever follows the record is read from the wrong place.
    if (layout.read) return layout.read(in, record);
    for (const Field& field : layout.fields) {
        void* at = static_cast<std::byte*>(record) + field.offset;
        const bool list = field.holder == Holder::List;
        // Asked before the wire type is used, since withType would take Wire::Record for an int.
        if (field.record) {
            list ? readRecords(in, *field.record, at) : readRecord(in, *field.record, at);
        } else if (field.holder == Holder::Required) {
            // The struct holds a RequestNumber here whatever the wire type, so withType would give
            // the wrong type for the cast.
            read(in, field.wire, *static_cast<RequestNumber*>(at));
        } else {
            withType(field.wire, [&]<class T>(std::type_identity<T>) {
                list ? readValues(in, field.wire, *static_cast<std::vector<T>*>(at)) : read(in, field.wire, *static_cast<T*>(at));
            });
        }
    }
}

// Writing and converting

// Calls the action with each field and what it holds: a value, a std::vector of values, or the records beneath.
template <class Action>
static void forEach(const Layout& layout, const void* record, Action action) {
    for (const Field& field : layout.fields) {
        // The const is cast away only because the list function takes a plain pointer; it gets no
        // new size below, so the record isn't changed.
        auto* at = static_cast<std::byte*>(const_cast<void*>(record)) + field.offset;
        if (field.record) {
            const bool list = field.holder == Holder::List;
            // A single record is passed as a span of its own size, so it looks like a list of one.
            // The action has to ask field.holder to tell them apart.
            action(field, std::span<const std::byte>(list ? field.record->list(at, nullptr) : std::span(at, field.record->size)));
        } else if (field.holder == Holder::Required) {
            action(field, *reinterpret_cast<const RequestNumber*>(at));
        } else {
            withType(field.wire, [&]<class T>(std::type_identity<T>) {
                field.holder == Holder::List ? action(field, *reinterpret_cast<const std::vector<T>*>(at))
                                             : action(field, *reinterpret_cast<const T*>(at));
            });
        }
    }
}

template <class Action>
static void forEachRecord(const Field& field, std::span<const std::byte> records, Action action) {
    // Ends only if the span is a whole number of records long, as forEach makes it.
    for (; !records.empty(); records = records.subspan(field.record->size)) action(*field.record, records.data());
}

// Appends to `out` field by field. A value that can't travel throws when its turn comes, with the
// fields before it already written, so after a throw the bytes are of no use.
struct Writer {
    ByteArray& out;

    void operator()(const Field&, bool value) const { out.writeBool(value); }
    void operator()(const Field&, float value) const { out.writeFloat(value); }
    void operator()(const Field&, double value) const { out.writeDouble(value); }
    void operator()(const Field& field, int value) const { (*this)(field, int64_t{value}); }
    void operator()(const Field& field, int64_t value) const {
        // Short and Int let through both the signed and the unsigned range of their width: for
        // Short, -1 and 65535 pass and have the same low 16 bits, while 65536 throws. Byte takes 0
        // to 255 only.
        const auto check = [&](int64_t least, int64_t most) {
            if (value < least || value > most) fail(field, "is out of range");
            return value;
        };
        switch (field.wire) {
            case Wire::Byte: return out.writeByte(static_cast<int>(check(0, 0xff)));
            case Wire::Short: return out.writeShort(static_cast<int>(check(-0x8000, 0xffff)));
            case Wire::Int: return out.writeInt(check(-0x80000000LL, 0xffffffff));
            default: out.writeLong(value);
        }
    }
    void operator()(const Field& field, const RequestNumber& value) const {
        // The only place where an unset number is noticed; it stops the whole record.
        if (!value) fail(field, "is missing");
        (*this)(field, *value);
    }
    void operator()(const Field& field, const std::string& text) const {
        // Counts bytes, not characters, so text beyond ASCII reaches the limit sooner.
        if (text.size() > longest) fail(field, "is too long");
        out.writeString(text);
    }
    template <class T>
    void operator()(const Field& field, const std::vector<T>& list) const {
        writeCount(field, list.size());
        for (const T& value : list) (*this)(field, value);
    }
    void operator()(const Field& field, std::span<const std::byte> records) const {
        // Three records of 40 bytes come as 120 bytes and get the count 3. A single record travels
        // without a count, as readRecord expects.
        if (field.holder == Holder::List) writeCount(field, records.size() / field.record->size);
        forEachRecord(field, records, [this](const Layout& layout, const void* record) { forEach(layout, record, *this); });
    }

    void writeCount(const Field& field, size_t count) const {
        if (count > longest) fail(field, "is too long");
        out.writeShort(static_cast<int>(count));
    }
    [[noreturn]] static void fail(const Field& field, const char* why) { throw std::invalid_argument(std::string(field.name) + " " + why); }
};

void writeRecord(ByteArray& out, const Layout& layout, const void* record) { forEach(layout, record, Writer{out}); }

// Puts each field into the map under its name; records beneath become maps of their own through
// toValue.
struct Converter {
    Value& map;

    template <class T>
    void operator()(const Field& field, const T& value) const {
        map.set(field.name, value);
    }
    // An unset number still gets its entry, with an empty Value.
    void operator()(const Field& field, const RequestNumber& value) const { map.set(field.name, value ? Value(*value) : Value()); }
    template <class T>
    void operator()(const Field& field, const std::vector<T>& list) const {
        map.set(field.name, Value::List(list.begin(), list.end()));
    }
    void operator()(const Field& field, std::span<const std::byte> records) const {
        Value::List list;
        forEachRecord(field, records, [&](const Layout& layout, const void* record) { list.push_back(toValue(layout, record)); });
        // front() relies on forEach passing exactly one record when the field is no list.
        map.set(field.name, field.holder == Holder::List ? Value(std::move(list)) : std::move(list.front()));
    }
};

Value toValue(const Layout& layout, const void* record) {
    Value map = Value::Map{};
    forEach(layout, record, Converter{map});
    return map;
}

// Works from the bytes alone, without a struct. Required fields come back as plain numbers of
// their wire type, since Writer lets none pass unset.
Value toValue(const Layout& layout, ByteWindow bytes) {
    Value map = Value::Map{};
    for (const Field& field : layout.fields) {
        withType(field.wire, [&]<class T>(std::type_identity<T>) {
            if (field.holder == Holder::List) {
                std::vector<T> values;
                readValues(bytes, field.wire, values);
                Converter{map}(field, values);
            } else {
                T value{};
                read(bytes, field.wire, value);
                Converter{map}(field, value);
            }
        });
    }
    return map;
}

// From maps

static void fill(bool& held, const Value& value) { held = value.toBool(); }
static void fill(std::string& held, const Value& value) { held = value.toText(); }
template <class Number>
static void fill(Number& held, const Value& value) {
    held = std::is_floating_point_v<Number> ? static_cast<Number>(value.toDouble()) : static_cast<Number>(value.toInt());
}

// Only the values of the entries count, not their keys. The list takes the number of entries, and
// records that were in it before keep the fields that their entry doesn't name.
static void fillRecords(const Field& field, void* at, const Value& value) {
    if (field.holder != Holder::List) return fillRecord(*field.record, at, value);
    const auto entries = value.sequencePairs();
    const size_t count = entries.size();
    std::byte* record = field.record->list(at, &count).data();
    for (const auto& entry : entries) {
        fillRecord(*field.record, record, entry.value);
        record += field.record->size;
    }
}

static void fillField(const Field& field, void* at, const Value& value) {
    if (field.record) return fillRecords(field, at, value);
    if (field.holder == Holder::Required) {
        *static_cast<RequestNumber*>(at) = std::optional<int64_t>(value.toInt());
        return;
    }
    withType(field.wire, [&]<class T>(std::type_identity<T>) {
        if (field.holder != Holder::List) return fill(*static_cast<T*>(at), value);
        auto& list = *static_cast<std::vector<T>*>(at);
        // Values are added behind those that the list holds already, unlike lists of records,
        // which are resized.
        for (const auto& entry : value.sequencePairs()) {
            T element{};
            fill(element, entry.value);
            list.push_back(std::move(element));
        }
    });
}

void fillRecord(const Layout& layout, void* record, const Value& map) {
    for (const auto& [name, value] : map.pairs()) {
        const auto field = std::ranges::find(layout.fields, name.toText(), &Field::name);
        // Thrown when the name's turn comes, so fields named earlier in the map are filled by
        // then.
        if (field == layout.fields.end()) throw std::invalid_argument("there is no field " + name.toText());
        fillField(*field, static_cast<std::byte*>(record) + field->offset, value);
    }
}
