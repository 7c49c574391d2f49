import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Held } from './demographic-update-service';
import type { Changes } from './draft';
import type { ContactDetails } from './records';
import type { UpdateReply } from './update-reply';

/** What the customer does at each address. */
export const steps = {
  look: 'demographic-update/demo-update-100',
  edit: 'demographic-update/demo-update-200',
  updated: 'demographic-update/demo-update-700',
  notUpdated: 'demographic-update/demo-update-900',
} as const;

interface Visit {
  /** As the bank has said last. */
  held?: Held;
  /** The customer has proved who he is, and the bank has changed nothing on the strength of it yet. */
  isProven: boolean;
  /** What he would have instead. It begins when he is let in to change something. */
  draft?: ContactDetails;
  /** What was sent last. */
  sent?: Changes;
  readonly update: Submission<UpdateReply>;
  readonly confirmation: Submission;
}

/** From the look at the contact details to what has come of a change. */
export const contactDetails = new Road(
  (scope): Visit => ({
    isProven: false,
    update: new Submission(scope),
    confirmation: new Submission(scope),
  }),
  steps.look,
);
