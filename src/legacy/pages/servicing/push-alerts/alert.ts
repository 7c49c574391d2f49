/** What an alert is made of: its type says what the customer decides, and in which order. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn, joined, noValue } from '#base/text';
import { listedOrNone, isYes } from '#base/told';
import { KT } from '#legacy/record/record';
import { showMoney, writtenAmount } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import {
  type Account,
  accountBy,
  activeCards,
  isCard,
  labelOf,
  payers,
  payingAccounts,
} from '#legacy/runtime/profile/profile';
import type { Direction } from '#legacy/toolkit/transitions';
import { texts } from './texts';

interface WatchedAccount {
  readonly alertAccUUID: string;
  /** As the customer's profile has it. */
  readonly label: string;
}

export interface AlertType {
  /** Its code, such as "CCBalanceExceeds". */
  readonly type: string;
  /** Its name. */
  readonly alertType: string;
  readonly help: string;
  /** It watches accounts. */
  readonly isAccountApplicable: boolean;
  readonly freqDaysApplicable: boolean;
  /** It comes a number of days before something happens. */
  readonly notifyDaysApplicable: boolean;
  readonly isAmountApplicable: boolean;
  readonly currency: string;
  readonly frequencies: readonly { readonly value: string; readonly label: string }[];
  readonly noOfDays: readonly string[];
  /** Those that it could watch: all that the customer has, unless the bank says which. */
  accounts?: readonly WatchedAccount[];
}

type Offered = EntryOf<StepReply<'pushalert/ktro_psn_setUpAlert', 'setUpAlert'>['alertTypes']>;
type Listed = EntryOf<StepReply<'pushalert/ktro_psn_setUpAlert', ''>['alerts']>;

const watchedIn = (accounts?: Offered['alertAccountInfo'] | null): readonly WatchedAccount[] =>
  listedOrNone('alertAccUUID', accounts ?? []).map(({ alertAccUUID }) => ({
    alertAccUUID,
    label: labelOf({ accountId: alertAccUUID }) || noValue,
  }));

const named = (accounts: readonly Account[]) =>
  watchedIn(accounts.map(({ accountId }) => ({ alertAccUUID: accountId })));

const ownAccounts = () => named(payers());

const isCardId = ({ alertAccUUID }: WatchedAccount) => isCard(accountBy(alertAccUUID) ?? {});

/**
 * What an alert could watch from now on. Where the bank lists no more than it watches already, that is whatever else the
 * customer has of the same kind: accounts or cards.
 */
export function choiceFor(
  { alertAccountInfo }: Alert,
  offered: readonly WatchedAccount[] = [],
): readonly WatchedAccount[] {
  const watched = alertAccountInfo ?? [];
  const isWatched = ({ alertAccUUID }: WatchedAccount) =>
    watched.some((one) => one.alertAccUUID === alertAccUUID);
  if (offered.some((one) => !isWatched(one))) return offered;
  const ofCards = watched.some(isCardId);
  const others = named(ofCards ? activeCards() : payingAccounts()).filter((one) => !isWatched(one));
  return [...watched, ...others];
}

/** What the bank leaves out isn't asked, nor what it offers no choice of: an alert keeps what it has. */
export function alertTypeIn({ type = '', alertType = type, ...told }: Offered): AlertType {
  const frequencies = listedOrNone('value', told.frequencies).map(({ value, label = value }) => ({
    value,
    label,
  }));
  const { noOfDays = [] } = told;
  return {
    type,
    alertType,
    help: told.help ?? '',
    isAccountApplicable: isYes(told.isAccountApplicable),
    freqDaysApplicable: isYes(told.freqDaysApplicable) && frequencies.length > 0,
    notifyDaysApplicable: isYes(told.notifyDaysApplicable) && noOfDays.length > 0,
    isAmountApplicable: isYes(told.isAmountApplicable),
    currency: told.currency ?? '',
    frequencies,
    noOfDays,
    accounts: told.alertAccountInfo ? watchedIn(told.alertAccountInfo) : ownAccounts(),
  };
}

export interface Alert extends AlertType {
  /** Nothing while it is being set up. */
  readonly alertId?: string;
  alertAccountInfo: readonly WatchedAccount[] | null;
  /** A key of the frequencies, or a number of days. */
  frequency: string;
  thresholdAmt?: Decimal;
  /** "Y": every cheque. */
  allChqInd: string;
  /** "Y": those of the next 15 days. */
  day15Ind: string;
  chqNum: string;
  /** When these 15 days are over, once the alert is set up. */
  readonly chqLastDay?: Day;
}

