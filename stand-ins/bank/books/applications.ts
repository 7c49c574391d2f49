/** What customers have applied for: cards, accounts, credit. One list, whichever page it was begun on. */
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember, untilNextVisit } from '../sessions';
import { oneOf, referenceFrom } from './books';
import type { Customer } from './customers';
import type { Account } from './records';

/** "PENDING": people look at it. Only a draft can be changed or sent. */
type ApplicationStatus = 'DRAFT' | 'PENDING' | 'BOOKED' | 'DECLINED' | 'CANCELLED';

interface ApplicationFor {
  readonly kind:
    | 'card'
    | 'addOnCard'
    | 'creditLine'
    | 'loan'
    | 'deposit'
    | 'onlineSavings'
    | 'securities'
    | 'bonds'
    | 'onPaper';
  /** As customers read it. */
  readonly productName: string;
  readonly productCode: string;
}

export interface Application extends ApplicationFor {
  /** Also its reference. */
  readonly id: string;
  readonly startedOn: Day;
  status: ApplicationStatus;
  /** The customer has told the bank nothing yet. As long as it is a draft, it is on no list. */
  isBlank?: boolean;
  /** The offer that he has taken up with it. */
  campaign?: { readonly campaignId: string; readonly waveId: string };
  /** Of the gift that comes with a card. */
  giftCode?: string;
  /** What has come of it, or the one that it is about. */
  account?: Account;
}

/** Begun at a branch, which also takes what is still missing. */
const homeLoan: Omit<Application, 'startedOn'> = {
  id: 'QA1104472',
  kind: 'onPaper',
  productName: 'Home Loan',
  productCode: 'HOME_LOAN',
  status: 'DRAFT',
};

const known = remember(({ userId }: Customer): Application[] =>
  userId === 'demo-premium' ? [{ ...homeLoan, startedOn: addDays(today(), -9) }] : [],
);

/** The latest first, without those that were cancelled or only looked into. */
export const applicationsOf = (customer: Customer): readonly Application[] =>
  known(customer)
    .filter(({ status, isBlank }) => status !== 'CANCELLED' && !(status === 'DRAFT' && isBlank))
    .reverse();

/** Those that wait for the customer, and began with an offer. */
export const pendingOffersOf = (customer: Customer) =>
  applicationsOf(customer).flatMap(({ id, status, campaign }) =>
    status === 'DRAFT' && campaign ? [{ applicationId: id, marketingCampaignOfferDetails: campaign }] : [],
  );

export function beginApplication(
  customer: Customer,
  applied: ApplicationFor,
  id = referenceFrom('QA', customer.books.newId()),
): Application {
  const application: Application = {
    ...applied,
    id,
    startedOn: today(),
    status: 'DRAFT',
  };
  known(customer).push(application);
  return application;
}

/** People look at it first. By the next time that the customer signs on they have decided. */
export function refer(customer: Customer, application: Application, decide: () => void): void {
  application.status = 'PENDING';
  untilNextVisit(customer).push(() => {
    if (application.status === 'PENDING') decide();
  });
}

/** In one of these states, or it is refused. */
export function applicationWith(
  customer: Customer,
  id: unknown,
  ...statuses: readonly ApplicationStatus[]
): Application {
  const application = oneOf(known(customer), id);
  if (statuses.length > 0 && !statuses.includes(application.status))
    throw new Refusal('NOT_OPEN', 'This application is not open any more.', { status: 410 });
  return application;
}
