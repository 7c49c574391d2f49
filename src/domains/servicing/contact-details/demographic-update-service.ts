import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, of, switchMap, tap } from 'rxjs';
import { onlyOne, listedOrNone } from '#base/told';
import { Profiles } from '#core/app/profiles';
import { BankService } from '#core/calls/bank-service';
import { listed, needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { getkladrCode, type KladrLevel, type KladrRow, placesAbove } from './addresses/classifier';
import type { Change, Changes } from './draft';
import { checkForTWSegmentation, type Held, profileOf } from './profile';
import { addressIn, type AddressTypes, changeFor, changesFor, detailsIn, typesIn } from './readers';
import type { Address } from './records';
import { type DemographicRules, demoRulesIn } from './rules';
import { type UpdateReply } from './update-reply';

/** What a search has found. The customer reads one of its fields, and by the others the bank knows which it is. */
export type Suggestion = Readonly<Record<string, string | undefined>>;

/** The screen whose step-up a change asks for. */
export const proofFor = 'DemoUpdate200';

/** The bank's side of the contact details. */
@Injectable({ providedIn: 'root' })
export class DemographicUpdateService {
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly rules = inject(RuleService);
  private readonly store = inject(AppStore);
  private readonly steps = inject(Steps);
  private readonly profiles = inject(Profiles);

  /** As the bank has last told them. */
  @Lasts('session') private addressTypes?: AddressTypes = undefined;

  getDemoRules(): Observable<DemographicRules> {
    const which = {
      isNew: this.common.getFeatureRuleByKey('enableWithNewDemoContactAddressUpdate') === true,
      isPersonalInfoForCard:
        this.common.countryCode === 'TW' && this.store.getCustomerProfile()?.isCardOnlyAcc === true,
    };
    return this.rules
      .getRuleInfo('prelogin', 'prelogin', '', 'BusinessRules')
      .pipe(map((document) => demoRulesIn(document, which)));
  }

  /** With the rules as they hold for this customer. */
  getProfileDetails(): Observable<Held> {
    const reply = this.bank.call('getProfileDetails/contactDetails').pipe(
      tap((told) => (this.addressTypes = typesIn(told))),
      map(detailsIn),
    );
    return combineLatest([reply, this.getDemoRules()]).pipe(
      map((pair) => (this.common.countryCode === 'TW' ? checkForTWSegmentation(...pair) : pair)),
      map(([profile, rules]) => ({ profile: profileOf(profile, rules), rules })),
    );
  }

  /** The customer says that all is still right. */
  confirmProfileDetails(): Plan {
    return this.steps
      .given()
      .request(() => this.bank.call('profileUpdate/confirmProfile'), { whereToLook: 'settings' });
  }

  /** The bank wants the step-up for `proofFor` to have been passed: before the form was opened, or as a part of it. */
  updateProfile(changes: Changes, { isProven }: { readonly isProven: boolean }): Plan<UpdateReply> {
    const given = this.steps.given(changesFor(changes, this.addressTypes));
    return (isProven ? given : given.stepUp(proofFor)).request(
      // Other features say from the profile where they write to him.
      (body) =>
        this.bank.call('profileUpdate/updateProfile', { body }).pipe(tap(() => this.profiles.renew())),
      { whereToLook: 'settings' },
    );
  }

  /** Country codes in small letters. */
  getSanctionCountryList(): Observable<readonly string[]> {
    return this.bank
      .call('profileUpdate/sanctionCountryList')
      .pipe(
        map((reply) =>
          listedOrNone('countryCode', reply.sanctionCountry).map(({ countryCode }) =>
            countryCode.trim().toLowerCase(),
          ),
        ),
      );
  }

  /** Writes to a new e-mail address, which the customer has to prove is his. */
  sendVerification(emailAddress: string): Observable<unknown> {
    return this.bank.call('emailUpdate/sendVerification', { body: { emailAddress } });
  }

  /** Whether he has. */
  getVerificationStatus(emailAddress: string): Observable<boolean> {
    return this.bank
      .call('emailUpdate/verificationStatus', { body: { emailAddress } })
      .pipe(map((reply) => reply.isVerified === true));
  }

  /** A code for this value of this part, and no other. The bank may say where it has sent it. */
  generateOTPforVerification(change: Change): Observable<string> {
    const body = { ...changeFor(change, this.addressTypes), otpFunctionCode: 'generation' } as const;
    return this.bank
      .call('demoUpdateOtpVerification/generateOtpByFunction', { body })
      .pipe(map((reply) => reply.sentTo ?? ''));
  }

  /** Anything but the bank's yes is a failure. */
  validateOTPforVerification(change: Change, otp: string): Observable<unknown> {
    const body = { ...changeFor(change, this.addressTypes), otp, otpFunctionCode: 'verification' } as const;
    return this.bank.call('demoUpdateOtpVerification/validateOtpByFunction', { body });
  }

  findUkAddressAPI(country: string, searchText: string) {
    const body = { country: country.toUpperCase(), searchText };
    return this.bank.call('addressSearch/addressSearch', { body });
  }

  selectUKAddressAPI({ globalReferenceKey = '' }: Suggestion): Observable<Address> {
    return this.bank
      .call('addressFormat/addressFormat', { query: { globalReferenceKey } })
      .pipe(map((reply) => addressIn(reply)));
  }

  findAuAddressAPI(searchText: string) {
    return this.bank.call('selectAddress/searchAddress', { body: { searchText } });
  }

  selectAuAddressAPI(suggestion: Suggestion): Observable<Address> {
    return this.bank
      .call('selectAddress/selectAddress', { body: suggestion })
      .pipe(map((reply) => addressIn(reply)));
  }

  /** The entries of one level of the state's classifier, in the place where the address is. */
  findKladr(level: KladrLevel, address: Address, searchText: string): Observable<readonly KladrRow[]> {
    return this.codeAbove(level, address).pipe(
      switchMap((code) => this.searchKladr(level, getkladrCode(level, code), searchText)),
    );
  }

  /**
   * The bank may tell of an address only the names of its places. Each is looked up in the one above it: else the customer
   * would choose among the streets and postal codes of another region.
   */
  private codeAbove(level: KladrLevel, address: Address): Observable<string> {
    if (address.kladrCode) return of(address.kladrCode);
    return placesAbove(level, address).reduce<Observable<string>>(
      (above, [one, name]) =>
        above.pipe(
          switchMap((code) => this.searchKladr(one, getkladrCode(one, code), name)),
          map((rows) => {
            const named = rows.filter(({ label }) => label.toLowerCase() === name.toLowerCase());
            return needed(onlyOne(named)).code;
          }),
        ),
      of(''),
    );
  }

  private searchKladr(
    type: KladrLevel,
    kladrcode: string,
    searchText: string,
  ): Observable<readonly KladrRow[]> {
    return this.bank
      .call('addressUpdate/searchKladr', { body: { type, kladrcode, searchText } })
      .pipe(map((reply) => listed('text', reply.list).map(({ text, code = '' }) => ({ label: text, code }))));
  }
}
