/** What the government knows of the customers, for a bank to which they let it tell. */
import Big from 'big.js';
import { addDays, addMonths, monthOf, today, yearOf } from '#base/days';
import type { Call } from '../answer';
import { atPricesOf, decimalText, rounded } from './amounts';
import type { Customer } from './customers';
import { behindMask } from '#base/text';

/** Of `demo`, a month, in the first market's money. */
const salary = 64_000;

const monthlyIncome = ({ customer, market }: Call): Big =>
  atPricesOf(market, new Big(salary).times(customer.means));

/** No card has a higher limit than what its holder earns in so many months. */
const mostMonths = 8;

/** What the customer names himself counts where it is less. */
export function mostLimit(call: Call, named?: Big): Big {
  const known = monthlyIncome(call);
  return (named?.lt(known) ? named : known).times(mostMonths);
}

/** They came to the country to work, and pay into no pension there. */
export const isForeigner = ({ userId }: Customer): boolean => userId === 'demo-services';

export const identityNumberOf = (customer: Customer): string =>
  isForeigner(customer) ? `G${customer.taxNumber}K` : `S${customer.taxNumber}D`;

const employerName = 'Northwind Energy International';

/** The employer's share and the customer's own. */
const pensionShare = 0.37;

/** What an income tells, the latest year or month first. */
export function toldOf(call: Call) {
  const { customer, market } = call;
  const income = monthlyIncome(call);
  const text = (amount: Big) => decimalText(rounded(amount, market.currency), market.currency);
  const notices = [1, 0.96, 0.91].map((share, age) => {
    const employment = income.times(12 * share);
    const interest = income.times(0.05 * share);
    return {
      yearOfAssessment: String(yearOf(today()) - age),
      assessmentNoticeType: age === 1 ? 'AMENDED' : 'ORIGINAL',
      assessableIncomeInYear: text(employment.plus(interest)),
      employmentIncome: text(employment),
      interestIncome: text(interest),
      rentalIncome: '0.00',
    };
  });
  const months = Array.from({ length: 18 }, (_, age) => addMonths(monthOf(today()), -2 - age));
  return {
    identificationDetails: {
      idNumber: behindMask(identityNumberOf(customer).slice(-4)),
    },
    isForeigner: isForeigner(customer),
    employerName: isForeigner(customer) ? undefined : employerName,
    noticesOfAssessment: notices,
    cpfContributions: isForeigner(customer)
      ? []
      : months.map((month) => ({
          contributionMonth: month,
          contributionDate: addDays(addMonths(month, 1), 13),
          contributionAmount: text(income.times(pensionShare)),
          employerName,
        })),
  };
}
