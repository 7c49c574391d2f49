/*
 * Merges a customer's product applications and requests for higher credit limits into one list,
 * the latest first. Both are first turned into the same shape, with a start date to sort by and an
 * account key only where the account can still be opened.
 */
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { type Application, applicationsOf } from '#stand-ins/bank/books/applications';
import { type LimitApplication, limitApplicationsOf } from '#stand-ins/bank/books/limit-applications';
import type { Account } from '#stand-ins/bank/books/records';

type Listed = NonNullable<Answer<'myApplications/getApplications'>['requests']>[number];

/**
 * The record must cover every kind of application, so a new kind does not compile until it has a
 * source system here.
 */
const systems: Readonly<Record<Application['kind'], Listed['sourceSystemName']>> = {
  card: 'CARDS',
  addOnCard: 'ADD_ON_CARDS',
  creditLine: 'CREDIT_LINES',
  loan: 'LOANS',
  deposit: 'ACCOUNTS',
  onlineSavings: 'ONLINE_SAVINGS',
  securities: 'SECURITIES',
  bonds: 'BONDS',
  onPaper: 'FC_FORM',
};

type Dated = Listed & { readonly startedOn: string };

/** Nobody can look at an account that is closed. */
const keyOf = (account?: Account) => (account?.status === 'closed' ? undefined : account?.id);

/**
 * Gives a list of none or one, so that flatMap can drop cancelled applications and convert the
 * others in one go.
 */
const view = ({
  id,
  kind,
  productName,
  productCode,
  startedOn,
  status,
  account,
}: Application): readonly Dated[] =>
  status === 'CANCELLED'
    ? []
    : [
        {
          sourceSystemName: systems[kind],
          sourceSystemId: id,
          productName,
          productCode,
          applicationStatus: status,
          startedOn,
          accountKey: keyOf(account),
        },
      ];

/** One that waits for documents waits for the customer. */
const limitStatuses = { NEW: 'DRAFT', PENDING: 'DRAFT', APPROVED: 'BOOKED', REJECTED: 'DECLINED' } as const;

/**
 * Limit requests have statuses of their own, which are translated to those of the list: a PENDING
 * one shows as DRAFT, an APPROVED one as BOOKED.
 */
const limitView = ({ id, account, startedOn, status }: LimitApplication): Dated => ({
  sourceSystemName: 'CREDIT_LIMITS',
  sourceSystemId: id,
  productName: `Higher limit, ${account.name}`,
  applicationStatus: limitStatuses[status],
  startedOn,
  accountKey: keyOf(account),
});

function getApplications({ customer }: ServiceCall): Answer<'myApplications/getApplications'> {
  // Dates are compared as text, which gives the right order only while they are written year first
  // with fixed widths. Sorting works on a new array, so the stored lists keep their order. On
  // equal dates product applications stay ahead of limit requests.
  const requests = [
    ...applicationsOf(customer).flatMap(view),
    ...limitApplicationsOf(customer).map(limitView),
  ].sort((one, other) => other.startedOn.localeCompare(one.startedOn));
  // Counted after cancelled applications are gone, so the number agrees with the list.
  return { applicationCount: requests.length, requests };
}

/** All that customers have applied for, in one list. */
export const myApplications: Answers = {
  ways: [
    {
      group: 'Services',
      label: 'Your applications',
      key: 'LUMORA_MYAPPLICATIONS',
      shows: 'Your applications',
    },
  ],
  services: { 'myApplications/getApplications': getApplications },
};
