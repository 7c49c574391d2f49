/*
 * Plays conversations through without drawing anything: `begin` sets up one step and collects the
 * reports, and the tests then call what the controls would call. Most of them check both sides,
 * the reports sent and the steps left behind. The pure helpers for typed answers, waiting bubbles
 * and line widths are tested with plain values.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { widestLine } from './bubble-layout';
import { Conversation } from './conversation';
import type { StepReport } from './reports';
import { bubblesBefore, type Step } from './step';
import { answerFrom } from './typed-answer';

/**
 * The expected texts show the difference: "1,200.00" in the first and "1.000,00" in the second.
 */
const [western, continental] = [moneyFormat('SG'), moneyFormat('ID')];
/**
 * Key "A" and value "a" differ, so a mix-up of the two shows.
 */
const options = ['a', 'b'].map((value) => ({ key: value.toUpperCase(), name: value, value }));
const tapped = { selected: true, defaultSelected: false };

function begin(step: Step) {
  const talk = new Conversation();
  const heard: [string, unknown][] = [];
  // Frozen, so that a change made to the given record itself throws. It is set directly and not
  // through `take`, so there is no word of the page yet to compare with.
  talk.steps.set([Object.freeze({ fieldId: 'one', ...step })]);
  talk.reports.subscribe(({ type, payload }) => heard.push([type, payload]));
  // `now` has to be asked each time, since a change replaces the step by a new record.
  return { talk, heard, types: () => heard.map(([type]) => type), now: () => talk.at([0]) };
}

/**
 * The pattern meets the amount as read, not as typed. "1.250" would fit it as text, but is 1250
 * here and has four digits, so it is refused; "12,5" is read as 12.5 and fits.
 */
const money = { currencyCode: 'IDR', mandatory: 'true', regex: '^\\d{1,3}(\\.\\d+)?$' };

it.each<[Step, string, string | undefined]>([
  [{}, '', ''],
  [{ regex: '^a$' }, 'b', 'b'],
  [{ regex: '^a$', mandatory: 'true' }, 'b', undefined],
  // The browser can't read it.
  [{ regex: '(?i)^a$', mandatory: 'true' }, 'b', 'b'],
  [{ mandatory: 'true' }, ' ', undefined],
  [{ prefix: '+65' }, '8123', '+65 8123'],
  [{ prefix: '+65' }, '+65 8123', '+65 8123'],
  [{ ...money, fixedPoint: 2, prefix: 'Rp' }, '12,5', '12,50'],
  [{ currencyCode: 'IDR' }, '1.250', '1.250'],
  [money, '1.250', undefined],
  [money, '0', '0'],
  [{ ...money, fixedPoint: 2, regex: '^[0-9]+$' }, '1.000', '1.000,00'],
  [{ ...money, fixedPoint: 2, regex: '^[0-9]+$' }, '1.000,00', '1.000,00'],
  [{ ...money, disableZeroValue: true }, '0', undefined],
  [{ type: 'date' }, '28 / 02 / 2021', '28/02/2021'],
  [{ type: 'date' }, '30 / 02 / 2021', undefined],
  [{ type: 'dropdown' }, '', undefined],
])('of %j takes "%s" as %s', (step, typed, answer) => {
  // Undefined means that the text may not be sent, while an empty string is an answer. A text that
  // misses its pattern is refused only where the step is mandatory.
  expect(answerFrom(step, typed, continental)).toBe(answer);
});

it('sends an answer once, the same one again with one prefix, and a cleared one as empty', () => {
  const { talk, heard, now } = begin({ type: 'input', prefix: '+65', helpTitle: 'Why?' });
  talk.doValueChange('8123', now());
  talk.arrowClicked(0, western);
  // Does nothing, since the step is answered by now.
  talk.arrowClicked(0, western);
  talk.editIconClickedPayLoad(0);
  // Nothing was typed since the step was reopened, so this sends the old answer, whose prefix must
  // not be doubled.
  talk.arrowClicked(0, western);
  talk.editIconClickedPayLoad(0);
  // An empty draft is still a draft, and must not fall back to the old answer.
  talk.doValueChange('', now());
  talk.arrowClicked(0, western);
  const sent = (value: string) => [
    'iconClicked',
    { fieldId: 'one', helpTitle: 'Why?', fields: { one: { value } } },
  ];
  const edited = ['editIconClicked', 'one'];
  expect(heard).toMatchObject([sent('+65 8123'), edited, sent('+65 8123'), edited, sent('')]);
});

it('keeps what is under way while the page repeats its steps, and lets it refuse an answer with them', () => {
  const { talk, heard } = begin({});
  // Makes new records on each call, so that the repeated steps are equal but never the same
  // objects.
  const steps = () => [
    { type: 'header' },
    { fieldId: 'home', isInputGiven: 'true', fieldGroup: [{ value: 'Quay' }] },
  ];
  talk.take(steps());
  talk.editIconClickedPayLoad(1);
  talk.fieldChanged('Lane', [1, 0]);
  talk.take(steps());
  // The repeated steps are those already taken, so both the reopening and the typed "Lane" outlive
  // them.
  expect(talk.at([1])).toMatchObject({ isInputGiven: 'false', fieldGroup: [{ value: 'Lane' }] });
  talk.press('addressEventclick', 1, western);
  // The header has no id and must be in the report nonetheless.
  expect(Object.values((heard.at(-1)?.[1] as StepReport).fields)).toEqual(talk.steps());
  talk.take(steps());
  // Sending the answer made the conversation forget the page's last word, so the same steps now
  // count as a refusal and put "Quay" back.
  expect(talk.steps()).toEqual(steps());
});

