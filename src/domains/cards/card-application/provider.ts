/*
 * Takes a customer from beginning or resuming an application for a further card or a credit line,
 * through questions, documents and review, to the bank's decision. The steps share their state
 * through `road`: what he enters is written there, the fields are drawn from it, and replies are
 * stored there before a step returns a key such as 'questions', 'documents' or 'review'. `take`
 * puts an application on the road, and the update, summary and submission that follow all need it
 * there. The decision is stored last, and the result lines cannot be built without it.
 */
import { inject } from '@angular/core';
import { filter, map, type Observable, of, switchMap } from 'rxjs';
import { isAddress } from '#base/addresses';
import { type BankAmount, currencyDecimals, type Decimal, isPositive } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { LoansApi } from '#business/api/loans-api';
import { DocumentPicker } from '#business/document-picker';
import type { CallFailure } from '#core/calls/failure';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, fieldView, refused } from '#lumora/providers/views';
import type { Application, Choice, WantedDocument } from './card-applications';
import { RuleService } from '#core/market/rule-service';
import { ProductProvider } from './product-provider';
import { methodPage } from './tags';
import { applicantText, nthCardText, uploadText } from './texts';
import { type Answers, applicantOf, works } from './road';

/**
 * Declaration merging adds the flag to the interface for the compiler alone; it gives the flag no
 * value at run time.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank has to know who earns on cannabis. */
    enableCannabisinnthcard: boolean;
  }
}

/** Kilobytes, of one document. */
const uploadAllowance = 5120;

const tracker = 'LUMORA_MYAPPLICATIONS';

/** Where the bank's website takes applications, by the environment in which the app runs. */
interface Domains {
  readonly prodDomain?: string;
  readonly uat1Domain?: string;
  readonly stgDamain?: string;
}

/**
 * PROD and PAT share one domain and UAT1 has its own; any other name, the empty default included,
 * gets `stgDamain`. The chosen entry may be absent, so callers have to expect undefined.
 */
const domainFor = (environment = '', { prodDomain, uat1Domain, stgDamain }: Domains = {}) => {
  if (['PROD', 'PAT'].includes(environment)) return prodDomain;
  return environment === 'UAT1' ? uat1Domain : stgDamain;
};

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The credit line that the bank would give him: his dashboard reminds him of it. */
    pclEligibilityDetails: { readonly currencyCode: string; readonly maximumAmount: Decimal };
  }
}

/** A customer applies for a further credit card, or for a credit line. */
export class XsellAcquisitionFdm extends ProductProvider {
  private readonly loansApi = inject(LoansApi);
  private readonly picker = inject(DocumentPicker);
  private readonly rules = inject(RuleService);
  private readonly nthCardText = this.texts(nthCardText);
  private readonly applicantText = this.texts(applicantText);
  private readonly uploadText = this.texts(uploadText);

  /** One that is still to be sent. */
  hasApplication = () =>
    this.road.live(({ application, decision }) => application !== undefined && decision === undefined);
  isDecided = () => this.road.has('decision');

  /** Whoever has begun one before chooses what becomes of it. */
  applicationAdd() {
    const { campaign } = this;
    const { target, ended } = this.road.state;
    // He may have got it while the bank's answer was lost.
    if (target === 'CreditLine' && this.holdsCreditLine) return of('held' as const);
    // Needed only after the check above, so a customer who already holds the line is told so
    // without a product on the road and without a call to the bank.
    const { productDetails } = this.road.need('product');
    const tracking = this.getTrackingDetails();
    // `startOver` leaves `ended` on the road, so an application begun after it also tells the bank
    // which one was given up.
    return this.load(this.applications.applicationAdd(target, productDetails, tracking, campaign, ended), {
      // A reply with an application goes straight on through `take`. Otherwise `pending` is kept
      // for `resumeAccount` and `startOver`: one that was sent gives 'waiting', while an unsent
      // one, or none at all, gives 'choices'.
      ok: ({ application, pending }) => {
        if (application) return this.take(application);
        this.road.set({ pending });
        return pending?.isSent ? 'waiting' : 'choices';
      },
      failed: (why) => {
        // Not being eligible is an outcome of its own, worded by target; every other failure
        // becomes an ordinary refusal.
        if (why.customCode !== 'NOT_ELIGIBLE') return this.refuse(why);
        return target === 'Cards' ? 'noCard' : 'noLine';
      },
    });
  }

