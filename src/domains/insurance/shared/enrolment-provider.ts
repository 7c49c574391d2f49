import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { type NamedOffer, offerIn, OffersApi } from '#business/api/offers-api';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Line, refused } from '#lumora/providers/views';
import { type Enrolled, type EnrolmentGroup, type EnrolmentOffer, Enrolments } from './enrolments';
import { chosenIn, type Payer, payerLabel, productIn, termsOf, type TakenOut } from './policy';
import { healthDeclaration, talk } from './talk';
import { coverText, enrolmentText } from './texts';

interface Enrolment {
  readonly order: Submission<TakenOut>;
  /** A link has led him here, and not the app's own pages. */
  readonly isByLink?: boolean;
  readonly offer?: EnrolmentOffer;
  readonly hasDeclared: boolean;
  /** The disclaimers to which he agrees. */
  readonly agreed: readonly number[];
  readonly payer?: Payer;
  readonly enrolled?: Enrolled;
}

const needs = 'LUMORA_PROTECTIONNEEDS';

/** The `page` of a link that leads past the insurance, to the questions that tell the customer what he needs. */
const questionnaire = 'BUNDLEFNA';

type Status = Parameters<OffersApi['updateCopsOfferStatus']>[1];

/** What all that customers enrol for has in common: see `enrolmentPages`. */
export abstract class EnrolmentProvider extends LumoraProviderBase {
  protected readonly enrolments = inject(Enrolments);
  private readonly offers = inject(OffersApi);
  private readonly features = inject(FeatureLinks);
  protected readonly own = this.texts(enrolmentText);
  protected readonly say = this.texts(coverText);
  protected readonly road = this.pageRoad((scope): Enrolment => ({
    order: new Submission(scope),
    hasDeclared: false,
    agreed: [],
  }));

  /** The bank's offer that has led him here. It hears of him until he signs off, on whatever way he comes back. */
  private campaign?: NamedOffer;

  /** As the latest link has named it, also for whoever comes back once the road has ended. */
  private productCode?: string;

  protected abstract readonly group: EnrolmentGroup;
  /** Its name where the bank gives none. */
  protected abstract readonly ownName: string;
  /** The `page` of the links whose campaign hears of the customer; without one, all links. */
  protected abstract readonly campaignPage: string | undefined;
  /** What the campaign hears when he goes on, when he puts it off, and when he can't have what no link has offered him. */
  protected abstract readonly statuses: {
    readonly primary: Status;
    readonly secondary: Status;
    readonly notQualified?: Status;
  };
  /** Tells the bank that a step-up has been passed for this. */
  protected abstract tellOfProof(): void;

  // What it is

  getOffer({ params }: Entry) {
    const { page } = params;
    if (page === questionnaire) return of('questionnaire' as const);
    const named = offerIn(params);
    if (this.campaignPage ? page === this.campaignPage : named) this.campaign = named ?? {};
    const productCode = (this.productCode = productIn(params));
    const isByLink = this.road.state.isByLink || Object.values(params).some((one) => one !== undefined);
    this.road.set({ isByLink });
    return this.load(this.enrolments.getOffer(this.group, productCode), {
      ok: (offer) => {
        this.road.begin({ isByLink, offer, payer: chosenIn(offer.payers) });
        return 'shown' as const;
      },
      failed: () => 'unavailable' as const,
    });
  }

  /** To the same product. */
  startAgain = () => ({ key: 'start', args: { productCode: this.productCode } }) as const;

  hasOffer = () => this.road.has('offer');
  productName = (): string => this.offer.productName ?? this.ownName;
  picture = () => this.offer.picture;

  price = () => {
    const premium = this.money(this.offer.premium);
    return premium && fillIn(this.own.Txt_From, { premium });
  };

  hasQuestions = () => this.offer.questions.length > 0;
  questions = () => this.offer.questions;
  hasCovers = () => this.offer.covers.length > 0;

  covers = (): readonly Line[] =>
    this.offer.covers.map(({ title, note, sumAssured }) => ({
      title,
      ...(sumAssured && { value: this.money(sumAssured) }),
      note,
    }));

