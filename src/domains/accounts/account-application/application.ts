import { inject, Injectable } from '@angular/core';
import { catchError, finalize, map, type Observable, switchMap, tap } from 'rxjs';
import type { Reply } from '#bank/calls';
import { perSession } from '#base/session';
import { onlyOne, listedOrNone } from '#base/told';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { OffersApi, type PendingApplication } from '#business/api/offers-api';
import { isRefusal } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Offer } from '#lumora/stores/values';
import type { DropdownOption, FormName, Lists, Values } from './forms';
import { shown } from './summary';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers open further accounts in the app. */
    isAccountApplicationEnabled: boolean;
  }
}

/** Names the application in every call. The bank gives a new control flow each time that it is opened. */
interface Ids {
  readonly applicationId: string;
  readonly controlFlowId: string;
  readonly applicantId: string;
}

type Keys = Omit<Ids, 'applicantId'>;

export interface Status {
  /**
   * "NEW" before the customer has begun, "DRAFT" until he sends it, and empty where the bank doesn't say. What is neither
   * these nor "BOOKED" is pending.
   */
  readonly applicationStatus: string;
}

/** The bank has the application, and looks at it. */
export const pendingStatuses: readonly string[] = ['PENDING', 'PENDING_BY_BIRTH', 'PENDING_BY_NAME'];

const statuses: readonly string[] = ['NEW', 'DRAFT', 'BOOKED', ...pendingStatuses];

export interface Application extends Ids, Status {
  readonly product: { readonly accountName?: string; readonly currencyCode?: string };
  readonly applicant: { readonly name?: string; readonly dateOfBirth?: string };
  /** What the customer has saved, else what the bank knows. */
  readonly details: Readonly<Record<FormName, Values>>;
  readonly lists: Lists;
}

type OpenedAccount = Reply<'acqph/LiabilitiesProductsApplicationStatusWithAccountDetailsInquiry'>;

/** The bank's applications for a savings account. A customer has one at a time. */
@Injectable({ providedIn: 'root' })
export class AccountApplications extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly offers = inject(OffersApi);
  /** Whoever comes back to it names no offer any more. */
  private readonly begun = perSession((): { latest?: string } => ({}));

  /**
   * The one that he has left unfinished, perhaps with the same offer, or a new one. While the bank can't say whether there
   * is one, none is opened: a second would begin beside the first, without anything that he has told the bank.
   */
  open({ campaignId = '', waveId = '' }: Offer = {}): Observable<Application> {
    // Those that have begun with another offer are for other accounts.
    const isOwn = ({ marketingCampaignOfferDetails: of = {} }: PendingApplication) =>
      !of.campaignId || (of.campaignId === campaignId && (of.waveId ?? '') === waveId);
    return this.offers.pendingGetMoreOffers().pipe(
      switchMap((pending) => {
        const known = this.offers.leadsBack ? needed(pending) : [];
        const own = known.find(isOwn)?.applicationId;
        if (campaignId) return this.openOne(own);
        // Without an offer he means the one that he has begun, whatever has led him to it.
        const likely = this.begun().latest ?? own ?? onlyOne(known)?.applicationId;
        return this.openOne(likely).pipe(
          catchError((why: unknown) => {
            if (!likely || likely === own || !isRefusal(why)) throw why;
            return this.openOne(own);
          }),
        );
      }),
      // A branch may have closed the one that the kept list still names.
      tap({ error: () => this.forgetPending() }),
    );
  }

  private openOne(urn = '') {
    return this.call('acqph/initAction', { body: { urn, controlFlowId: '' } }).pipe(
      switchMap(({ urn: applicationId, controlFlowId }) =>
        this.inquire(
          { applicationId: needed(applicationId), controlFlowId: needed(controlFlowId) },
          applicationId === urn,
        ),
      ),
    );
  }

  begin(application: Ids, offer: Offer | undefined, wantsOffers: boolean) {
    const keep = () => void (this.begun().latest = application.applicationId);
    const body = bodyOf(application, prepareCrossellAddPayload(application, offer, wantsOffers));
    const applicant = this.inquire(application, true).pipe(
      map(({ applicantId }): Reply<'acqph/LiabilitiesProductsApplicationAdd'> =>
        applicantId ? { applicantId } : {},
      ),
    );
    return this.call('acqph/LiabilitiesProductsApplicationAdd', { body }).pipe(
      orAsk('applicantId', applicant),
      tap({ next: keep, error: (why: unknown) => isRefusal(why) || keep() }),
      finalize(() => this.forgetPending()),
    );
  }

  /** A new address is signed on the phone. */
  save(application: Application, form: FormName, fields: Values, whereToLook: string): Plan<object> {
    const draft = this.steps.given({ ids: idsOf(application), fields });
    const signed =
      form === 'Homeaddress'
        ? draft.sign('demographic_update', ({ fields }) => prepareAddressPayload(fields, application.lists), {
            mustKnow: true,
          })
        : draft;
    return signed.request(
      ({ ids, fields }) =>
        this.call('acqph/LiabilitiesProductsApplicationUpdate', {
          body: { ...bodyOf(ids, { pageName: form, fields }), applicantId: ids.applicantId },
        }),
      { whereToLook: { text: whereToLook } },
    );
  }

  /** What the customer has agreed to goes to the bank just before the application itself. */
  submit(application: Ids): Plan<Partial<Status>> {
    return this.steps
      .given(idsOf(application))
      .stepUp('AccountOpening')
      .ask((ids) => this.consentUpdate(ids))
      .request(
        (ids) =>
          this.call('acqph/LiabilitiesProductsApplicationFinalSubmit', {
            body: { ...bodyOf(ids), applicantId: ids.applicantId },
          }).pipe(
            tap((reply) => {
              // The next one is for another account.
              if (reply.applicationStatus === 'BOOKED') this.begun().latest = undefined;
            }),
            finalize(() => this.forgetPending()),
          ),
        { whereToLook: 'applications' },
      );
  }

  private inquire(ids: Keys, isListed: boolean): Observable<Application> {
    return this.call('acqph/LiabilitiesProductsApplicationInquiry', { body: bodyOf(ids) }).pipe(
      map((told) => applicationIn(told, ids, isListed)),
    );
  }

  accountDetailsInquiry(application: Ids): Observable<OpenedAccount> {
    return this.call('acqph/LiabilitiesProductsApplicationStatusWithAccountDetailsInquiry', {
      body: bodyOf(application),
    });
  }

  private consentUpdate(ids: Ids) {
    const consentDetails = [{ consentType: 'TC_CONSENT', consentGivenFlag: true }];
    return this.call('acqph/LiabilitiesProductsConsentUpdate', {
      body: { ...bodyOf(ids, { consentDetails }), applicantId: ids.applicantId },
    });
  }

  /** Its list is kept for the session, and no longer right. */
  private forgetPending(): void {
    this.advStore.dropObservable('pendingApplications');
  }
}

