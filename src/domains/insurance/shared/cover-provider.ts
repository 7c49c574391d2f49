/*
 * Holds what a customer has chosen on the way to health insurance and turns it into lines, options
 * and next steps for the pages. getInsurance loads the content and begins the road; the answers
 * lead to declare, which settles the plans; plan, frequency and payer lead to reviewCover, and
 * takeOut sends its result. Methods that end a step return a key, which coverPages maps to the
 * next step. New answers, plans, frequencies and payers go through change, which drops the review,
 * so an order can't rest on an outdated one. A message to the insurer has its own state beside the
 * road.
 */
import { inject } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { lookUp } from '#base/words';
import { FeatureLinks } from '#business/feature-links';
import type { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import {
  type CoverContent,
  type CoverDocument,
  type CoverGroup,
  type CoverPlan,
  frequencies,
  type Frequency,
  HealthCovers,
  payersToChoose,
  type ReviewedCover,
} from './health-covers';
import { chosenIn, type Payer, payerLabel, productIn, termsOf, type TakenOut } from './policy';
import { healthDeclaration, talk } from './talk';
import { coverText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A sheet says what lies ahead before the questions begin. */
    getStartedDrawer: boolean;
  }
}

/** As the names of its pages begin. */
export type CoverRoad = 'healthplan' | 'sylvet';

/**
 * plans and plan are absent until declare has succeeded, and review until reviewCover has; the
 * entry checks of the pages tell by this how far he has come. Before that, prices come from
 * content.plans.
 */
interface Purchase {
  readonly order: Submission<TakenOut>;
  readonly content?: CoverContent;
  /** By question. */
  readonly answers: Readonly<Record<string, string>>;
  /** As they are for him, once he has declared that he is healthy. */
  readonly plans?: readonly CoverPlan[];
  readonly plan?: CoverPlan;
  readonly frequency: Frequency;
  readonly payer?: Payer;
  readonly review?: ReviewedCover;
}

interface Question {
  readonly message?: string;
  /** The last one has reached the insurer. */
  readonly isAsked: boolean;
}

/** Pages inside others, under a title that opens them. */
interface Foldable {
  readonly cards: `lvq-pg-${CoverRoad}-cards-100`;
  readonly accounts: `lvq-pg-${CoverRoad}-accounts-100`;
  readonly summary: `lvq-pg-${CoverRoad}-show-summary-100`;
}

/** What both kinds of health insurance have in common: see `coverPages`. */
export abstract class CoverProvider extends LumoraProviderBase {
  protected readonly covers = inject(HealthCovers);
  private readonly features = inject(FeatureLinks);
  protected readonly say = this.texts(coverText);
  protected readonly road = this.pageRoad((scope): Purchase => ({
    order: new Submission(scope),
    answers: {},
    frequency: 'monthly',
  }));
  /**
   * Kept apart from the purchase, so writing or sending a message leaves the plan and the review
   * as they are.
   */
  private readonly question = this.pageRoad((): Question => ({ isAsked: false }));

  /** As the latest link has named it, also for whoever comes back once the road has ended. */
  private productCode?: string;

  protected abstract readonly group: CoverGroup;
  protected abstract readonly pages: Foldable;

  /** As customers know it. */
  abstract productName(): string;

  hasContent = () => this.road.has('content');
  canHavePlan = () => this.road.live(({ content }) => content !== undefined && content.plans.length > 0);
  /**
   * Both are asked for: answer drops plans but leaves plan, so a new answer closes the plan and
   * payment pages until he declares again.
   */
  hasPlan = () => this.road.has('plans', 'plan');
  /**
   * A reply to the order ends this as well, so review and terms no longer open once the cover is
   * taken out.
   */
  hasReview = () => this.road.live(({ review, order }) => review !== undefined && !order.reply);
  isInsured = () => this.road.live(({ order }) => order.isDone);

  /** Begins the road, with whatever the link brings. */
  getInsurance({ params }: Entry) {
    // Stored before the call, so that startAgain knows the product even when loading fails.
    const productCode = (this.productCode = productIn(params));
    return this.load(this.covers.getContent(this.group, productCode), {
      ok: (content) => {
        this.question.begin();
        this.road.begin({ content, payer: payerOf(content) });
        return 'shown';
      },
      failed: ({ customCode }) => (customCode === 'NOT_ON_SALE' ? 'notOnSale' : 'unavailable'),
    });
  }

