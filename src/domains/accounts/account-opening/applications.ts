import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { ServiceReply } from '#core/calls/reply';
import type { CredentialRules } from './credentials';
import type { Answers, ChatQuestion } from '#business/questions';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Applications of prospects are held against what the phone knows of fraud. */
    acqNTBHKTMXEnable: boolean;
    /** Accounts of this segment come with investments and an adviser. */
    isHKKRQInvEnabled: boolean;
    currencymanagerLinkEnabled: boolean;
    isHKVZQFlowSupported: boolean;
  }
}

/** Both name the application in every call: nobody is signed on. */
export interface Ids {
  readonly applicationId: string;
  readonly controlFlowId: string;
}

export interface ChatPage {
  readonly pageName: string;
  readonly title: string;
  readonly fields: readonly ChatQuestion[];
}

export interface Application extends Ids {
  /** An account alone, or with a card. */
  readonly productType: 'casa' | 'bundle';
  readonly segCode: string;
  readonly productName: string;
  readonly pages: readonly ChatPage[];
  /** By page. */
  readonly answers: Readonly<Record<string, Answers>>;
  readonly hasAgreed: boolean;
  readonly handOver: HandOver;
  readonly facialVerificationStatusCode: string;
  /** Nothing before it is sent. */
  readonly submitted?: Submitted;
}

/** What the bank has made of the application. */
export interface Submitted {
  /** Of the account, once it is open. */
  readonly accountNumber?: string;
  readonly cardName?: string;
  readonly userName?: string;
}

/** What the pages for identity documents begin with. */
export interface HandOver extends LinkParameters {
  /** No document is missing. */
  readonly appret: boolean;
}

export interface Credentials {
  readonly encryptedUserName: string;
  readonly encryptedPassword: string;
}

const group = 'bundleAccountOpening';

/** `FACIAL_VERIFICATION_CODES` */
export const SMART_VERIFIED = 'SMART_VERIFIED';

/** Accounts for people who don't bank here yet. */
@Injectable({ providedIn: 'root' })
export class OpeningApplications extends ApiBase {
  products(): Observable<ServiceReply<ChatPage> | null> {
    return this.request(group, 'casa_products');
  }

  /** Who has begun one changes its product. */
  begin(product: Answers, { applicationId, controlFlowId }: Partial<Ids> = {}) {
    return this.request<Application>(group, 'casa_applicationinitiate', {
      applicationId,
      controlFlowId,
      product,
    });
  }

  inquire({ applicationId, controlFlowId }: Ids) {
    return this.request<Application>(group, 'casa_applicationinquiry', { applicationId, controlFlowId });
  }

  /** A page that is not through yet is kept as it stands. */
  update(ids: Ids, pageName: string, answers: Answers, isComplete: boolean) {
    return this.request<object>(group, 'casa_applicationupdate', {
      applicationId: ids.applicationId,
      controlFlowId: ids.controlFlowId,
      pageName,
      answers,
      isComplete,
    });
  }

  agree({ applicationId, controlFlowId }: Ids) {
    return this.request<HandOver>(group, 'casa_termsacceptance', { applicationId, controlFlowId });
  }

  cancel({ applicationId, controlFlowId }: Ids) {
    return this.request<object>(group, 'casa_applicationcancel', { applicationId, controlFlowId });
  }

  credentialRules() {
    return this.request<Readonly<Record<'username' | 'password', CredentialRules>>>(
      'idBasedRegFUIP',
      'credentialRules',
    );
  }

  /** A name that is kept for him is free for him. */
  isUserNameFree({ applicationId, controlFlowId }: Ids, userName: string) {
    return this.request<{ readonly isAvailable: boolean }>('idBasedRegFUIP', 'userNameAvailability', {
      applicationId,
      controlFlowId,
      userName,
    });
  }

  /** The name is kept for him. It is his once the application is sent. */
  register({ applicationId, controlFlowId }: Ids, credentials: Credentials) {
    return this.request<object>('idBasedRegFUIP', 'apiRegistration', {
      controlFlowId,
      ...credentials,
      referenceCategory: 'KRQ_CASA_SIGNUP',
      referenceId: applicationId,
    });
  }

  submit({ applicationId, controlFlowId }: Ids) {
    return this.request<Submitted>(
      group,
      'casa_applicationfinalsubmit',
      { controlFlowId },
      { uriParam: [applicationId] },
    );
  }

  /** The bank looks at the phone's profile, once for the name and once for the application. */
  callFraudSubmission(
    { applicationId, controlFlowId }: Ids,
    step: 'UserNameRegister' | 'FinalSubmitResponse',
  ) {
    return this.request<object>('fraudSignals', 'submit', { applicationId, controlFlowId, step });
  }
}
