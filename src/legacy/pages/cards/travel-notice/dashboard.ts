/** The trips that the bank knows of. */
import type { StepReply } from '#bank/calls';
import { today } from '#base/days';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { follow } from '#legacy/runtime/steps/send';
import { draw } from '#legacy/toolkit/templates';
import render from './dashboard.hbs';
import { showTrashIcon } from './deleting';
import { factsOf, namesOf, noticesIn, periodOf } from './notice';
import { road, sliding } from './road';
import { texts } from './texts';

export const screen = 'travelNotify/ktro_common_noForm';

export function drawDashboard(reply: StepReply<typeof screen, ''>): void {
  // Days are compared as text, which works because they are written year first, as in 2027-03-10.
  // A trip that starts today has begun; one without a readable first day hasn't, and so it is
  // listed as coming up.
  const rows = noticesIn(reply).map((notice) => ({
    noticeId: notice.noticeId,
    hasBegun: notice.startDate !== undefined && notice.startDate <= today(),
    places: namesOf(notice.places),
    period: periodOf(notice),
    facts: factsOf(notice),
  }));
  const sections = [
    { title: texts.now, notices: rows.filter(({ hasBegun }) => hasBegun) },
    { title: texts.comingUp, notices: rows.filter(({ hasBegun }) => !hasBegun) },
  ];
  draw(
    'trvl-dashBoard-scroll',
    render({ sections: sections.filter((section) => section.notices.length > 0), listed: reply.notices }),
  );
}

/** After a change. A reply that doesn't say which trips there are now has the bank asked again. */
export async function renewDashboard(reply: StepReply<typeof screen, ''>): Promise<void> {
  // An empty list is an answer too: an array is true even without entries, so the dashboard is
  // drawn without trips and the bank isn't asked again.
  if (reply.notices) return drawDashboard(reply);
  await follow(road.state.flow.ask({ ...bankStep(screen, '', {}), ...sliding }), drawDashboard);
}

export function deleteNotice({ dataset }: HTMLElement): void {
  const step = bankStep(screen, 'delete', { noticeId: dataset['notice'] ?? '' });
  const { whereToLook } = texts;
  // He may have more to delete, and the list has been drawn anew.
  const goOnDeleting = () => {
    // Looked up when this runs and not before the request, so that it is the label in the page at
    // that time. showTrashIcon toggles, and turns deleting on only for a label without the class
    // delLabel.
    const label = document.getElementById('delLabel');
    if (label) showTrashIcon(label);
  };
  void follow(
    road.state.flow.submit({ ...step, ...sliding, whereToLook, isWhole: true }),
    (reply) => void renewDashboard(reply).then(goOnDeleting),
  );
}
