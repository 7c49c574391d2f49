import { inject } from '@angular/core';
import { catchError, type Observable, of, shareReplay, switchMap } from 'rxjs';
import { countriesIn } from '#base/countries';
import { now } from '#base/dates';
import { fillIn } from '#base/text';
import {
  type Answers,
  answersOf,
  asked,
  type ChatQuestion,
  conversationOf,
  formValidation,
  type Guard,
  guardOf,
  isComplete,
  withAnswers,
  withReport,
} from '#business/questions';
import { during } from '#core/session/during';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import type { StepReport } from '#lumora/widgets/wizard/reports';
import { answerLines } from '#lumora/widgets/wizard/step';
import { type Application, type Begun, OpeningApplications, SMART_VERIFIED } from './applications';
import {
  type ChatPage,
  chatPageIn,
  type PageName,
  pagesFor,
  productPage,
  type WrittenPage,
} from './asked-pages';
import { chatStateAt } from './chat-hours';
import { sheetClick, viewOf } from './tags';
import { askedText, countriesText, helpText, questionsText } from './texts';

const mobileNumber = 'Txt_acq_personalInfo_mobile';
/** Who wants deposits and payments only does not invest. */
const bankingServices = 'Txt_acq_regulatory_bankingServices';

interface Opening {
  readonly order: Submission;
  /** Answers go to the bank one after the other, so that it ends with the latest. */
  readonly updates: { last: Observable<unknown> };
  /** The application that he has come with, or has begun here. */
  readonly begun?: Begun;
  readonly application?: Application;
  /** With the answers so far. */
  readonly pages: readonly ChatPage[];
  /** The one that shows. */
  readonly pageName: string;
  /** An answer that holds once the visitor stands by it. */
  readonly kept?: {
    readonly guard: Guard;
    /** The question. */
    readonly fieldId?: string;
    readonly fields: readonly ChatQuestion[];
  };
  readonly explained?: ChatQuestion;
  readonly hasReadTerms: boolean;
}

const productOf = ({ segCode, productType }: Application): Answers => ({
  segCode,
  productType: productType === 'bundle' ? 'PCCD' : 'CASA',
});

/** The questions of an application, a page at a time. */
export abstract class ChatQuestions extends LumoraProviderBase {
  protected readonly applications = inject(OpeningApplications);
  protected readonly questionsText = this.texts(questionsText);
  private readonly helpText = this.texts(helpText);
  private readonly countriesText = this.texts(countriesText);
  private readonly askedText: Readonly<Record<PageName, WrittenPage>> = {
    Product: this.texts(askedText.Product),
    PersonalDetails: this.texts(askedText.PersonalDetails),
    StockDetails: this.texts(askedText.StockDetails),
    WorkInformation: this.texts(askedText.WorkInformation),
    Regulatory: this.texts(askedText.Regulatory),
    CrsDetails: this.texts(askedText.CrsDetails),
    InvestmentDetails: this.texts(askedText.InvestmentDetails),
  };
  protected readonly road = this.pageRoad((scope): Opening => ({
    order: new Submission(scope),
    updates: { last: of(null) },
    pages: [],
    pageName: productPage,
    hasReadTerms: false,
  }));

  isAsking = () => this.road.live(({ pages }) => pages.length > 0);
  pageTitle = () => this.page?.title ?? '';
  pageTag = () => this.viewOf(this.road.state.pageName);

  conversation = () => this.road.live(() => conversationOf(this.fields, this.questionsText.Btn_Next));

  applyAnswer({ payload: report }: Tap<StepReport>) {
    const before = this.fields;
    const now = withReport(before, report);
    const place = now.findIndex(({ fieldId }) => fieldId === report.fieldId);
    const guard = guardOf(now[place], before[place]);
    if (guard) {
      this.road.set({ kept: { guard, fieldId: report.fieldId, fields: now } });
      return 'guarded';
    }
    this.note(now);
    return 'noted';
  }

  // The sheet before an answer holds

  isGuarded = () => this.road.has('kept');
  guardTitle = () => this.guard.title;
  guardPicture = () => (this.guard.imageSrc ? { imgSrc: this.guard.imageSrc } : undefined);
  guardText = () => this.guard.text;
  /** The answer that leads out is not the one that is offered first. */
  acceptButton = () => ({
    text: this.guard.accept,
    buttonVariation: this.guard.ends ? 'secondary-block' : 'primary-block',
  });
  declineButton = () => ({
    text: this.guard.decline,
    buttonVariation: this.guard.ends ? 'primary-block' : 'secondary-block',
  });
  tagAccepted = () => this.tagGuard('accept');
  tagDeclined = () => this.tagGuard('decline');

