/**
 * What all pages of stock trading stand on: one page, one flow of the bank's, and the account and market that the
 * customer has chosen. Each module begins by `openLanding`, draws its steps with `showSteps(page, …)`, and
 * asks the bank by `askFor`.
 */
import '#legacy/runtime/navigation/title-menu';
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import '../brokerage.css';
import type { FormPage, StepReply } from '#bank/calls';
import { chosenInvestor } from '#base/investor';
import { tab } from '#base/storage';
import { proposed, listedOrNone, listedIfTold, foremost } from '#base/told';
import { KT } from '#legacy/record/record';
import { fieldWithId } from '#legacy/runtime/fields/field';
import {
  bankStep,
  type FlowOutcome,
  FormFlow,
  type Refusal,
  type RowStep,
} from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { lumoraDeepLinkFromKT } from '#legacy/runtime/launch/design-system';
import { openEntry } from '#legacy/runtime/links/entries';
import { browserFunc } from '#legacy/runtime/page/address';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { renderFailed } from '#legacy/runtime/page/failed';
import { offerOptions, type Option } from '#legacy/runtime/pickers/options';
import { accountBy } from '#legacy/runtime/profile/profile';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { begin, showSteps, telling } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { addTemplates, draw, registerHelper, type Rendered } from '#legacy/toolkit/templates';
import { texts } from '../texts';
import renderNoAccount from './no-account.hbs';
import renderStockList from './stock-list.hbs';
import renderStockPage from './stock-page.hbs';
import renderStockRow from './stock-row.hbs';

interface Market {
  readonly marketId: string;
  readonly marketName: string;
}

interface SecuritiesAccount {
  readonly acctUuid: string;
  readonly acctNumber: string;
  /** Where it can trade. */
  readonly markets: readonly Market[];
}

type Told = StepReply<'ebrkLanding/ktro_ebrk_landing', ''>;

const marketsIn = (markets: Told['marketList']): readonly Market[] =>
  listedOrNone('marketId', markets).map(({ marketId, marketName }) => ({
    marketId,
    marketName: marketName || marketId,
  }));

const landingIn = ({ securityAccountList, marketList, orderStatusList, ...told }: Told) => ({
  accounts: listedOrNone('acctUuid', securityAccountList).map(
    ({ acctUuid, acctNumber = '', marketList: own }) => ({
      acctUuid,
      acctNumber,
      markets: marketsIn(own),
    }),
  ),
  markets: marketsIn(marketList),
  orderStatuses: listedOrNone('orderStatusValue', orderStatusList).map(
    ({ orderStatusValue: value, orderStatusName: label }) => ({ value, label: label || value }),
  ),
  newsCategories: told.ebrkMarketNewsCategoryList,
});

type Landing = ReturnType<typeof landingIn>;

export const page = 'kettro-ebrk-landing';

interface Frame {
  /** It leads over many pages of the bank's. */
  readonly flow: FormFlow<FormPage>;
  landing: Landing;
  /** Draws the module that the customer has opened. */
  begin: () => void;
  /** The choice has changed since the steps behind the one that shows were drawn. */
  isOutdated?: true;
}

const openingStep = bankStep('ebrkLanding/ktro_ebrk_landing', '', {});

/** Modules keep what they have to themselves with `road.keep`. */
export const road = new Road([page], (scope): Frame => ({
  flow: new FormFlow<FormPage>('ebrkLanding', scope, openingStep),
  landing: landingIn({}),
  begin: () => {},
}));

/**
 * What the customer has chosen lasts while he goes from one module to the next, under names by which every page of his
 * session finds it. What no longer exists counts as not chosen.
 */
function keepChoice(markets = account().markets): void {
  const { acctUuid: secUuid, acctNumber: secAccNo } = account();
  const { marketId: marketID, marketName } = marketIn(markets);
  Object.assign(tab, { secUuid, secAccNo, marketID, marketName });
}

const noMarket: Market = { marketId: '', marketName: '' };
const noAccount: SecuritiesAccount = { acctUuid: '', acctNumber: '', markets: [] };

const accounts = () => road.state.landing.accounts;

const ownerOf = (accountId: string) => accountBy(accountId)?.cloakedRelNo;