  /** What he has told the bank shows again, so he proves that it is him. */
  resumeAccount() {
    // Read before the step-up, so the inquiry is about the application that stood here when he
    // asked. If the step-up yields something falsy, `filter(Boolean)` drops it: nothing is fetched
    // and no outcome comes.
    const pending = this.road.need('pending');
    return this.stepUp('resumeApplication').pipe(
      filter(Boolean),
      switchMap(() =>
        this.load(this.applications.applicationInquiry(this.road.state.target, pending), {
          ok: (application) => this.take(application),
          failed: (why) => refused(why, this.text, this.text.Txt_NotOpened),
        }),
      ),
    );
  }

  /**
   * Gives up the pending application and leads to the next one. Without a product on the road the
   * outcome is just 'ended'. With one, a card in any country and a credit line in HK go to
   * 'hktnc', and a credit line elsewhere to 'sgchoices'.
   */
  startOver() {
    const { target, product } = this.road.state;
    const { applicationId: ended } = this.road.need('pending');
    const cancellation = this.applications.cancelApplication(target, ended);
    const onwards = () => {
      // For a credit line this runs after a failed cancellation too, so `ended` is no proof that
      // the bank has closed the application.
      this.road.set({ ended });
      if (!product) return 'ended';
      return target === 'Cards' || this.commonService.countryCode === 'HK' ? 'hktnc' : 'sgchoices';
    };
    // Of a credit line the bank says as the next application begins whether it still has the last.
    if (target === 'CreditLine') return this.load(cancellation, { ok: onwards, failed: onwards });
    // A card's cancellation has to succeed before he goes on: a failure ends in a refusal, and
    // `ended` stays as it was.
    return this.send(cancellation, {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: onwards,
      failed: (why) => refused(why, this.text, this.text.Txt_NotEnded),
    });
  }

  /** Nothing that was said for another application stays. */
  private take(application: Application) {
    // Only these five are handed over to the new road; files, consent, `pending`, `ended` and an
    // earlier decision are not. A new field of the road that has to outlast the change of
    // application must be added here and to the object below.
    const { target, customer, product, campaign, offeredCode } = this.road.state;
    const { currencyCode, mostLimit: maximumAmount } = application;
    // The offer is stored only for a credit line whose upper limit is known. `getFinalSubmit`
    // names the same key without a value once the application is spent.
    if (target === 'CreditLine' && maximumAmount)
      this.appStore.addCustStore('pclEligibilityDetails', { currencyCode, maximumAmount });
    const road = { target, customer, product, campaign, offeredCode };
    this.road.begin({ ...road, application, ...this.answersIn(application) });
    // A known existing limit marks a further card, which skips the questions. The test is against
    // undefined, so a limit of zero would count as well.
    if (application.existingCreditLimit !== undefined) return 'review';
    // MyInfo is offered only while the bank knows nothing of the applicant; otherwise the
    // questions open, filled in with what it knows.
    return !application.applicant && this.applications.canAskMyInfo ? 'sgchoices' : 'questions';
  }

  /**
   * Turns the bank's record of the applicant back into answers for the form. With no applicant the
   * result is empty, so spreading it in `useMyInfo` leaves standing what he has already entered.
   */
  private answersIn({ applicant, currencyCode }: Application): Partial<Answers> {
    if (!applicant) return {};
    const { employmentStatus, employerName = '', monthlyIncome, creditLimit } = applicant;
    // A known amount is kept twice, formatted for the field and as it came for sending. A missing
    // one becomes an empty text with no amount, which shows no error yet still counts as
    // unanswered in `applicantOf`.
    const typed = (amount: typeof creditLimit) =>
      amount === undefined
        ? { typed: '' }
        : { typed: this.appUtils.formatAmount(amount, currencyDecimals(currencyCode)), amount };
    // A status that is not among the texts' choices leaves `employment` undefined, and he has to
    // choose one before he can go on.
    return {
      employment: this.text.EmploymentStatuses.find(({ key }) => key === employmentStatus),
      employerName,
      income: typed(monthlyIncome),
      limit: typed(creditLimit),
    };
  }

  // What the bank asks of whoever has no card yet

  /** Who leaves the page of the consent stays where he was. */
  useMyInfo() {
    // Taken before he leaves for the consent page, so the code that comes back is used for this
    // very application. An undefined code is filtered out, and then there is neither a call nor an
    // outcome.
    const application = this.road.need('application');
    return this.applications.askMyInfo(this.text.Ttl_MyInfo).pipe(
      filter((code) => code !== undefined),
      switchMap((code) =>
        this.load(this.applications.readMyInfo(this.road.state.target, application, code), {
          ok: (told) => {
            this.road.set({ application: told, ...this.answersIn(told) });
            return 'questions' as const;
          },
          failed: (why) => this.refuse(why),
        }),
      ),
    );
  }

