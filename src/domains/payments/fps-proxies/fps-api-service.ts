/*
 * Speaks to the bank for the FPS screens in two ways. The fpsAddressing steps belong to a flow:
 * begin() opens one, and its reply serves both as the key for the next step and as the source of
 * the proxy list. The payID calls stand alone and need no key. Registering and updating by the
 * first way return a plan, which the caller has to send.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  type Change,
  type Choice,
  flag,
  type FpsProxy,
  type FpsSourceAccount,
  type Maintenance,
  proof,
  type ProxyDetails,
  type ProxyList,
  type Registration,
  YES,
} from './proxies';
import { accountsIn, listIn, ownAccountsIn, proxiesIn } from './readers';

/**
 * Shared by both plans, so registering and updating end alike.
 */
const ending = { whereToLook: 'settings' } as const;

@Injectable({ providedIn: 'root' })
export class FpsApiService extends ApiBase {
  private readonly common = inject(CommonService);
  private readonly steps = inject(Steps);
  private readonly utils = inject(AppUtils);

  /** Whether a proxy that is to be linked leaves the customer no choice of his default bank. */
  isDefaultFixed(proxy: FpsProxy): boolean {
    // An HKID is fixed whatever the feature says. Any other type needs both the feature and a
    // proxy already marked YES: a mobile number marked YES with the feature off is still free.
    const isSipSupported = this.common.getFeatureRuleByKey('isFpsSipSupported');
    return proxy.regType === 'HKID' || (isSipSupported && proxy.isDefaultBank === YES);
  }

  /**
   * The setup reply already holds the proxies, so no second step follows. The profile is read when
   * the method is called, not when the reply comes.
   */
  proxyDetails(): Observable<readonly FpsProxy[]> {
    const profile = this.appStore.getCustomerProfile();
    return this.begin().pipe(map(({ proxies }) => proxiesIn(proxies, profile)));
  }

  /** To which the proxy can be linked. */
  sourceAccounts({ regType, regNumber, isDefaultBank }: FpsProxy): Observable<readonly FpsSourceAccount[]> {
    const asked = {
      srcAccountsRetrieval: 'REG_ACCOUNT_RETRIVAL',
      screenName: 'fps_manage',
      regType,
      regNumber,
      isDefaultBank,
    } as const;
    // The customer's own accounts are gathered by UUID first, because the bank's list is then read
    // against them.
    const own = ownAccountsIn(this.appStore.getCustomerProfile(), this.utils.getLocalCurrency(), 'UUID');
    return this.begin().pipe(
      switchMap((key) => this.step('fpsAddressing/fps_source_accounts', 'EVT_SOURCE_ACCOUNT', asked, key)),
      map(({ srcAccounts }) => needed(accountsIn(srcAccounts, own))),
    );
  }

  /**
   * The event name is split off and travels as the step's event; only the rest of the wish is sent
   * as its body. The flow begins inside the plan, before the proof is asked for, and its reply
   * becomes the key of the form.
   */
  proxyRegister({ eventName, ...wish }: Registration): Plan {
    return this.steps
      .given()
      .ask(() => this.begin())
      .stepUp(proof)
      .form((key) => this.step('fpsAddressing/fps_confirm', eventName, wish, key), ending);
  }

  /**
   * Runs in the same order as registering, but against the manage step; which change is made
   * depends on the event name.
   */
  proxyUpdate({ eventName, ...wish }: Change): Plan {
    return this.steps
      .given()
      .ask(() => this.begin())
      .stepUp(proof)
      .form((key) => this.step('fpsAddressing/fps_manage', eventName, wish, key), ending);
  }

  accountProxyDetails(): Observable<ProxyList> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('payID/accountProxyDetails').pipe(
      map((reply) => listIn(reply, profile, this.utils.getLocalCurrency())),
    );
  }

  /**
   * The account is named by its UUID, and the yes or no of the default bank is turned into the
   * bank's flag.
   */
  accountProxyRegistration(proxy: FpsProxy, { account, isDefault }: Choice) {
    return this.call('payID/accountProxyRegistration', {
      body: {
        proxyAccountIdType: proxy.regType,
        proxyAccountId: proxy.regNumber,
        accountId: account.UUID,
        defaultBank: flag(isDefault),
      },
    });
  }

  /**
   * The change is spread last, so where both hold a field, the changed value wins and the others
   * go back as the bank told them.
   */
  accountProxyMaintenance(proxy: ProxyDetails, change: Maintenance) {
    const body = { ...proxy.accountProxy, ...change };
    return this.call('payID/accountProxyMaintenance', { body });
  }

  /**
   * The type lets only the delete flag be added to the proxy's own record.
   */
  accountProxyDeregistration(proxy: ProxyDetails, more: Pick<Maintenance, 'cmrDeleteFlag'>) {
    const body = { ...proxy.accountProxy, ...more };
    return this.call('payID/accountProxyDeregistration', { body });
  }

  /** To the address that waits for it. */
  sendEmailCode({ regNumber }: FpsProxy) {
    return this.call('payID/sendEmailOtp', { body: { regNumber } });
  }

  verifyEmailCode({ regNumber }: FpsProxy, verifyCode: string) {
    return this.call('payID/verifyEmailOtp', { body: { regNumber, verifyCode } });
  }

  /** Each thing that the customer does is a flow of its own: the key of one that has failed is never used again. */
  private begin() {
    // The two features are told differently: the first is always sent as text, such as 'true' or
    // 'false', while the second is left out altogether when it is off, since spreading false adds
    // nothing.
    const asked = {
      _eventId: '',
      hkid_enabled: 'true',
      fpsFlow: 'FPS_REGISTRATION',
      isFpsSipSupported: String(this.common.getFeatureRuleByKey('isFpsSipSupported')),
      ...(this.common.getFeatureRuleByKey('isFpsRegistrationRCandCallDepositSupported') && {
        isRCSupportedInSOF: 'true' as const,
      }),
    } as const;
    // No key is passed, because this is the step that yields one.
    return this.step('fpsAddressing/fps_setup', '', asked);
  }
}
