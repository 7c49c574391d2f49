/** What companies ask of those who hold their shares: new shares to take up, a dividend to choose. */
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { KT } from '#legacy/record/record';
import { replaceParam } from '#legacy/runtime/fields/texts';
import { textIn } from '#legacy/runtime/fields/field';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import {
  account,
  choiceFields,
  market,
  offerChoice,
  openLanding,
  page,
  road,
  showOver,
  submit,
} from '../frame/frame';
import { showList } from '../frame/listed';
import { showQuantity } from '../frame/prices';
import renderList from './list.hbs';
import renderOption from './option.hbs';
import renderReply from './reply.hbs';
import { texts } from './texts';
import renderView from './view.hbs';

interface Option {
  readonly optionId: string;
  readonly optionName: string;
  /** The customer says how many. */
  readonly hasQuantity: boolean;
  /** Those in which it can be paid, where he has the choice. */
  readonly currencyList: readonly string[];
}

interface Reply {
  readonly optionId: string;
  readonly quantity?: string;
  readonly optionCurrency?: string;
}

interface Event {
  readonly eventId: string;
  readonly eventType: 'rights' | 'dividend';
  readonly stockName: string;
  readonly about: string;
  readonly replyBy: Day;
  readonly availableQuantity: string;
  readonly optionList: readonly Option[];
  /** What he has said so far. */
  readonly reply?: Reply;
}

interface Events extends FlowReply {
  readonly corporateEventList?: readonly Event[];
}

const state = road.keep((): { event?: Event; option?: Option } => ({}));

const pagename = 'ebrkCorporateActions';
const firstStep = 'corporateActionlanding';

export const open = (): void => openLanding(() => show());

function show(notice?: string): void {
  showSteps(page, renderList({ choice: choiceFields('ebrkCorp'), notice }));
  offerChoice('ebrkCorp', load);
  load();
}

const load = (): void =>
  showList({
    placeId: 'ebrkCorporateEvents',
    step: {
      pagename,
      event: 'getEvents',
      screenName: 'ktro_ebrk_corporateactions',
    },
    itemsIn: ({ corporateEventList }: Events) => corporateEventList,
    rowOf: ({ stockName, eventType, replyBy, reply }) => ({
      title: stockName,
      note: reply ? texts.replied : texts.open,
      value: texts[eventType],
      valueNote: fillIn(texts.until, { day: dayLabel(replyBy) }),
    }),
    open: (event) => (event.reply ? view(event, event.reply) : initPage(event)),
    none: noEvents(),
  });

function noEvents(): string {
  const [{ marketId, marketName }, { acctNumber }] = [market(), account()];
  const message = KT.errContentNoRecord()?.message;
  return message
    ? replaceParam(message, marketId, acctNumber)
    : fillIn(texts.nothing, { market: marketName });
}

const factsOf = ({ replyBy, availableQuantity }: Event) => [
  { label: texts.available, value: showQuantity(availableQuantity) },
  { label: texts.due, value: dayLabel(replyBy) },
];

function view(event: Event, { optionId, quantity, optionCurrency }: Reply): void {
  state().event = event;
  const { stockName: title, about, optionList } = event;
  const option = optionList.find((one) => one.optionId === optionId);
  const facts = [
    { label: texts.reply, value: option?.optionName },
    ...(quantity ? [{ label: texts.quantity, value: showQuantity(quantity) }] : []),
    { label: texts.currency, value: optionCurrency },
    ...factsOf(event),
  ];
  showOver('CorpViewPage', renderView({ title, about, facts }));
}

function initPage(event: Event): void {
  Object.assign(state(), { event, option: undefined });
  const { stockName: title, about, optionList, reply } = event;
  showOver('corporateActionSetupDetails', renderReply({ title, about, facts: factsOf(event) }));
  const options = optionList.map(({ optionId, optionName }) => ({ value: optionId, label: optionName }));
  const before = optionList.findIndex(({ optionId }) => optionId === reply?.optionId);
  _renderRadio(
    'ebrkContent_wrap',
    options,
    (item) => takeOption(item.querySelector('input')?.value),
    before + 1,
  );
}

/** Shows what there is to say beside the choice, with what the customer has said before. */
function takeOption(optionId: string | undefined): void {
  const { event } = state();
  const option = event?.optionList.find((one) => one.optionId === optionId);
  if (!event || !option) return;
  state().option = option;
  const { reply, availableQuantity } = event;
  const messages = KT.corpActionPopdata();
  const limits = {
    // Half a share can be typed, and is refused in words: a comma that vanishes would make it another number.
    'data-decimals': 2,
    'data-lot': 1,
    'data-no-lots': messages?.ErrorAlpha ?? texts.onlyWhole,
    'data-max': availableQuantity,
    'data-too-high': messages?.ErrorAvailabelQuantity ?? texts.tooMany,
  };
  const fields = [
    ...(option.hasQuantity
      ? [{ id: 'cashOffer', label: texts.quantity, isAmount: true, input: limits }]
      : []),
    ...(option.currencyList.length > 0 ? [{ id: 'currencyBox', label: texts.currency, isPicker: true }] : []),
  ];
  draw('corpOption', renderOption({ fields }));
  const before = reply?.optionId === optionId ? reply : undefined;
  if (before?.quantity) fillAmount('cashOffer', before.quantity);
  offerOptions('currencyBox', {
    title: texts.currency,
    options: option.currencyList.map((currency) => ({ value: currency, label: currency })),
    chosen: before?.optionCurrency,
  });
  enableDisableContinueBtn('corporateActionSetupDetails', 'setupDetailContinue');
}

function sendReply(): void {
  const { event, option } = state();
  if (!event || !option) return;
  const fields = {
    eventId: event.eventId,
    optionId: option.optionId,
    quantity: textIn('cashOffer'),
    optionCurrency: textIn('currencyBox'),
  };
  void submit(
    { pagename, event: 'replyEvent', fields },
    () => show(fillIn(texts.kept, { day: dayLabel(event.replyBy) })),
    { entry: 'EBRK_CorporateActions', whereToLook: texts.whereToLook },
  );
}

bind(document, {
  'tap #corpChangeReply': () => {
    const { event } = state();
    if (event) initPage(event);
  },
  'tap #setupDetailContinue': sendReply,
  'tap .corp-cancel': () => goToStep(firstStep, 'reverse'),
});
