import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { isSet, unlessTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import type { Answers } from '#business/questions';
import type { LinkParameters } from '#core/app/lumora-pages';
import { needed } from '#core/calls/reply';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Applications of prospects are held against what the phone knows of fraud. */
    acqNTBHKTMXEnable: boolean;
    /** Accounts of this segment come with investments and an adviser. */
    isHKKRQInvEnabled: boolean;
    currencymanagerLinkEnabled: boolean;
    isHKVZQFlowSupported: boolean;
    /** Whoever has come so far has proven on his phone who he is. */
    isAngleFreeTradelinkSupported: boolean;
  }
}

/** Both name the application in every call: nobody is signed on. */
export interface Ids {
  readonly applicationId: string;
  readonly controlFlowId: string;
}

export interface Application extends Ids {
  /** An account alone, or with a card. */
  readonly productType: 'casa' | 'bundle';
  readonly segCode: string;
  /** By page. */
  readonly answers: Readonly<Record<string, Answers>>;
  readonly hasAgreed: boolean;
  readonly handOver: HandOver;
  readonly facialVerificationStatusCode?: string;
  readonly isSubmitted: boolean;
  /** With which he signs on from now on, if he has chosen one. */
  readonly userName?: string;
  /** He has to sign the form of the US tax office. */
  readonly needsW8Ben: boolean;
}

/** An application that somebody comes back to. Links also say whether it is for a card, too. */
export interface Begun extends Ids {
  readonly productType?: string;
  /** He comes from the pages for his documents, and has shown them all. */
  readonly appret?: boolean;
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

/** `FACIAL_VERIFICATION_CODES` */
export const SMART_VERIFIED = 'SMART_VERIFIED';

/** Accounts for people who don't bank here yet. */
@Injectable({ providedIn: 'root' })
export class OpeningApplications extends ApiBase {
  /** Who has begun one changes its product. */
  begin({ segCode, productType, cardName }: Answers, ids: Partial<Ids> = {}) {
    const { applicationId, controlFlowId } = ids;
    const product = {
      segCode: String(segCode),
      productType: String(productType),
      cardName: cardName && String(cardName),
    };
    return this.call('bundleAccountOpening/casa_applicationinitiate', {
      body: { applicationId, controlFlowId, ...product },
    }).pipe(map((told) => applicationIn({ ...ids, ...product, ...told })));
  }

  /** Whoever has shown his documents has agreed before, and is not asked for them again. */
  inquire({ applicationId, controlFlowId, productType, appret }: Begun) {
    const ids = { applicationId, controlFlowId };
    return this.call('bundleAccountOpening/casa_applicationinquiry', { body: ids }).pipe(
      map(({ handOver, ...told }) =>
        applicationIn({
          ...ids,
          productType,
          hasAgreed: appret,
          ...told,
          handOver: appret ? { ...handOver, appret } : handOver,
        }),
      ),
    );
  }

  /** A page that is not through yet is kept as it stands. */
  update({ applicationId, controlFlowId }: Ids, pageName: string, answers: Answers, isComplete: boolean) {
    return this.call('bundleAccountOpening/casa_applicationupdate', {
      body: { applicationId, controlFlowId, pageName, answers, isComplete },
    });
  }

  /** Where no document is missing any more, the bank may know by now who he is. */
  agree(application: Application): Observable<Application> {
    const { applicationId, controlFlowId, facialVerificationStatusCode: known } = application;
    return this.call('bundleAccountOpening/casa_termsacceptance', {
      body: { applicationId, controlFlowId },
    }).pipe(
      switchMap((told) => {
        const handOver = { ...application.handOver, ...toldOf(told) };
        const agreed = { ...application, hasAgreed: true, handOver };
        if (!handOver.appret) return of(agreed);
        return this.inquire(application).pipe(
          map(({ facialVerificationStatusCode = known }) => ({ ...agreed, facialVerificationStatusCode })),
          // He has agreed all the same.
          catchError(() => of(agreed)),
        );
      }),
    );
  }

  cancel({ applicationId, controlFlowId }: Ids) {
    return this.call('bundleAccountOpening/casa_applicationcancel', {
      body: { applicationId, controlFlowId },
    });
  }

  /** A name that is kept for him is free for him. One that only seems to be free, the registration refuses. */
  isUserNameFree({ applicationId, controlFlowId }: Ids, userName: string) {
    return this.call('idBasedRegFUIP/userNameAvailability', {
      body: { applicationId, controlFlowId, userName },
    }).pipe(map(({ isAvailable }) => unlessTold(isAvailable, true)));
  }

  /** The name is kept for him. It is his once the application is sent. */
  register({ applicationId, controlFlowId }: Ids, credentials: Credentials) {
    return this.call('idBasedRegFUIP/apiRegistration', {
      body: {
        controlFlowId,
        ...credentials,
        referenceCategory: 'KRQ_CASA_SIGNUP',
        referenceId: applicationId,
      },
    });
  }

  submit({ applicationId, controlFlowId }: Ids) {
    return this.call('bundleAccountOpening/casa_applicationfinalsubmit', {
      uri: [applicationId],
      body: { controlFlowId },
    });
  }

  /** The bank looks at the phone's profile, once for the name and once for the application. */
  callFraudSubmission(
    { applicationId, controlFlowId }: Ids,
    step: 'UserNameRegister' | 'FinalSubmitResponse',
  ) {
    return this.call('fraudSignals/submit', { body: { applicationId, controlFlowId, step } });
  }
}

type ToldHandOver = Reply<'bundleAccountOpening/casa_termsacceptance'>;

/** What the bank doesn't repeat stays as it is known. */
const toldOf = ({ appret, ...handOver }: ToldHandOver): Partial<HandOver> => ({
  ...handOver,
  ...(appret !== undefined && { appret: isSet(appret) }),
});

const handOverIn = (told: ToldHandOver = {}): HandOver => ({ appret: false, ...toldOf(told) });

function applicationIn({
  applicationId,
  controlFlowId,
  productType,
  segCode = '',
  answers,
  hasAgreed,
  handOver,
  facialVerificationStatusCode,
  isSubmitted,
  userName,
  w8BenFormRequiredFlag,
}: Reply<'bundleAccountOpening/casa_applicationinquiry'>): Application {
  return {
    applicationId: needed(applicationId),
    controlFlowId: needed(controlFlowId),
    productType: productType === 'PCCD' || productType === 'bundle' ? 'bundle' : 'casa',
    segCode,
    answers: (answers ?? {}) as Application['answers'],
    hasAgreed: hasAgreed === true,
    handOver: handOverIn(handOver),
    facialVerificationStatusCode,
    isSubmitted: isSubmitted === true,
    userName,
    needsW8Ben: unlessTold(isSet(w8BenFormRequiredFlag), true),
  };
}
