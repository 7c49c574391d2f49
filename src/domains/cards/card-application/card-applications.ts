import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import { catchError, concat, last, map, type Observable, of, switchMap } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { dataOrFailure } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { BridgeService } from '#core/bridge/bridge-service';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Hong Kong takes further cards by a service of its own. */
    enableHKNthCard: boolean;
  }
}

/** What customers apply for here. Each has services of its own, of the same names but one. */
export type Target = 'Cards' | 'CreditLine';

const services = {
  Cards: { group: 'HKCCXsellAcquistionKesl', cancel: 'ApplicationCancel' },
  CreditLine: { group: 'qjvOVXsellAcquistion', cancel: 'cancelApplication' },
} as const;

export interface Benefit {
  readonly title: string;
  readonly note: string;
}

export interface Product {
  readonly productCode: string;
  readonly productName: string;
  /** Of what comes with it, for whoever applies for it now. */
  readonly giftCode?: string;
  readonly imageSrc?: string;
  /** Of a card, where the market's catalogue has groups. */
  readonly group?: 'rewardsgroup' | 'octopusgroup';
  readonly summary: string;
  readonly benefits: readonly Benefit[];
  /** How one gets it, step by step. */
  readonly applyProcess: readonly string[];
  /** What the customer has to show. */
  readonly list: readonly string[];
  readonly things: readonly string[];
}

export interface Campaign {
  readonly campaignId: string;
  readonly waveId: string;
}

export interface Catalogue {
  readonly products: readonly Product[];
  /** The customer has a credit card, so that the bank asks next to nothing for another. */
  readonly isNthCard: boolean;
}

/** One that the customer has not sent yet, or that the bank has not decided on. */
export interface PendingApplication {
  readonly applicationId: string;
  readonly productCode: string;
  readonly productName: string;
  readonly isSent: boolean;
  readonly startedOn: Day;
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
  readonly title: string;
  /** The bank has it. */
  readonly isSent: boolean;
}

export interface Application extends Pick<
  PendingApplication,
  'applicationId' | 'productCode' | 'productName'
> {
  readonly controlFlowId: string;
  readonly currencyCode: string;
  /** Of the card that he has: the new one gets the same, and he is asked nothing more. */
  readonly existingCreditLimit?: Decimal;
  /** How much he can ask for on a credit line. */
  readonly leastLimit?: Decimal;
  readonly mostLimit?: Decimal;
  readonly employmentStatuses: readonly Choice[];
  readonly documents: readonly WantedDocument[];
  /** What he has said of himself, or let MyInfo say. */
  readonly applicant?: Applicant;
}

/** In place of a new application the bank names one that the customer has begun. */
interface Added {
  readonly application?: Application;
  readonly pendingApplication?: PendingApplication;
}

export interface ProofDocument {
  readonly documentType: string;
  readonly documentName: string;
  readonly documentBase64String: string;
}

export interface Declaration {
  readonly isTncAccepted: boolean;
  /** Where the bank asks for it: whether he earns on cannabis. */
  readonly cannabisBusiness?: boolean;
}

/** The bank's word. */
export interface Decision {
  readonly applicationStatus?: Heard<'BOOKED' | 'PENDING' | 'DECLINED'>;
  readonly creditLimit?: Decimal;
  /** Masked. */
  readonly displayAccountNumber?: string;
  /** By then it writes to the customer. */
  readonly decisionBy?: Day;
}

type Reply<Data> = Observable<ServiceReply<Data> | null>;

const idsOf = ({ applicationId, controlFlowId }: Application) => ({
  uriParam: [applicationId, controlFlowId],
});

/** The bank's side of applications for a further credit card, or for a credit line. */
@Injectable({ providedIn: 'root' })
export class CardApplications extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly common = inject(CommonService);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;

  getProducts(target: Target): Reply<Catalogue> {
    return this.ask(target, 'ProductCatalogue');
  }

  getPendingApplications(target: Target): Observable<readonly PendingApplication[]> {
    return this.ask<{ readonly applicationDetails: readonly PendingApplication[] }>(
      target,
      'PendingApplicationsForCustomer',
      { targetSystem: target },
      { uriParam: [target] },
    ).pipe(
      dataOrFailure(),
      map(({ applicationDetails }) => applicationDetails),
    );
  }

  /** Names the gift that the customer has been shown, and the bank's offer that has led him here. */
  applicationAdd(target: Target, { productCode, giftCode }: Product, campaign?: Campaign): Reply<Added> {
    return this.ask(target, 'ApplicationAdd', { productCode, giftCode, campaign });
  }

  /** What the customer has said in an application that he has begun: he proves himself first. */
  applicationInquiry(target: Target, applicationId: string): Reply<Application> {
    return this.ask(target, 'ApplicationInquiry', {}, { uriParam: [applicationId] });
  }

  cancelApplication(target: Target, applicationId: string): Reply<unknown> {
    return this.ask(target, services[target].cancel, null, { uriParam: [applicationId] });
  }

  applicationUpdate(target: Target, application: Application, applicant: Applicant): Reply<Application> {
    return this.ask(target, 'ApplicationUpdate', applicant, idsOf(application));
  }

  /** All of them, and then the word that there are no more. */
  submitDocuments(
    target: Target,
    application: Application,
    documents: readonly ProofDocument[],
  ): Reply<Application> {
    const uploads = documents.map((one) =>
      this.ask(target, 'UploadDocument', one, idsOf(application)).pipe(dataOrFailure()),
    );
    return concat(of(null), ...uploads).pipe(
      last(),
      switchMap(() => this.ask<Application>(target, 'SubmitDocument', {}, idsOf(application))),
    );
  }

  submission(target: Target, application: Application, declaration: Declaration): Plan<Decision> {
    const { applicationId, controlFlowId, existingCreditLimit } = application;
    const [group, operation] =
      existingCreditLimit === undefined
        ? [services[target].group, 'FinalSubmit']
        : [this.nthCardGroup, 'ECMCreditCardSubmit'];
    return this.steps
      .given({ ...declaration, controlFlowId })
      .request((given) => this.request<Decision>(group, operation, given, { uriParam: [applicationId] }), {
        whereToLook: 'applications',
      });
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

  readMyInfo(target: Target, application: Application, code: string): Reply<Application> {
    return this.ask(target, 'MyInfoInquiry', { code }, idsOf(application));
  }

  private get myInfoUrl(): string {
    return (this.common.getFeatureRuleByKey('pcli') || undefined)?.myInfoUrl ?? '';
  }

  private get nthCardGroup(): string {
    return this.common.getFeatureRuleByKey('enableHKNthCard') ? 'acqNthCardFlow' : 'sgACQNthCardFlow';
  }

  private ask<Data>(
    target: Target,
    operation: string,
    body: object | null = {},
    parameters?: { readonly uriParam: readonly string[] },
  ): Reply<Data> {
    return this.request<Data>(services[target].group, operation, body, parameters);
  }
}
