/*
 * Lets customers pay people and companies from a card, once or regularly, for a fee and in some
 * markets by instalments. The calls for eligibility, rewards, fees and schedules tell beforehand
 * what a payment would earn and cost. setUp then takes the complete request in one step: it checks
 * amount and day, works out the recipient, asks for a signature on large sums in some markets and
 * records the enrolment. It shares the helpers for rewards and plans with the previews, so both
 * calculate alike. Afterwards check notes how long the payment is looked at, and status reads that
 * note by the enrolment's reference.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addDays, type Day, today } from '#base/days';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded } from '#stand-ins/bank/books/amounts';
import { axsMerchants, axsMerchantWith, billersOf, condominiumWith } from '#stand-ins/bank/books/merchants';
import { type Bank, bankOfBranch, localBanks, ownBank } from '#stand-ins/bank/books/banks';
import { payerIn } from '#stand-ins/bank/books/cash-accounts';
import {
  easyPaymentPlanOf,
  enrol,
  type Enrolment,
  enrolmentWith,
  feeFor,
  paymentDays,
  type Recipient,
  type ScheduleType,
} from '#stand-ins/bank/books/enrolments';
import type { Customer } from '#stand-ins/bank/books/customers';
import {
  chosenOf,
  leastConvertible,
  type Offer,
  offersFor,
  scheduleOf,
} from '#stand-ins/bank/books/instalments';
import { pointsFor } from '#stand-ins/bank/books/points';
import type { Account } from '#stand-ins/bank/books/records';
import { payingCards } from '#stand-ins/bank/cards';
import { countryOf, type Market } from '#stand-ins/bank/markets';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import business from '../../documents/business.json' with { type: 'json' };

/** The bank needs a day to send the money. */
const firstDay = () => addDays(today(), 2);

/**
 * Gives the first day that setUp will accept, from the same firstDay, so a form that starts there
 * isn't refused as too soon.
 */
function eligibility(call: ServiceCall): Answer<'payments/crdCardPaymentsEnrlEligiblity'> {
  if (payingCards(call).length === 0)
    throw new Refusal('NOT_ELIGIBLE', 'You have no credit card that can pay.');
  return { eligibleStartDate: firstDay() };
}

/** What the platinum card earns. */
const programmes: Readonly<Record<string, string>> = {
  AE: 'skywardmiles',
  AU: 'qantas miles',
  HK: 'points',
  ID: 'zorv reward points',
  PH: 'merrisolpoints',
  SG: 'miles',
};

/**
 * What is set on the card itself goes before the country's programme. A country that isn't in the
 * table falls back to points.
 */
const programmeOf = ({ earns }: Account, market: Market): string =>
  earns === 'MILES' ? 'miles' : (programmes[countryOf(market)] ?? 'points');

/** What comes back of each purchase. */
const cashback = 0.01;

/**
 * The start of the card's name decides between money and points. A cashback card gets one percent,
 * so 2500 earns 25. The result has one of two keys, and callers tell them apart by looking for
 * cashback.
 */
const earnedBy = (card: Account, amount: Big, market: Market): NonNullable<Enrolment['earns']> =>
  card.name.startsWith('Cashback')
    ? { cashback: rounded(amount.times(cashback), card.currency) }
    : { points: pointsFor(amount, card.currency, market).toNumber() };

