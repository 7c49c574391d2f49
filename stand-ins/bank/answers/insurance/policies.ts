import { showDay } from '#base/days';
import type { InsurancePolicy, PolicyDetails } from '#domains/insurance/policies/policies';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import {
  nextPremiumOf,
  policiesOf,
  type Policy,
  policyWith,
  premiumsOf,
  worthOf,
} from '#stand-ins/bank/books/policies';
import { labelOf } from '#stand-ins/bank/profile';

const inShort = ({ id, productName, insurer, endsOn }: Policy): InsurancePolicy => ({
  accountId: id,
  productName,
  insurerName: insurer,
  insurancePolicyMaturityDate: showDay(endsOn),
});

function details({ customer, market, body }: ServiceCall): PolicyDetails {
  const policy = policyWith(customer, body['accountId']);
  const { insuredPersons, currency, sumAssured, funds, paidFrom } = policy;
  const next = nextPremiumOf(customer, policy);
  return {
    ...inShort(policy),
    currencyCode: currency,
    insuredPersonDetails: { insuredName: insuredPersons.join(', ') },
    nextPremiumAmount: next && decimalText(next.amount, currency),
    nextPremiumDate: next?.date,
    sumAssuredAmount: decimalText(sumAssured, currency),
    paidFrom: labelOf(paidFrom),
    ...(funds && {
      totalFundValue: decimalText(worthOf(policy), currency),
      fundItems: funds.map((fund) => ({
        fundName: fund.name,
        balanceInProductCurrency: moneyText(fund.balance, fund.currency, market),
      })),
    }),
    transactions: premiumsOf(customer, policy).map(({ reference, date, amount }) => ({
      transactionReferenceId: reference,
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