  /** To the same product. */
  startAgain = () => ({ key: 'start', args: { productCode: this.productCode } }) as const;

  /** An offer of the dashboard leads straight to the price that is made for him. */
  enterQuote(entry: Entry) {
    const { content } = this.road.state;
    // Loaded content is used again if the link names no product or the same one: with 'P1' loaded,
    // a link with 'P1' or none passes, while 'P2' loads anew. The plans are counted only after
    // 'shown', when the road has its content.
    const isKnown = content && [undefined, this.productCode].includes(productIn(entry.params));
    const begun: Observable<'shown' | 'notOnSale' | 'unavailable'> = isKnown
      ? of('shown')
      : this.getInsurance(entry);
    return begun.pipe(
      map((key) => (key === 'shown' && this.road.need('content').plans.length === 0 ? 'noPlan' : key)),
    );
  }

  // What it is

  fromText = () =>
    this.road.live(({ content }) => {
      // A plan without a monthly price counts as Infinity and sorts last, so of 30, none and 12
      // the plan at 12 is taken. toSorted works on a copy, which matters because quote takes the
      // first plan in the content's own order.
      const price = ({ premium }: CoverPlan) => Number(premium.monthly ?? Infinity);
      const [plan] = (content?.plans ?? []).toSorted((one, other) => price(one) - price(other));
      const premium = this.money(plan?.premium.monthly);
      const sum = this.money(plan?.sumAssured);
      return premium && sum && fillIn(this.say.Txt_From, { premium, sum });
    });

  benefits = (): readonly Line[] => this.road.need('content').benefits;
  exclusions = (): readonly Line[] => this.road.need('content').exclusions;
  hasBenefits = () => this.benefits().length > 0;
  hasExclusions = () => this.exclusions().length > 0;
  hasFacts = () => this.hasBenefits() || this.hasExclusions();

  documents = () =>
    this.road.need('content').documents.map((document) => ({ title: document.title, payload: document }));

  openDocument({ payload: { title, url } }: Tap<CoverDocument>): void {
    this.openPdf({ docTitle: title, docUrl: url });
  }

  hasDocuments = () => this.road.live(({ content }) => content !== undefined && content.documents.length > 0);

  openProductSummary(): void {
    const [payload] = this.road.need('content').documents;
    if (payload) this.openDocument({ payload });
  }

  quote = (): readonly Line[] => {
    const [plan] = this.road.need('content').plans;
    return plan ? this.planLines(plan) : [];
  };

  /** Said of a price only. */
  quoteText = (): string | undefined => {
    const { monthly, yearly } = this.road.need('content').plans[0]?.premium ?? {};
    return (monthly ?? yearly) && this.say.Txt_Quote;
  };

  stoppedText = () =>
    this.road.live(({ content }) => {
      const { Txt_HAS_COVER: HAS_COVER, Txt_TOO_YOUNG: TOO_YOUNG, Txt_NO_PAYER: NO_PAYER } = this.say;
      return lookUp({ HAS_COVER, TOO_YOUNG, NO_PAYER }, content?.hardStop, this.say.Txt_NoPlan);
    });

  /**
   * Having no plans is tested first, so it stops him whatever the rule says.
   */
  errorHandlingLandingPage = () => {
    if (this.road.need('content').plans.length === 0) return 'hardStop';
    return this.rule('getStartedDrawer') ? 'notHardStopPh' : 'notHardStop';
  };

  hasCover = () => this.road.live(({ content }) => content?.hardStop === 'HAS_COVER');

  // His health

  /** An insurer who asks nothing hears his declaration at once. */
  whatToAsk = () => {
    // Read from the state and not with need: this is the quiz's entry check and must have an
    // answer without content too.
    const { content } = this.road.state;
    if (!content || content.plans.length === 0) return 'noPlan';
    return content.riskQuestionnaire.length > 0 ? 'questions' : 'nothing';
  };

