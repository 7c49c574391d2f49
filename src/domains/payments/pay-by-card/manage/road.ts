import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Road } from '#core/session/road';
import type { Enrolment, InquiryType } from '../enrolments';

/** What the customer does at each address. */
export const steps = {
  list: 'tollway-manage/tollway-manage-100',
  details: 'tollway-manage/tollway-manage-110',
  cancelled: 'tollway-manage/tollway-manage-700',
  notCancelled: 'tollway-manage/tollway-manage-900',
} as const;

/** By which the phone leads here. */
export const ownLink = 'TOLLWAY_BAU';

interface Managing {
  /** Which of his payments he looks at. */
  inquiryType?: InquiryType;
  /** By which link he has come, for the address of what he sets up from here. */
  origin: { readonly isDeepLinkCode?: string };
  /** What he has cancelled last. */
  cancelled?: Enrolment;
  /** The bank has not let him cancel one. */
  isRefused?: boolean;
}

export const manageRoad = new Road((): Managing => ({ origin: {} }), steps.list);

/** The list's address keeps the link by which the customer has come, for when he is back from a set-up. */
export const keepLink: CanActivateFn = () => {
  const selection = inject(DeeplinkService);
  if (!selection.isRequestedDeeplink(ownLink)) return true;
  selection.clearSelection();
  return inject(Router).createUrlTree([steps.list], { queryParams: { isDeepLinkCode: ownLink } });
};