function rewards(call: ServiceCall): Answer<'payments/creditCardPaymentsEnrollmentRewards'> {
  const { market, customer, query } = call;
  // No card is chosen yet at this point, so the amount is read in the market's currency; fees and
  // setUp use that of the card.
  const amount = amountOf(query.get('transactionAmount'), market.currency);
  checkAmount(call, amount);
  // The fee has to fit in as well, reckoned as for a single payment today. With a fee of 20, a
  // card with 1,020 left can still pay 1,000.
  const fitting = payingCards(call).filter((card) =>
    amount.plus(feeFor('ONE_TIME', { amount, card, days: [today()] })).lte(customer.books.available(card)),
  );
  if (fitting.length === 0) throw new Refusal('ExceedsCreditLimit', 'No card has so much credit left.');
  // One entry for each card that can pay, so that the customer can compare them. The category and
  // the figure must come from the same branch: money is sent as decimal text, points as a number.
  const rewardDetails = fitting.map((card) => {
    const earned = earnedBy(card, amount, market);
    return {
      cardId: card.id,
      rewardCategory: 'cashback' in earned ? 'cashback' : programmeOf(card, market),
      rewardPoints: 'cashback' in earned ? decimalText(earned.cashback, card.currency) : earned.points,
      crossSellPurposeOfTransfer: 'SERVICES',
    };
  });
  return { rewardDetails };
}

/**
 * Called for the rewards and again in setUp, as a request can reach setUp with another amount than
 * the one previewed.
 */
function checkAmount({ market: { priceLevel } }: Call, amount: Big): void {
  // Both limits grow with the price level and are allowed themselves: at a level of 5, from 1,000
  // up to 5,000,000.
  if (amount.lt(new Big(200).times(priceLevel)))
    throw new Refusal('TransactionAmountLow', 'This is less than can be paid by card.');
  if (amount.gt(new Big(1_000_000).times(priceLevel)))
    throw new Refusal('TransactionAmountHigh', 'This is more than can be paid by card.');
}

/**
 * A rhythm added here must also be a ScheduleType, because typeOf passes all but MONTHLY on
 * unchanged. MONTHLY becomes FUTURE_DATE_RECURRING, and no rhythm at all means a single payment.
 */
const frequency = v.picklist(['WEEKLY', 'BIWEEKLY', 'MONTHLY', 'QUARTERLY', 'SEMI_ANNUALLY', 'ANNUALLY']);
/**
 * The ISO form matters beyond the format: setUp compares days as text, which gives the order of
 * the calendar for this form alone.
 */
const day = v.pipe(v.string(), v.isoDate());

/** The customer's word for each month is another than the books'. */
const typeOf = (rhythm: v.InferOutput<typeof frequency> | undefined): ScheduleType =>
  rhythm === undefined ? 'FUTURE_DATE' : rhythm === 'MONTHLY' ? 'FUTURE_DATE_RECURRING' : rhythm;

/**
 * All values arrive as text from the query. A missing paymentFrequency asks for the price of a
 * single payment and so changes the shape of the answer.
 */
const feeQuery = v.object({
  standingInstructionStartDate: day,
  standingInstructionEndDate: day,
  paymentFrequency: v.optional(frequency),
  cardId: v.string(),
  purposeOfPayment: v.pipe(v.string(), v.nonEmpty()),
  amount: v.string(),
});

function fees(call: ServiceCall): Answer<'payments/crdCardPaymentsEnrlFees'> {
  const { customer, query } = call;
  const asked = v.parse(feeQuery, Object.fromEntries(query));
  const card = customer.books.account(asked.cardId);
  const amount = amountOf(asked.amount, card.currency);
  const { standingInstructionStartDate: start, standingInstructionEndDate: end, paymentFrequency } = asked;
  // The fee is reckoned over the days on which payments will be made, from start to end in the
  // chosen rhythm. setUp builds its days with the same function.
  const days = paymentDays(typeOf(paymentFrequency), start, end);
  // Amount, card and days stay the same for the whole request, so the options below differ in
  // nothing but how the fee is charged.
  const fee = (option: Parameters<typeof feeFor>[0]) =>
    decimalText(feeFor(option, { amount, card, days }), card.currency);
  // For regular payments the customer chooses between a fee with each payment and one for all of
  // them together. Instalment plans are offered for single payments, in the answer further down.
  if (paymentFrequency)
    return { recurringFeeAmount: fee('MONTHLY_RECURRING'), lumpSumFeeAmount: fee('DISCOUNTED_LUMPSUM') };
  return {
    serviceFee: fee('ONE_TIME'),
    easyPaymentPlans: plansFor(call, card, amount, start).map(planOf),
  };
}

