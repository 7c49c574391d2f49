import { inject } from '@angular/core';
import { catchError, forkJoin, isObservable, map, type Observable, of, tap } from 'rxjs';
import { type Scope, scoped } from '#base/scope';
import { BankService } from '#core/calls/bank-service';
import { CallFailure } from '#core/calls/failure';
import { type PdfDocument, type PdfPage, pdfTextsIn } from '#core/device/pdf';
import { AppUtils, type WhereToLook } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import type { FeatureRules } from '#core/market/rule-service';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';
import type { LumoraRules } from '#core/stores/global-config';
import { ContentService } from '#core/texts/content-service';
import { origin, type PageTexts } from '../metadata/placeholders';
import { AdvStore } from '../stores/adv-store';
import { FdmService } from '../stores/fdm-service';
import { type Holder, LumoraService, type ToastRequest } from '../stores/lumora-service';
import type { SharedValues } from '../stores/values';
import { EngineTexts } from '../texts';
import { PageRoad } from './page-road';
import { Loader } from './loader';
import { visit } from './visit';

/** Anything; spelt out, so that an outcome key stays that very text for the compiler. */
type Answer = string | boolean | object | null | void;

/** What the page makes of an answer, and of none. */
interface Answered<Data, Found, Missed> {
  readonly ok: (data: Data) => Found;
  readonly failed?: (failure: CallFailure) => Missed;
}

/** What it makes of each end of a change. */
interface Ends<Data, Done, Refused, Unknown> {
  /** Before `ok` and `unknown`: it was made, or perhaps, and what was known before may be untrue. */
  readonly spent?: () => void;
  readonly ok: (data: Data) => Done;
  readonly failed: (refusal: CallFailure) => Refused;
  /**
   * "unknown", unless there is more to do. The customer has been told where to look: lead him to a page that does not
   * offer to send again.
   */
  readonly unknown?: () => Unknown;
}

/** An order: its submission stands in the road, so that it is not sent again from a page that he comes back to. */
interface Order<Kept> {
  readonly once: Submission<Kept>;
}

/** A switch: it can be turned again, after an unknown outcome only once `load` has had an answer. */
interface Switch {
  /** The screen whose step-up comes first. */
  readonly stepUp?: string;
  readonly whereToLook?: WhereToLook;
}

/** Of every provider: where the customer is sent to look, another one may ask the bank. */
const allSwitches = scoped(
  () => visit.scope,
  () => new Set<Submission>(),
);

/**
 * What stands behind design-system pages: its public methods are called by name, and answer view models, outcome
 * keys, guards and tags, each as a value, a promise or a stream. One instance serves one session.
 */
