/*
 * Tests the controls from outside: small host screens use them in real templates, and their fields
 * serve as inputs while spies or arrays record the outputs. A test mounts a screen with `show`,
 * acts through DOM events or `set`, waits for Angular to render, and then compares the records and
 * the DOM. The amount formatting test is the exception and calls the list's method without
 * rendering it. The app is started anew before each test.
 */
import { Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { AppUtils } from '#core/market/app-utils';
import { show, startApp } from '#core/testing/screen';
import type { ActionClickEvent } from './action-click';
import { controls } from './controls';
import { SpinnerService } from './spinner-service';
import { TransactionDetailsList } from './transaction-details-list';

// `void` drops the return value, because Vitest would run a returned function as a teardown.
beforeEach(() => void startApp());

/**
 * A real array, so that tests can destructure and map it. It is a snapshot: query again after a
 * render that adds or removes elements.
 */
const all = <Kind extends Element = HTMLElement>(root: HTMLElement, selector: string) => [
  ...root.querySelectorAll<Kind>(selector),
];

/**
 * Plain assignment tells Angular nothing, so the screen is marked and the render awaited. An empty
 * change serves to render what was altered elsewhere.
 */
async function set<Screen extends object>(screen: ComponentFixture<Screen>, change: Partial<Screen>) {
  Object.assign(screen.componentInstance, change);
  screen.changeDetectorRef.markForCheck();
  await screen.whenStable();
}

/**
 * `text` is the whole new content, not an addition. Setting `value` from code fires no event, so
 * the input event is sent by hand.
 */
function enter(box: HTMLInputElement, text: string, inputType = 'insertText'): void {
  box.value = text;
  box.dispatchEvent(new InputEvent('input', { inputType, bubbles: true }));
}

@Component({
  imports: [controls],
  template: `
    <zorv-pin a11yAria="Code" [pinLength]="4" [(pinValue)]="pin" (onCompletePinEntry)="complete($event)" />
  `,
})
class PinScreen {
  pin = '';
  readonly complete = vi.fn();
}

it('hands over a code once, typed or pasted, and takes a new one when the screen has emptied it', async () => {
  const screen = await show(PinScreen);
  const { complete } = screen.componentInstance;
  const [box] = all<HTMLInputElement>(screen.nativeElement, 'input');
  // "12 34" fills the four places once its space is dropped, and completes. "12345" and the second
  // "1234" come to the same code, so they must not complete again.
  for (const text of ['1', '12', '12 34', '12345', '1234']) enter(box!, text);
  expect(complete.mock.calls).toEqual([['1234']]);

  // Emptying goes through the binding and has to reach the input itself. After that the same code
  // counts as new, which makes two calls in all.
  await set(screen, { pin: '' });
  expect(box!.value).toBe('');
  enter(box!, '1234');
  expect(complete).toHaveBeenCalledTimes(2);
});

@Component({
  imports: [controls],
  template: `
    <zorv-textbox
      valueType="amount"
      thousandSeparator=","
      decimalSeparator="."
      value="1,234.56"
      [maxlength]="8"
      [movingPoint]="true"
      (onChangeEmitter)="typed.push($event)"
    />
    <zorv-textbox valueType="number" [maxlength]="8" (onChangeEmitter)="typed.push($event)" />
  `,
})
class NumbersScreen {
  /**
   * Both boxes write here, so the order of the entries is the order of the accepted inputs.
   */
  readonly typed: string[] = [];
}

it('refuses what makes an amount or a number too long: cut, it would be another', async () => {
  const screen = await show(NumbersScreen);
  const [box, account] = all<HTMLInputElement>(screen.nativeElement, 'input');
  // The first text has nine characters where eight may stand, and nothing is reported. The second
  // is what remains of 1,234.56 after its last digit is deleted: with the moving point, the digits
  // 12345 become 123.45.
  for (const [text, data] of [
    ['1,234.567', '7'],
    ['1,234.5', null],
  ] as const) {
    box!.value = text;
    box!.dispatchEvent(
      new InputEvent('input', { inputType: data ? 'insertText' : 'deleteContentBackward', data }),
    );
  }
  // Spaces don't count: the first paste has nine digits and is refused whole, the second has eight
  // and passes although it is ten characters long.
  for (const pasted of ['12 345 678 9', '12 345 678']) enter(account!, pasted, 'insertFromPaste');
  expect(screen.componentInstance.typed).toEqual(['123.45', '12345678']);
});

@Component({
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="isOpen" [clickOutsideToClose]="mayLeave" (resetContent)="ask()">
      <h2>Amount</h2>
    </zorv-bottomsheet>
  `,
})
class SheetScreen {
  isOpen = true;
  mayLeave = true;
  readonly ask = vi.fn();
}

it('leaves it to the screen whether a sheet closes', async () => {
  const screen = await show(SheetScreen);
  const { ask } = screen.componentInstance;
  const sheet = screen.nativeElement.querySelector('dialog') as HTMLDialogElement;
  // Functions, so that the same three ways can be tried again after the inputs have changed. A
  // click on the dialog element itself stands for a tap outside.
  const leave = [
    () => sheet.click(),
    () => sheet.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' })),
    () => sheet.querySelector('button')?.click(),
  ];
  // This click bubbles up to the dialog as well, but it began inside the sheet and must not count
  // as leaving.
  sheet.querySelector('h2')?.click();
  expect(ask).not.toHaveBeenCalled();
  for (const way of leave) way();
  expect(ask).toHaveBeenCalledTimes(3);
  expect(sheet.open).toBe(true);

  // Now the tap outside and the Escape key are ignored while the cross still emits: three calls
  // before and one more make four.
  await set(screen, { mayLeave: false });
  for (const way of leave) way();
  // The cross is there to be used.
  expect(ask).toHaveBeenCalledTimes(4);
  await set(screen, { isOpen: false });
  expect(sheet.open).toBe(false);
});

@Component({
  imports: [controls],
  template: `
    <div (r47ActionClick)="tap($event)">Plain</div>
    <button type="button" (r47ActionClick)="tap($event)">Native</button>
    <zorv-button text="Kit" (r47ActionClick)="tap($event)" />
    <zorv-button text="Busy" [spinnerBtn]="true" (r47ActionClick)="tap($event)" />
  `,
})
class TapScreen {
  readonly tap = vi.fn<(event: ActionClickEvent) => void>();
}

it('reports a tap once, whatever it is on and comes from', async () => {
  const screen = await show(TapScreen);
  const { tap } = screen.componentInstance;
  const [plain, ...buttons] = all(screen.nativeElement, 'div, button');
  // Four clicks, but three reports: the busy button stops its click before it bubbles up to the
  // host element.
  for (const target of [plain!, ...buttons])
    target.dispatchEvent(new PointerEvent('click', { bubbles: true, pointerType: 'touch' }));
  // A div has no keyboard click of its own, so Enter must be turned into a tap, reported as MOUSE.
  // For that the div also has to take the focus, hence the check of `tabIndex`.
  plain!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  expect(plain!.tabIndex).toBe(0);
  expect(tap.mock.calls.map(([{ type }]) => type)).toEqual(['TOUCH', 'TOUCH', 'TOUCH', 'MOUSE']);
});

@Component({
  imports: [controls],
  template: `
    <zorv-listsearchselector
      [listContent]="countries"
      [useStartsWithSearchlogic]="fromStart"
      [noFilter]="searchesItself"
      (listEmitter)="pick($event)"
    />
  `,
})
class ListScreen {
  readonly countries = ['Hong Kong', 'Poland', 'Thailand'].map((label, index) => ({ label, index }));
  fromStart = false;
  searchesItself = false;
  readonly pick = vi.fn();
}

// The first case shows that spaces around the text and its case don't matter and that a match may
// lie anywhere. With `noFilter` all rows stay, whatever is typed.
it.each([
  [{}, ' LAND', ['Poland', 'Thailand']],
  [{ fromStart: true }, 'po', ['Poland']],
  [{ fromStart: true }, 'land', []],
  [{ searchesItself: true }, 'nowhere', ['Hong Kong', 'Poland', 'Thailand']],
])('searches a list as %j for %j', async (settings, text, found) => {
  const screen = await show(ListScreen);
  await set(screen, settings);
  enter(screen.nativeElement.querySelector('input'), text);
  await screen.whenStable();
  const rows = all(screen.nativeElement, 'li > button');
  expect(rows.map((row) => row.textContent.trim())).toEqual(found);
  // The last row found is tapped, so a mix-up between filtered and original positions would show.
  // Without rows there is nothing to tap or compare.
  rows.at(-1)?.click();
  if (rows.length) expect(screen.componentInstance.pick.mock.lastCall?.[0].label).toBe(found.at(-1));
});

@Component({
  imports: [controls],
  template: `
    <zorv-expiry-date label="Expires" [value]="date" [minYear]="2026" (keyup)="changed({ ...date })" />
  `,
})
class ExpiryScreen {
  /**
   * The control writes into this very object. The template hands the spy a copy, since a spy keeps
   * references and would otherwise show later values.
   */
  readonly date = { mm: '', yyyy: '' };
  readonly changed = vi.fn();
}

// A 5 or 8 can't begin a two-digit month, so it becomes 05 or 08 at once; a 1 waits for a digit or
// a slash. Keys that lead nowhere are dropped: in "132" the 3, as there is no month 13, and in
// "825" the 5, as 2025 lies before `minYear`. Two digits such as 29 grow into 2029.
it.each([
  ['52027', '05', '2027'],
  ['122027', '12', '2027'],
  ['1/2027', '01', '2027'],
  ['829', '08', '2029'],
  ['825', '08', '2'],
  ['132', '12', ''],
  ['122025', '12', '202'],
  ['12<1', '11', ''],
])('reads the expiry date from the keys %j', async (keys, mm, yyyy) => {
  const screen = await show(ExpiryScreen);
  const box = screen.nativeElement.querySelector('input') as HTMLInputElement;
  for (const key of keys)
    if (key === '<') enter(box, box.value.slice(0, -1), 'deleteContentBackward');
    else enter(box, box.value + key);
  // `enter` sends no keyup, so these calls come from the control: one per key, even when the key
  // was refused.
  expect(screen.componentInstance.changed).toHaveBeenCalledTimes(keys.length);
  expect(screen.componentInstance.changed).toHaveBeenLastCalledWith({ mm, yyyy });
});

@Component({
  imports: [controls],
  template: `
    <transaction-details-list
      localCurrencySym="$"
      countryCurrency="HKD"
      [listData]="data"
      [listStyle]="styles"
      [doFilter]="keyword"
      (onFilter)="filtered($event)"
      (onCompleteScroll)="end()"
      (onClickMenu)="open($event)"
    />
  `,
})
class TransactionScreen {
  readonly data = [
    {
      header: 'March',
      menus: [
        { id: '1', data00: 'Tea', data01: '', data10: '', data11: '$38.00' },
        { id: '2', data00: 'Coffee', data01: '', data10: '', data11: '$42.00' },
        { data00: 'Coffee to come', data01: '', data10: '', data11: '' },
      ],
    },
  ];
  /**
   * Goes by position in the unfiltered data: the second entry belongs to Coffee and must stay with
   * it when Tea is gone.
   */
  readonly styles = [{ menus: [{}, { data00: 'errorMessage' }] }];
  keyword = '';
  readonly filtered = vi.fn();
  readonly end = vi.fn();
  readonly open = vi.fn();
}

it('keeps the rows that have the keyword, each with its own style', async () => {
  const screen = await show(TransactionScreen);
  const { data, filtered, end, open } = screen.componentInstance;
  await set(screen, { keyword: 'coffee' });
  // "Coffee to come" matches the keyword too, but it is not drawn as a button, so one button
  // remains.
  const [row, ...others] = all(screen.nativeElement, 'li > button');
  expect(others).toEqual([]);
  expect(row!.querySelector('.errorMessage')?.textContent).toBe('Coffee');
  expect(row!.textContent).toContain('HKD 42.00');
  row!.click();
  expect(open).toHaveBeenCalledWith(data[0]!.menus[1]);
  // The filter's report may come later than the render, so it is waited for. It counts both
  // matches, including the one that can't be tapped.
  await vi.waitFor(() => expect(filtered.mock.lastCall?.[0][0].menus).toHaveLength(2));

  const body = screen.nativeElement.querySelector('.body') as HTMLElement;
  // Two scroll events in a row may report the end just once.
  body.dispatchEvent(new Event('scroll'));
  body.dispatchEvent(new Event('scroll'));
  expect(end).toHaveBeenCalledOnce();
});

// Point and comma are both read as decimal signs where they stand for one, and amounts already
// grouped are not grouped again. The decimals follow the currency: two for RUB, three for BHD,
// none for JPY.
it.each([
  ['RUB 1234.5', 'RUB 1 234,50'],
  ['RUB 1,234.50', 'RUB 1 234,50'],
  ['RUB 1\u00a0234,50', 'RUB 1 234,50'],
  ['-12,50 RUB', '-12,50 RUB'],
  ['BHD 12.345', 'BHD 12,345'],
  ['JPY 500', 'JPY 500'],
])('formats the whole amount %j of a transaction, once', (amount, shown) => {
  // Made without a template, so its inputs are set by hand below; the injection context lets
  // `inject` work while it is constructed.
  const list = TestBed.runInInjectionContext(() => new TransactionDetailsList());
  const utils = TestBed.inject(AppUtils);
  list.amountThousandSeparator = utils.formatAmount;
  list.amountFormatter = utils.amountFormatterHelper;
  // The grouping space may be a no-break one, which `\s` matches too.
  expect(list.amount(amount).replace(/\s/g, ' ')).toBe(shown);
});

@Component({
  imports: [controls],
  template: `
    <zorv-page>
      <zorv-bottomsheet [status]="true" [modalZIndex]="110"><h2>High</h2></zorv-bottomsheet>
      <zorv-bottomsheet [status]="isLowOpen" [modalZIndex]="99"><h2>Low</h2></zorv-bottomsheet>
    </zorv-page>
  `,
})
class LayeredScreen {
  isLowOpen = false;
}

it('keeps the higher sheet on top of one that rises later', async () => {
  const screen = await show(LayeredScreen);
  // Spied on after High has opened, so just the later calls are recorded. The browser puts the
  // dialog shown last on top, so High has to be shown again after Low.
  const rise = vi.spyOn(HTMLDialogElement.prototype, 'showModal');
  await set(screen, { isLowOpen: true });
  expect(rise.mock.contexts.map((sheet) => (sheet as Element).ariaLabel)).toEqual(['Low', 'High']);
});

@Component({
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="isOpen" (resetContent)="close()"><h2>Notice</h2></zorv-bottomsheet>
  `,
})
class NoticeScreen {
  isOpen = true;
  /**
   * Closes as a real screen would, so that one wish is not followed by another.
   */
  readonly close = vi.fn(() => (this.isOpen = false));
}

it.each([
  ['closes a sheet behind which another generation takes the screen', true, 1],
  ['says nothing to one whose closing has led there', false, 0],
])('%s', async (_name, isOpen, times) => {
  const screen = await show(NoticeScreen);
  // Set without waiting for a render: in the second case the sheet is still drawn open when the
  // other generation takes over.
  screen.componentInstance.isOpen = isOpen;
  screenOwner.giveTo('phone');
  await set(screen, {});
  expect(screen.componentInstance.close).toHaveBeenCalledTimes(times);
  // The owner is shared by the whole module, so it is given back for the tests that follow.
  screenOwner.giveTo('container');
});

it('spins over the screen until an error is told', async () => {
  const screen = await show(LayeredScreen);
  TestBed.inject(SpinnerService).start();
  await set(screen, {});
  expect(all(screen.nativeElement, '.spinner')).toHaveLength(1);
  // Nobody stops the spinner here: telling the error has to do it.
  TestBed.inject(AppUtils).notifyError({});
  await set(screen, {});
  expect(all(screen.nativeElement, '.spinner')).toHaveLength(0);
});
