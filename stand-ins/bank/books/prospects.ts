/** People who don't bank here yet, and the accounts that they apply for. They come back with a reference. */
import { type Day, today } from '#base/days';
import type { Call, Visitor } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';

export interface ReceivedDocument {
  /** Which paper it is: "HKID", "ADDRESS_PROOF", "SIGNATURE", or one that proves income or assets. */
  readonly documentIdType: string;
  readonly name: string;
  readonly content: string;
}

export interface Prospect {
  /** Also the reference that he is given. */
  readonly applicationId: string;
  /** Of the last time that it was opened: an older one is good for nothing. */
  controlFlowId: string;
  readonly startedOn: Day;
  /** An account alone, or with a credit card. */
  productType: 'casa' | 'bundle';
  /** Of the customer that he is going to be, such as "SOLVANE" or "VELGRAVE". */
  segCode: string;
  status: 'DRAFT' | 'SUBMITTED' | 'AT_BRANCH' | 'CANCELLED';
  /** What he has answered, by page and field. Never his password. */
  answers: Readonly<Record<string, Readonly<Record<string, unknown>>>>;
  /** By which he finds the application again without its reference. */
  contact: { readonly mobile: string; readonly email: string };
  readonly documents: ReceivedDocument[];
}

type Caller = Pick<Call<Visitor>, 'customers'>;

/** Of one bank: its customers are the same list for as long as it runs. */
const known = remember((_: object): Prospect[] => []);

export const prospects = ({ customers }: Caller): readonly Prospect[] => known(customers);

/** With whatever else he brings. */
export function beginProspect(
  call: Caller,
  begun: Pick<Prospect, 'productType' | 'segCode'> & Partial<Prospect>,
): Prospect {
  const prospect: Prospect = {
    applicationId: `QN${String(known(call.customers).length * 1373 + 260412)}`,
    controlFlowId: crypto.randomUUID(),
    startedOn: today(),
    status: 'DRAFT',
    answers: {},
    contact: { mobile: '', email: '' },
    documents: [],
    ...begun,
  };
  known(call.customers).push(prospect);
  return prospect;
}

/** Both ids have to be right: nobody is signed on here, so they alone show that it is his. */
export function prospectWith(call: Caller, applicationId: unknown, controlFlowId: unknown): Prospect {
  const prospect = prospects(call).find((one) => one.applicationId === applicationId);
  if (!prospect || prospect.controlFlowId !== controlFlowId || prospect.status === 'CANCELLED')
    throw new Refusal('NO_OPEN_APPLICATION', 'This application is not open. Please start again.');
  return prospect;
}