  /**
   * The question's id travels as kvPayload and comes back to answer as its second argument.
   * checked is worked out from the saved answers, so an earlier choice shows again.
   */
  questions = () =>
    this.road.live(({ content, answers }) =>
      content?.riskQuestionnaire.map(({ questionId, question, answers: possible }) => ({
        sectionTitle: question,
        a11yAria: { ariaLabel: question },
        options: possible.map(({ key, title }) => ({
          name: title,
          value: key,
          checked: answers[questionId] === key,
        })),
        kvPayload: questionId,
      })),
    );

  /** The answer to a single question leads on by itself. */
  answer({ payload: { clickedItem = '' } }: Tap<Selection>, questionId: string) {
    // A second answer to the same question replaces the first. A missing clickedItem is stored as
    // '', which hasAnswered counts as no answer.
    const answers = { ...this.road.state.answers, [questionId]: clickedItem };
    // The plans belong to the earlier answers and go. plan stays, so that declare can look for the
    // same planCode among the new ones.
    this.change({ answers, plans: undefined });
    return this.road.need('content').riskQuestionnaire.length > 1 ? 'stay' : 'answered';
  }

  hasSeveralQuestions = () =>
    this.road.live(({ content }) => content !== undefined && content.riskQuestionnaire.length > 1);

  /**
   * On an empty questionnaire the test holds, so an insurer without questions lets him pass;
   * without content it is false.
   */
  hasAnswered = () =>
    this.road.live(
      ({ content, answers }) =>
        content?.riskQuestionnaire.every(({ questionId }) => answers[questionId]) ?? false,
    );

  /** Nobody can deny nothing: an insurer without a list asks in general. */
  conditions = (): readonly Line[] => {
    const { conditions } = this.road.need('content');
    return (conditions.length > 0 ? conditions : [this.say.Txt_AnyCondition]).map((title) => ({ title }));
  };

  declareHealthy = () => this.declare(false);
  declareCondition = () => this.declare(true);

  private declare(hasCondition: boolean) {
    const { productCode, plans: offered } = this.road.need('content');
    const answers = Object.entries(this.road.state.answers).map(([questionId, key]) => ({ questionId, key }));
    return this.load(this.covers.declare(this.group, { productCode, answers, hasCondition }), {
      ok: (found) => {
        // Without a result from the call, the offered plans stand. The chosen plan is sought by
        // its code, and the first one takes its place if it is gone. With no plans at all, plan is
        // undefined and a healthy customer ends at the hard stop.
        const { plans } = found ?? { plans: offered };
        const chosen = this.road.state.plan?.planCode;
        const plan = plans.find(({ planCode }) => planCode === chosen) ?? plans[0];
        this.change({ plans, plan });
        // Asked before the plan, so a declared condition leads to advice whether or not there are
        // plans.
        if (hasCondition) return 'advice';
        return plan ? 'plan' : 'hardStop';
      },
      failed: (why) => this.refuse(why),
    });
  }

  // His plan

  planField = () => this.road.live(({ plan }) => ({ chosen: plan && this.nameOf(plan) }));
  /**
   * Cuts off the first line, the plan's name, which planField already shows; planLines must keep
   * it first.
   */
  planDetails = () => this.road.live(({ plan }) => plan && this.planLines(plan).slice(1));

  /**
   * isChosen compares objects, not codes, so plan has to come out of the current plans. declare
   * sets the two together, and choosePlan gets one of these payloads back.
   */
  planOptions = () =>
    this.road.need('plans').map((plan) => {
      const premium = this.money(plan.premium.monthly);
      return {
        title: this.nameOf(plan),
        note: joined(' · ', premium && fillIn(this.say.Txt_Monthly, { premium }), plan.benefits),
        isChosen: plan === this.road.state.plan,
        payload: plan,
      };
    });

  choosePlan({ payload: plan }: Tap<CoverPlan>): void {
    this.change({ plan });
  }

  // His payment

  frequencyChips = () =>
    frequencies.map((frequency) => ({
      name: this.say[`Btn_${frequency}`],
      value: frequency,
      checked: frequency === this.road.state.frequency,
    }));

