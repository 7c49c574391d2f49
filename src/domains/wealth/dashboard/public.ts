/** What the customer saves for, for whichever page shows all that he has, and the way to all that he can do. */
export { MoneyGoals } from './parts/money-goals';
export { WealthPlatform } from './parts/wealth-platform';
export { rooms, RoomWays } from './rooms';
