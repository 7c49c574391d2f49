/** What the customer saves for, for whichever page shows all that he has. */
export { MoneyGoals } from './parts/money-goals';
export { WealthPlatform } from './parts/wealth-platform';