  chooseFrequency({ payload: { clickedItem } }: Tap<Selection>): void {
    // A value outside frequencies finds nothing and is ignored, which leaves the frequency and the
    // review untouched.
    const frequency = frequencies.find((one) => one === clickedItem);
    if (frequency) this.change({ frequency });
  }

  paymentLines = () =>
    this.road.live(
      ({ plan, frequency, payer }): readonly Line[] | undefined =>
        plan && [
          { title: this.say.Lbl_Premium, value: this.money(plan.premium[frequency]) },
          {
            title: this.say.Lbl_PaidFrom,
            value: payer ? payerLabel(payer) : this.say.Txt_ChoosePayer,
          },
        ],
    );

  /**
   * Cards start expanded, accounts folded. An empty list gives the accordion no section, so he
   * sees just the kinds that payersToChoose allows.
   */
  getViewSummaryInfo = () =>
    payersToChoose(this.road.need('content')).byCard ? [this.entry(this.titles.cards, 'cards', true)] : [];

  getBankAccountsSummaryInfo = () =>
    payersToChoose(this.road.need('content')).fromAccount
      ? [this.entry(this.titles.accounts, 'accounts', false)]
      : [];

  getReviewSummaryInfo = () => [this.entry(this.titles.summary, 'summary', false)];

  /** Of what opens with a tap. */
  protected get titles(): Readonly<Record<keyof Foldable, string>> {
    const { Lbl_Cards: cards, Lbl_Accounts: accounts, Lnk_ShowSummary: summary } = this.say;
    return { cards, accounts, summary };
  }

  private entry(titleContent: string, page: keyof Foldable, expanded: boolean) {
    return { titleContent, accordionBody_layoutName: this.pages[page], expanded };
  }

  cards = () => this.payers('cards');
  accounts = () => this.payers('bankAccounts');

  private payers(kind: 'cards' | 'bankAccounts') {
    // A payer is marked by object identity too, so it must come out of the content now held. That
    // is why getInsurance and refuse set content and payer together.
    return this.road.live(({ content, payer }) =>
      content?.[kind].map((one) => {
        const amount = this.money(one.availableAmount, one.currency);
        return {
          title: one.name,
          note: joined(' · ', one.number, amount && fillIn(this.say.Txt_Available, { amount })),
          isChosen: one === payer,
          payload: one,
        };
      }),
    );
  }

  choosePayer({ payload: payer }: Tap<Payer>): void {
    this.change({ payer });
  }

  canReview = () => this.road.has('plan', 'payer');