export abstract class LumoraProviderBase {
  protected readonly bankService = inject(BankService);
  protected readonly lumoraService = inject(LumoraService);
  protected readonly fdmService = inject(FdmService);
  protected readonly advStore = inject(AdvStore);
  protected readonly appStore = inject(AppStore);
  protected readonly appUtils = inject(AppUtils);
  protected readonly commonService = inject(CommonService);
  protected readonly steps = inject(Steps);
  readonly #content = inject(ContentService);
  readonly #stepUp = inject(StepUp);
  readonly #loader = inject(Loader);
  readonly #words = inject(EngineTexts);
  readonly #needs: Observable<unknown>[] = [];
  readonly #switches = scoped(
    () => visit.scope,
    (scope) => {
      const submission = new Submission(scope);
      allSwitches().add(submission);
      return submission;
    },
  );

  /** The engine calls no method before this has answered. */
  prepare(): Observable<unknown> {
    return forkJoin([of(true), ...this.#needs]);
  }

  /** For a field: `text = this.texts(text)`. They are there by the time that any method is called. */
  protected texts<Page extends object>({
    [origin]: { module, page, section },
  }: PageTexts<Page>): Readonly<Page> {
    const texts = {} as Page;
    const load = section
      ? this.#content.loadAndGetContents<Page>(module, page, section)
      : this.#content.loadAndGetContents<Page>(module, page);
    this.#needs.push(load.pipe(tap((loaded) => Object.assign(texts, loaded))));
    return texts;
  }

  /** For a field: the state of the road that the provider's pages make up. */
  protected pageRoad<State extends object>(first: (scope: Scope) => State): PageRoad<State> {
    return new PageRoad(first);
  }

  protected getValue<Key extends keyof SharedValues>(key: Key): SharedValues[Key] | undefined {
    return this.lumoraService.getValue(key);
  }

  /** Whoever follows the key's subject hears of it. */
  protected setValue<Key extends keyof SharedValues>(key: Key, value: SharedValues[Key] | undefined): void {
    this.lumoraService.setValue(key, value);
  }

  protected clearValue(key: keyof SharedValues): void {
    this.lumoraService.clearValue(key);
  }

  protected getSubject<Key extends keyof SharedValues>(key: Key): Holder<Key> {
    return this.lumoraService.getSubject(key);
  }

  /** A rule that the market does not have reads as false. */
  protected rule<Key extends keyof FeatureRules>(key: Key): FeatureRules[Key] | false {
    return this.commonService.getFeatureRuleByKey(key);
  }

  /** The pages stand on the bank's desktop site, and not in the app. */
  protected get isDesktop(): boolean {
    return this.commonService.isDesktop;
  }

  /** The market's rules for design-system pages, by section. */
  protected get lumoraRules(): LumoraRules {
    return this.appStore.getGlobalConfig().getLumoraRules();
  }

  /** Nothing before the sign-on. */
  protected get profile(): CustomerProfile | undefined {
    return this.appStore.getCustomerProfile();
  }

  /** After whatever has changed the customer's products or balances. */
  protected refreshProfile(): void {
    this.fdmService.dispatch('profile', 'forceCustomerProfileRefreshAction');
  }

  /**
   * Asks the bank under the loader, for what changes nothing: a service, or a step of a form flow. Without `failed`,
   * a failure is the page's "error"; a closed step-up leads nowhere.
   */
  protected load<Data, const Found extends Answer, const Missed extends Answer = never>(
    request: Observable<Data>,
    { ok, failed }: Answered<Data, Found, Missed>,
  ): Observable<Found | Missed> {
    return this.withLoader(request).pipe(
      tap(() => this.#settleDoubt()),
      map((data) => ok(data)),
      catchError((error: unknown) => {
        if (failed && error instanceof CallFailure) return of(failed(this.#explained(error)));
        throw error;
      }),
    );
  }

  /** Where no server was reached, none has said why. */
  #explained(failure: CallFailure): CallFailure {
    if (failure.status === null) failure.customMessage = this.#words.current().Txt_Offline;
    return failure;
  }

  /** The bank has said how things stand, which is where the customer was sent to look. */
  #settleDoubt(): void {
    for (const submission of allSwitches()) if (submission.outcome?.kind === 'unknown') submission.renew();
  }

  /** Sends what changes something, with its waits under the loader. When the customer leaves, the outcome is nothing. */
  protected send<
    Kept,
    Data extends Kept,
    const Done extends Answer,
    const Refused extends Answer,
    const Unknown extends Answer = 'unknown',
  >(
    plan: Plan<Data>,
    how: Order<Kept> & Ends<Data, Done, Refused, Unknown>,
  ): Observable<Done | Refused | Unknown | undefined>;
  protected send<
    Data,
    const Done extends Answer,
    const Refused extends Answer,
    const Unknown extends Answer = 'unknown',
  >(
    request: Observable<Data>,
    how: Switch & Ends<Data, Done, Refused, Unknown>,
  ): Observable<Done | Refused | Unknown | undefined>;
  protected send<Data>(
    what: Plan<Data> | Observable<Data>,
    {
      once,
      spent,
      ok,
      failed,
      unknown = () => 'unknown',
      ...how
    }: Partial<Order<Data>> & Switch & Ends<Data, Answer, Answer, Answer>,
  ): Observable<Answer> {
    const submission: Submission = once ?? this.#switches();
    if (!once && submission.isDone) submission.renew();
    const plan = isObservable(what) ? this.#planOf(what, how) : what;
    return submission
      .send(plan, (wait) => this.withLoader(wait))
      .pipe(
        map((outcome) => {
          if (outcome.kind === 'left') return undefined;
          if (outcome.kind === 'refused') return failed(this.#explained(outcome.why));
          spent?.();
          return outcome.kind === 'done' ? ok(outcome.reply) : unknown();
        }),
      );
  }

  #planOf<Data>(request: Observable<Data>, { stepUp, whereToLook = 'settings' }: Switch) {
    const draft = this.steps.given();
    return (stepUp ? draft.stepUp(stepUp) : draft).request(() => request, { whereToLook });
  }

  /** The loader shows until the work ends, in whatever way. */
  protected withLoader<Value>(work: Observable<Value>): Observable<Value> {
    return this.#loader.cover(work);
  }

  /** True: the customer has passed. False: he has closed it. Fails when the bank refuses or can't be asked. */
  protected stepUp(screen: string): Observable<boolean> {
    return this.#stepUp.begin({ group: 'authentication', screen });
  }

  /** `page` has what the phone says around the document, where the market has words for it. */
  protected openPdf(document: PdfDocument, page: PdfPage = {}): void {
    this.commonService.openPDF(document, pdfTextsIn(page));
  }

  /** Screen readers say it, too. */
  protected toast(message: string, options?: Omit<ToastRequest, 'message'>): void {
    this.lumoraService.showToastMessage({ message, srMessage: message, ...options });
  }
}
