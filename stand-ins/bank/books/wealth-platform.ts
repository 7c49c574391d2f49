/** What customers have told the outside wealth platform, or let it know. */
import { remember } from '../sessions';
import type { Customer } from './customers';

export const wealthPlatform = remember((_: Customer) => ({
  hasConsented: false,
  favourites: new Set<string>(),
}));