  reviewCover() {
    const { productCode } = this.road.need('content');
    const plan = this.road.need('plan');
    const payer = this.road.need('payer');
    const { frequency } = this.road.state;
    const wish = { productCode, planCode: plan.planCode, frequency, accountId: payer.accountId };
    return this.load(this.covers.review(this.group, wish), {
      // The premium of the reply goes before the listed one: with 42 in the reply and 40 in the
      // plan, the review holds 42.
      ok: (terms) => {
        // Nobody buys what has no price.
        const premium = needed(terms.premium ?? plan.premium[frequency]);
        // Uses set because change would clear the review again. plan, frequency and payer are
        // those read before the request went out, so the review matches what was asked for.
        this.road.set({ review: { ...terms, premium, plan, frequency, payer } });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  // The bank's word

  summary = () => this.road.live(({ review }) => review && this.reviewLines(review));

  private reviewLines(review: ReviewedCover): readonly Line[] {
    return [
      { title: this.say.Lbl_Plan, value: this.nameOf(review.plan) },
      { title: this.say.Lbl_Insured, value: review.insuredPerson },
      { title: this.say.Lbl_SumAssured, value: this.money(review.plan.sumAssured) },
      {
        title: this.say[`Lbl_Premium_${review.frequency}`],
        value: this.money(review.premium),
      },
      ...termsOf(review, review.payer, this.say),
      ...this.answerLines(),
    ];
  }

  /** The cover stands and falls with what he has said of himself. */
  private answerLines(): readonly Line[] {
    const { content, answers } = this.road.state;
    // Keys are turned back into the titles he tapped; a question without an answer keeps its line,
    // with no value.
    return (content?.riskQuestionnaire ?? []).map(({ questionId, question, answers: possible }) => ({
      title: question,
      value: possible.find(({ key }) => key === answers[questionId])?.title,
    }));
  }

  takeOut() {
    // Sends the stored review and not the current choices; if these have changed since, change has
    // already cleared it. The Submission belongs to the road, so another try on the same road uses
    // the same one.
    return this.send(this.covers.takeOut(this.group, this.road.need('review')), {
      once: this.road.state.order,
      ok: () => 'insured',
      failed: (why) => this.refuse(why),
    });
  }

  receipt = (): readonly Line[] => [
    { title: this.say.Lbl_Policy, value: this.road.state.order.reply?.policyNumber },
  ];

  // Somebody to talk to

  getAdvice = (): Promise<void> => this.features.open(talk, this.subject);

  explainCondition(): Promise<void> {
    // subject is read after handOn and needs the road's content, so the content has to be there
    // still at that point.
    this.road.handOn();
    return this.features.open(talk, { ...this.subject, pageName: healthDeclaration });
  }

  messageField = () => this.question.live(({ message }) => fieldView({ value: message }));

  writeMessage({ payload: message }: Tap<string>): void {
    this.question.set({ message });
  }

  hasMessage = () => this.question.live(({ message }) => Boolean(message?.trim()));
  isAsked = () => this.question.live(({ isAsked }) => isAsked);

  ask() {
    // Trimmed as in hasMessage, where a message of nothing but blanks counts as none and leaves
    // the button disabled.
    return this.send(this.covers.ask(this.group, this.question.need('message').trim()), {
      whereToLook: { text: this.say.Txt_WhereToLook },
      ok: () => {
        this.question.begin({ isAsked: true });
        return 'heard';
      },
      failed: (why) => refused(why, this.say, this.say.Txt_NotSent),
    });
  }

  /** He may have spent the money elsewhere, or have the cover by now. */
  private refuse(why: CallFailure) {
    // The refusal is returned without waiting for the fresh content. The payer is looked up again
    // in the new lists, as the old object may no longer be among them; plans and plan aren't
    // renewed here.
    this.road.lookAgain(this.covers.getContent(this.group, this.productCode), (content) => ({
      content,
      payer: payerOf(content, this.road.state.payer),
    }));
    return refused(why, this.say, this.say.Txt_Refused);
  }

  /** Of what a specialist is to speak. */
  private get subject() {
    const { productCode: contentId = 'INSURANCE' } = this.road.need('content');
    return { contentId, group: this.group, productName: this.productName() };
  }

  /** Nothing of an amount that the bank doesn't say. */
  private money(
    amount: Decimal | undefined,
    currency = this.road.state.content?.currency,
  ): string | undefined {
    return amount && this.appUtils.formatCurrencyHelper(currency, amount);
  }

  /** A plan without a name of its own goes by the product's. */
  protected nameOf({ planName = this.productName() }: CoverPlan): string {
    return planName;
  }

  private planLines(plan: CoverPlan): readonly Line[] {
    const { sumAssured, premium, benefits } = plan;
    return [
      { title: this.say.Lbl_Plan, value: this.nameOf(plan) },
      { title: this.say.Lbl_SumAssured, value: this.money(sumAssured) },
      ...frequencies.map((frequency) => ({
        title: this.say[`Lbl_${frequency}`],
        value: this.money(premium[frequency]),
      })),
      { title: this.say.Lbl_PlanPays, value: undefined, note: benefits },
    ];
  }

  /** No way leads forward again to the review of another wish. */
  private change(wish: Partial<Purchase>): void {
    // review comes after the wish, so it is cleared whatever the wish holds. hasReview then fails,
    // and the review and terms pages send him to start.
    this.road.set({ ...wish, review: undefined });
  }
}

/**
 * Cards stand before accounts in the list that chosenIn gets. chosen is left out when a road
 * begins, as nothing has been picked by then.
 */
const payerOf = ({ cards, bankAccounts }: CoverContent, chosen?: Payer): Payer | undefined =>
  chosenIn([...cards, ...bankAccounts], chosen);
