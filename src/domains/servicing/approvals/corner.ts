import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivateFn, Router } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { referenceOf, type TransactionItem } from './items';
import { approvalCorner } from './public';

interface Visit {
  /** The step-up is asked for once. */
  isProven: boolean;
  showsHistory: boolean;
  /** As the bank has told them last. */
  items: readonly TransactionItem[];
  readonly decision: Submission;
  /** What the decision is about. */
  decided?: { readonly item: TransactionItem; readonly isApproved: boolean };
}

/** Where he decides on bonds, and where he asks whoever looks after him: from there he comes back. */
const asides = ['/lumora?layoutId=lvq-pg-ebonds-', '/help/'];

/** From the customer's arrival in the corner until he leaves it. */
export const cornerVisit = new Road(
  (scope): Visit => ({ isProven: false, showsHistory: false, items: [], decision: new Submission(scope) }),
  approvalCorner,
  asides,
);

export const addressOf = (step: 'review' | 'history' | 'result', item?: TransactionItem): string =>
  [approvalCorner, step, ...(item ? [referenceOf(item)] : [])].join('/');

/** The order that the address names, once the list has been there. */
export const itemAt = ({ paramMap }: ActivatedRouteSnapshot): TransactionItem | undefined =>
  cornerVisit.state.items.find((item) => referenceOf(item) === paramMap.get('orderReferenceNumber'));

/** Whoever comes with any other order starts at the list. */
export const onlyFor =
  (fits: (item: TransactionItem) => boolean): CanActivateFn =>
  (route) => {
    const item = itemAt(route);
    return Boolean(item && fits(item)) || inject(Router).parseUrl(approvalCorner);
  };

/** What has changed about an order shows wherever it does. */
export function keep(changed: TransactionItem): TransactionItem {
  const { state } = cornerVisit;
  state.items = state.items.map((item) => (referenceOf(item) === referenceOf(changed) ? changed : item));
  return changed;
}
