import { type CallFailure, isRefusal } from '#core/calls/failure';
import { inject, Injectable } from '@angular/core';
import { catchError, defer, finalize, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { readDecimal } from '#base/money';
import { needed } from '#core/calls/reply';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';
import { SharedService } from '#core/market/shared-service';
import { home } from '#core/routing/home';
import { during } from '#core/session/during';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { knownBy } from '#core/stores/customer-profile';
import { Theme } from '#lumora/frame/theme';
import { ApiBase } from '#business/api/api-base';
import { dataOr, ifRefused } from '#business/api/answers';
import { MessagesApi } from '#business/api/messages-api';
import {
  type ApplicationForm,
  type ApplicationStatus,
  type CreditAccount,
  increase,
  isHandedIn,
  isTurnedDown,
  laterStatus,
} from './application';
import type { UploadedDocument } from './documents';
import type { Options } from './form';
import type { Applicant, Hyphenation } from './income';
import { applicantIn, choicesIn, statusIn } from './readers';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    pcli: Hyphenation & {
      /** The page on which the customer lets the bank read what the government knows of him. */
      readonly myInfoUrl: string;
      /** Patterns: the first match is what counts of the text that is typed. */
      readonly passportNoRegExp: string;
      readonly employerNameRegExp: string;
      /** Milliseconds until the confirmation, for who comes from that page. */
      readonly successPageDelay: number;
    };
  }
}

/** What the form stands on. */
export interface Basis {
  readonly account: CreditAccount;
  readonly options: Options;
}

/** The bank's side of an application for a higher limit. Where a question fails, its answer is null. */
@Injectable({ providedIn: 'root' })
export class LvqPCLIService extends ApiBase {
  private readonly app = inject(AppService);
  private readonly wayBack = inject(WayBack);
  private readonly common = inject(CommonService);
  private readonly theme = inject(Theme);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly messages = inject(MessagesApi);
  private readonly steps = inject(Steps);

  readonly rules = inject(SharedService).getFeatureRules('pcli');

  /** All that the form needs, which fails where any of it can't be had, and how the application stands. */
  begin(cardId: string): Observable<Basis & { readonly status: ApplicationStatus | null }> {
    return this.addApplication(cardId).pipe(
      switchMap(() =>
        forkJoin({
          status: this.statuses().pipe(
            tap((status) => (increase.state.statusAtFirst = status?.applicationStatus)),
          ),
          account: this.getAccountDetails(cardId),
          options: this.getOptions(),
        }),
      ),
    );
  }

  /** An application of this card that is under way already is taken up again. */
  private addApplication(cardId: string): Observable<unknown> {
    return defer(() => {
      this.clearServiceData();
      if (this.hasPhone) this.phone.showTransparentLoader(true);
      return this.call('pcli/applicationAdd', { body: { cardId } }).pipe(
        tap(({ applicationId }) => (increase.state.applicationId = needed(applicationId))),
        finalize(() => this.hasPhone && this.phone.showTransparentLoader(false)),
        during(increase.scope),
      );
    });
  }

  /** Where the bank won't say more, what the customer's profile has. */
  getAccountDetails(accountId: string): Observable<CreditAccount> {
    const card = knownBy(this.appStore.getCustomerProfile(), accountId);
    return this.call('accountDetails/accountDetails', { uri: [accountId] }).pipe(
      dataOr(undefined),
      map((details) => {
        const account = details?.creditCardAccount ?? details?.orlavineAccount;
        if (!card.cloakedAccountNo) needed(account);
        const creditLimitAmount = readDecimal(account?.creditLimitAmount ?? card.CreditLineAmount);
        const { accountName, accountNumber, currency: currencyCode } = card;
        return { accountId, accountName, accountNumber, currencyCode, ...account, creditLimitAmount };
      }),
    );
  }

  /** Branches of business, and occupations. None where the bank won't list them: it doesn't ask for one, then. */
  getOptions(): Observable<Basis['options']> {
    return forkJoin({
      NOB: this.call('pcli/natureOfBusiness').pipe(map(choicesIn), ifRefused(of([]))),
      OCC: this.call('pcli/occupations').pipe(map(choicesIn), ifRefused(of([]))),
    });
  }

  /** The code of the consent, which is forgotten here. */
  takeConsent(): string | undefined {
    const address = this.appStore.getCustStore('pcliSuccessUrl');
    this.appStore.addCustStore('pcliSuccessUrl');
    return address && (new URL(address, document.baseURI).searchParams.get('code') ?? undefined);
  }

  getApplicant(code: string): Observable<Applicant | null> {
    return this.call('pcli/applicantInquiry', { ...this.ofApplication(), body: { code } }).pipe(
      map(applicantIn),
      dataOr(null),
    );
  }

  /** A yes alone doesn't say what the bank has decided. Its status does. */
  submission(form: Partial<ApplicationForm>, whereToLook: string): Plan<ApplicationStatus> {
    return this.steps.given(form).request(
      (body) =>
        this.call('pcli/applicationSubmission', { ...this.ofApplication(), body }).pipe(
          map(statusIn),
          catchError((why: unknown) => this.handedIn(why)),
          switchMap((told) => (told.applicationStatus ? of(told) : this.statuses())),
          map((told): ApplicationStatus => {
            const { applicationId = '', status } = increase.state;
            return { applicationId, ...status, applicationStatus: 'PENDING', ...told };
          }),
        ),
      { whereToLook: { text: whereToLook } },
    );
  }

