/** What other pages on all that the customer has show, too, and the way to all that he can do. */
export { CardStrip } from './parts/card-strip';
export { MoneyGoals } from './parts/money-goals';
export { WealthPlatform } from './parts/wealth-platform';
export { InvestmentWorth } from './parts/worth';
export type { Worth } from './records';
export { rooms, RoomWays } from './rooms';
