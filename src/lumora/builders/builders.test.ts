import { expect, it } from 'vitest';
import {
  back,
  block,
  call,
  close,
  confirmSheet,
  cta,
  enter,
  fromStore,
  group,
  inherited,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  ruling,
  stay,
  tagged,
  tell,
  toScreen,
  ways,
} from '../builders';
import { text } from '../testing/sample';

const sample = provider('Sample');

it('writes plain data', () => {
  const document = page({
    title: text.Hdr_Title,
    entry: call(sample.admit, { yes: enter, no: back }),
    blocks: [
      block('test-cell', {
        from: sample.greeting,
        map: { note: 'label.of', count: 'size' },
        on: { itemClicked: tagged(cta('Home', ['Go', 'Button', 'Footer']), close(2, open('test-second'))) },
      }),
    ],
  });
  expect(JSON.parse(JSON.stringify(document))).toStrictEqual(document);
  expect(document.pageOptions).toEqual({ header: { headerText: '{{test/sample/Hdr_Title}}' } });
  expect(document.entry).toEqual({
    type: 'dynamic',
    'service-name-method': 'Sample:admit',
    'dynamic-config': { yes: { type: 'enter' }, no: { type: 'back' } },
  });
});

/** Never run: the type check fails when one of these builds. */
export function mistakes(): void {
  const pay = call(sample.pay, { paid: stay, more: stay });
  block('test-cell', { from: sample.lines, on: { itemClicked: close(1, tagged(sample.tag, pay)) } });

  block('test-cell', { on: { itemClicked: call(sample.decide, { yes: close(), no: stay }) } });

  // @ts-expect-error no such provider
  provider('Simple');
  // @ts-expect-error no such method
  void sample.greetings;
  // @ts-expect-error no such text
  void text.Hdr_Tilte;
  // @ts-expect-error no such page
  open('test-third');
  // @ts-expect-error no such widget
  block('test-sell', {});
  // @ts-expect-error no such input
  block('test-cell', { set: { title: '', titel: '' } });
  // @ts-expect-error a value of the wrong kind
  block('test-cell', { set: { count: '1' } });
  // @ts-expect-error no such input to map
  block('test-cell', { from: sample.greeting, map: { titel: 'title' } });
  // @ts-expect-error no such field
  block('test-cell', { from: sample.greeting, map: { note: 'label.to' } });
  // @ts-expect-error a field of the wrong kind
  block('test-cell', { from: sample.greeting, map: { note: 'size' } });
  // @ts-expect-error the same in a group
  group({ from: sample.greeting }, (place) => [place('test-cell', { map: { note: 'size' } })]);
  // @ts-expect-error a field of the wrong kind under an input's name
  block('test-cell', { from: inherited<{ count: string }>() });
  // @ts-expect-error a view model that the widget has no use for
  block('test-cell', { from: sample.parameters });
  // @ts-expect-error outcomes are no view model
  block('test-cell', { from: sample.decide });
  // @ts-expect-error no such event
  block('test-cell', { on: { iconClicked: stay } });
  // @ts-expect-error no such action
  fromStore('testShelf', 'lines', { dispatch: [['fetch']] });

  // @ts-expect-error an outcome that leads nowhere
  call(sample.decide, { yes: stay });
  // @ts-expect-error an outcome that never comes
  call(sample.decide, { yes: stay, no: stay, maybe: stay });
  // @ts-expect-error a word that the bank may learn leads nowhere
  call(sample.hear, { yes: stay, no: stay });
  // @ts-expect-error a view model is no outcome
  call(sample.greeting, {});
  // @ts-expect-error outcomes must not be ignored
  tell(sample.decide);

  const other = inherited<{ payload: { id: number } }>();
  // @ts-expect-error the method wants another payload
  block('test-cell', { from: other, on: { itemClicked: pay } });
  const deep = call(sample.decide, { yes: close(1, pay), no: toScreen('A') });
  // @ts-expect-error however deep it stands
  block('test-cell', { from: other, on: { itemClicked: deep } });
  // @ts-expect-error and so does the tag
  block('test-cell', { from: other, on: { itemClicked: tagged(sample.tag) } });
  // @ts-expect-error an entry has no payload
  page({ blocks: [], entry: pay });

  // @ts-expect-error a question that could be opened without its data
  confirmSheet({ confirm: [text.Btn_Go, stay] });
  // @ts-expect-error a success that anybody could open
  resultPage({ title: text.Hdr_Title, done: [text.Btn_Go, stay] });
  // @ts-expect-error the rule names a block that the page does not list
  ruling(['offer'], sample.excluded);
  // @ts-expect-error outcomes are no guard
  onlyIf(sample.decide, back);
  // @ts-expect-error a view model is no text
  paragraph(sample.greeting);
  // @ts-expect-error nor where the text may be left out
  menuPage({ intro: sample.greeting, rows: [] });
  // @ts-expect-error a title that changes is `titleFrom`
  page({ title: sample.decide, blocks: [] });
  // @ts-expect-error the rows have another payload
  ways(inherited<{ title: string; payload: { id: number } }[]>(), pay);
}
