import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { map, type Observable, of, tap } from 'rxjs';
import { addDays, type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { isSame } from '#base/same';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { TOLLWAY_CONST } from '../../shared/tollway-const';
import type { Enrolment, FeeOption } from '../enrolments';
import { hasPaidByCard, payByCardScreens } from '../entry';
import type {
  AxsMerchantDetail,
  BillType,
  Condominium,
  EpscoMerchant,
  InstalmentPlan,
  PayeeBank,
  PayeeDetails,
  PayingCard,
  RegisteredPayee,
  TollwayDataService,
} from '../tollway-data-service';
import { detailNamed } from '../names';
import type { MerchantGroup } from './groups';
import { type Schedule, scheduleOf } from './schedule';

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
  failure: 'tollway-setup/tollway-setup-920',
} as const;

export interface Purpose {
  /** The bank's code, or a merchant's id. */
  readonly value: string;
  readonly name: string;
}

export interface Fee {
  readonly option: FeeOption;
  /** With each payment, or once. Nothing for who pays none. */
  readonly amount?: Decimal;
}

export interface Receipt {
  readonly enrollmentReferenceNumber?: string;
  readonly enrollmentReferenceId?: string;
}

/** One payment by card, from the choice of who is paid to its result. */
export interface SetUp {
  /** Of the link that has led here. */
  entryPoint?: string;
  /** The first on which the bank can pay. */
  firstDay?: Day;
  group?: MerchantGroup;
  purpose?: Purpose;
  /** Whom the customer has paid before, and what the bank knows of him. */
  registered?: RegisteredPayee;
  details?: PayeeDetails;
  bank?: PayeeBank;
  /** The payment that is set up again. */
  again?: Enrolment;
  merchant?: AxsMerchantDetail;
  condominium?: Condominium & { readonly number: string };
  biller?: EpscoMerchant;
  billType?: BillType;
  /** What was typed into the form, by field. */
  inputs: Readonly<Record<string, string>>;
  amount?: Decimal;
  /** Why the cards can't pay it, as the bank has said. */
  amountRefusal?: string;
  card?: PayingCard;
  schedule?: Schedule;
  fee?: Fee;
  /** In which the card pays back. */
  plan?: InstalmentPlan;
  savesPayee: boolean;
  /** As it was confirmed last, whatever has been changed since. */
  sent?: SetUp;
  readonly payment: Submission<Receipt>;
}

export const setUpRoad = new Road(
  (scope): SetUp => ({ inputs: {}, savesPayee: false, payment: new Submission(scope) }),
  steps.start,
);

/** What was said of the one before says nothing of another. */
const nobody = {
  again: undefined,
  details: undefined,
  bank: undefined,
  merchant: undefined,
  condominium: undefined,
  biller: undefined,
  billType: undefined,
  inputs: {},
} as const satisfies Partial<SetUp>;

/** Whom the customer pays, and what for. With any change the form begins empty. */
export function takeRecipient(choice: Partial<Pick<SetUp, 'group' | 'purpose' | 'registered'>>): void {
  if (isChosen(choice)) return;
  const otherGroup = 'group' in choice && { purpose: undefined, schedule: undefined };
  Object.assign(setUpRoad.state, nobody, noFee, otherGroup, choice);
}

const noFee = { fee: undefined, plan: undefined } as const satisfies Partial<SetUp>;

/** Fee and instalments belong to the amount, the card and the days: with any of these they go. */
export function takeTerms(choice: Partial<Pick<SetUp, 'amount' | 'card' | 'schedule'>>): void {
  if (!isChosen(choice)) Object.assign(setUpRoad.state, noFee, choice);
}

const isChosen = (choice: Partial<SetUp>): boolean =>
  (Object.keys(choice) as (keyof SetUp)[]).every((key) => isSame(setUpRoad.state[key], choice[key]));

/** The start of a new set-up, as a payment of before has it. */
export function setUpAgain(again: Enrolment): Partial<SetUp> {
  const { paymentTransferType: kind, merchantId, paymentDescription = '' } = again;
  const isBiller = kind === 'EPSCO';
  const { MERCHANT_SUB_CATEGORY: subCategory } = TOLLWAY_CONST.EPSCO_FIELD;
  const value = (isBiller ? detailNamed(again, subCategory) : merchantId) || kind;
  return {
    again,
    group: { name: '', type: kind === TOLLWAY_CONST.AXS_KEY ? 'AXSV2' : 'BAU', ifEpsco: isBiller },
    purpose: { value, name: again.merchantName ?? kind },
    inputs: { remark: paymentDescription },
    amount: again.transactionAmount,
    schedule: scheduleOf(again, today()),
  };
}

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
  const link = links.find((key) => queryParamMap.get('isDeepLinkCode') === key);
  if (link) setUpRoad.state.entryPoint = link;
  return true;
};

/** Who comes from the list of his payments has not been asked whether he has paid them before. */
export const beginWithGroup: CanActivateFn = ({ queryParamMap }) => {
  if (queryParamMap.get('cameFrom') === 'tollwayManage100') takeRecipient({ registered: undefined });
  return true;
};

/** Who has such payments already sees them first. */
export const arrive: CanActivateFn = () => {
  const selection = inject(DeeplinkService);
  const isDeepLinkCode = links.find((key) => selection.isRequestedDeeplink(key));
  if (isDeepLinkCode) selection.clearSelection();
  if (hasPaidByCard(inject(AppStore)))
    return inject(Router).createUrlTree([payByCardScreens.list], {
      queryParams: isDeepLinkCode && { isDeepLinkCode },
    });
  if (isDeepLinkCode) setUpRoad.state.entryPoint = isDeepLinkCode;
  return true;
};

/** Asks once a journey whether the customer can pay by card at all, and from which day on. */
export function firstDay(service: TollwayDataService): Observable<Day> {
  const { state } = setUpRoad;
  if (state.firstDay) return of(state.firstDay);
  return service.apiTollwayEligibility().pipe(
    map((day) => day ?? addDays(today(), 1)),
    tap((day) => (state.firstDay = day)),
  );
}