  /** An application is sent once. Where no answer comes, its status says whether the bank has it. */
  private handedIn(why: unknown): Observable<ApplicationStatus> {
    if (isRefusal(why)) throw why;
    return this.statuses().pipe(
      map((status) => {
        if (isHandedIn(status)) return status;
        throw why;
      }),
    );
  }

  statuses(): Observable<ApplicationStatus | null> {
    return this.call('pcli/applicationStatus', { ...this.ofApplication(), body: {} }).pipe(
      map(({ applicationStatus, ...told }): ApplicationStatus => ({
        applicationId: increase.state.applicationId ?? '',
        ...statusIn(told),
        applicationStatus: needed(applicationStatus),
      })),
      dataOr(null),
      map((status) => status && this.hold(status)),
      during(increase.scope),
    );
  }

  hold(status: ApplicationStatus): ApplicationStatus {
    return (increase.state.status = laterStatus(increase.state.status, status));
  }

  /** Sends those that the bank has not yet, and says whether it has all of them now. */
  documentSubmission(documents: readonly UploadedDocument[]): Observable<boolean> {
    const open = documents.filter(({ isSent }) => !isSent);
    if (documents.length === 0) return of(false);
    if (open.length === 0) return of(true);
    return forkJoin(open.map((one) => this.upload(one))).pipe(map((answers) => answers.every(Boolean)));
  }

  private upload(entry: UploadedDocument): Observable<boolean> {
    return this.call('pcli/documentUpload', { ...this.ofApplication(), body: entry.document }).pipe(
      map(() => (entry.isSent = true)),
      catchError(({ errorMsg }: CallFailure) => {
        entry.refusal = errorMsg;
        return of(false);
      }),
    );
  }

  /** Sends the documents as a change that the customer confirms. His accounts may have changed afterwards. */
  uploading(documents: readonly UploadedDocument[], whereToLook: string): Plan<boolean> {
    return this.steps.given().request(
      () =>
        this.documentSubmission(documents).pipe(
          switchMap((areAllThere) =>
            (areAllThere ? this.alertsNotifications(documents.length) : of(null)).pipe(
              // One document may be enough for the bank.
              switchMap(() => this.statuses()),
              map(() => areAllThere),
            ),
          ),
        ),
      { whereToLook: { text: whereToLook } },
    );
  }

  /** The bank has them all, and writes to the customer that it does. */
  private alertsNotifications(count: number): Observable<unknown> {
    const { status, applicationId = '' } = increase.state;
    if (status) this.hold({ ...status, documentsUploaded: count });
    return this.messages
      .notifyAlert({
        messageCode: 'PCLI_DOCUMENTS',
        customerReferenceId: applicationId,
        notes: [
          { name: 'DOCUMENTS', value: String(count) },
          { name: 'URNID', value: applicationId },
        ],
      })
      .pipe(dataOr(null));
  }

  /** The class that gives the screens the colours of the customer's segment. */
  getDynamicTheme(): string {
    if (this.theme.isBrimlow) this.common.setStatusBarColor('F8F8F8', 'dark');
    return this.theme.getSegmentTheme();
  }

  /** The pages from which the customer came offer him other loans from now on. */
  customerProfileRefresh(): void {
    const { status } = increase.state;
    const cameFromPage = this.common.isLumoraFlow || this.common.isKrqFlow;
    if (!cameFromPage || !status || isTurnedDown(status.applicationStatus)) return;
    this.appStore.addCustStore('nboRefreshRequired', true);
    this.app.lumoraDataRefresh({ refreshKey: 'ClearLoanEligibility', payload: {} });
    this.app.lumoraDataRefresh({ refreshKey: 'FORCEDCUSTOMERPROFILEREFRESH', payload: {} });
  }

  /** Whatever needs an application waits for the next one. */
  clearServiceData(): void {
    increase.end();
    this.appStore.addCustStore('pcliEntryType');
  }

  /** The end of the road: back to the page from which the customer came, or home. */
  leave(): void {
    this.clearServiceData();
    this.wayBack.leave(home);
  }

  /** The customer has thought better of it. Nobody waits for the answer. */
  pcliDropOff(amount = '0'): void {
    const body = {
      amount,
      screenId: 'pcli-200',
      eventType: 'PCLIDropOff',
      eventProducer: 'ESB',
      eventTransmitter: 'WESL',
      businessFunctionId: 'PCLIDropOff',
      functionId: 'PCLIDropOff',
      subFunctionId: '',
      cardNumber: this.appStore.getCustStore('pcliCardId'),
    };
    this.call('uvro/customerEventTriggering', { body }).pipe(dataOr(null)).subscribe();
  }

  private ofApplication() {
    const { applicationId } = increase.state;
    if (!applicationId) throw new Error('There is no application yet');
    return { uri: [applicationId] } as const;
  }
}
