import type { CanActivateFn } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Changes, Draft } from './draft';
import { contactDetailsPage } from './public';
import type { UpdateReply } from './update-reply';

/** What the customer does at each address. */
export const steps = {
  look: contactDetailsPage,
  edit: 'demographic-update/demo-update-200',
  editWithCodes: 'demographic-update/demo-update-201',
  updated: 'demographic-update/demo-update-700',
  notUpdated: 'demographic-update/demo-update-900',
} as const;

interface Visit {
  /** The customer has proved who he is, and the bank has changed nothing on the strength of it yet. */
  isProven: boolean;
  /** It begins anew each time that he goes to change something. */
  draft?: Draft;
  /** What was sent last, whatever has been changed in the form since. */
  sent?: Changes;
  readonly update: Submission<UpdateReply>;
  readonly confirmation: Submission;
}

/** From the look at the contact details to what has come of a change. */
export const contactRoad = new Road(
  (scope): Visit => ({
    isProven: false,
    update: new Submission(scope),
    confirmation: new Submission(scope),
  }),
  steps.look,
);

/** Who comes back from what is done looks at it anew. */
export const beginAnew: CanActivateFn = () => {
  const { update, confirmation } = contactRoad.state;
  if (update.isSpent || confirmation.isSpent) contactRoad.end();
  return true;
};

/** What the customer changes. The guard of the form lets nobody in without it. */
export function currentDraft(): Draft {
  const { draft } = contactRoad.state;
  if (!draft) throw new Error('Nothing is being changed');
  return draft;
}
