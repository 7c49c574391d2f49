/** What other pages on all that the customer has show, too, and the way to all that he can do. */
export { MoneyGoals } from './parts/money-goals';
export { WealthOffers } from './parts/wealth-offers';
export { WealthPlatform } from './parts/wealth-platform';
export { InvestmentWorth } from './parts/worth';
export type { Worth } from './records';
export { rooms, RoomWays } from './rooms';