  hasExclusions = () => this.offer.exclusions.length > 0;
  exclusions = (): readonly Line[] => this.offer.exclusions.map((title) => ({ title }));

  hasTerms = () => this.offer.terms !== undefined;

  openTerms(): void {
    const { terms } = this.offer;
    if (terms) this.openPdf({ docTitle: this.own.Lnk_Terms, docUrl: terms });
  }

  /** The questions that tell him what he needs are a feature of their own. */
  hasNeeds = () => this.features.isOffered(needs);
  openNeeds = (): Promise<void> => this.features.open(needs);

  getInTouch = (): Promise<void> => this.features.open(talk, this.subject);

  // Whether he wants it, and can have it

  isFromCampaign = () => this.campaign !== undefined;

  /** Whoever can't have it has not turned it down. */
  checkEligibility() {
    const { isEligible } = this.offer;
    if (isEligible === undefined) {
      this.toast(this.own.Txt_EligibilityOpen);
      return 'open';
    }
    const { primary, notQualified } = this.statuses;
    if (!isEligible) {
      if (notQualified && !this.road.state.isByLink) this.tellCampaign(notQualified);
      return 'notEligible';
    }
    this.tellCampaign(primary);
    return this.toDeny.length > 0 ? 'declaration' : this.declareNone();
  }

  putOff(): void {
    this.tellCampaign(this.statuses.secondary);
  }

  decline(): void {
    this.tellCampaign('DECLINED');
    this.campaign = undefined;
  }

  private tellCampaign(status: Status): void {
    if (this.campaign) this.offers.updateCopsOfferStatus(this.campaign, status);
  }

  hindrance = (): string => {
    const { Txt_HAS_COVER: HAS_COVER, Txt_TOO_YOUNG: TOO_YOUNG, Txt_NO_PAYER: NO_PAYER } = this.say;
    const { Txt_NO_HKID: NO_HKID, Txt_NO_ADDRESS: NO_ADDRESS } = this.own;
    const known = { HAS_COVER, TOO_YOUNG, NO_PAYER, NO_HKID, NO_ADDRESS };
    return lookUp(known, this.offer.hindrance, this.notEligible);
  };

  /** Said where the insurer gives no reason. */
  protected get notEligible(): string {
    return this.own.Txt_NotEligible;
  }

  hasCover = () => this.road.live(({ offer }) => offer?.hindrance === 'HAS_COVER');

  // What he declares

  canEnrol = () => this.road.live(({ offer }) => offer?.isEligible === true);
  declarations = (): readonly Line[] => this.toDeny.map((title) => ({ title }));

  /** Nothing where the insurer asks nothing. */
  protected get toDeny(): readonly string[] {
    return this.offer.declarations;
  }

  declareNone() {
    this.change({ hasDeclared: true });
    return this.offer.disclaimers.length > 0 ? 'disclaimers' : 'payment';
  }

  /** He talks to somebody first. */
  declareSome(): Promise<void> {
    this.change({ hasDeclared: false });
    this.road.handOn();
    return this.features.open(talk, { ...this.subject, pageName: healthDeclaration });
  }

  hasDeclared = () => this.road.live(({ hasDeclared }) => hasDeclared);

  disclaimers = () =>
    this.road.live(({ offer, agreed }) =>
      offer?.disclaimers.map(({ payload, text }) => ({
        text,
        checkboxInputs: { checked: agreed.includes(payload) },
        kvPayload: payload,
      })),
    );

  onDisclaimerCheckboxClick({ payload: { checked } }: BoxTap, tapped: number): void {
    const others = this.road.state.agreed.filter((one) => one !== tapped);
    this.change({ agreed: checked ? [...others, tapped] : others });
  }

  hasAgreed = () =>
    this.road.live(
      ({ hasDeclared, offer, agreed }) => hasDeclared && agreed.length === offer?.disclaimers.length,
    );

  // How he pays

  hasContact = () => Boolean(this.offer.email ?? this.offer.phone);

  contact = (): readonly Line[] => [
    { title: this.own.Lbl_Email, value: this.offer.email },
    { title: this.own.Lbl_Phone, value: this.offer.phone },
  ];

