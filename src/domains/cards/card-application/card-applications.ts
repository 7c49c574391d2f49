import { inject, Injectable } from '@angular/core';
import { catchError, concat, defaultIfEmpty, last, map, type Observable, of, switchMap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type BankAmount, type Decimal, isPositive, readDecimal } from '#base/money';
import { type Having, isSet, isYes, listedOrNone, onlyOne } from '#base/told';
import { replyIn } from '#base/wire';
import { ApiBase } from '#business/api/api-base';
import { BridgeService } from '#core/bridge/bridge-service';
import { listed, needed } from '#core/calls/reply';
import { PHONE } from '#core/device/phone';
import { RequestUtils } from '#core/device/request-utils';
import { type CustomerProfile, profileIn } from '#core/stores/customer-profile';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type Product } from './products';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Hong Kong takes further cards by a service of its own. */
    enableHKNthCard: boolean;
  }
}

/** What customers apply for here. Each has services of its own, of the same names but one. */
export type Target = 'Cards' | 'CreditLine';

const groups = { Cards: 'HKCCXsellAcquistionKesl', CreditLine: 'qjvOVXsellAcquistion' } as const;

export interface Campaign {
  readonly campaignId: string;
  readonly waveId: string;
}

/** By which the bank knows what has led him here. Empty where the market doesn't say. */
export interface Tracking {
  readonly mediaId: string;
  readonly trackingId: string;
}

/** One that the customer has not sent yet, or that the bank has not decided on. */
export interface PendingApplication {
  readonly applicationId: string;
  readonly productCode: string;
  readonly isSent?: boolean;
  readonly startedOn?: Day;
}

export interface Choice {
  readonly key: string;
  readonly title: string;
}

export interface Applicant {
  readonly employmentStatus: string;
  readonly employerName?: string;
  readonly monthlyIncome: Decimal;
  /** Of a credit line. */
  readonly creditLimit?: Decimal;
}

export interface WantedDocument {
  readonly documentType: string;
  /** The bank has it. */
  readonly isSent: boolean;
}

export interface Application {
  readonly applicationId: string;
  readonly controlFlowId: string;
  readonly productCode: string;
  readonly currencyCode: string;
  /** Of the card that he has: the new one gets the same, and he is asked nothing more. */
  readonly existingCreditLimit?: Decimal;
  /** How much he can ask for on a credit line. */
  readonly leastLimit?: Decimal;
  readonly mostLimit?: Decimal;
  readonly documents: readonly WantedDocument[];
  /** What he has said of himself, or let MyInfo say. */
  readonly applicant?: Partial<Applicant>;
}

export interface ProofDocument {
  readonly documentType: string;
  readonly documentName: string;
  readonly documentBase64String: string;
}

/** The new application, or the one that he has begun. */
interface Added {
  readonly application?: Application;
  readonly pending?: PendingApplication;
}

/** The bank's word, if it has one already. */
export type Decision = Reply<'HKCCXsellAcquistionKesl/FinalSubmit'>;

