/** Insurance of partners for which customers enrol in the app: the bundle, and what they do and own. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { isSet, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { type Payer, payersIn, type ReviewedPolicy, reviewedPolicyIn, type TakenOut } from './policy';

/** The bank's names for them. */
export type EnrolmentGroup = 'insuranceBundle' | 'lifestyleInsurance' | 'homeInsurance';

/** Beside it the bank sells other things that insure what a customer owns, under one roof. */
const homeContents = 'HOME_CONTENTS';

type Told = Reply<`${EnrolmentGroup}/content`>;

interface EnrolmentCover {
  readonly title: string;
  readonly note?: string;
  readonly sumAssured?: Decimal;
}

interface Disclaimer {
  readonly payload: number;
  readonly text: string;
}

export interface EnrolmentOffer {
  readonly productCode?: string;
  readonly productName?: string;
  /** Nothing while the insurer can't say it. */
  readonly isEligible?: boolean;
  /** Why not. */
  readonly hindrance?: Told['hindrance'];
  /** The address of one. */
  readonly picture?: string;
  readonly currency: string;
  /** Each month. */
  readonly premium?: Decimal;
  readonly covers: readonly EnrolmentCover[];
  readonly exclusions: readonly string[];
  readonly questions: readonly { readonly question: string; readonly answer: string }[];
  readonly terms?: string;
  /** Whoever can't deny all of them talks to somebody first. */
  readonly declarations: readonly string[];
  readonly disclaimers: readonly Disclaimer[];
  readonly payers: readonly Payer[];
  readonly email?: string;
  readonly phone?: string;
}

interface EnrolmentWish {
  readonly productCode?: string;
  readonly accountId: string;
  /** Those to which he has agreed. */
  readonly disclaimers: readonly number[];
  /** Nothing where nobody has asked him. */
  readonly hasDeclared?: boolean;
}

export interface Enrolled extends ReviewedPolicy {
  readonly payer: Payer;
}

@Injectable({ providedIn: 'root' })
export class Enrolments extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly utils = inject(AppUtils);

  /** `productCode`: the one that a link names, of several under one roof. */
  getOffer(group: EnrolmentGroup, productCode?: string) {
    const profile = this.appStore.getCustomerProfile();
    const currency = this.utils.getLocalCurrency();
    return this.call(`${group}/content`, { body: { productCode } }).pipe(
      map((told) => offerIn(group, { productCode, currencyCode: currency, ...told }, profile)),
    );
  }

  /** Behind a step-up. Nothing is paid yet. */
  enrol(group: EnrolmentGroup, wish: EnrolmentWish) {
    return this.call(`${group}/enrol`, { body: wish }).pipe(map(reviewedPolicyIn));
  }

  /** Tells the bank that a bundle was taken out behind a step-up. It sends the customer word of that. */
  getAfterOtpCall() {
    return this.call('customerOffer/insurance', { body: { containerId: 'POST_MFA_ALERT_BUNDLE' } });
  }

  /** Tells the bank that a partner's cover for a hobby or a home was taken out behind a step-up. */
  getHkZurichAfterOtpCall() {
    return this.call('customerOffer/insurance', { body: { containerId: 'POST_MFA_ALERT_ZURICH' } });
  }

  confirm(group: EnrolmentGroup, { controlFlowId }: Enrolled): Plan<TakenOut> {
    return this.steps
      .given({ controlFlowId })
      .request((body) => this.call(`${group}/reviewAndConfirm`, { body }), { whereToLook: 'accounts' });
  }
}

export function offerIn(
  group: EnrolmentGroup,
  told: Told & { readonly currencyCode: string },
  profile?: CustomerProfile,
): EnrolmentOffer {
  const { cards, bankAccounts } = payersIn(told, profile, told.currencyCode);
  const payers = [...cards, ...bankAccounts];
  const hindrance =
    told.hindrance ??
    (group === 'insuranceBundle' && !told.HONGKONGID ? 'NO_HKID' : undefined) ??
    (payers.length === 0 ? 'NO_PAYER' : undefined);
  return {
    productCode: told.productCode,
    productName: told.productDetails?.productName,
    // Only for the lifestyle insurance does the insurer always have to say so.
    isEligible: hindrance
      ? false
      : (isSet(told.isEligibilitySuccess) ?? (group !== 'lifestyleInsurance' || undefined)),
    hindrance,
    picture: pictureIn(group, told)?.Drawer_Image || undefined,
    currency: told.currencyCode,
    premium: readDecimal(told.premiumAmount),
    covers: (told.covers ?? []).map(({ title = '', note, sumAssuredAmount }) => ({
      title,
      note,
      sumAssured: readDecimal(sumAssuredAmount),
    })),
    exclusions: told.exclusions ?? [],
    questions: (told.learn_More?.faqs ?? []).map(({ question = '', payload: answer = '' }) => ({
      question,
      answer,
    })),
    terms: told.terms,
    declarations: told.declarations ?? [],
    disclaimers: (told.disclaimers ?? []).flatMap(({ payload, text = '' }) => {
      const number = numberIn(payload);
      return number === undefined ? [] : { payload: number, text };
    }),
    payers,
    email: told.email,
    phone: told.phone,
  };
}

function pictureIn(group: EnrolmentGroup, told: Told) {
  if (group === 'insuranceBundle') return told.HKBundle_Landing;
  if (group === 'lifestyleInsurance') return told.zurichLifestyle;
  return told.productCode === homeContents ? told.HomeProduct : told.PurchaseProduct;
}
