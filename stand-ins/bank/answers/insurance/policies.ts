/*
 * Lists a customer's policies in brief, and shows one of them in full. The list gives out each
 * policy's id as accountId, and the details expect it back under the same name.
 */
import { showDay } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import {
  fundsOf,
  nextPremiumOf,
  policiesOf,
  type Policy,
  policyWith,
  premiumsOf,
  worthOf,
} from '#stand-ins/bank/books/policies';

const inShort = ({ id, productName, insurer, endsOn }: Policy) => ({
  accountId: id,
  productName,
  insurerName: insurer,
  insurancePolicyMaturityDate: showDay(endsOn),
});

function details({ customer, market, body }: ServiceCall) {
  const policy = policyWith(customer, body['accountId']);
  const { insuredPersons, currency, sumAssured, endsOn } = policy;
  // Without funds, the spread below adds nothing: totalFundValue and fundItems are then missing,
  // not zero or empty.
  const funds = fundsOf(policy);
  // If no premium is to come, this has no value, and nextPremiumAmount gets none either.
  const next = nextPremiumOf(customer, policy);
  // The total is in the policy's currency, but each fund is shown in its own. Premiums lose their
  // sign, so -690 and 690 look the same.
  return {
    insuredPersonDetails: { insuredName: insuredPersons.join(', ') },
    insurancePolicyMaturityDate: showDay(endsOn),
    nextPremiumAmount: next && decimalText(next.amount, currency),
    sumAssuredAmount: decimalText(sumAssured, currency),
    ...(funds.length > 0 && {
      totalFundValue: decimalText(worthOf(policy), currency),
      fundItems: funds.map((fund) => ({
        balanceInProductCurrency: moneyText(fund.balance, fund.currency, market),
      })),
    }),
    transactions: premiumsOf(customer, policy).map(({ date, amount }) => ({
      transactionDate: date,
      transactionAmount: decimalText(amount.abs(), currency),
    })),
  };
}

/** What the customer has insured. */
export const policies: Answers = {
  ways: [
    {
      group: 'Insurance',
      label: 'Your policies',
      key: 'LUMORA_POLICIES',
      shows: 'Your policies',
      customer: 'demo-services',
    },
  ],
  services: {
    'insurancePolicies/getPolicies': ({ customer }) => policiesOf(customer).map(inShort),
    'accountDetails/getInsurancePolicy': details,
  },
};
