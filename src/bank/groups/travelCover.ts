import { amount, flag, id, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const gender = word('Male', 'Female');

/** How many there can be of each. The first is the usual one. */
const sizes = { adults: [number], children: [number] };

/** To the policy holder. */
const relationships = [{ relationshipTypeId: number, relationshipTypeName: text }];

const trip = {
  coverage: word('single', 'annual'),
  destinationId: maybe(text),
  coverType: maybe(word('Individual', 'Family', 'Group')),
  adults: number,
  children: number,
  startsOn: text,
  /** Of a single trip. A year's cover ends by itself. */
  endsOn: text,
};

/** All that makes the price. */
const cover = {
  trip,
  planId: word('classic', 'deluxe', 'platinum'),
  selectedOptionalCover: [{ coverId: text }],
  promotionCode: text,
};

/** Travel cover that a partner insures. */
export const travelCover = {
  /** What the customer can choose from, and who he is. */
  'travelCover/offer': {
    reply: {
      travel: { region: [{ id, value: text }] },
      partySizes: { Individual: sizes, Family: sizes, Group: sizes },
      /** A trip begins so many days from now at the latest, and lasts so many. */
      mostDaysAhead: number,
      mostDaysOfTrip: number,
      policyHolder: {
        firstName: text,
        lastName: text,
        residentStatus: { id: text, value: text },
        /** Masked. */
        idNumber: text,
        dob: text,
        gender,
      },
      residentStatuses: [{ id, value: text }],
      relationshipTypes: { Individual: relationships, Family: relationships, Group: relationships },
    },
    refuses: ['customerNotEligible', 'mobileNumberMissing', 'addressMissing', 'nricFinMissing'],
  },

  /** What the plans cost and pay for this trip, and what can be added. */
  'travelCover/plansAndCover': {
    body: { trip },
    reply: {
      plans: [{ planId: cover.planId, planName: text, premiumAmount: amount }],
      /** What each plan pays at most. */
      benefits: [{ title: text, classic: amount, deluxe: amount, platinum: amount }],
      optionalCovers: [{ coverId: id, title: text, description: text }],
      promotionCodeList: [{ promotionCode: id }],
    },
  },

  /** What the chosen cover costs, all in all. */
  'travelCover/calculatePremium': {
    body: cover,
    /** `discountAmount`: what the promotion code takes off. */
    reply: { premiumAmount: amount, discountAmount: amount },
  },

  /** The cards and accounts that can pay so much, a page at a time. */
  'travelCover/sourceAccountEligibility': {
    query: { nextStartIndex: maybe(text) },
    body: { premiumAmount: amount },
    reply: {
      sourceAccounts: [
        {
          sourceAccountId: id,
          sourceAccountType: word('CARD', 'ACCOUNT'),
          productName: text,
          /** Masked. */
          displaySourceAccountNumber: text,
          sourceAccountCurrencyCode: text,
          /** Of a card: its credit. */
          availableBalance: amount,
          /** Of a card whose points are enough. */
          pointInfo: { availablePointBalance: number, redeemPoint: number },
        },
      ],
      /** Missing or empty on the last page. */
      nextStartIndex: text,
    },
    refuses: ['accountsWithInsufficientFunds'],
  },

  /** Takes the travellers and how the premium is paid. Nothing is paid yet. */
  'travelCover/review': {
    body: {
      ...cover,
      /** The policy holder travels, too. */
      isTravelling: flag,
      /** All others. */
      travellers: [
        {
          firstName: text,
          lastName: text,
          residentStatus: { id: maybe(text) },
          /** NRIC or FIN. */
          idNumber: text,
          dob: { requestFormat: text },
          gender: { value: maybe(gender) },
          relationship: { relationshipTypeId: maybe(number) },
        },
      ],
      premiumAmount: amount,
      paymentMethod: word('card', 'account', 'point'),
      sourceAccountId: text,
    },
    reply: { controlFlowId: text },
  },

  /** Insures the travellers, behind a step-up: the premium is paid. */
  'travelCover/issuePolicy': { body: { controlFlowId: text }, reply: { policyNumber: text } },

  /** The proof of a policy: a PDF, as Base64. */
  'travelCover/certificate': { body: { policyNumber: text }, reply: { pdfBinary: text } },
} as const satisfies ServiceRows;
