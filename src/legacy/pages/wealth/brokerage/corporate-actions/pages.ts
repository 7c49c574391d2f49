/** What companies ask of those who hold their shares: new shares to take up, a dividend to choose. */
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { KT } from '#legacy/record/record';
import { replaceParam } from '#legacy/runtime/fields/texts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { fillAmount } from '#legacy/runtime/steps/amounts';
import { _renderRadio } from '#legacy/runtime/steps/choices';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import {
  account,
  choiceFields,
  goBack,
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
import { type Event, eventsIn, type Option } from './event';
import renderList from './list.hbs';
import renderOption from './option.hbs';
import renderReply from './reply.hbs';
import { texts } from './texts';
import renderView from './view.hbs';

const events = 'ebrkCorporateActions/ktro_ebrk_corporateactions';

interface Replying {
  event?: Event;
  option?: Option;
  /** He changes what he has said before, and has come from where it stands. */
  isFrmView?: boolean;
}

/**
 * What the steps hand to each other: view and initPage put the event here, takeOption the option,
 * and sendReply needs both.
 */
const state = road.keep((): Replying => ({}));

const firstStep = 'corporateActionlanding';

/**
 * goBack runs the same callback again after a changed choice. As it calls show without an
 * argument, the notice of an earlier reply doesn't come back with the list.
 */
export const open = (): void => openLanding(() => show());

/**
 * Draws the list anew and asks the bank for it again, so that after a reply the row of that event
 * is up to date under the notice.
 */
function show(notice?: string): void {
  showSteps(page, renderList({ choice: choiceFields('ebrkCorp'), notice }));
  offerChoice('ebrkCorp', load);
  load();
}

const load = (): void =>
  showList({
    placeId: 'ebrkCorporateEvents',
    // Account and market are read when the list is asked for, so a changed choice needs no more
    // than another load. As the list comes as a whole, it offers no further page, and "0" is the
    // page asked for.
    step(pageId) {
      const { acctUuid: accountUuid } = account();
      const { marketId } = market();
      return bankStep(events, 'getEvents', { accountUuid, marketId, pageId });
    },
    itemsIn: eventsIn,
    // The rest, event, still holds the eventId and options that canReply needs. An event with a
    // reply is noted as replied even if it can't be answered here; one with neither gets no note.
    rowOf: ({ stockName, kind, replyBy, reply, ...event }) => ({
      title: stockName,
      note: reply ? texts.replied : canReply(event) ? texts.open : undefined,
      value: kind,
      valueNote: fillIn(texts.until, { day: dayLabel(replyBy) }),
    }),
    // An answered event opens on what was said, from where it can be changed. One that can't be
    // answered opens there too, as initPage would have no options to offer. Only an open one goes
    // straight to the form.
    open: (event) => (event.reply || !canReply(event) ? view(event) : initPage(event)),
    none: noEvents(),
    isWhole: true,
  });

/**
 * Worked out anew with each load, since it names the market or account of the current choice. The
 * record's message comes first, with the market's id and the account number put into it; the text
 * of this module stands in where there is none.
 */
function noEvents(): string {
  const { marketId, marketName } = market();
  const { acctNumber } = account();
  const message = KT.errContentNoRecord()?.message;
  return message
    ? replaceParam(message, marketId, acctNumber)
    : fillIn(texts.nothing, { market: marketName });
}

/** The bank knows the matter, and each answer to it, by an id. */
const canReply = ({ eventId, options }: Pick<Event, 'eventId' | 'options'>) =>
  eventId !== '' && options.length > 0;

const factsOf = ({ replyBy, available }: Event) => [
  { label: texts.available, value: showQuantity(available) },
  { label: texts.due, value: dayLabel(replyBy) },
];

function view(event: Event): void {
  state().event = event;
  const { stockName: title, about, options, reply } = event;
  // A reply whose option is no longer among those listed leaves this value undefined, as does an
  // event without a reply.
  const facts = [
    { label: texts.reply, value: options.find(({ optionId }) => optionId === reply?.optionId)?.name },
    { label: texts.quantity, value: showQuantity(reply?.quantity) },
    { label: texts.currency, value: reply?.currency },
    ...factsOf(event),
  ];
  // The step gets either this note or the button to change the reply, never both: the button is
  // left out wherever the note is set.
  const note = canReply(event) ? undefined : commonTexts.notPossibleHere;
  showOver(
    'CorpViewPage',
    renderView({ title, about, facts, note, button: note ? undefined : 'corpChangeReply' }),
  );
}

function initPage(event: Event, isFrmView = false): void {
  // Clearing the option matters: one left from another event would otherwise be sent with this
  // event's id. Until takeOption sets it again, sendReply does nothing.
  Object.assign(state(), { event, option: undefined, isFrmView });
  const { stockName: title, about, options, reply } = event;
  const hash = isFrmView ? 'ebrk-corp-setup-edit' : 'ebrk-corp-setup';
  showOver('corporateActionSetupDetails', renderReply({ title, about, facts: factsOf(event), hash }));
  // With a reply to the second of three options this is 1, and 2 is passed on below. Without an
  // earlier reply it is -1, and 0 is passed on, which points to no option.
  const before = options.findIndex(({ optionId }) => optionId === reply?.optionId);
  _renderRadio(
    'ebrkContent_wrap',
    options.map(({ optionId: value, name: label }) => ({ value, label })),
    (item) => takeOption(item.querySelector('input')?.value),
    before + 1,
  );
}

/** Shows what there is to say beside the choice, with what the customer has said before. */
function takeOption(optionId: string | undefined): void {
  const { event } = state();
  const option = event?.options.find((one) => one.optionId === optionId);
  if (!event || !option) return;
  state().option = option;
  const { reply, available } = event;
  const { hasQuantity, currencies } = option;
  const messages = KT.corpActionPopdata();
  const limits = {
    // None is no reply, and no mistake.
    'data-quiet': '',
    // Half a share can be typed, and is refused in words: a comma that vanishes would make it another number.
    'data-decimals': 2,
    'data-lot': 1,
    'data-no-lots': messages?.ErrorAlpha ?? texts.onlyWhole,
    'data-max': available,
    'data-too-high': messages?.ErrorAvailabelQuantity ?? texts.tooMany,
  };
  // Three cases: false draws no quantity field, true draws one that must be filled, undefined one
  // that may stay empty. The currency is asked for only if the option lists some.
  const fields = [
    // Where the bank doesn't say whether it wants a number, the customer may give one.
    ...(hasQuantity === false
      ? []
      : [
          {
            id: 'cashOffer',
            label: texts.quantity,
            isAmount: true,
            isOptional: hasQuantity === undefined,
            input: limits,
          },
        ]),
    ...(currencies.length > 0 ? [{ id: 'currencyBox', label: texts.currency, isPicker: true }] : []),
  ];
  // Has to come before the lines below, which look for these fields by their ids.
  draw('corpOption', renderOption({ fields }));
  // What was said before belongs to its own option. If he had replied with 100 for the first one,
  // choosing the second starts empty, and going back to the first fills in 100 again.
  const before = reply?.optionId === optionId ? reply : undefined;
  if (before?.quantity) fillAmount('cashOffer', before.quantity);
  offerOptions('currencyBox', {
    title: texts.currency,
    options: currencies.map((currency) => ({ value: currency, label: currency })),
    chosen: before?.currency,
  });
  // Comes last, because the fields that decide whether he can continue have just been replaced and
  // filled.
  enableDisableContinueBtn('corporateActionSetupDetails', 'setupDetailContinue');
}

function sendReply(): void {
  const { event, option } = state();
  if (!event || !option) return;
  const { eventId } = event;
  const { optionId } = option;
  const [quantity, optionCurrency] = [textIn('cashOffer'), textIn('currencyBox')];
  const fields = { eventId, optionId, quantity, optionCurrency };
  // Once the bank has taken the reply, the list is drawn anew with a notice that names the last
  // day for changes. If the outcome stays unknown, submit opens the entry given here instead of
  // the list of orders, since a reply leaves its trace among the corporate actions.
  void submit(
    { ...bankStep('ebrkCorporateActions/ktro_common_noForm', 'replyEvent', fields), isWhole: true },
    () => show(fillIn(texts.kept, { day: dayLabel(event.replyBy) })),
    { entry: 'EBRK_CorporateActions', whereToLook: texts.whereToLook },
  );
}

/** To what he has said before, or to the list. */
function leaveReply(): void {
  // Leads to the step that showOver has noted as the one below: the view if the reply was opened
  // by its button, else the list.
  goBack();
  if (state().isFrmView) browserFunc.setHashValue('ebrk-reply-flow-back');
}

// Bound to the document and not to the buttons, which are drawn anew with their steps.
bind(document, {
  'tap #corpChangeReply': () => {
    const { event } = state();
    if (event) initPage(event, true);
  },
  'tap .corp-back': leaveReply,
  'tap #setupDetailContinue': sendReply,
  'tap .corp-cancel': () => goToStep(firstStep, 'reverse'),
});
