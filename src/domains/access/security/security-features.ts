/*
 * Sorts the security features into those that are set up and those still open. Each feature is
 * reduced to true, false or undefined, and the last lands in neither list. That lets the set-up
 * and the summary pass over what this phone or market does not have and what could not be found
 * out.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { PushNotificationService } from '#core/push/push-notification-service';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import { AppStore } from '#core/stores/app-store';
import { SignOnWays } from './sign-on-ways';

/** In the order in which customers set them up. */
export const features = ['biometrics', 'push', 'softToken'] as const;
/**
 * Derived from the list above, so a new feature also needs its step in SetUpRoad before the code
 * compiles.
 */
export type Feature = (typeof features)[number];

export interface FeatureStates {
  readonly setUp: readonly Feature[];
  /** What this phone and this customer can still use. */
  readonly open: readonly Feature[];
}

/** What makes the app safer or quicker to use, and how far the customer has got with it. */
@Injectable({ providedIn: 'root' })
export class SecurityFeatures {
  private readonly ways = inject(SignOnWays);
  private readonly push = inject(PushNotificationService);
  private readonly token = inject(PhoneToken);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('SecurityFeatures');

  look(): Observable<FeatureStates> {
    const config = this.store.getGlobalConfig();
    // Emits once and completes. forkJoin needs a value from each source; an empty one would end it
    // without any result.
    const none = of(undefined);
    // With biometrics true, push undefined and softToken false, setUp becomes ['biometrics'] and
    // open becomes ['softToken']. Filtering the constant list keeps its order, which SetUpRoad
    // relies on to find the next step.
    return forkJoin({
      biometrics: this.sure(this.ways.look().pipe(map(({ biometrics }) => biometrics))),
      push: config.getIsThick() && config.getIsPNEnable() ? this.sure(this.lookAtPush()) : none,
      softToken: this.common.isDigipassEnable
        ? this.token.findHolder().pipe(map((holder) => holder === holders.customer))
        : none,
    }).pipe(
      map((isSetUp) => ({
        setUp: features.filter((feature) => isSetUp[feature] === true),
        open: features.filter((feature) => isSetUp[feature] === false),
      })),
    );
  }

  private lookAtPush(): Observable<boolean> {
    return this.push.getStatus().pipe(
      map((reply) => {
        const status = this.push.analyzeResponse(reply);
        // Thrown so that sure() turns it into undefined. Returning false would offer messages that
        // may already be on.
        if (status === 'ERR_WENT_WRONG')
          throw new Error('The bank does not say whether the phone gets messages');
        return status === 'PN_ENABLED';
      }),
    );
  }

  /** What can't be found out is not offered. */
  private sure(state: Observable<boolean | undefined>): Observable<boolean | undefined> {
    // One failing source would make forkJoin drop the answers of the others too, so the error ends
    // here.
    return state.pipe(
      catchError((error: unknown) => {
        this.logger.error('look()', error);
        return of(undefined);
      }),
    );
  }
}