export const alertIn = (told: Listed): Alert => ({
  ...alertTypeIn(told),
  alertId: told.alertId,
  alertAccountInfo: watchedIn(told.alertAccountInfo),
  frequency: told.frequency ?? '',
  thresholdAmt: readDecimal(told.thresholdAmt),
  allChqInd: told.allChqInd ?? '',
  day15Ind: told.day15Ind ?? '',
  chqNum: told.chqNum ?? '',
  chqLastDay: told.chqLastDay,
});

export const newAlert = (type: AlertType): Alert => ({
  ...type,
  alertAccountInfo: null,
  frequency: '',
  allChqInd: '',
  day15Ind: '',
  chqNum: '',
});

export const watchesNothing = ({ isAccountApplicable, alertAccountInfo }: Alert): boolean =>
  isAccountApplicable && !alertAccountInfo?.length;

export const isAboutCheques = ({ type }: AlertType): boolean => type === 'CheckCleard';

/** The steps of setting one up, by the ids of their panels, and the alerts that take them. */
const steps = {
  alertTypesDisplay: () => true,
  'kettro-psnccaccounts': ({ isAccountApplicable }) => isAccountApplicable,
  'kettro-frequencyScreen': ({ freqDaysApplicable }) => freqDaysApplicable,
  'kettro-noOfDaysScreen': ({ notifyDaysApplicable }) => notifyDaysApplicable,
  'kettro-amountInputScreen': ({ isAmountApplicable }) => isAmountApplicable,
  'kettro-psncheckcleared': isAboutCheques,
  'kettro-psnconfirmation': () => true,
} satisfies Record<string, (alert: AlertType) => boolean>;

export type AlertStep = keyof typeof steps;

/** Where the customer goes on from a step, or back. */
export function stepBeside(step: AlertStep, alert: AlertType, direction: Direction): AlertStep | undefined {
  const way = (Object.keys(steps) as AlertStep[]).filter((one) => steps[one](alert));
  return way[way.indexOf(step) + (direction === 'forward' ? 1 : -1)];
}

/** Of a field for the amount: how long the market lets it be. */
export function amountInput() {
  const { Min, Max } = KT.getAmountFieldValidation();
  return { minlength: Min, maxlength: Max };
}

const daysText = (days: string): string => fillIn(texts.daysBefore, { days });

export const dayOptions = ({ noOfDays }: AlertType) =>
  noOfDays.map((value) => ({ value, label: daysText(value) }));

function chequesText({ chqNum, allChqInd, day15Ind, chqLastDay }: Alert): string {
  if (!chqNum && !allChqInd && !day15Ind) return '';
  const cheques = chqNum ? fillIn(texts.oneCheque, { number: chqNum }) : texts.everyCheque;
  if (chqLastDay) return fillIn(texts.untilDay, { cheques, day: dayLabel(chqLastDay) });
  return day15Ind ? fillIn(texts.forFifteenDays, { cheques }) : cheques;
}

/** What the customer has decided, for him to read. */
export function factsOf(alert: Alert): readonly { readonly label: string; readonly value: string }[] {
  const { alertAccountInfo, frequencies, frequency, thresholdAmt, currency } = alert;
  return [
    alert.isAccountApplicable && {
      label: texts.accounts,
      value: joined(', ', ...(alertAccountInfo ?? []).map(({ label }) => label)),
    },
    alert.freqDaysApplicable && {
      label: texts.howOften,
      value: frequencies.find(({ value }) => value === frequency)?.label ?? '',
    },
    alert.notifyDaysApplicable && { label: texts.when, value: frequency && daysText(frequency) },
    alert.isAmountApplicable && { label: texts.amount, value: showMoney(thresholdAmt, currency) },
    isAboutCheques(alert) && { label: texts.cheques, value: chequesText(alert) },
  ].filter((fact) => fact !== false);
}

/** All facts of the alert in one line. */
export const summaryOf = (alert: Alert): string => joined(' · ', ...factsOf(alert).map(({ value }) => value));

/** As the bank takes it. */
export const fieldsOf = (alert: Alert) => ({
  alertId: alert.alertId,
  alertType: alert.type,
  alertUUIDs: (alert.alertAccountInfo ?? []).map(({ alertAccUUID }) => alertAccUUID).join(),
  frequency: alert.frequency,
  thresholdAmt: alert.thresholdAmt && writtenAmount(alert.thresholdAmt),
  allChqInd: alert.allChqInd,
  day15Ind: alert.day15Ind,
  chqNum: alert.chqNum,
});