/**
 * Names of markets, not of countries; the programmes above go by countryOf.
 */
const withInstalments = ['SG', 'PH', 'AU', 'AE'];

/**
 * An amount below the least one, or a market without instalments, gives an empty list and no
 * refusal, so fees can still answer with its service fee. setUp picks the plan from here too,
 * which keeps it to what fees has offered.
 */
const plansFor = ({ market }: Call, card: Account, amount: Big, start: Day): readonly Offer[] =>
  withInstalments.includes(market.name) && amount.gte(leastConvertible(market))
    ? offersFor('purchase', card, amount, start)
    : [];

/**
 * Money is written in the currency of the card. The booking fee is that of the EPP option for one
 * payment today, since it is charged once and not with the instalments.
 */
function planOf(offer: Offer) {
  const { card, amount, total } = offer;
  const money = (figure: Big) => decimalText(figure, card.currency);
  return {
    ...easyPaymentPlanOf(offer),
    oneTimeServiceFee: '1',
    loanBookingFee: money(feeFor('EPP', { amount, card, days: [today()] })),
    totalRepaymentAmount: money(total),
    initialFee: money(new Big(0)),
  };
}

/** Customers look at plans that they have agreed to earlier, too, whatever is on offer now. */
function repaymentSchedule({
  customer,
  query,
  uri,
}: ServiceCall): Answer<'payments/creditCardEppScheduleRepayment'> {
  const card = customer.books.account(uri[0]);
  const amount = amountOf(query.get('loanAmount'), card.currency);
  const money = (figure: Big) => decimalText(figure, card.currency);
  // Goes to offersFor directly and past plansFor, whose tests for market and least amount would
  // hide a plan agreed to earlier.
  const plan = chosenOf(offersFor('purchase', card, amount), query.get('tenor'));
  // An instalment is principal and interest together, so the principal is what is left: 105 with 5
  // interest repays 100. Numbers start at 1, the index at 0.
  return scheduleOf(plan).map((one, index) => ({
    installmentNumber: index + 1,
    installmentAmount: money(one.amount),
    principalAmount: money(one.amount.minus(one.interest)),
    installmentInterestAmount: money(one.interest),
  }));
}

const detail = v.object({ listFieldName: v.string(), listFieldValue: v.string() });
/**
 * One field may come as a bare object, several as an array. recipientOf flattens both into a
 * single list.
 */
const details = v.optional(v.union([detail, v.array(detail)]));

/**
 * The parts that name a recipient are optional one by one, because the schema can't tell which of
 * them applies; recipientOf decides and refuses a request with none. controlFlowId has to be there
 * and be null, as this payment has no review before it.
 */
const request = v.object({
  cardId: v.string(),
  paymentTransferType: v.pipe(v.string(), v.nonEmpty()),
  paymentDescription: v.optional(v.pipe(v.string(), v.maxLength(35)), ''),
  payeeBankDetails: v.optional(
    v.object({
      payeeName: v.pipe(v.string(), v.nonEmpty()),
      payeeAccountNumber: v.string(),
      payeeBankCode: v.optional(v.string(), ''),
      payeeAccountId: v.optional(v.string()),
      payeeId: v.optional(v.string()),
    }),
  ),
  merchantDetails: v.optional(
    v.object({
      merchantName: v.string(),
      merchantId: v.string(),
      merchantAccountIdentifierData: v.optional(detail),
      merchantBillReferenceDataFirst: details,
      merchantBillReferenceDataSecond: details,
      merchantBillReferenceDataThird: details,
      merchantBillReferenceDataFour: details,
    }),
  ),
  savePayee: v.optional(v.boolean(), false),
  entryPoint: v.optional(v.picklist(['TOLLWAY', 'TOLLWAY_BAU'])),
  existingEnrollmentReferenceNumber: v.optional(v.string()),
  transactionAmount: v.string(),
  paymentScheduleType: v.picklist(['FUTURE_DATE', 'FUTURE_DATE_RECURRING']),
  transactionFeeOption: v.picklist([
    'ONE_TIME',
    'MONTHLY_RECURRING',
    'DISCOUNTED_LUMPSUM',
    'NO_FEE_NO_REWARD',
    'EPP',
  ]),
  futureDatedTransaction: v.optional(v.object({ scheduleDate: day })),
  standingInstruction: v.optional(
    v.object({ standingInstructionStartDate: day, standingInstructionEndDate: day, frequency }),
  ),
  easyPaymentPlan: v.optional(v.object({ tenor: v.number() })),
  controlFlowId: v.null(),
});