/** The one that he has used last, else one of those at whose investments he looks. */
export function account(): SecuritiesAccount {
  const { accountId, relationshipId } = chosenInvestor();
  return (
    accounts().find(({ acctUuid }) => acctUuid === accountId) ??
    proposed(accounts(), ({ acctUuid }) => ownerOf(acctUuid) === relationshipId) ??
    noAccount
  );
}

/** The chosen one, where it is among these. */
export const marketIn = (markets: readonly Market[]) =>
  proposed(markets, ({ marketId }) => marketId === tab.getItem('marketID')) ?? noMarket;

export const allMarkets = (): readonly Market[] => road.state.landing.markets;

export const market = (): Market => marketIn(account().markets);

function changeChoice(markets?: readonly Market[]): void {
  keepChoice(markets);
  if (stepBehind()) road.state.isOutdated = true;
}

/** A step of one of the bank's pages for shares. */
export type Ask<Reply> = RowStep<Extract<FormPage, `ebrk${string}`>, Reply>;

const inPlace = { viewmode: 'popup' } as const;

/** Asks for what belongs to the choice. */
export const askFor = <Reply>(
  step: Ask<Reply>,
  goOn: (reply: Reply) => void,
  refuse?: (refusal: Refusal) => void,
): void => void follow(road.state.flow.ask({ ...step, ...inPlace }), goOn, refuse);

const again = road.keep(() => new Map<string, () => void>());

/**
 * Asks for what a "stock-part" of the page shows. What an earlier choice has left there goes at once. If nothing comes
 * in its place, or not the `list` that belongs there, the customer can try again there.
 */
export function fill<Reply>(
  placeId: string,
  step: Ask<Reply>,
  show: (reply: Reply) => void,
  list?: keyof Reply,
): void {
  document.getElementById(placeId)?.replaceChildren();
  const asking = telling(road.state.flow.ask({ ...step, ...inPlace }), ...(list ? [list] : []));
  void follow(asking, show);
  void asking.then(({ kind }) => {
    if (kind === 'done') return;
    again().set(placeId, () => fill(placeId, step, show, list));
    draw(placeId, renderFailed({}));
  });
}

interface Submitting {
  /** Where the customer sees whether something has arrived of which no answer came: among his orders, unless it says. */
  readonly entry?: string;
  readonly whereToLook?: string;
  /** Without it, the step that shows says what the bank has against it. */
  readonly refuse?: (refusal: Refusal) => void;
}

/** Sends what changes something. After an unknown outcome the customer is led to its traces; the flow sends no more. */
export async function submit<Reply>(
  step: Ask<Reply>,
  goOn: (reply: Reply) => void,
  { entry = 'EBRK_ViewTradeStatus', whereToLook = texts.whereToLook, refuse }: Submitting = {},
): Promise<void> {
  const sending = road.state.flow.submit({ ...step, ...inPlace, whereToLook });
  const { kind } = await sending;
  if (kind === 'unknown') openEntry(entry);
  else void follow(sending, goOn, refuse);
}

/** Where the bank's no ends its flow, it has forgotten what it has reviewed: the customer goes on from this step. */
export function leadToReview(stepId: string, refusal: Refusal): void {
  if (!refusal.fek) goToStep(stepId, 'reverse');
}

/** Draws steps over the one that shows. Back from the first of them, which is named, leads there again. */
export function showOver(stepId: string, rendered: Rendered): void {
  const from = shownStep(document.getElementById(page))?.id;
  showSteps(page, rendered);
  const step = document.getElementById(stepId);
  if (step && from && from !== stepId) step.dataset['from'] = from;
}

const stepBehind = () => shownStep(document.getElementById(page))?.dataset['from'];

/** From a module's own first step it leads home. What would show another account's shares is drawn anew. */
export function goBack(): void {
  const from = stepBehind();
  if (!from) returnToAccounts();
  else if (road.state.isOutdated) openLanding(road.state.begin);
  else goToStep(from, 'reverse');
}

/**
 * Asks for the customer's accounts as they are now. Nothing is left of what another module has shown. It begins on the
 * first market of his account, unless it is there for other markets, too.
 */
