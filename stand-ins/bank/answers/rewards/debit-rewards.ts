/*
 * Shows the points that debit cards earn and lets a card join bonus programmes. The listing gives
 * the cards and their balances, and the other services take one of those card ids. Earnings,
 * redemptions and programmes are read from the books on each call, so a programme that was joined
 * shows at the next one.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import {
  debitRedemptions,
  earningCard,
  earningCards,
  earningsOf,
  joinProgrammes,
  pointBalance,
  programmesOf,
} from '#stand-ins/bank/books/debit-earnings';
import { monthOf, today, addMonths } from '#base/days';
import { masked } from '#stand-ins/bank/profile';

/**
 * Organization and logo are the same for all cards here. Only the id, the masked number and the
 * balance differ.
 */
function cardListing({ customer: { books }, market }: ServiceCall) {
  return {
    cards: earningCards(books).map((card) => ({
      cardId: card.id,
      organization: '100',
      logo: 'DMC',
      displayCardNumber: masked(card),
      displayBonusProgramEligibleFlag: true,
      balancePoints: pointBalance(card, market),
    })),
  };
}

/**
 * Taken from the open programmes, and used for the active and past ones as well, so the three
 * lists must keep these fields in common.
 */
type Programmes = ReturnType<typeof programmesOf>['open'];

const shown = (programmes: Programmes) =>
  programmes.map(({ code, description, endDate }) => ({
    bonusProgramCode: code,
    bonusProgramDescription: description,
    bonusProgramEndDate: endDate,
  }));

function bonusPrograms({ customer: { books }, market, body }: ServiceCall) {
  // The id comes from the request, so the card is looked up among the customer's own books.
  const card = earningCard(books, body['cardId']);
  const { active, past, open, left } = programmesOf(card);
  const earned = earningsOf(card, market);
  // Adds up the points of the earnings dated in one month. A month without any gives 0.
  // Redemptions aren't subtracted, so this is what was earned and not what is left.
  const earnedIn = (month: string) =>
    earned.filter(({ date }) => monthOf(date) === month).reduce((all, { points }) => all + points, 0);
  // In March, the first total covers March so far and the second all of February. The number left
  // says how many more programmes the card may join.
  return {
    currentMonthTotalPointBalance: earnedIn(monthOf(today())),
    lastMonthTotalPointBalance: earnedIn(addMonths(monthOf(today()), -1)),
    activeBonusPrograms: shown(active),
    inactiveBonusPrograms: shown(past),
    newBonusProgram: { bonusPrograms: shown(open), maxAllowedCategories: left },
  };
}

function history({ customer: { books }, market, body }: ServiceCall) {
  const card = earningCard(books, body['cardId']);
  // Earnings and redemptions stay two separate lists, each in the order in which the books give
  // it.
  return {
    earnings: earningsOf(card, market).map(({ reference, date, shop, times, points }) => ({
      transactionReferenceId: reference,
      transactionDate: date,
      transactionDescription: shop,
      bonusMultiplier: times,
      earnedPoints: points,
    })),
    redemptions: debitRedemptions(card).map(({ reference, day, description, points }) => ({
      transactionReferenceId: reference,
      transactionDate: day,
      itemCode: 'CASH',
      itemName: description,
      redeemedPoints: points,
    })),
  };
}

/**
 * Checks only the shape. Whether the programmes can be joined is left to joinProgrammes.
 */
const addition = v.object({ cardId: v.string(), bonusProgramCodes: v.array(v.string()) });

/** Points for paying with a debit card, and more of them in the programmes that the customer chooses. */
export const debitRewards: Answers = {
  ways: [{ group: 'Rewards', label: 'Debit card rewards', key: 'DEBITREWARDS', shows: 'Debit card rewards' }],
  rules: {
    functionsEligible: { debitRewards: { rwdJSONContentSupported: true } },
    texts: {
      debitrewards: {
        DebitRewards: {
          Txt_ActiveProgram_AddBonusText: 'Earn more points where you shop most. It costs nothing.',
          Txt_ActiveProgram_ViewBonusText: 'These have ended. Their points are yours.',
          Txt_Choose: 'Choose up to {count}. They count from today on, until they end.',
          Txt_Added: 'Pay with your card, and the extra points are yours.',
        },
      },
    },
  },
  services: {
    'debitRewards/cardListing': cardListing,
    'debitRewards/bonusPrograms': bonusPrograms,
    'debitRewards/pointsHistory': history,
    'debitRewards/addBonusPrograms': ({ customer: { books }, market, body }) => {
      const { cardId, bonusProgramCodes } = v.parse(addition, body);
      const card = earningCard(books, cardId);
      // Names are looked up among the open programmes only. What matches no name there is passed
      // on unchanged, as it may be a code already.
      const { open } = programmesOf(card);
      // Whoever hasn't heard the code of a programme calls it by its name.
      const codes = bonusProgramCodes.map((one) => open.find((it) => it.description === one)?.code ?? one);
      // All the codes go in one call, so the choice can be judged as a whole.
      joinProgrammes(books, card, market, codes);
      return {};
    },
  },
};
