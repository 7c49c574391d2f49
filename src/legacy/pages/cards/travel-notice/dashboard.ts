/** The trips that the bank knows of. */
import type { FlowReply } from '#base/flow';
import { today } from '#base/days';
import { follow } from '#legacy/runtime/steps/send';
import { draw } from '#legacy/toolkit/templates';
import render from './dashboard.hbs';
import { showTrashIcon } from './deleting';
import { factsOf, namesOf, type Notice, periodOf } from './notice';
import { plain, road } from './road';
import { texts } from './texts';

export interface Notices extends FlowReply {
  readonly notices?: readonly (Notice & { readonly noticeId: string })[];
}

export function drawDashboard({ notices = [] }: Notices): void {
  const rows = notices.map((notice) => ({
    noticeId: notice.noticeId,
    hasBegun: notice.startDate <= today(),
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
    render({ sections: sections.filter((section) => section.notices.length > 0) }),
  );
}

export function deleteNotice({ dataset }: HTMLElement): void {
  const step = {
    ...plain,
    event: 'delete',
    fields: { noticeId: dataset['notice'] },
    whereToLook: texts.whereToLook,
  };
  void follow(road.state.flow.submit(step), (reply: Notices) => {
    drawDashboard(reply);
    const label = document.getElementById('delLabel');
    if (label) showTrashIcon(label);
  });
}