export function openLanding(goOn: () => void, marketsFor = () => account().markets): void {
  road.end();
  const landing = { ...openingStep, viewmode: 'page' } as const;
  const show = (told: Told) => {
    browserFunc.setHashValue('ebrk-landing');
    Object.assign(road.state, { landing: landingIn(told), begin: goOn });
    // Who has no securities account yet can open one, or ask the bank about it.
    if (accounts().length === 0) return showSteps(page, renderNoAccount({}));
    keepChoice(marketsFor());
    const { markets, orderStatuses } = road.state.landing;
    Object.assign(tab, {
      orderStatusValue: orderStatuses[0]?.value ?? '',
      marketNewsDefault: foremost(markets)?.marketId ?? '',
    });
    document.querySelector(`#${page} .steps`)?.replaceChildren();
    goOn();
  };
  void begin(telling(road.state.flow.ask(landing).then(named), 'securityAccountList'), show).then(forgetLink);
}

/** Accounts without an id can't be chosen, but whoever has nothing else isn't somebody without an account. */
const named = (outcome: FlowOutcome<Told>): FlowOutcome<Told> =>
  outcome.kind === 'done'
    ? {
        ...outcome,
        reply: {
          ...outcome.reply,
          securityAccountList: listedIfTold('acctUuid', outcome.reply.securityAccountList),
        },
      }
    : outcome;

/** A link from outside that has led here has done its work, also where the bank has said no. */
function forgetLink(): void {
  const { isDeepLinkLaunch, DeepModule } = KT.DeepLinkParams ?? {};
  if (isDeepLinkLaunch) KT.util.clearDeepParms(DeepModule);
}

export const accountField = (step: string) => ({
  id: `${step}Account`,
  label: texts.account,
  isPicker: true,
});
export const marketField = (step: string) => ({ id: `${step}Market`, label: texts.market, isPicker: true });

/** The fields in which a step shows the choice and has it changed. */
export const choiceFields = (step: string): readonly object[] => [accountField(step), marketField(step)];

/** Lets the customer change it. What the step shows belongs to the earlier choice then. */
export function offerChoice(step: string, changed: () => void): void {
  offer(`${step}Account`, {
    title: texts.account,
    options: accounts().map(({ acctUuid, acctNumber }) => ({ value: acctUuid, label: acctNumber })),
    chosen: account().acctUuid,
    hash: 'ebrk-security-list',
    take(accountId) {
      Object.assign(chosenInvestor(), { accountId, relationshipId: ownerOf(accountId) });
      changeChoice();
      offerMarkets(`${step}Market`, account().markets, changed);
      changed();
    },
  });
  offerMarkets(`${step}Market`, account().markets, changed);
}

export const offerMarkets = (fieldId: string, markets: readonly Market[], changed: () => void): void =>
  offer(fieldId, {
    title: texts.market,
    options: markets.map(({ marketId, marketName }) => ({ value: marketId, label: marketName })),
    chosen: marketIn(markets).marketId,
    hash: 'ebrk-market-list',
    take(marketID) {
      tab.setItem('marketID', marketID);
      changeChoice(markets);
      changed();
    },
  });

interface Offer {
  readonly title: string;
  /** The key that the address has while the list is open. */
  readonly hash?: string;
  readonly options: readonly Option[];
  readonly chosen: string;
  readonly take: (value: string) => void;
}

/** Hears of other choices only. Where there is one entry, there is nothing to choose. */
export function offer(fieldId: string, { take, ...given }: Offer): void {
  let current = given.chosen;
  offerOptions(fieldId, {
    ...given,
    take(value) {
      if (value === current) return;
      current = value;
      take(value);
    },
  });
  const field = fieldWithId(fieldId);
  if (field) field.disabled = given.options.length < 2;
}

/**
 * "stock-page" is the first step of a module: `menu` names its row, `choice` are its `choiceFields`. "stock-list" has
 * rows with `title`, `note`, `value` and `valueNote`; they can be tapped if they get a class as `row`.
 */
addTemplates({ 'stock-page': renderStockPage, 'stock-list': renderStockList, 'stock-row': renderStockRow });

/** Over the list of its modules. */
registerHelper('brokerageTitle', () => KT.headerTxts()?.landing);

bind(document, {
  'tap .ebrk-back': goBack,
  'tap #ebrkOpenAccount': () => lumoraDeepLinkFromKT('LUMORA_ACQEBROKERAGE'),
  'tap #ebrkWrite': (_, event) => KT.kna.displayKanaForm({ prevPage: page }, event),
  'tap .stock-part [data-again]': (button) => again().get(button.closest('.stock-part')?.id ?? '')?.(),
});