  getDrawerChoicesSitecatalyst = () => methodPage(this.road.need('application').applicationId);

  /** Names the card that he applies for. */
  getHkXsellKeslHeader = () => {
    const { target } = this.road.state;
    // For a credit line `card` is false and the general header is used; the application is needed
    // only when the target is a card.
    const card = target === 'Cards' && this.titleOf(this.road.need('application'));
    return card ? card + this.applicantText.hkKeslHeader : this.text.Hdr_Questions;
  };

  employmentField = () =>
    this.road.live(({ employment }) => ({ chosen: employment?.title ?? this.text.Txt_Choose }));

  employmentOptions = () =>
    this.text.EmploymentStatuses.map((one) => ({
      title: one.title,
      isChosen: one.key === this.road.state.employment?.key,
      payload: one,
    }));

  chooseEmployment({ payload: employment }: Tap<Choice>): void {
    this.road.set({ employment });
  }

  hasEmployer = () => this.road.live(works);
  employerField = () => this.road.live(({ employerName: value }) => fieldView({ value }));

  /**
   * Kept exactly as typed, spaces included; `applicantOf` trims it when it is needed. The name
   * also stays on the road if he then chooses a status without an employer, but is left out of
   * what is sent.
   */
  enterEmployer({ payload: employerName }: Tap<string>): void {
    this.road.set({ employerName });
  }

  /**
   * An empty field shows no error, since he may not have got to it yet; a text without an amount
   * does.
   */
  incomeField = () =>
    this.road.live(({ application, income: { typed: value, amount } }) =>
      fieldView({
        value,
        currency: application?.currencyCode,
        hint: this.text.Txt_Income,
        error: value === '' || amount ? undefined : this.text.Err_Amount,
      }),
    );

  enterIncome({ payload: typed }: Tap<string>): void {
    this.road.set({ income: { typed, amount: this.appUtils.readTyped(typed) } });
  }

  wantsLimit = () => this.road.live(({ target }) => target === 'CreditLine');

  limitField = () =>
    this.road.live(({ application, limit: { typed: value, amount } }) => {
      // This has to come before `money`, which needs an application on the road for its currency.
      if (!application) return undefined;
      const { leastLimit, mostLimit, currencyCode: currency } = application;
      const [least, most] = [leastLimit && this.money(leastLimit), mostLimit && this.money(mostLimit)];
      // With limits of 500 and 9000 the sentence is `Txt_Limit`, with 500 alone `Txt_LeastLimit`,
      // with 9000 alone `Txt_MostLimit`. With neither, the last is picked too, but the hint below
      // discards it.
      const sentence = least
        ? most
          ? this.text.Txt_Limit
          : this.text.Txt_LeastLimit
        : this.text.Txt_MostLimit;
      const hint = least || most ? fillIn(sentence, { least, most }) : undefined;
      // The range itself serves as the error, as it tells him what would be accepted; the general
      // message appears only when no limit is known.
      const error = value === '' || amount ? undefined : (hint ?? this.text.Err_Amount);
      return fieldView({ value, currency, hint, error });
    });

  enterLimit({ payload: typed }: Tap<string>): void {
    const { leastLimit, mostLimit } = this.road.need('application');
    const amount = this.appUtils.readTyped(typed);
    // The comparisons are negated on purpose: an undefined limit becomes NaN, every comparison
    // with NaN is false, and so a missing limit sets no bound. With limits of 500 and 9000, both
    // ends pass, while 499 and 9001 leave `amount` undefined, which `limitField` shows as an
    // error.
    const isPossible =
      isPositive(amount) && !(Number(amount) < Number(leastLimit)) && !(Number(amount) > Number(mostLimit));
    this.road.set({ limit: { typed, amount: isPossible ? amount : undefined } });
  }

  /**
   * Asks the same `applicantOf` from which `applicationUpdate` sends, so the two cannot differ on
   * what counts as complete.
   */
  isFilledIn = () =>
    this.road.live((road) => road.application !== undefined && applicantOf(road) !== undefined);

