/** What the customer has sent to people, and what he has planned. */
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps, telling } from '#legacy/runtime/steps/show-steps';
import { markTab } from '#legacy/runtime/steps/views';
import { transactionView } from '#legacy/runtime/profile/transaction-list';
import { draw } from '#legacy/toolkit/templates';
import type { Direction } from '#legacy/toolkit/transitions';
import {
  activitiesIn,
  type Activity,
  type ActivityType,
  isOnHold,
  type Membership,
  page,
  road,
} from '../road';
import { texts } from '../texts';
import renderList from './list.hbs';
import renderRows from './rows.hbs';

/**
 * The tabs of the list, in the order in which the template gets them.
 */
const types: readonly { readonly type: ActivityType; readonly label: string }[] = [
  { type: 'sent', label: texts.sent },
  { type: 'scheduled', label: texts.planned },
];

/**
 * The bank has one event for each type. The keys are the words of ActivityType, so events[type]
 * finds a name for either.
 */
const events = { sent: 'getPopPayments', scheduled: 'getPopScheduledPayments' } as const;

/**
 * The id of the list step. The pages go back to it, and look for it in the document to know
 * whether the list is still there.
 */
export const activityList = 'popmoney-scheduled';

/**
 * The membership is stored first, since isOnHold() reads it from road.state as the step is drawn.
 * refresh comes last: it marks a tab in the document and fills the list. The promise is that of
 * refresh, so a caller can wait for the reading before going on.
 */
export function showActivities(membership: Membership, direction?: Direction): Promise<void> {
  road.state.membership = membership;
  showSteps(page, renderList({ types, isOnHold: isOnHold() }), direction);
  return refresh();
}

/** A tap on the type that shows already changes nothing. */
export function backselectionChanged({ dataset, ariaSelected }: HTMLElement): void {
  if (ariaSelected === 'true') return;
  browserFunc.setHashValue('PopMoneyDashboard');
  // The new type is only handed on here. refresh notes it once the reply is in, so
  // previousSelection keeps matching the rows on the screen if the reading fails.
  void refresh(dataset['activities'] as ActivityType);
}

/** Reads the list anew. Where it doesn't come, the one before stays. */
export const refresh = (type = road.state.previousSelection): Promise<void> =>
  follow(
    telling(
      road.state.flow.ask({
        ...bankStep('initPopFullService/ktro_popmoney_activity', events[type], {}),
        viewmode: 'popup',
      }),
      'activities',
    ),
    (reply) => {
      // The type asked for comes first, so that a type the bank names itself wins. Where it names
      // none, or an unknown word, activityIn leaves the key out and the one asked for stays.
      const activities = activitiesIn(reply).map((one) => ({ activityType: type, ...one }));
      // Both change together, so that the activities kept are those of the type kept.
      Object.assign(road.state, { previousSelection: type, activities });
      markTab(document.querySelector(`[data-activities='${type}']`));
      draw('popActivityList', renderRows({ rows: activities.map(rowOf), listed: reply.activities }));
    },
  );

/**
 * Money here leaves the customer, so a minus goes before the amount: 25.00 is handed on as -25.00.
 */
const rowOf = ({ activityId, recipientFirstLastName = '', emailInfo, ...payment }: Activity) =>
  transactionView({
    refNo: activityId,
    tranDesc: recipientFirstLastName,
    counterpart: emailInfo?.MailSubject,
    tranAmt: `-${payment.amountToDisplay ?? ''}`,
    tranCurrency: payment.currency ?? '',
    trnPostDate: payment.paymentInfo?.date,
  });