/**
 * The type after parsing, with the defaults in place: savePayee is a boolean and the description a
 * string, even if neither was sent.
 */
type Sent = v.InferOutput<typeof request>;

/** As the payee's bank is told from the number of his account, or by its code with that of the branch. */
function bankFor(number: string, code: string): Bank {
  // Two capital letters and two digits at the start are enough to treat the number as an IBAN. The
  // bank code sent along is then ignored.
  const isIban = /^[A-Z]{2}\d{2}/.test(number);
  // In an IBAN the sixth and seventh characters are compared with the last two of a bank's code:
  // XX00033 gives 33 and fits a code of 033. Otherwise the sent code must begin with that of the
  // bank, and the first match in the list is taken.
  const found = localBanks.find((bank) =>
    isIban ? bank.code.slice(-2) === number.slice(5, 7) : code.startsWith(bank.code),
  );
  // What follows the bank's own code. A remainder of six characters has to be a branch of this
  // very bank; one of another length isn't looked up.
  const branch = found && !isIban ? code.slice(found.code.length) : '';
  // A plain number needs 8 to 20 digits and nothing else. For an IBAN the length isn't tested
  // here.
  const isWhole = isIban || /^\d{8,20}$/.test(number);
  if (!found || !isWhole || (branch.length === 6 && bankOfBranch(branch) !== found))
    throw new Refusal('invalidPayeeAccountNumber', 'No bank has such an account.');
  return found;
}

/**
 * Several ways of naming the payee may be filled in at once, and the order of the tests settles
 * which counts: an earlier enrolment, then a merchant, then a saved payee, then an account typed
 * in.
 */
function recipientOf({ customer }: Call, sent: Sent): Recipient {
  const { payeeBankDetails: account, merchantDetails: merchant, paymentTransferType: purpose } = sent;
  // Takes the recipient over as it was enrolled, so the account isn't checked a second time.
  if (sent.existingEnrollmentReferenceNumber)
    return enrolmentWith(customer, sent.existingEnrollmentReferenceNumber).to;
  if (merchant) {
    // Up to five entries, some missing, some lists. After flattening, the gaps are dropped and the
    // order of the fields is kept.
    const all = [
      merchant.merchantAccountIdentifierData,
      merchant.merchantBillReferenceDataFirst,
      merchant.merchantBillReferenceDataSecond,
      merchant.merchantBillReferenceDataThird,
      merchant.merchantBillReferenceDataFour,
    ];
    return {
      kind: purpose === 'AXS_Merchants' ? 'AXS_MERCHANT' : 'EPSCO',
      id: merchant.merchantId,
      name: merchant.merchantName,
      details: all.flat().filter((one) => one !== undefined),
    };
  }
  if (!account) throw new Refusal('NO_PAYEE', 'Nobody is named who gets the money.', { status: 400 });
  if (account.payeeId) {
    // Name and number come from the books, and what the request says about them is ignored. A
    // payee stored without a bank has his account at this one.
    const { name, number, bank = ownBank } = customer.books.payee(account.payeeId);
    return { kind: 'account', purpose, name, number, bank };
  }
  const { payeeName: name, payeeAccountNumber: number, payeeBankCode } = account;
  // Stands before bankFor, so that an own account is refused for this reason and not for an
  // unsuitable bank code.
  if (customer.books.accounts().some((own) => own.number === number))
    throw new Refusal('selfPaymentNotAllowed', 'You cannot pay yourself by card.');
  return { kind: 'account', purpose, name, number, bank: bankFor(number, payeeBankCode) };
}

