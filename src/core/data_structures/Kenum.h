#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace core {

// The value by which a row is found: a whole number or a text.
struct RowValue {
  constexpr RowValue(int32_t number) : number(number) {}
  constexpr RowValue(std::string_view text) : text(text) {}
  constexpr operator int32_t() const { return number; }
  constexpr operator std::string_view() const { return text; }
  friend bool operator==(const RowValue&, const RowValue&) = default;

  std::string_view text;
  int32_t number = 0;
};

class RowList;

// The base of all rows of all tables, for code that shows values without knowing their type.
class Row {
 public:
  Row(const Row&) = delete;
  Row& operator=(const Row&) = delete;
  // The text for logs and the debugger: the row's value, unless the table overrides this.
  virtual std::string toString() const;

 protected:
  // A text value isn't copied: pass a literal.
  Row(RowList& rows, const RowValue& value);
  ~Row() = default;
  const RowValue& rowValue() const { return m_value; }

 private:
  friend class RowList;

  RowValue m_value;
  mutable const Row* m_following = nullptr;
  mutable const Row* m_below[2] = {};
};

// The rows of one table in the order of their declaration. They are linked into a list, and also into a binary trie
// over their hashed values. So a table allocates no memory, may be filled during static initialisation, and finds a row
// among thousands as quickly as among ten.
class RowList {
 public:
  constexpr RowList() = default;
  const Row* first() const { return m_first; }
  static const Row* following(const Row* row) { return row->m_following; }
  // The first row with this value, or null.
  const Row* find(const RowValue& value) const;
  // For `Kenum::lookup`: a value that no row has gives the first row.
  const Row* lookup(const RowValue& value) const;

 private:
  friend class Row;

  const Row* m_first = nullptr;
  const Row* m_last = nullptr;
};

// The base of tables whose rows are named objects with attributes, created once and compared by identity. The header
// declares the rows, and one source file defines them, in the same order:
//
//   class Kworld : public TableRow<Kworld> {
//    public:
//     static const Kworld Corvella, Elsewhere;
//     static const Kworld* forName(std::string_view name) { return find(name); }
//     const int32_t cplayer;
//
//    private:
//     Kworld(std::string_view name, int32_t cplayer) : TableRow(name), cplayer(cplayer) {}
//   };
//
//   const Kworld Kworld::Corvella{"corvella", 100}, Kworld::Elsewhere{"elsewhere", 5};
//
// Rows are passed as `const Kworld*`, which may be null. A row's name converts to a pointer to it: `kworld ==
// Kworld::Corvella`. Before main(), a table may point to rows of another, but neither read them nor look them up.
template <class K, class Value = std::string_view>
class TableRow : public Row {
 public:
  operator const K*() const { return static_cast<const K*>(this); }

  struct Iterator {
    const K& operator*() const { return static_cast<const K&>(*row); }
    void operator++() { row = RowList::following(row); }
    friend bool operator==(const Iterator&, const Iterator&) = default;
    const Row* row;
  };
  struct Rows {
    Iterator begin() const { return {s_rows.first()}; }
    Iterator end() const { return {nullptr}; }
  };
  // for (const Kworld& kworld : Kworld::rows())
  static Rows rows() { return {}; }

 protected:
  explicit TableRow(Value value) : Row(s_rows, value) {}
  ~TableRow() = default;

  Value valueBase() const { return rowValue(); }
  // The first row with this value, or null.
  static const K* find(Value value) { return static_cast<const K*>(s_rows.find(value)); }

  inline static constinit RowList s_rows;
};

// The base of tables whose values come from the servers or from storage. The first row stands for every unknown value;
// while the future flag is on, such values throw:
//
//   static const Kgender* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
template <class K, class Value = int32_t>
class Kenum : public TableRow<K, Value> {
 protected:
  explicit Kenum(Value value) : TableRow<K, Value>(value) {}
  ~Kenum() = default;

  static const K* lookup(Value value) { return static_cast<const K*>(TableRow<K, Value>::s_rows.lookup(value)); }
};

}  // namespace core
