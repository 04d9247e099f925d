/*
 * Turns the words and numbers that servers use for items into shared constant objects, which are
 * compared by pointer. The constructors are private, so rows come only from the constants and, for
 * categories and types, from `fromDbvalue`. Shop groups and statuses are closed sets, where a
 * value without a row becomes `Unknown`.
 */
#pragma once

#include "core/data_structures/Kenum.h"

namespace server {

// The servers' words for properties of items. Unknown categories and types get new rows.

class Kitemcat : public TableRow<Kitemcat> {
 public:
  static const Kitemcat Clothing, Skin, Money, Furniture, Animation, Executable, ExecutableFurniture, EvolBox,
      MysteryBox, MysteryCondoBox, Badge, Stackable, Gift, Template, Charm;

  // Null for an empty text.
  static const Kitemcat* fromDbvalue(std::string_view dbvalue);
  std::string_view dbvalue() const { return valueBase(); }
  std::string toString() const override { return m_name; }

 private:
  // Only the name is owned. `dbvalue` must be a literal or a text that is kept for good.
  Kitemcat(std::string_view dbvalue, std::string name) : TableRow(dbvalue), m_name(std::move(name)) {}

  // A string of its own, because the name of an unknown category is put together at run time.
  const std::string m_name;
};

class Kitemtype : public TableRow<Kitemtype> {
 public:
  static const Kitemtype NotSpecified, Underwear, CharmFood, FoodBox, FoodBoxElite, Hair, Head, Eyes, Eyebrow, Mouth,
      Nose, Gift, Emoticon;

  static const Kitemtype* fromDbvalue(std::string_view dbvalue);
  std::string_view dbvalue() const { return valueBase(); }
  bool fFoodBox() const { return this == FoodBox || this == FoodBoxElite; }

 private:
  explicit Kitemtype(std::string_view dbvalue) : TableRow(dbvalue) {}
};

class Kshopgroup : public TableRow<Kshopgroup, int32_t> {
 public:
  static const Kshopgroup Unknown, Clothing;

  // The number itself is lost if it has no row: 7 gives `Unknown`, whose `dbvalue()` is -1.
  static const Kshopgroup* fromValue(int32_t dbvalue) { return find(dbvalue) ? find(dbvalue) : &Unknown; }
  int32_t dbvalue() const { return valueBase(); }

 private:
  explicit Kshopgroup(int32_t dbvalue) : TableRow(dbvalue) {}
};

class Kitemstatus : public Kenum<Kitemstatus, std::string_view> {
 public:
  static const Kitemstatus Unknown, Worn, Carried, Sold;

  // Never null. A word without a row gives `Unknown`, whose `dbvalue()` is "?" and not the word
  // received.
  static const Kitemstatus* fromDbvalue(std::string_view dbvalue) { return find(dbvalue) ? find(dbvalue) : &Unknown; }
  std::string_view dbvalue() const { return valueBase(); }
  std::string toString() const override { return std::string(m_name); }

 private:
  Kitemstatus(std::string_view dbvalue, std::string_view name) : Kenum(dbvalue), m_name(name) {}

  // A view is enough here, since statuses are made only from literals.
  const std::string_view m_name;
};

}  // namespace server
