/*
 * Places the row with different inputs and checks three things: which event a tap reports and with
 * what value, which texts show and in what order, and that a block to choose acts as one check
 * box.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { LabelIconGroup } from './label-icon-group';

type Fields = Partial<LabelIconGroup>;
/**
 * A report carries the payload 7 unless the template passes a value of its own. `fields` come
 * last, so a case can replace either default.
 */
const row = (fields: Fields) => place(LabelIconGroup, { title: 'Title', payload: 7, ...fields });
/**
 * There is no phoneNo2 here, so `descEnd` stays unseen until a case adds one.
 */
const call = { descHeader: 'Call', phoneNo: '1', descFooter: 'or', descEnd: 'now' };

it.each<[Fields, string, unknown[]]>([
  [{ actionIconVariation: 'next' }, '.next-icon', ['iconClicked', 7]],
  [{ actionIconVariation: 'unknown' }, '.lv-body', ['labelClicked', 7]],
  [{ desc: 'More' }, hooked('lbl5'), ['imageClicked', 7]],
  [{ ...call, phoneNo2: '2' }, hooked('lbl6-3'), ['phoneNumberClicked', '2']],
  [{ list: [{ label: 'First', id: 0 }] }, '.lumora-list', ['itemClicked', 0]],
  [{ actionButton1: { text: 'Yes' } }, 'button', ['buttonClicked', 7]],
  [{ actionButton2: { text: 'No' } }, 'button', ['fullActionButtonClicked', 7]],
  [{ switchValue: true }, 'input', ['switchToggle', false]],
])('with %j, a tap on %s reports %j and no more', (fields, selector, event) => {
  const { tap, reported } = row(fields);
  tap(selector);
  // Comparing the whole list also proves that a tap on a part inside the body does not report
  // labelClicked as well.
  expect(reported).toEqual([event]);
});

it.each<[Fields, string]>([
  [call, 'TitleCall1or'],
  [{ ...call, phoneNo2: '2' }, 'TitleCall1or2now'],
  [{ ...call, showPdfline: true, showWidget: false, linkInText: 'More' }, 'TitleMore'],
  [{ ...call, itemDisplayType: 'iconSelect', fullButtonActionValue: 'Go' }, 'TitleGo'],
])('with %j reads %s', (fields, text) => {
  const { element } = row(fields);
  expect([element.textContent.replace(/\s/g, ''), element.hidden]).toEqual([text, false]);
});

it('is one check box as a whole', () => {
  const { tap, find, reported } = row({ itemDisplayType: 'buttonSelect', isCheckbox: true });
  tap('[role=checkbox][aria-checked=false]');
  expect(find('[aria-checked=true] :checked')).not.toBeNull();
  expect(reported).toEqual([['componentClicked', 7]]);
});