  applicationUpdate() {
    const { target } = this.road.state;
    const application = this.road.need('application');
    const applicant = applicantOf(this.road.state);
    // With an answer missing nothing is sent, and the caller gets undefined instead of an
    // observable.
    if (!applicant) return undefined;
    return this.load(this.applications.applicationUpdate(target, application, applicant), {
      ok: (updated) => {
        this.road.set({ application: updated });
        // `every` is true for an empty list, so an application for which no documents are wanted
        // goes straight to the review.
        return updated.documents.every(({ isSent }) => isSent) ? 'review' : 'documents';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * There is one `fileError` for the whole list, and it shows only in the row whose type it names.
   */
  documentRows = () =>
    this.road.live(({ application, fileError }) =>
      application?.documents.map((document) => ({
        dropdownTitle: this.documentTitle(document),
        dropdownValue: this.documentValue(document) ?? this.text.Txt_Pick,
        errorHint: fileError?.documentType === document.documentType ? fileError.error : undefined,
        kvPayload: document.documentType,
      })),
    );

  /**
   * A type of its own wording is found by a key built from it, and any other gets the general
   * header.
   */
  private documentTitle = ({ documentType }: WantedDocument): string =>
    lookUp(this.uploadText, `Lbl_Document_Header_${documentType}`, this.uploadText.Lbl_Document_Header);

  /** The file that he has chosen, or what the bank has already. */
  private documentValue = ({ documentType, isSent }: WantedDocument): string | undefined =>
    this.road.state.files.find((file) => file.documentType === documentType)?.documentName ??
    (isSent ? this.text.Txt_Received : undefined);

  chooseDocument(_: unknown, documentType: string): Observable<void> {
    const { Err_TooLarge: tooLarge, Err_Unreadable: unreadable } = this.text;
    return this.picker.pick(uploadAllowance, { tooLarge, unreadable }).pipe(
      map((picked) => {
        // A failed pick changes only the error; a file chosen earlier for this document stays.
        if ('error' in picked) return this.road.set({ fileError: { documentType, error: picked.error } });
        const { documentName, documentBase64String } = picked;
        // A file without a name is called by its document type. An empty name would be falsy, and
        // `hasAllDocuments` would take the document for missing.
        const file = { documentType, documentName: documentName || documentType, documentBase64String };
        // At most one file is kept for each type: a second pick replaces the first, and files of
        // other types stay.
        const others = this.road.state.files.filter((one) => one.documentType !== documentType);
        return this.road.set({ files: [...others, file], fileError: undefined });
      }),
    );
  }

  /**
   * `documentValue` can be passed on its own because it is an arrow function bound to this
   * instance; an ordinary method would lose `this` here. An empty list counts as complete, a
   * missing application does not.
   */
  hasAllDocuments = () =>
    this.road.live(({ application }) => application?.documents.every(this.documentValue) ?? false);

  // The review

  getDrawerSubmissionHeaderText = () =>
    this.road.live(
      ({ application }) =>
        application?.existingCreditLimit &&
        fillIn(this.nthCardText.headerSubTilte, { creditLimit: this.money(application.existingCreditLimit) }),
    );

  /**
   * Rows are gathered first and those without a value dropped at the end, such as an employment
   * status that the texts do not name, or a document neither chosen nor received.
   */
  summary = () => {
    const application = this.road.need('application');
    const { existingCreditLimit, applicant, documents } = application;
    const employment = this.text.EmploymentStatuses.find(({ key }) => key === applicant?.employmentStatus);
    return [
      { title: this.text.Lbl_Product, value: this.titleOf(application) },
      ...(existingCreditLimit
        ? [{ title: this.text.Lbl_Limit_Nth, value: this.money(existingCreditLimit) }]
        : []),
      ...(applicant
        ? [
            { title: this.text.Lbl_Employment, value: employment?.title },
            ...(applicant.employerName
              ? [{ title: this.text.Lbl_Employer, value: applicant.employerName }]
              : []),
            { title: this.text.Lbl_Income, value: this.money(applicant.monthlyIncome) },
            ...(applicant.creditLimit
              ? [{ title: this.text.Lbl_Limit, value: this.money(applicant.creditLimit) }]
              : []),
          ]
        : []),
      ...documents.map((document) => ({
        title: this.documentTitle(document),
        value: this.documentValue(document),
      })),
    ].filter(({ value }) => value);
  };

  /** Of a further card alone. */
  showCannabis = () => this.road.live(({ application }) => this.asksOfCannabis(application));

  /**
   * Both the question's display and `canSubmit` go by this, so submitting never waits for an
   * answer to a question that was not shown.
   */
  private asksOfCannabis = (application: Application | undefined): boolean =>
    application?.existingCreditLimit !== undefined && this.rule('enableCannabisinnthcard');

  getCannabisText = () => {
    // Undefined until he answers, and then equal to neither true nor false, so no option is ticked
    // in advance.
    const { cannabisBusiness } = this.road.state;
    return this.nthCardText.Cannabis_Question_Options.map((option) => ({
      ...option,
      checked: cannabisBusiness === (option.value === 'Y'),
    }));
  };

  answerCannabis({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ cannabisBusiness: clickedItem === 'Y' });
  }

  getDrawerSubmissionTNC = () =>
    this.road.live(({ hasAgreed = false }) => consentView(this.nthCardText.Txt_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    // Unticking stores undefined, because the road's type allows only true or nothing.
    this.road.set({ hasAgreed: checked || undefined });
  }

  /**
   * Either answer on cannabis will do; only a missing one holds him back, and only where the
   * question is asked.
   */
  canSubmit = () =>
    this.road.live(
      ({ application, hasAgreed = false, cannabisBusiness }) =>
        hasAgreed && (cannabisBusiness !== undefined || !this.asksOfCannabis(application)),
    );

  getFinalSubmit() {
    const { target, order, cannabisBusiness, files } = this.road.state;
    const application = this.road.need('application');
    const isNthCard = application.existingCreditLimit !== undefined;
    // One that he has chosen before he said something else of himself may be asked no more.
    const documents = files.filter((file) =>
      application.documents.some(({ documentType }) => documentType === file.documentType),
    );
    return this.send(this.applications.submission(target, application, { documents, cannabisBusiness }), {
      once: order,
      // The offer that he has taken up may be gone, and what the bank would lend him may have changed.
      spent: () => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        if (target === 'CreditLine') this.appStore.addCustStore('pclEligibilityDetails');
        this.loansApi.clear('loanEligibility');
      },
      ok: (decision) => {
        // Stored before the outcome is returned, as the result lines need it. BOOKED yields the
        // target itself, DECLINED yields 'DECLINED', and any other status counts as 'PENDING'.
        this.road.set({ decision });
        // With its yes the bank has the application. Nothing but its word for it grants a card or a credit line.
        return lookUp(
          { BOOKED: target, DECLINED: 'DECLINED' } as const,
          decision.applicationStatus,
          'PENDING',
        );
      },
      failed: (why) => {
        const refusal = this.refuse(why);
        // Only the key of the refusal changes, and only for a further card with the rule on; its
        // other contents stay. `sgmyinfoNTB` picks its domain by the same rule.
        return isNthCard && this.rule('enableHKNthCard') ? { ...refusal, key: 'navigateToNTB' } : refusal;
      },
    });
  }

  /** The bank's website takes applications, too. */
  sgmyinfoNTB() {
    const key = this.rule('enableHKNthCard') ? 'hkWebNTBDomain' : 'sgmyinfoNTB';
    return this.rules.getRuleInfo('prelogin', 'prelogin', key, 'BusinessRules').pipe(
      map(({ rules }): void => {
        // Only the first entry counts. If there is none, `domainFor` falls back on its empty
        // default, no domain is found and no browser opens.
        const [domains] = (rules ?? []) as readonly Domains[];
        const domain = domainFor(this.appStore.getCustStore('envName'), domains);
        // The content may hold a full address or a bare host, and only what `isAddress` turns down
        // gets the scheme put before it.
        if (domain) this.commonService.openInBrowser(isAddress(domain) ? domain : `https://${domain}`);
      }),
    );
  }

  // What has come of it

  resultLines = () => {
    const application = this.road.need('application');
    // The limit shown is the one in the bank's decision, not the one he asked for.
    const { creditLimit } = this.road.need('decision');
    return [
      { title: this.text.Lbl_Product, value: this.titleOf(application) },
      ...(creditLimit ? [{ title: this.text.Lbl_Limit_Nth, value: this.money(creditLimit) }] : []),
      { title: this.text.Lbl_Reference, value: application.applicationId },
    ].filter(({ value }) => value);
  };

  hasTracker = () => this.features.isOffered(tracker);

  openTracker(): Promise<void> {
    return this.features.open(tracker);
  }

  private refuse(why: CallFailure) {
    return refused(why, this.text, this.text.Txt_Refused);
  }

  private money(amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(this.road.need('application').currencyCode, amount);
  }
}