/** In the market's own money. Elsewhere nothing is signed. */
const leastToSign: Readonly<Record<string, number>> = {
  SG: 2000,
  AU: 3000,
  PH: 50_000,
  ID: 20_000_000,
};

/** Accounts of which customers have told the bank that fraudsters use them. */
const reported = ['40990017723'];

/** Until when the bank looks at a payment that it has taken, by reference. */
const checks = remember((_: Customer) => new Map<string, number>());

/**
 * In milliseconds, as it is added to Date.now().
 */
const glance = 3000;

/** Somebody new is looked at for a moment. Where much is paid, an employee calls the customer on the next day. */
function check({ customer, market }: Call, { id, amount, to }: Enrolment): void {
  // The large amount is tested first and applies to merchants as well. At a price level of 1 it
  // begins at exactly 100,000.
  const isMuch = amount.gte(new Big(100_000).times(market.priceLevel));
  // Infinity lies after any present time, so status goes on answering PENDING. Smaller payments to
  // an account get a time three seconds ahead, and those to merchants no entry at all.
  if (isMuch) checks(customer).set(id, Infinity);
  else if (to.kind === 'account') checks(customer).set(id, Date.now() + glance);
}

function status({ customer, uri }: ServiceCall): Answer<'payments/crdCardPaymentsEnrollmentStatus'> {
  // Looks the enrolment up for this customer first, so the note is read by the id of a real
  // enrolment and not by raw text from the path.
  const { id } = enrolmentWith(customer, uri[0]);
  // Nothing has to clear the notes: once the time has passed, the comparison itself turns the
  // answer to ACTIVE. Without a note the zero stands in, and the payment is active at once.
  return { enrollmentStatus: (checks(customer).get(id) ?? 0) > Date.now() ? 'PENDING' : 'ACTIVE' };
}

/**
 * Everything that can refuse the request comes before enrol or within its arguments. The payee is
 * saved and the note made after it, so a refused request leaves neither behind.
 */