const idsOf = ({ applicationId, controlFlowId, applicantId }: Ids): Ids => ({
  applicationId,
  controlFlowId,
  applicantId,
});

const bodyOf = <Payload extends object = object>(
  { applicationId, controlFlowId }: Keys,
  payload = {} as Payload,
) => ({ applicationId, controlFlowId, payload: { controlFlowId, ...payload } });

type Told = Reply<'acqph/LiabilitiesProductsApplicationInquiry'>;

const applicationIn = (
  { applicantId = '', applicationStatus = '', product = {}, applicant = {}, details, lists }: Told,
  ids: Keys,
  isListed: boolean,
): Application => ({
  ...ids,
  applicantId,
  // Before the customer has begun there is no applicant, whatever the bank calls that, and it lists no such application.
  applicationStatus:
    applicantId || isListed || statuses.includes(applicationStatus) ? applicationStatus : 'NEW',
  product,
  applicant,
  details: { PersonalInfo: {}, Homeaddress: {}, SowPage: {}, ...details },
  lists: listsIn(lists),
});

function listsIn({ cities, ...lists }: NonNullable<Told['lists']> = {}): Lists {
  const list = (name: keyof typeof lists): readonly DropdownOption[] =>
    listedOrNone('key', lists[name]).map(({ key, title = key, note }) => ({ key, title, note }));
  return {
    countries: list('countries'),
    phoneCodes: list('phoneCodes'),
    provinces: list('provinces'),
    cities: listedOrNone('key', cities).map(({ key, title = key, postalCode = '', provinceCode = '' }) => ({
      key,
      title,
      postalCode,
      provinceCode,
    })),
    employmentStatuses: list('employmentStatuses'),
    jobTitles: list('jobTitles'),
    occupations: list('occupations'),
    industries: list('industries'),
    incomeRanges: list('incomeRanges'),
    pensionRanges: list('pensionRanges'),
    sourcesOfWealth: list('sourcesOfWealth'),
    sourceOfWealthTypes: list('sourceOfWealthTypes'),
    relationships: list('relationships'),
  };
}

/** The customer reads this on his phone: names in place of codes, and no country of birth for an address. */
const prepareAddressPayload = (fields: Values, lists: Lists): Values =>
  Object.fromEntries(
    Object.entries(shown('Homeaddress', fields, lists)).map(([name, value]) => [
      name.replace(/^ofc/, 'office').replace('OfBirth', '').replace('rovinceCode', 'rovince'),
      value,
    ]),
  );

/** What campaigns call an account, and the bank's applications. */
const productPackageName: Readonly<Record<string, string>> = {
  SAV: 'ONLINE_SAVINGS',
};

/** What campaigns call a segment of customers, and what the bank's applications call it. */
const customerSegment: Readonly<Record<string, string>> = {
  Solvane: 'SOLVANE',
  Velgrave: 'VELGRAVE',
  Ostrima: 'OSTRIMA',
  Dunmerel: 'DUNMEREL',
  ZorvKRQ: 'ZORV_KRQ',
};

/** Who pays taxes in the United States can't apply here. */
const prepareCrossellAddPayload = (
  { controlFlowId }: Pick<Ids, 'controlFlowId'>,
  offer: Offer = {},
  wantsOffers: boolean,
) => ({
  controlFlowId,
  spokenLanguageCode: 'ENGLISH',
  correspondenceLanguageCode: 'ENGLISH',
  campaignId: offer.campaignId ?? '',
  waveId: offer.waveId ?? '',
  productPackageName: productPackageName[offer.productPackageName ?? ''] ?? '',
  customerSegment: customerSegment[offer.customerSegment ?? ''] ?? '',
  usTaxResidentFlag: false,
  consentDetails: [
    { consentType: 'US_TAX_PERSON_CONSENT', consentGivenFlag: false },
    { consentType: 'DIRECT_MARKETING_CONSENT', consentGivenFlag: wantsOffers },
  ],
});
