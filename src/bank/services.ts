/** All services and form flows of the bank, each group from its own file. */
import { investmentsSetup } from './groups/investmentsSetup';
import { moneyLock } from './groups/moneyLock';

export const services = {
  ...moneyLock,
};

export const forms = {
  ...investmentsSetup,
};
