/*
 * Settles how QNVariant, a bag of values under names, answers when it is read: by which key, as
 * which type, and with what when there is no fitting value. A failed read gives a fixed answer
 * such as kNoInt, nullptr or an empty text and never stops the caller. Declaring the keys makes
 * the bag stricter, so that slips are logged as errors too.
 */
#include "studio/variant.h"

#include <gtest/gtest.h>
#include "tests/harness/log/errors.h"

namespace studio {
namespace {

TEST(QNVariantTest, KeysIgnoreCaseAndNumbersReadBackAsOneAnother) {
    harness::ExpectError("is no such number");
    QNVariant bag;
    // Gold and GOLD are one key, where the later value wins, and the number 7 is the same key as
    // "7". That leaves three entries.
    bag.AppendInt("Gold", 5).AppendInt("GOLD", 6).AppendInt(7, 3).AppendDouble("half", 0.1);
    EXPECT_EQ(bag.Count(), 3u);
    EXPECT_EQ(bag.GetLong("gold"), 6);
    EXPECT_EQ(bag.GetInt("7"), 3);
    EXPECT_EQ(bag.GetDouble("half"), 0.1);
    bag.AppendLong("much", 5'000'000'000);
    EXPECT_EQ(bag.GetLong("much"), 5'000'000'000);
    // An int ends at 2,147,483,647, so five billion reads as absent and is not cut down to a wrong
    // number.
    EXPECT_EQ(bag.GetInt("much"), QNVariant::kNoInt) << "too large for what was asked";
}

TEST(QNVariantTest, WhatIsMissingOrOfAnotherKindReadsAsAbsent) {
    harness::ExpectError("is no text");
    QNVariant bag;
    EXPECT_EQ(bag.GetInt("x"), QNVariant::kNoInt);
    EXPECT_EQ(bag.GetDouble("x"), QNVariant::kNoDouble);
    bag.AppendObject("x", true);
    EXPECT_TRUE(bag.GetFlag("x"));
    // In a bag without declared keys the wrong type is passed over quietly here; only reading it
    // as text is expected to log an error.
    EXPECT_EQ(bag.GetObject<int>("x"), nullptr);
    EXPECT_EQ(bag.GetString("x"), "");
}

TEST(QNVariantTest, ASlipInReadingADeclaredBagIsAnError) {
    const QNVariant::Keys keys{"gold", "seat"};
    QNVariant bag;
    bag.LogName = "BuyIn";
    bag.Declare(keys);
    bag.AppendObject("Gold", true);
    EXPECT_EQ(bag.GetInt("Seat"), QNVariant::kNoInt) << "optional";
    EXPECT_FALSE(bag.IsExistKey("seat"));
    // Announced just before the read it belongs to, so the reads above have to pass without an
    // error.
    harness::ExpectError("golt of BuyIn is read, but nobody declares it");
    EXPECT_FALSE(bag.GetFlag("golt"));
    harness::ExpectError("gold of BuyIn is no int");
    EXPECT_EQ(bag.GetObject<int>("gold"), nullptr);
}

TEST(QNVariantTest, TheDumpShowsBagsInside) {
    QNVariant inner, outer;
    inner.LogName = "B";
    outer.LogName = "A";
    inner.AppendString("m", "y");
    outer.AppendString("k", "x").AppendObject("n", inner).AppendObject("o", 3.5f);
    // A bag inside is indented by four more blanks. A value the dump can't write out appears as
    // the name of its type.
    EXPECT_EQ(outer.MakeLog(),
              "Show memory dump QNVariant(A)\n{\n    [k] : x\n    [n] : QNVariant(B)\n"
              "    {\n        [m] : y\n    }\n    [o] : float\n}\n");
}

TEST(QNVariantTest, ASingleValueNeedsNoKey) {
    EXPECT_EQ(QNVariant("text").GetString(), "text");
    // A value given without a key is stored under this one, and the getters use it when called
    // without a name.
    EXPECT_EQ(QNVariant(42).GetInt("__defaultkey__"), 42);
    EXPECT_EQ(QNVariant(2.5).GetDouble(), 2.5);
    EXPECT_EQ(QNVariant().GetLong(), QNVariant::kNoLong);
}

}  // namespace
}  // namespace studio
