/*
 * Answers with the choices of a customer's insurance profile, and marks those he has made. Which
 * choices there are beside the needs depends on the market's country.
 */
import type { Answers } from '#stand-ins/bank/answer';
import {
  benefitPeriods,
  insuranceNeeds,
  maritalStatuses,
  needsOf,
  notDisclosed,
  paymentPeriods,
} from '#stand-ins/bank/books/insurance-needs';
import { countryOf } from '#stand-ins/bank/markets';

/**
 * Keeps the order of names. A customer without a profile leads to a list with only undefined in
 * it, which equals no code, so nothing is selected.
 */
const optionsOf = (names: Readonly<Record<string, string>>, chosen: readonly (string | undefined)[]) =>
  Object.entries(names).map(([apiCode, value]) => ({ apiCode, value, selected: chosen.includes(apiCode) }));

/** The customer's profile of needs. He changes it by way of marketing's promotions. */
export const protectionNeeds: Answers = {
  ways: [
    {
      group: 'Insurance',
      label: 'What you want to protect',
      key: 'LUMORA_PROTECTIONNEEDS',
      shows: 'Protection needs',
    },
  ],
  services: {
    'insuranceNeeds/getProfile': ({ customer, market }) => {
      const status = [customer.needs?.maritalStatus];
      // Marks two lists: the needs themselves, and the single choice not to tell them, which is
      // selected if notDisclosed is among them.
      const needs = needsOf(customer);
      // In HK the answer has the two periods and no marital status; elsewhere it is the other way
      // round.
      return {
        insurance: optionsOf(insuranceNeeds, needs),
        insuranceNotDisclose: optionsOf({ [notDisclosed]: "I'd rather not say" }, needs),
        ...(countryOf(market) === 'HK'
          ? {
              benefitPeriod: optionsOf(benefitPeriods, [customer.needs?.benefitPeriod]),
              paymentPeriod: optionsOf(paymentPeriods, [customer.needs?.paymentPeriod]),
            }
          : {
              maritalStatus: optionsOf(maritalStatuses, status),
              maritalStatusNotDisclose: optionsOf({ [notDisclosed]: "I'd rather not say" }, status),
            }),
      };
    },
  },
};