function setUp(call: ServiceCall): Answer<'payments/crdCardPaymentsEnrollment'> {
  const { customer, body, market } = call;
  const { books } = customer;
  const sent = v.parse(request, body);
  const card = payerIn(payingCards(call), sent.cardId);
  const amount = amountOf(sent.transactionAmount, card.currency);
  checkAmount(call, amount);
  const to = recipientOf(call, sent);
  const { futureDatedTransaction: single, standingInstruction: order, easyPaymentPlan: plan } = sent;
  const start = single?.scheduleDate ?? order?.standingInstructionStartDate ?? '';
  // A single date goes before the start of a standing order if both are sent. The first day itself
  // is allowed.
  if (start < firstDay()) throw new Refusal('BAD_DATE', 'This day is too soon. Please choose a later one.');
  // Looks for a word that begins so, in upper or lower case, and therefore catches longer words
  // such as cryptocurrency too.
  if (/\bcrypto/i.test(sent.paymentDescription))
    throw new Refusal('invalidPaymentDescription', 'This remark cannot be sent.');
  const least = leastToSign[market.name];
  // Markets without an entry skip this. In SG 2000 has to be signed and 1999.99 does not. The
  // amount is part of what is signed, so a signature belongs to one sum.
  if (least && amount.gte(least)) requireSignature(call, 'tollway_setup', { transactionAmount: amount });
  const type = typeOf(order?.frequency);
  // The two spreads at the end leave their key out altogether when they don't apply, so an
  // enrolment without rewards has no earns. The tenor is turned into text, the form in which
  // repaymentSchedule gets it from the query.
  const enrolment = enrol(customer, {
    card,
    to,
    amount,
    scheduleType: type,
    days: paymentDays(type, start, order?.standingInstructionEndDate),
    feeOption: sent.transactionFeeOption,
    remark: sent.paymentDescription,
    ...(sent.transactionFeeOption !== 'NO_FEE_NO_REWARD' && { earns: earnedBy(card, amount, market) }),
    ...(plan && { instalments: chosenOf(plansFor(call, card, amount, start), String(plan.tenor)) }),
  });
  // Merchants aren't saved, and a number already among the payees isn't added twice, whatever name
  // it has there. The new payee starts as inactive.
  if (sent.savePayee && to.kind === 'account' && !books.payees.some(({ number }) => number === to.number))
    books.payees.push({
      id: books.newId(),
      kind: 'person',
      name: to.name,
      nickname: to.name,
      number: to.number,
      bank: to.bank,
      status: 'inactive',
    });
  // Must follow enrol, because the note is kept under the id that the enrolment has just received.
  check(call, enrolment);
  return { enrollmentReferenceNumber: enrolment.id };
}

/**
 * Shared by the groups of several markets, so a change here shows in all of them.
 */
const home = { name: 'HOME', type: 'BAU', mode: 'MONTHLY', purposes: ['RENT', 'REPAIRS'] };
/**
 * ID needs one purpose more and spreads this into a new object; adding it to this array would give
 * it to the other markets as well.
 */
const people = { name: 'PEOPLE', type: 'BAU', purposes: ['EDUCATION', 'INSURANCE', 'SERVICES'] };