  conditionsAccepted() {
    const { guard, fields } = this.road.need('kept');
    if (guard.ends) return this.endApplication();
    this.road.set({ kept: undefined });
    this.note(fields);
    return 'noted';
  }

  /** The question stands as it did before. */
  conditionsDeclined(): void {
    this.road.set({ kept: undefined });
  }

  // From page to page

  next() {
    const { fields, isFormValid } = formValidation(this.fields);
    this.setFields(fields);
    if (!isFormValid) return 'wrong';
    const { application, pageName } = this.road.state;
    const failed = (why: Parameters<typeof refused>[0]) => refused(why, this.questionsText);
    if (pageName === productPage || !application)
      return this.load(this.applications.begin(answersOf(fields), application), {
        ok: (begun) => this.goOnWith(begun),
        failed,
      });
    return this.load(this.update(application, true), {
      ok: () => {
        this.layOut(this.road.need('application'));
        return this.goOn();
      },
      failed,
    });
  }

  goBack() {
    const { pages, pageName, application } = this.road.state;
    const before = pages[pages.findIndex((page) => page.pageName === pageName) - 1];
    if (!before) return application ? 'leaving' : 'begun';
    this.road.set({ pageName: before.pageName });
    return 'asks';
  }

  /** Before the bank has his number, nobody could find the application again. */
  leavingText = () => {
    const { applicationId } = this.road.need('application');
    const isKnown = this.road.state.pages.some(({ fields }) => mobileNumber in answersOf(fields));
    const { Txt_Leave, Txt_LeaveEarly } = this.questionsText;
    return isKnown ? fillIn(Txt_Leave, { applicationId }) : Txt_LeaveEarly;
  };

  // Help

  explain({ payload: { fieldId } }: Tap<StepReport>): void {
    this.road.set({ explained: this.fields.find((question) => question.fieldId === fieldId) });
  }

  isExplained = () => this.road.has('explained');
  explainedTitle = () =>
    this.road.need('explained').helpTitle ?? this.road.need('explained').fieldTitle ?? '';
  explanation = () => this.road.need('explained').help ?? '';

  /** Some pages have none of their own. */
  getFAQs() {
    const faqs: Readonly<Record<string, readonly { question: string; answer: string }[]>> =
      this.helpText[this.road.state.application?.productType ?? 'casa'].faq;
    return faqs[this.road.state.pageName] ?? faqs[productPage];
  }

  getChatContent = () => {
    const { ChatBox } = this.helpText;
    return this.chatState === 'online'
      ? [{ title: ChatBox.title, note: ChatBox.desc, imageIcon: 'c-chat', payload: undefined }]
      : [];
  };
  chatHours = () => (this.chatState === 'online' ? undefined : this.helpText.ChatBox_offline.desc);
  openChat = (): void => this.commonService.openInBrowser(this.helpText.Url_Chat);

  /** Takes the application as the bank has it, and says where the visitor goes on. */
  protected goOnWith(application: Application) {
    this.road.set({ begun: application, order: new Submission(this.road.scope) });
    this.layOut(application);
    return application.isSubmitted ? this.ending() : this.goOn();
  }

  protected written = (pageName: PageName, needsW8Ben = false): ChatPage =>
    chatPageIn(pageName, this.askedText[pageName], this.countries, needsW8Ben);

  /** Accounts of these segments come with investments. */
  protected invests({ segCode }: Pick<Application, 'segCode'>): boolean {
    return (
      ['VELGRAVE', 'VZQ_VELGRAVE'].includes(segCode) ||
      (segCode === 'ZORV_KRQ' && this.rule('isHKKRQInvEnabled') === true)
    );
  }

  /** The market may have a list of its own. */
  private get countries(): ChatQuestion['options'] {
    const own: NonNullable<ChatQuestion['options']> = this.countriesText.options;
    if (own.length > 0) return own;
    return countriesIn(this.commonService.getCurrentLocale()).map(({ code: value, name }) => ({
      value,
      name,
    }));
  }