/** The bank's side of applications for a further credit card, or for a credit line. */
@Injectable({ providedIn: 'root' })
export class CardApplications extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly requests = inject(RequestUtils);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;

  /** As the bank has it now, which only the phone can read. Nothing where either can't tell. It is kept nowhere. */
  encryptedProfileCall(): Observable<CustomerProfile | undefined> {
    if (!this.hasPhone) return of(undefined);
    return this.call('getProfileDetails/getCustomerProfile').pipe(
      switchMap(({ encryptedValue }) => this.phone.decryptAESDataFlash(needed(encryptedValue))),
      map(({ decryptedData }) => {
        const told = replyIn(needed(decryptedData)) as Parameters<typeof profileIn>[0];
        return profileIn(told, this.appStore.getCustomerProfile());
      }),
      defaultIfEmpty(undefined),
      catchError(() => of(undefined)),
    );
  }

  getPendingApplications(target: Target): Observable<readonly PendingApplication[]> {
    return this.call(`${groups[target]}/PendingApplicationsForCustomer`, {
      uri: [target],
      body: { targetSystem: target },
    }).pipe(map(({ applicationDetails }) => listed('applicationId', applicationDetails).map(pendingIn)));
  }

  /**
   * Names the gift that the customer has been shown, and what has led him here. What he has begun is not begun again: not
   * every bank says so in its answer.
   *
   * @param ended The one that he has just given up: the bank may still list it.
   */
  applicationAdd(
    target: Target,
    { productCode, giftCode }: Product['productDetails'],
    { mediaId, trackingId }: Tracking,
    campaign?: Campaign,
    ended?: string,
  ): Observable<Added> {
    const body = { productCode, giftCode, mediaId, trackingId, campaign };
    const addition = this.requests.devicePrint().pipe(
      switchMap((devicePrint) =>
        this.call(`${groups[target]}/ApplicationAdd`, { query: { devicePrint }, body }),
      ),
      map(({ pendingApplication, ...application }): Added => {
        const pending = onlyOne(listedOrNone('applicationId', pendingApplication && [pendingApplication]));
        return pending
          ? { pending: pendingIn(pending) }
          : { application: this.applicationIn(target, application, { productCode }) };
      }),
    );
    const isMeant = (one: PendingApplication) =>
      one.applicationId !== ended && (target === 'CreditLine' || one.productCode === productCode);
    return this.getPendingApplications(target).pipe(
      map((all) => all.find(isMeant)),
      catchError(() => of(undefined)),
      switchMap((pending) => (pending ? of({ pending }) : addition)),
    );
  }

  /** What the customer has said in an application that he has begun: he proves himself first. */
  applicationInquiry(
    target: Target,
    { applicationId, productCode }: PendingApplication,
  ): Observable<Application> {
    return this.call(`${groups[target]}/ApplicationInquiry`, { uri: [applicationId] }).pipe(
      map((told) => this.applicationIn(target, told, { applicationId, productCode })),
    );
  }

  cancelApplication(target: Target, applicationId: string) {
    const operation =
      target === 'Cards'
        ? 'HKCCXsellAcquistionKesl/ApplicationCancel'
        : 'qjvOVXsellAcquistion/cancelApplication';
    return this.call(operation, { uri: [applicationId] });
  }

  applicationUpdate(target: Target, application: Application, applicant: Applicant): Observable<Application> {
    return this.call(`${groups[target]}/ApplicationUpdate`, {
      uri: keysOf(application),
      body: { ...applicant },
    }).pipe(map((told) => this.applicationIn(target, told, { ...application, applicant })));
  }

  /** All of them, and then the word that there are no more. */
  private docUploadSubmit(target: Target, application: Application, documents: readonly ProofDocument[]) {
    const uri = keysOf(application);
    const uploads = documents.map((body) => this.call(`${groups[target]}/UploadDocument`, { uri, body }));
    return concat(...uploads).pipe(
      last(),
      switchMap(() => this.call(`${groups[target]}/SubmitDocument`, { uri, body: {} })),
    );
  }

  /** His documents go ahead, and so do his answers: the service for a further card takes none. */
  submission(
    target: Target,
    application: Application,
    { documents, cannabisBusiness }: { documents: readonly ProofDocument[]; cannabisBusiness?: boolean },
  ): Plan<Decision> {
    const { applicationId, controlFlowId, existingCreditLimit } = application;
    const service =
      existingCreditLimit === undefined ? (`${groups[target]}/FinalSubmit` as const) : this.nthCardService;
    const uri = keysOf(application);
    return this.steps
      .given({ controlFlowId, documents, cannabisBusiness })
      .ask((given) =>
        given.documents.length > 0
          ? this.docUploadSubmit(target, application, given.documents).pipe(map(() => ({})))
          : of({}),
      )
      .ask((given) =>
        given.cannabisBusiness === undefined
          ? of({})
          : this.call(`${groups[target]}/ApplicationUpdate`, {
              uri,
              body: { cannabisBusiness: given.cannabisBusiness },
            }).pipe(map(() => ({}))),
      )
      .ask(() => this.requests.devicePrint().pipe(map((devicePrint) => ({ devicePrint }))))
      .request(
        (given) =>
          this.call(service, {
            uri: [applicationId],
            query: { devicePrint: given.devicePrint },
            body: { controlFlowId: given.controlFlowId },
          }),
        { whereToLook: 'applications' },
      );
  }

  // MyInfo

  get canAskMyInfo(): boolean {
    return this.hasPhone && Boolean(this.myInfoUrl);
  }

  /** The code of the customer's consent. Nothing: he has left the page without giving it. */
  askMyInfo(title: string): Observable<string | undefined> {
    return this.phone.openPCLIwebView({ url: this.myInfoUrl, title }).pipe(
      map(({ success, url }) =>
        success && url ? (new URL(url, document.baseURI).searchParams.get('code') ?? undefined) : undefined,
      ),
      catchError(() => of(undefined)),
    );
  }

  readMyInfo(target: Target, application: Application, code: string): Observable<Application> {
    return this.call(`${groups[target]}/MyInfoInquiry`, { uri: keysOf(application), body: { code } }).pipe(
      map((told) => this.applicationIn(target, told, application)),
    );
  }

  /** What is known of it already, the bank need not say again. */
  private applicationIn(target: Target, told: Told, known: Known): Application {
    const { applicationId, controlFlowId, productCode, currencyCode, documents, applicant } = told;
    return {
      applicationId: needed(applicationId ?? known.applicationId),
      controlFlowId: needed(controlFlowId ?? known.controlFlowId),
      productCode: productCode ?? known.productCode,
      currencyCode: currencyCode ?? known.currencyCode ?? this.utils.getLocalCurrency(),
      existingCreditLimit:
        target === 'Cards' ? (limitIn(told.existingCreditLimit) ?? known.existingCreditLimit) : undefined,
      leastLimit: limitIn(told.leastLimit) ?? known.leastLimit,
      mostLimit: limitIn(told.mostLimit) ?? known.mostLimit,
      documents: documents
        ? listedOrNone('documentType', documents).map(({ documentType, isSent }) => ({
            documentType,
            isSent: isYes(isSent),
          }))
        : (known.documents ?? []),
      applicant: applicant
        ? {
            ...known.applicant,
            ...applicant,
            monthlyIncome: readDecimal(applicant.monthlyIncome) ?? known.applicant?.monthlyIncome,
            creditLimit: readDecimal(applicant.creditLimit) ?? known.applicant?.creditLimit,
          }
        : known.applicant,
    };
  }

  private get myInfoUrl(): string {
    return (this.common.getFeatureRuleByKey('pcli') || undefined)?.myInfoUrl ?? '';
  }

  private get nthCardService() {
    return this.common.getFeatureRuleByKey('enableHKNthCard')
      ? 'acqNthCardFlow/ECMCreditCardSubmit'
      : 'sgACQNthCardFlow/ECMCreditCardSubmit';
  }
}

const keysOf = ({ applicationId, controlFlowId }: Application) => [applicationId, controlFlowId] as const;

type Told = Reply<'HKCCXsellAcquistionKesl/ApplicationInquiry'>;
type Known = Partial<Application> & Pick<Application, 'productCode'>;

/** A limit of nothing is none. */
function limitIn(amount: BankAmount): Decimal | undefined {
  const limit = readDecimal(amount);
  return isPositive(limit) ? limit : undefined;
}

type Pending = EntryOf<Reply<'HKCCXsellAcquistionKesl/PendingApplicationsForCustomer'>['applicationDetails']>;

const pendingIn = ({
  applicationId,
  productCode = '',
  isSent,
  startedOn,
}: Having<'applicationId', Pending>): PendingApplication => ({
  applicationId,
  productCode,
  isSent: isSet(isSent),
  startedOn,
});
