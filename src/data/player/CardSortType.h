#pragma once

// The orders of every list of owned cards. All are ascending; who shows the greatest first walks from the
// end.
enum class CardSortType { OrderByGetTime, OrderByAttack, OrderByHp, OrderByCost, OrderByLevel, OrderById };

// What comes first in the order of contract cards.
enum class ConstractSortType { OrderByCards, OrderByCondition };
