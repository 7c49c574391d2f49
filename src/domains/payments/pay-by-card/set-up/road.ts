import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { map, type Observable, of, tap } from 'rxjs';
import { addDays, type Day, today } from '#base/days';
import { isRefusal } from '#core/calls/failure';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { hasPaidByCard, linkIn, payByCardScreens } from '../entry';
import type { TollwayDataService } from '../tollway-data-service';
import { type Recipient, type SetUp, setUpAgain, type Terms, withRecipient, withTerms } from './set-up';

/** What the customer does at each address. */
export const steps = {
  start: 'tollway-setup/tollway-setup-050',
  choosePayee: 'tollway-setup/tollway-setup-055',
  help: 'tollway-setup/tollway-setup-060',
  recipient: 'tollway-setup/tollway-setup-200',
  chooseGroup: 'tollway-setup/tollway-setup-205',
  chooseBank: 'tollway-setup/tollway-setup-210',
  choosePurpose: 'tollway-setup/tollway-setup-220',
  chooseOther: 'tollway-setup/tollway-setup-240',
  amount: 'tollway-setup/tollway-setup-300',
  chooseCard: 'tollway-setup/tollway-setup-400',
  schedule: 'tollway-setup/tollway-setup-500',
  instalments: 'tollway-setup/tollway-setup-505',
  review: 'tollway-setup/tollway-setup-600',
  reviewInstalments: 'tollway-setup/tollway-setup-610',
  result: 'tollway-setup/tollway-setup-700',
  notLoaded: 'tollway-setup/tollway-setup-910',
  failure: 'tollway-setup/tollway-setup-920',
} as const;

export const setUpRoad = new Road(
  (scope): SetUp => ({ inputs: {}, savesPayee: false, payment: new Submission(scope) }),
  steps.start,
);

/** Whom the customer pays, and what for. With any change the form begins empty. */
export const takeRecipient = (choice: Recipient): void =>
  void Object.assign(setUpRoad.state, withRecipient(setUpRoad.state, choice));

/** Fee and instalments belong to the amount, the card and the days: with any of these they go. */
export const takeTerms = (choice: Terms): void =>
  void Object.assign(setUpRoad.state, withTerms(setUpRoad.state, choice));

/** Who comes from a payment's details begins with what it was. */
export const takeEnrolment: CanActivateFn = () => {
  const store = inject(AppStore);
  const again = store.getCustStore('ManagePayee');
  if (again) {
    setUpRoad.end();
    Object.assign(setUpRoad.state, setUpAgain(again));
    store.addCustStore('ManagePayee');
  }
  return true;
};

const links = ['TOLLWAY', 'TOLLWAY_BAU'] as const;

/** The bank wants to know by which link its customers come. */
export const takeLink: CanActivateFn = ({ queryParamMap }) => {
  const link = links.find((key) => linkIn(queryParamMap) === key);
  if (link) setUpRoad.state.entryPoint = link;
  return true;
};

/** Who comes from the list of his payments has not been asked whether he has paid them before. */
export const beginWithGroup: CanActivateFn = ({ queryParamMap }) => {
  if (queryParamMap.get('cameFrom') === 'tollwayManage100') takeRecipient({ registered: undefined });
  return true;
};

/** Who has such payments already sees them first, unless he is about to pay. */
export const arrive: CanActivateFn = ({ queryParamMap }) => {
  const isCrossSell = queryParamMap.get('crossSell') === 'true';
  const selection = inject(DeeplinkService);
  const isDeepLinkCode = links.find((key) => selection.isRequestedDeeplink(key));
  if (isDeepLinkCode) selection.clearSelection();
  if (!isCrossSell && hasPaidByCard(inject(AppStore)))
    return inject(Router).createUrlTree([payByCardScreens.list], {
      queryParams: isDeepLinkCode && { isDeepLinkCode },
    });
  if (isDeepLinkCode) Object.assign(setUpRoad.state, { entryPoint: isDeepLinkCode, isCrossSell });
  return true;
};

/** Asks once a journey whether the customer can pay by card at all, and from which day on. */
export function firstDay(service: TollwayDataService): Observable<Day> {
  const { state } = setUpRoad;
  if (state.firstDay) return of(state.firstDay);
  return service.apiTollwayEligibility().pipe(
    map((day) => day ?? addDays(today(), 1)),
    tap({
      next: (day) => (state.firstDay = day),
      error: (why: unknown) => (state.isIneligible = isRefusal(why)),
    }),
  );
}