it.each([
  ['b', ['iconClicked', 'submitData'], 'b'],
  ['', [], 'a'],
])('sends the correction "%s" with the button after it, or stays', (typed, types, value) => {
  const { talk, heard, now } = begin({ type: 'input', value: 'a', isInputGiven: 'true', mandatory: 'true' });
  talk.steps.update((steps) => [...steps, { fieldId: 'end', type: 'submit' }]);
  talk.editIconClickedPayLoad(0);
  talk.doValueChange(typed, now());
  // The button sends the open correction first. An empty one may not be sent for a mandatory step,
  // so then the button reports nothing either and the old "a" stays.
  talk.press('submitData', 1, western);
  // Leaves out the report of the reopening.
  expect(heard.slice(1).map(([type]) => type)).toEqual(types);
  expect(now().value).toBe(value);
});

it('leaves no trace of a box that was ticked twice and unticked', () => {
  const { talk, heard } = begin({ type: 'checkbox', options });
  // The values go from a, to a again, to a and b, to b alone. Were the second tick to add another
  // "a", or the unticking to remove just one, a trace would stay.
  for (const [key, checked] of [
    ['A', true],
    ['A', true],
    ['B', true],
    ['A', false],
  ] as const)
    talk.updateValueChecked({ key, checked }, 0);
  // The id is the key of the box touched last, though that one was unticked.
  expect(heard.at(-1)?.[1]).toMatchObject({
    radioGroupFieldId: 'A',
    fields: { one: { values: ['b'], options: [{ checked: false }, { checked: true }] } },
  });
});

it.each([
  [undefined, 'iconClicked'],
  ['b', 'iconClicked'],
  ['a', 'fieldFlowChange'],
  ['true', 'fieldFlowChange'],
])('where %s changes the flow, reports a choice as %s', (fieldChangeFlowValue, type) => {
  const { talk, types } = begin({ options, fieldChangeFlowValue });
  // Deselecting a single choice chooses nothing, so no report may come of it.
  talk.selectionUpdated({ ...tapped, clickedItem: 'b', selected: false }, 0);
  talk.selectionUpdated({ ...tapped, clickedItem: 'a' }, 0);
  expect(types()).toEqual([type]);
});

// The second field is answered first, and yet the step's values come out in the order of the
// fields: a, then b.
it('gathers the choices of a group into its step', () => {
  const { talk, now } = begin({ type: 'multipleCheckbox', fieldGroup: [{ options }, { options }] });
  talk.selectionUpdated({ ...tapped, clickedItems: ['b'] }, 0, 1);
  talk.selectionUpdated({ ...tapped, clickedItem: 'a' }, 0, 0);
  expect(now()).toMatchObject({ values: ['a', 'b'], fieldGroup: [{ value: 'a' }, { values: ['b'] }] });
});

it.each([
  [false, ['inputUpdated']],
  [true, ['multipleCheckboxClicked', 'addressInputUpdated', 'inputUpdated']],
])('keeps the fields of a group, and with all data (%s) reports %j', (withAllData, reported) => {
  // Three kinds of field: one with options, a plain one, and a group within the group, whose field
  // has two decimals.
  const { talk, types, now } = begin({ fieldGroup: [{ options }, {}, { fieldGroup: [{ fixedPoint: 2 }] }] });
  talk.selectionUpdatedforAddressGroup({ ...tapped, clickedItems: ['b'] }, [0, 0], withAllData);
  for (const path of [
    [0, 1],
    [0, 2, 0],
  ] as const) {
    talk.fieldChanged('1200', path);
    talk.fieldLeft(path, western, withAllData);
  }
  // Leaving the field of the inner group is reported either way; the choice and the plain field
  // only with all data. Typing alone reports nothing.
  expect(types()).toEqual(reported);
  // Only the field with `fixedPoint` gets its separators; the plain one keeps "1200".
  expect(now().fieldGroup).toMatchObject([
    { values: ['b'] },
    { value: '1200' },
    { fieldGroup: [{ value: '1,200.00' }] },
  ]);
});

it('lets a question wait for a text as for one bubble', () => {
  const values = [undefined, 'A rather long answer', ['a', 'b', 'c']];
  // No value and a long text count as one bubble each, a list as one for each of its values.
  expect(values.map((value) => bubblesBefore({ value }))).toEqual([1, 1, 3]);
});

it.each([
  [[60, 60, 90], 130],
  [[100, 100, 40], 150],
  [[300, 40], 200],
])('finds that the widest line of %j is %i', (widths, widest) => {
  // With a gap of 10 and room for 200, 60 and 60 make 130, and 90 more would make 230, so it
  // starts a new line. In the last row 300 is wider than the room and is cut to 200.
  expect(widestLine(widths, 10, 200)).toBe(widest);
});