/** Customers pay people and companies from their cards who take none. */
export const payByCard: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay anyone by card',
      key: 'TOLLWAY',
      shows: 'Pay anyone by card',
      markets: ['HK', 'SG', 'PH'],
    },
    {
      group: 'Payments',
      label: 'Pay this transfer by card',
      key: 'TOLLWAY',
      params: { crossSell: 'true' },
      shows: 'Pay anyone by card',
      markets: ['HK', 'SG'],
    },
    {
      group: 'Payments',
      label: 'Pay by card',
      key: 'LUMORA_PAYBYCARD',
      shows: 'Pay anyone by card',
      markets: ['HK', 'SG', 'PH'],
    },
  ],
  rules: { texts: { business } },
  markets: {
    HK: {
      functionsEligible: { enableTollway: true, showBranchCode: true, tollwayBankWithBicCode: true },
      featureRules: {
        // Fees depend on the amount here, too.
        isTollwayEppSupported: true,
        tollwayMerchantGroups: [
          home,
          people,
          { name: 'BILLS', type: 'BAU', ifEpsco: true, purposes: ['HOUSE', 'EDU', 'GOV', 'CLUB'] },
        ],
      },
    },
    SG: {
      functionsEligible: { enableTollway: true, isTollwayEppEnable: true },
      globalConfig: { tollwayTxnSigningAmt: leastToSign['SG'] },
      featureRules: {
        isSetEntryPoint: true,
        enableTollwaySuspiciousPayeeValidation: true,
        tollwayTransmit: { isTrasmitEnabled: true, functionCode: 'tollway_setup', payeeType: 'BILLPAY' },
        tollwayMerchantGroups: [
          home,
          people,
          { name: 'CONDOMINIUM', type: 'AXS', merchantCategory: 'MCST', mode: 'MONTHLY' },
          { name: 'ELECTRICITY', type: 'AXSV2', merchantCategory: 'Electricity' },
          { name: 'INSURANCE', type: 'AXSV2', merchantCategory: 'Insurance' },
          { name: 'TAX', type: 'AXS', merchantCategory: 'TAX' },
        ],
      },
    },
    PH: {
      globalConfig: { tollwayTxnSigningAmt: leastToSign['PH'] },
      featureRules: { tollwayMerchantGroups: [home, people] },
    },
    AE: { functionsEligible: { tollwayDetails: { showIBAN: true, showBankName: false } } },
    AU: {
      functionsEligible: { tollwayBankWithBicCode: true },
      featureRules: { checkRecNameFull: true, tollwayMerchantGroups: [home, people] },
      globalConfig: {
        tollwayTxnSigningAmt: leastToSign['AU'],
        bankNameStarter_Tollway: 'Market',
        bankNameReplacer_Tollway: 'Mkt',
        bankRouteCodeStarter_Tollway: 'MRKT',
      },
    },
    ID: {
      globalConfig: { tollwayTxnSigningAmt: leastToSign['ID'] },
      functionsEligible: { isTollwayMiscSubCategoryLocale: true },
      featureRules: {
        tollwayMerchantGroups: [home, { ...people, purposes: [...people.purposes, 'MISC'] }],
      },
    },
  },
  documents: {
    '/public/pay-by-card-instalments.pdf': () =>
      pdfOf('Key facts: payments by card in instalments', [
        'Your card pays the payee at once. You pay it back in equal monthly instalments, which stand on your statements.',
        'A fee is charged once, when the plan begins. It is not paid back if you end the plan early.',
        'What you pay late bears the interest of your card, and a late fee.',
      ]),
  },
  services: {
    'payments/aceCopsOffers': () => ({ offerId: 'ACE-2026' }),
    'payments/crdCardPaymentsEnrlEligiblity': eligibility,
    'payments/crdCardPaymentsMerchantListing': () => axsMerchants,
    'payments/crdCardPaymentsMerchantDetailsInq': ({ query }) => axsMerchantWith(query.get('merchantId')),
    'payments/crdCardPaymentsCondoDetails': ({ uri }) => ({
      CondominiumDetailsInquiryResponse: condominiumWith(uri[0]),
    }),
    'payments/creditCardPaymentsEnrollmentRewards': rewards,
    'payments/crdCardPaymentsEnrlFees': fees,
    'payments/creditCardEppScheduleRepayment': repaymentSchedule,
    'merchantList/merchantList': ({ query }) => ({
      merchantInformation: [billersOf(query.get('billerCategoryCode'))],
    }),
    'globalPayeeReferenceData/globalPayeeReferenceData': () => ({
      referenceDataDetails: ['Charity', 'Travel', 'Wedding'].map((referenceDataValue) => ({
        referenceDataValue,
      })),
    }),
    'payments/crdCardPaymentsPayeeValidation': ({ query, customer: { books } }) =>
      reported.includes(query.get('payeeAccountNumber') ?? '') ? { payeeValidationId: books.newId() } : {},
    'payments/crdCardPaymentsEnrollmentStatus': status,
    'payments/crdCardPaymentsEnrollment': protect('authentication/TollwaySetup600', setUp),
  },
  forms: {
    'eddaServices/BankBranchValidation': {
      '': ({ fields }) => {
        // The form sends the bank's code with three zeros behind it: a code of 1234 arrives as
        // 1234000. The comparison covers the whole string, so the code alone finds no bank.
        const bank = localBanks.find(({ code }) => `${code}000` === fields['bankId']);
        // Compares the objects themselves, as bankFor does, so it relies on bankOfBranch returning
        // the entries of localBanks and not copies. An unknown bank is ruled out first; otherwise
        // two undefined values would count as equal.
        const isKnown = bank && bankOfBranch(fields['beneficiaryBankIdentificationCode']) === bank;
        return { transID: isKnown ? 'Valid_Branch' : 'Invalid_Branch' };
      },
    },
  },
};