  premium = (): readonly Line[] => [
    { title: this.say.Lbl_Premium_monthly, value: this.money(this.offer.premium) },
  ];

  payerField = () => this.road.live(({ payer }) => ({ chosen: payer && payerLabel(payer) }));
  hasPayer = () => this.road.has('payer');

  payerOptions = () =>
    this.offer.payers.map((payer) => {
      const amount = this.money(payer.availableAmount, payer.currency);
      return {
        title: payerLabel(payer),
        note: amount && fillIn(this.say.Txt_Available, { amount }),
        isChosen: payer === this.road.state.payer,
        payload: payer,
      };
    });

  choosePayer({ payload: payer }: Tap<Payer>): void {
    this.change({ payer });
  }

  /** A closed step-up leads nowhere. */
  enrol() {
    const { agreed: disclaimers } = this.road.state;
    const payer = this.road.need('payer');
    const { productCode } = this.offer;
    const hasDeclared = this.toDeny.length > 0 ? this.road.state.hasDeclared : undefined;
    const wish = { productCode, accountId: payer.accountId, hasDeclared, disclaimers };
    return this.stepUp('InsuranceEnrolment').pipe(
      switchMap((isProven) =>
        isProven
          ? this.load(this.enrolments.enrol(this.group, wish), {
              ok: (reviewed) => {
                // Nobody buys what has no price.
                const premium = needed(reviewed.premium ?? this.offer.premium);
                this.road.set({ enrolled: { ...reviewed, premium, payer } });
                this.tellOfProof();
                return 'REVIEW_N_SUBMIT' as const;
              },
              failed: (why) => this.refuse(why),
            })
          : of(undefined),
      ),
    );
  }

  // His last word

  canConfirm = () => this.road.live(({ enrolled, order }) => enrolled !== undefined && !order.reply);

  summary = () =>
    this.road.live(
      ({ enrolled }): readonly Line[] | undefined =>
        enrolled && [
          { title: this.own.Lbl_Product, value: this.productName() },
          { title: this.say.Lbl_Insured, value: enrolled.insuredPerson },
          { title: this.say.Lbl_Premium_monthly, value: this.money(enrolled.premium) },
          ...termsOf(enrolled, enrolled.payer, this.say),
        ],
    );

  onSubmitReviewAndConfirm() {
    return this.send(this.enrolments.confirm(this.group, this.road.need('enrolled')), {
      once: this.road.state.order,
      ok: () => 'ON_SUBMIT_SUCCESS',
      failed: (why) => this.refuse(why),
    });
  }

  isInsured = () => this.road.live(({ order }) => order.isDone);

  receipt = (): readonly Line[] => {
    const { premium } = this.road.need('enrolled');
    return [
      { title: this.own.Lbl_Product, value: this.productName() },
      { title: this.say.Lbl_Policy, value: this.road.state.order.reply?.policyNumber },
      { title: this.say.Lbl_Premium_monthly, value: this.money(premium) },
    ];
  };

  /** He may have spent the money elsewhere, or have the cover by now. */
  private refuse(why: CallFailure) {
    this.road.lookAgain(this.enrolments.getOffer(this.group, this.productCode), (offer) => ({
      offer,
      payer: chosenIn(offer.payers, this.road.state.payer),
    }));
    return refused(why, this.say, this.say.Txt_Refused);
  }

  protected get offer(): EnrolmentOffer {
    return this.road.need('offer');
  }

  /** Of what a specialist is to speak. */
  private get subject() {
    const { productCode: contentId = 'INSURANCE' } = this.offer;
    return { contentId, group: this.group, productName: this.productName() };
  }

  /** Nothing of an amount that the bank doesn't say. */
  private money(amount: Decimal | undefined, currency = this.offer.currency): string | undefined {
    return amount && this.appUtils.formatCurrencyHelper(currency, amount);
  }

  /** No way leads forward again to the review of another wish. */
  private change(wish: Partial<Enrolment>): void {
    this.road.set({ ...wish, enrolled: undefined });
  }
}
