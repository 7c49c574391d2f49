/** What partners insure, with prices that follow from the customer's age, and from whether he smokes. */
import Big from 'big.js';
import * as v from 'valibot';
import { today, yearsBetween } from '#base/days';
import type { Call, ServiceCall } from './answer';
import { atPricesOf, decimalText } from './books/amounts';
import type { Customer } from './books/customers';
import { Refusal } from './refusal';
import { remember } from './sessions';

type SmokerStatus = 'smoker' | 'non-smoker';

interface PartnerProduct {
  readonly planName: string;
  /** In the first market's money. */
  readonly sumAssured: number;
  /** Of a young customer who doesn't smoke, in a month. */
  readonly premium: number;
  /** Up to which somebody can take it out. */
  readonly lastAge: number;
}

export const ageOf = ({ bornOn }: Customer): number => yearsBetween(bornOn, today());

export function checkAge({ lastAge }: PartnerProduct, customer: Customer): void {
  const age = ageOf(customer);
  if (age < 18 || age > lastAge)
    throw new Refusal('NOT_OFFERED', "The insurer can't offer it to you at your age.");
}

const statuses = v.object({ smokerStatus: v.picklist(['smoker', 'non-smoker']) });

const said = remember((_: Customer): { smokerStatus?: SmokerStatus } => ({}));

/** As he has said last, wherever he was asked. */
export const smokerStatusOf = (customer: Customer): SmokerStatus | undefined => said(customer).smokerStatus;

export const noteSmoker = (customer: Customer, smokes: boolean): void =>
  void (said(customer).smokerStatus = smokes ? 'smoker' : 'non-smoker');

export function priceOf(
  { premium, sumAssured }: PartnerProduct,
  { customer, market }: Pick<Call, 'customer' | 'market'>,
) {
  const { smokerStatus = 'non-smoker' } = said(customer);
  const years = Math.max(0, ageOf(customer) - 25);
  const monthly = atPricesOf(
    market,
    new Big(premium).times(1 + years * 0.02).times(smokerStatus === 'smoker' ? 1.4 : 1),
  );
  // Whoever pays for a year at once gets a month for nothing.
  return { smokerStatus, monthly, yearly: monthly.times(11), sumAssured: atPricesOf(market, sumAssured) };
}

export function planOf(product: PartnerProduct, call: Pick<Call, 'customer' | 'market'>) {
  const { currency } = call.market;
  const { smokerStatus, monthly, yearly, sumAssured } = priceOf(product, call);
  return {
    planName: product.planName,
    currencyCode: currency,
    sumAssuredAmount: decimalText(sumAssured, currency),
    monthlyPremiumAmount: decimalText(monthly, currency),
    yearlyPremiumAmount: decimalText(yearly, currency),
    smokerStatus,
  };
}

/** Takes the status that the request names. */
export function planAnew(product: PartnerProduct, call: ServiceCall) {
  said(call.customer).smokerStatus = v.parse(statuses, call.body).smokerStatus;
  return planOf(product, call);
}
