import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import Big from 'big.js';
import type { Observable } from 'rxjs';
import { type BankAmount, showPercent } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { AppUtils } from '#core/market/app-utils';
import { historyIn, trackerIn } from './readers';
import type { Activity, BoosterMonth, BoosterTracker, InterestHistory, MonthCriterion } from './records';

/** Refused with this code where the customer has no such savings. */
export const NO_ACCOUNT = 'NO_ACCOUNT';

/** The bank's side of Surgelle, by which savings earn more. */
@Injectable({ providedIn: 'root' })
export class SavingsBooster extends ApiBase {
  getTracker(): Observable<BoosterTracker> {
    return this.call('hysa/tracker').pipe(
      map((tracker) => trackerIn(tracker, this.appStore.getCustomerProfile())),
    );
  }

  hysaInterestHistoryListApi(): Observable<InterestHistory> {
    return this.call('hysa/interestHistory').pipe(map(historyIn));
  }
}

type Money = Pick<AppUtils, 'format'>;

/** The market words the signs around rates, too. */
export interface RateSigns {
  readonly Symbol_Plus: string;
  readonly Symbol_Percentage: string;
}

export const percent = (
  rate: BankAmount,
  { format }: Money,
  { Symbol_Percentage: sign }: Pick<RateSigns, 'Symbol_Percentage'>,
): string => showPercent(rate, format, 2, sign);

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Rates stand as the bank gives them, and each of them bears a plus sign. */
    isHysaOldLayout: boolean;
  }
}

/** The base interest is no bonus, and so it bears no plus sign. */
export const activityInterest = (
  { criteriaCode, interestRateLimit }: Pick<MonthCriterion, 'criteriaCode' | 'interestRateLimit'>,
  money: Money,
  signs: RateSigns,
  isHysaOldLayout = false,
): string => {
  const hasPlus = interestRateLimit !== undefined && (isHysaOldLayout || criteriaCode !== 'BASEIN');
  const rate = isHysaOldLayout
    ? showPercent(interestRateLimit, money.format, undefined, signs.Symbol_Percentage)
    : percent(interestRateLimit, money, signs);
  return (hasPlus ? signs.Symbol_Plus : '') + rate;
};

const share = (part: Big.BigSource, whole: Big.BigSource): number =>
  new Big(whole).gt(0) ? Math.min(100, new Big(part).div(whole).times(100).toNumber()) : 0;

/** How much of the bar is full, and how much more will be once all payments are posted: in percent. */
export function progressOf({ progressBar, authorizedAmount }: Activity) {
  if (!progressBar) return undefined;
  const { achieved, target } = progressBar;
  const posted = share(achieved, target);
  const pending = authorizedAmount ? share(new Big(achieved).plus(authorizedAmount), target) - posted : 0;
  return { posted, pending };
}

/**
 * How near the rate is to the best one, in percent: as it is, and with the bonus that begins next month. Nothing where
 * nobody knows the best one.
 */
export function meterOf({
  currentMonthInterestRate: current,
  targetInterestRate: target,
  bonustInterestRateDetails: { currentMonth, nextMonth },
}: BoosterTracker) {
  if (!target) return undefined;
  // This month's bonus is in the rate already, and ends with the month.
  const next = new Big(current)
    .minus(currentMonth?.tacticalInterestRate ?? 0)
    .plus(nextMonth?.tacticalInterestRate ?? 0);
  return {
    activityValue: share(current, target),
    totalBarWidth: share(next, target),
    totalBarValue: next.toFixed(),
    hasTacticalInterest: nextMonth !== undefined,
  };
}

/** A month that doesn't say which it is belongs to neither. */
export const isPast = ({ historyFlag }: BoosterMonth): boolean => historyFlag === true;
export const isUpcoming = ({ historyFlag }: BoosterMonth): boolean => historyFlag === false;

/** What the booster has paid in all months that are over, as far as the bank says it. */
export function earnedIn(months: readonly BoosterMonth[]): Big | undefined {
  const told = months.filter(isPast).flatMap(({ boosterInterestAmount }) => boosterInterestAmount ?? []);
  return told.length > 0 ? told.reduce((all, amount) => all.plus(amount), new Big(0)) : undefined;
}

/** Its interest is paid when it is over. */
export const isOpen = ({ historyFlag, boosterInterestAmount }: BoosterMonth): boolean =>
  historyFlag === false && Number(boosterInterestAmount) === 0;

/** The bank has words of its own for all that a customer hasn't done. Without any, nobody knows. */
export const isDone = ({ outcome }: Pick<MonthCriterion, 'outcome'>): boolean | undefined =>
  outcome ? outcome === 'UNLOCKED' : undefined;
