import { type Account, balanceOf } from '#core/stores/customer-profile';

/** The card with the highest balance. While that is zero, each further card takes the place of the one before. */
export function mainCard(cards: readonly Account[]): Account | undefined {
  let main: Account | undefined;
  let highest = 0;
  for (const card of cards) {
    const balance = Number(balanceOf(card)) || 0;
    if (balance <= highest && highest !== 0) continue;
    main = card;
    highest = balance;
  }
  return main;
}