  /** What he applies for, in the words of the question. */
  protected chosenProduct(fieldId: 'segCode' | 'cardName'): string | undefined {
    const { fields = [] } = this.road.state.pages.find(({ pageName }) => pageName === productPage) ?? {};
    const question = asked(fields).find((one) => one.fieldId === fieldId && one.showWidget === true);
    return question && answerLines(question)[0];
  }

  /** The account is open where the phone has shown who he is, and the bank has said yes. */
  protected ending(): 'opened' | 'sent' {
    return this.isVerified && this.isGranted ? 'opened' : 'sent';
  }

  /** All others come to a branch. */
  protected get isVerified(): boolean {
    const { facialVerificationStatusCode } = this.road.need('application');
    return (
      facialVerificationStatusCode === SMART_VERIFIED || this.rule('isAngleFreeTradelinkSupported') === true
    );
  }

  protected get isGranted(): boolean {
    return this.road.need('application').handOver['productDecision'] === 'APPROVED';
  }

  protected viewOf(pageName: string) {
    return viewOf(pageName, this.road.state.application ?? { segCode: '', productType: 'casa' });
  }

  /** The pages that his answers call for. What the bank has missed of them is still here. */
  private layOut(application: Application): void {
    const known = Object.fromEntries(
      this.road.state.pages.map(({ pageName, fields }) => [
        pageName,
        { ...application.answers[pageName], ...answersOf(fields) },
      ]),
    );
    const answers: Application['answers'] = {
      [productPage]: productOf(application),
      ...application.answers,
      ...known,
    };
    const isInvestor = this.invests(application) && answers['Regulatory']?.[bankingServices] !== 'DEPOSITS';
    const pages = pagesFor(isInvestor).map((pageName) => {
      const page = this.written(pageName, isInvestor && application.needsW8Ben);
      return { ...page, fields: withAnswers(page.fields, answers[pageName] ?? {}) };
    });
    this.road.set({ application: { ...application, answers }, pages });
  }

  /** To the first page that still lacks something. */
  private goOn() {
    const { pages, application } = this.road.state;
    if (application?.hasAgreed) return 'registers';
    // What he applies for is known wherever the bank names it.
    const asked = application?.segCode ? pages.filter((page) => page.pageName !== productPage) : pages;
    const open = asked.find(({ fields }) => !isComplete(fields));
    if (!open) return 'agrees';
    this.road.set({ pageName: open.pageName });
    return 'asks';
  }

  private endApplication() {
    return this.load(this.applications.cancel(this.road.need('application')), {
      ok: () => {
        this.road.begin();
        return 'ended';
      },
      failed: (why) => refused(why, this.questionsText),
    });
  }

  private get page(): ChatPage | undefined {
    const { pages, pageName } = this.road.state;
    return pages.find((page) => page.pageName === pageName);
  }

  private get fields(): readonly ChatQuestion[] {
    return this.page?.fields ?? [];
  }

  /** Whoever has been at his answers agrees to the terms again. */
  private setFields(fields: readonly ChatQuestion[]): void {
    const { pages, pageName, application } = this.road.state;
    this.road.set({
      pages: pages.map((page) => (page.pageName === pageName ? { ...page, fields } : page)),
      application: application && { ...application, hasAgreed: false },
      hasReadTerms: false,
    });
  }

  /** The bank keeps what is answered so far. Where that fails, the page is still sent whole when it is through. */
  private note(fields: readonly ChatQuestion[]): void {
    this.setFields(fields);
    const { application, pageName } = this.road.state;
    if (application && pageName !== productPage)
      this.update(application, false)
        .pipe(during(this.road.scope))
        .subscribe({ error: () => {} });
  }

  private update(application: Application, isComplete: boolean) {
    const { updates, pageName } = this.road.state;
    const request = this.applications.update(application, pageName, answersOf(this.fields), isComplete);
    const update = updates.last.pipe(
      catchError(() => of(null)),
      switchMap(() => request),
      shareReplay(1),
    );
    updates.last = update;
    return update;
  }

  private get guard(): Guard {
    return this.road.need('kept').guard;
  }

  private tagGuard(button: 'accept' | 'decline') {
    const { application, kept } = this.road.state;
    return application && kept ? sheetClick(button, kept, application) : null;
  }

  private get chatState() {
    return chatStateAt(now(), this.road.state.pageName, this.helpText);
  }
}
