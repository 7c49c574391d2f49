import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { KladrLevel, KladrRow } from './addresses/classifier';
import type { Change, Changes } from './draft';
import { checkForTWSegmentation, filled, type Held, profileOf } from './profile';
import type { ProfileReply } from './records';
import { type DemographicRules, demoRulesIn } from './rules';
import type { UpdateReply } from './update-reply';

/** Calls about a new e-mail address, which the customer has to prove is his. */
const emailUpdate = {
  send: { moduleName: 'emailUpdate', screenName: 'sendVerification' },
  status: { moduleName: 'emailUpdate', screenName: 'verificationStatus' },
} as const;

/** The screen whose step-up a change asks for. */
export const proofFor = 'DemoUpdate200';

/** The bank's side of the contact details. */
@Injectable({ providedIn: 'root' })
export class DemographicUpdateService {
  private readonly bank = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly rules = inject(RuleService);
  private readonly steps = inject(Steps);

  getDemoRules(): Observable<DemographicRules> {
    const isNew = this.common.getFeatureRuleByKey('enableWithNewDemoContactAddressUpdate');
    return this.rules
      .getRuleInfo('prelogin', 'prelogin', '', 'BusinessRules')
      .pipe(map((document) => demoRulesIn(document, isNew)));
  }

  /** With the rules as they hold for this customer. */
  getProfileDetails(): Observable<Held> {
    const reply = this.ask<Partial<ProfileReply>>('getProfileDetails', 'contactDetails').pipe(map(filled));
    return combineLatest([reply, this.getDemoRules()]).pipe(
      map((pair) => (this.common.countryCode === 'TW' ? checkForTWSegmentation(...pair) : pair)),
      map(([profile, rules]) => ({ profile: profileOf(profile, rules), rules })),
    );
  }

  /** The customer says that all is still right. */
  confirmProfileDetails(): Plan {
    return this.steps.given().request(() => this.bank.post<ServiceReply>('profileUpdate', 'confirmProfile'), {
      whereToLook: 'settings',
    });
  }

  /** The bank wants the step-up for `proofFor` to have been passed: before the form was opened, or as a part of it. */
  updateProfile(changes: Changes, { isProven }: { readonly isProven: boolean }): Plan<UpdateReply> {
    const given = this.steps.given(changes);
    return (isProven ? given : given.stepUp(proofFor)).request(
      (values) => this.bank.post<ServiceReply<UpdateReply>>('profileUpdate', 'updateProfile', values),
      { whereToLook: 'settings' },
    );
  }

  /** Country codes in small letters. */
  getSanctionCountryList(): Observable<readonly string[]> {
    return this.ask<{ sanctionCountry: readonly { countryCode: string }[] }>(
      'profileUpdate',
      'sanctionCountryList',
    ).pipe(
      map(({ sanctionCountry }) =>
        sanctionCountry.map(({ countryCode }) => countryCode.trim().toLowerCase()),
      ),
    );
  }

  otpForEmailUpdate<Reply>(action: keyof typeof emailUpdate, body: object): Observable<Reply> {
    const { moduleName, screenName } = emailUpdate[action];
    return this.ask(moduleName, screenName, body);
  }

  /** A code for this value of this part, and no other. The bank says where it has sent it. */
  generateOTPforVerification(change: Change): Observable<{ readonly sentTo: string }> {
    return this.ask('demoUpdateOtpVerification', 'generateOtpByFunction', {
      ...change,
      otpFunctionCode: 'generation',
    });
  }

  /** Anything but the bank's yes is a failure. */
  validateOTPforVerification(change: Change, otp: string): Observable<unknown> {
    return this.ask('demoUpdateOtpVerification', 'validateOtpByFunction', {
      ...change,
      otp,
      otpFunctionCode: 'verification',
    });
  }

  findUkAddressAPI<Reply>(country: string, searchText: string): Observable<Reply> {
    return this.ask('addressSearch', 'addressSearch', { country: country.toUpperCase(), searchText });
  }

  selectUKAddressAPI({ globalReferenceKey }: Readonly<Record<string, string>>): Observable<unknown> {
    return this.ask('addressFormat', 'addressFormat', undefined, { globalReferenceKey });
  }

  findAuAddressAPI<Reply>(searchText: string): Observable<Reply> {
    return this.ask('selectAddress', 'searchAddress', { searchText });
  }

  selectAuAddressAPI(suggestion: object): Observable<unknown> {
    return this.ask('selectAddress', 'selectAddress', suggestion);
  }

  /** The entries of one level of the state's classifier, in the place with this code. */
  findKladr(type: KladrLevel, kladrcode: string, searchText: string): Observable<readonly KladrRow[]> {
    return this.ask<{ readonly list: readonly { readonly text: string; readonly code: string }[] }>(
      'addressUpdate',
      'searchKladr',
      { type, kladrcode, searchText },
    ).pipe(map(({ list }) => list.map(({ text, code }) => ({ label: text, code }))));
  }

  private ask<Reply>(module: string, service: string, body?: object, queryParam?: Fields): Observable<Reply> {
    return this.bank.post<ServiceReply<Reply>>(module, service, body, { queryParam }).pipe(map(rsData));
  }
}
