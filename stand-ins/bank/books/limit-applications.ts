/** Applications for a limit that holds for good. What the bank has granted is the card's limit from then on. */
import type Big from 'big.js';
import { type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { oneOf, referenceFrom } from './books';
import type { Customer } from './customers';
import type { Account } from './records';

/** What the customer has sent. */
export interface Applied {
  readonly limit: Big;
  readonly natureOfBiz: string;
  readonly occupation: string;
  readonly employerName?: string;
  readonly passportNo?: string;
  /** He has let the bank read his income. */
  readonly isFromMyInfo: boolean;
  readonly needsDocuments: boolean;
}

interface Document {
  readonly type: string;
  readonly name: string;
  readonly content: string;
}

export interface LimitApplication {
  readonly id: string;
  readonly account: Account;
  readonly startedOn: Day;
  status: 'NEW' | 'PENDING' | 'APPROVED' | 'REJECTED';
  applied?: Applied;
  readonly documents: Document[];
}

const applicationsOf = remember<LimitApplication[], Customer>(() => []);

/** One at a time for each limit: whoever begins again goes on with the one that is open. */
export function openApplication(customer: Customer, account: Account): LimitApplication {
  const all = applicationsOf(customer);
  const open = all.find(
    (one) => one.account === account && (one.status === 'NEW' || one.status === 'PENDING'),
  );
  if (open) return open;
  const application: LimitApplication = {
    id: referenceFrom('QL', customer.books.newId()),
    account,
    startedOn: today(),
    status: 'NEW',
    documents: [],
  };
  all.push(application);
  return application;
}

/** Without those that the customer has only looked at. */
export const limitApplicationsOf = (customer: Customer): readonly LimitApplication[] =>
  applicationsOf(customer).filter(({ applied }) => applied);

export const applicationWith = (customer: Customer, id: unknown): LimitApplication =>
  oneOf(applicationsOf(customer), id);

/** The bank decides at once, unless it has to see documents first. */
export function apply(application: LimitApplication, applied: Applied, mostLimit: Big): void {
  if (application.status !== 'NEW')
    throw new Refusal('ALREADY_SENT', 'The bank has this application already.');
  application.applied = applied;
  if (applied.limit.gt(mostLimit)) application.status = 'REJECTED';
  else if (applied.needsDocuments) application.status = 'PENDING';
  else grant(application, applied);
}

/** One that proves the income will do. A document that comes twice counts once. */
export function addDocument(application: LimitApplication, document: Document): void {
  const { applied, status, documents } = application;
  if (!applied || status === 'REJECTED')
    throw new Refusal('NOT_OPEN', 'This application takes no documents.');
  if (documents.every(({ content }) => content !== document.content)) documents.push(document);
  if (status === 'PENDING') grant(application, applied);
}

function grant(application: LimitApplication, { limit }: Applied): void {
  application.account.limit = limit;
  application.status = 'APPROVED';
}
