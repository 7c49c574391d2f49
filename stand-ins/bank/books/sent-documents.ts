/** Which documents customers have sent, and whether the bank still waits for their proof of identity. */
import type { Call } from '../answer';
import { remember } from '../sessions';
import type { Customer } from './customers';

interface SentDocuments {
  readonly referenceId: string;
  readonly documentTypeId: string;
  readonly sentOn: string;
  readonly documentCount: number;
}

/** The papers that prove who a customer is, with the most files of each. */
export const proofs: Readonly<Record<string, number>> = { 'nric-fin': 2, 'pass-upload': 1 };

/** The latest first. */
export const sentBy = remember((_customer: Customer): SentDocuments[] => []);

export const depositsOf = ({ books }: Customer) => books.accounts('current', 'savings', 'deposit');

/** In Singapore all who have an account have opened it online. */
export const isProofDue = ({ market, customer }: Pick<Call, 'market' | 'customer'>): boolean =>
  market.name === 'SG' &&
  depositsOf(customer).length > 0 &&
  !sentBy(customer).some(({ documentTypeId }) => documentTypeId in proofs);
