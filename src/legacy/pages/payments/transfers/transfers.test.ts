/*
 * These tests drive the payment form from the page's side: `enter` draws the shell and shows the
 * set-up step, then a test scripts the bank's next replies, chooses a target, types and taps. What
 * they check is the text and fields on the page and the last request in `bank.sent`. A reply has
 * to be scripted before the action that asks for it. The modules of the page are imported only
 * after the record is loaded, and they stay loaded from one test to the next, so a test can't
 * count on fresh module state.
 */
import { beforeEach, expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { KT } from '#legacy/record/record';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { scriptBank, settled, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import { showMarkup } from '#legacy/toolkit/templates';
import '#legacy/toolkit/toolkit';
import renderShell from './shell.hbs';

/**
 * Two different days, so that a test can tell which source a date came from.
 */
const [tomorrow, nextDay] = [addDays(today(), 1), addDays(today(), 2)];
/**
 * Turns a day such as 2031-03-09 into 03/09/2031, the order of the `uiDateFormat` that `enter`
 * loads. Text without that shape comes back unchanged.
 */
const inFigures = (day: string) => day.replace(/(\d+)-(\d+)-(\d+)/, '$2/$3/$1');
const account = (accountId: string, balanceCurrency: string) => ({
  accountId,
  accountName: accountId,
  productType: 'CHECKING',
  balInfo: [{ balanceId: 'AVAILABLE_BALANCE', balanceValue: '5,000.00', balanceCurrency }],
});

/**
 * Passes silently over a selector that finds nothing, so callers first wait until the button is
 * there.
 */
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();
const button = (selector: string) => document.querySelector<HTMLButtonElement>(selector);
/**
 * A value set by script fires no event, so the input event is sent by hand. It bubbles, to reach
 * listeners further up the page as well.
 */
const type = (id: string, value: string) => {
  const field = document.querySelector<HTMLInputElement>(`#${id}`);
  if (!field) return;
  field.value = value;
  field.dispatchEvent(new Event('input', { bubbles: true }));
};
/**
 * White space is folded so that line breaks in the markup can't split an expected text. Before the
 * step exists this gives an empty string, which lets a poll go on.
 */
const facts = () => document.querySelector('#kettro-verification')?.textContent.replace(/\s+/g, ' ') ?? '';

/** To a payee, up to the button that leads to the last look. */
async function enter(fieldType?: readonly object[]) {
  loadRecord({ uiDateFormat: 'MM/dd/yyyy' });
  withoutStepUp();
  Object.assign(KT, { viewSchedule: {} });
  // Its words are the record's.
  const { showSetUp } = await import('./set-up');
  const { road } = await import('./road');
  await import('./pages');
  // The road is a module that outlives a test, so it is ended here before the page is drawn again.
  road.end();
  showMarkup(document.body, renderShell({}));
  document.querySelector('#kettro-pnt')?.classList.add('ui-page-active');
  const bank = scriptBank({ page_name: 'PNT_Flow' });
  // The form is built from this reply, so it has to stand ready before `showSetUp`. Without a
  // `fieldType` the page falls back on fields of its own, the amount among them.
  bank.replies({ fieldType });
  showSetUp(
    {
      accounts: [account('Daily', 'USD')],
      payees: [{ payeeInstanceID: 'kim', payeeDesc: 'Kim', isActive: true }],
    },
    { payeeInstanceID: 'kim' },
  );
  await expect.poll(() => document.querySelector('#AMOUNT')).toBeTruthy();
  await settled();
  return bank;
}

/**
 * A click on a disabled button does nothing, so this waits until the button is enabled. A missing
 * button gives undefined instead of false, and the poll then fails rather than tapping nothing.
 */
const goOn = async (selector: string) => {
  await expect.poll(() => button(selector)?.disabled).toBe(false);
  tap(selector);
  await settled();
};

// A field left from the test before would satisfy the wait for `#AMOUNT` at once.
beforeEach(() => (document.body.innerHTML = ''));

// In the first case the bank offers tomorrow with its refusal, and that day is both sent and
// shown. In the second no day is named anywhere, so none is sent or shown. In the third the bank
// names the day only when it checks the payment: it is shown, but was never sent.
it.each([
  { offer: { cutOffDate: inFigures(tomorrow) }, told: {}, sent: tomorrow, shown: inFigures(tomorrow) },
  { offer: {}, told: {}, sent: undefined, shown: undefined },
  { offer: {}, told: { paymentdate: nextDay }, sent: undefined, shown: inFigures(nextDay) },
])(
  'plans a payment for the later day that was accepted: $offer, $told',
  async ({ offer, told, sent, shown }) => {
    const bank = await enter();
    type('AMOUNT', '100');
    bank.replies({
      status: 'error',
      errorCode: 'CUT_OFF',
      errorMsg: 'Too late',
      transID: 'cutOffDate',
      ...offer,
    });
    await goOn('#pt-setup-next');
    await expect.poll(() => button('#popRightBtn')).toBeTruthy();
    bank.replies({});
    tap('#popRightBtn');
    // Accepting the later day is an event of its own at the bank. Only after it is the form sent
    // again, by the second tap on the same button.
    await expect.poll(() => bank.sent.at(-1)?.['_eventId']).toBe('cutoff');
    await settled();
    bank.replies({ asks: [], payment: { amount: '100.00' }, ...told });
    await goOn('#pt-setup-next');
    await expect.poll(facts).toContain('USD 100,00');
    // Where `sent` is undefined, this holds only if the request carries no day.
    expect(bank.sent.at(-1)?.['paymentdate']).toBe(sent);
    if (shown) expect(facts()).toContain(shown);
    else expect(facts()).not.toContain('Date');
    bank.replies({});
    await goOn('#pt-verification-authorize');
    await expect.poll(() => document.querySelector('#PT-Confirm')?.textContent).toContain('is planned');
  },
);

it('keeps all amounts of a form in its currency', async () => {
  await enter([{ fieldKey: 'AMOUNT', fieldValue: '1,234.50' }, { fieldKey: 'TAXAMOUNT' }]);
  // The bank's 1,234.50 is shown with a no-break space between the thousands and a comma before
  // the decimals.
  expect(document.querySelector<HTMLInputElement>('#AMOUNT')?.value).toBe('1\u00a0234,50');
  const signs = () => [...document.querySelectorAll('.field-sign')].map(({ textContent }) => textContent);
  // The tax has no value from the bank, yet it carries the sign of the paying account too.
  expect(signs()).toEqual(['USD', 'USD']);
  // What stands on a bill is in the market's money, whichever account pays.
  const { take } = await import('./form');
  // The fields come with the call here, so no reply of the bank is scripted. Two signs in dollars
  // become a single one in roubles, although the account that pays is still in dollars.
  take({ barcodeValue: '2044' }, 'City Power', describedIn([{ fieldKey: 'AMOUNT', fieldValue: '10.00' }]));
  expect(signs()).toEqual(['RUB']);
});

it('leaves a planned payment with its account, also where another is the only one that can pay now', async () => {
  await enter();
  const savings = { accountId: 'Savings', accountName: 'Savings', productType: 'SAVINGS' };
  const accountClusters = [{ catagoryCode: '1', objAccountInfoTab: [savings] }];
  // The profile knows Savings, while the set-up below offers Daily alone. A form that chose from
  // the offered accounts would move the payment to Daily.
  updateCProfile({ status: 'success', errorCode: '0000', accountClusters }, 'test');
  const { showSetUp } = await import('./set-up');
  showSetUp({ accounts: [account('Daily', 'USD')], planned: { srcuuid: 'Savings' } });
  expect(document.querySelector<HTMLInputElement>('#srcuuid')?.value).toBe('Savings');
});

it('keeps how often a planned payment repeats, also where the market offers no new ones of the kind', async () => {
  const bank = await enter();
  const { showSetUp } = await import('./set-up');
  const rhythm = { fieldKey: 'RECURRINGFREQUENCY', fieldDispType: 'DROPDOWN' };
  const values = ['ONCE', 'MONTHLY'].map((key) => ({ key, value: key }));
  // Runs the planned payment through the form once, with the given frequency filled in by the
  // bank, and returns the request that went out last. It can run twice on the same page because
  // `showSetUp` and `take` begin the form anew.
  const change = async (fieldValue: string) => {
    bank.replies({ fieldType: [{ fieldKey: 'AMOUNT' }, { ...rhythm, values, fieldValue }] });
    showSetUp({ accounts: [account('Daily', 'USD')], planned: { srcuuid: 'Daily', destuuid: 'Savings' } });
    const { take } = await import('./form');
    take({ destuuid: 'Savings' }, 'Savings');
    await settled();
    type('AMOUNT', '100');
    // Scripted only now, because the reply before it was meant for the form's fields.
    bank.replies({ asks: [] });
    await goOn('#pt-setup-next');
    return bank.sent.at(-1);
  };
  expect(await change('MONTHLY')).toMatchObject({ _eventId: 'verify', RECURRINGFREQUENCY: 'MONTHLY' });
  // A single payment is sent without the key, not with the value ONCE.
  expect(await change('ONCE')).not.toHaveProperty('RECURRINGFREQUENCY');
});

it.each([true, false])(
  'asks how often a planned payment repeats where the bank leaves that out: only once %s',
  async (isSingle) => {
    const bank = await enter();
    const [{ showSetUp }, { take }] = await Promise.all([import('./set-up'), import('./form')]);
    const values = ['ONCE', 'MONTHLY'].map((key) => ({ key, value: key }));
    const rhythm = { fieldKey: 'RECURRINGFREQUENCY', fieldDispType: 'DROPDOWN', isOptional: true };
    bank.replies({ fieldType: [{ fieldKey: 'AMOUNT' }, { ...rhythm, values }] });
    // False says that the payment is known to happen once; undefined says that nobody knows.
    showSetUp({
      accounts: [account('Daily', 'USD')],
      planned: { srcuuid: 'Daily' },
      isRepeated: isSingle ? false : undefined,
    });
    take({ destuuid: 'Savings' }, 'Savings');
    await settled();
    type('AMOUNT', '100');
    expect(document.querySelector('#RECURRINGFREQUENCY') === null).toBe(isSingle);
    // With the amount entered, only an open question can hold the button back. Where the frequency
    // is unknown it must be answered, even though the bank calls the field optional.
    expect(button('#pt-setup-next')?.disabled).toBe(!isSingle);
  },
);

it('asks how a planned series goes on, where the bank proposes what it does for any new payment', async () => {
  const bank = await enter();
  const [{ showSetUp }, { take }] = await Promise.all([import('./set-up'), import('./form')]);
  // The first key is also the value that the bank proposes, here ONCE and OPEN.
  const field = (fieldKey: string, ...keys: readonly string[]) => ({
    fieldKey,
    fieldDispType: 'DROPDOWN',
    isOptional: true,
    fieldValue: keys[0],
    values: keys.map((key) => ({ key, value: key })),
  });
  const fields = [
    field('RECURRINGFREQUENCY', 'ONCE', 'MONTHLY'),
    field('RECURRINGUNTILNOOFTXN', 'OPEN', '6'),
  ];
  bank.replies({ fieldType: [{ fieldKey: 'AMOUNT' }, ...fields] });
  showSetUp({ accounts: [account('Daily', 'USD')], planned: { srcuuid: 'Daily' }, isRepeated: true });
  take({ destuuid: 'Savings' }, 'Savings');
  await settled();
  type('AMOUNT', '100');
  expect(button('#pt-setup-next')?.disabled).toBe(true);
  const values = fields.map(
    ({ fieldKey }) => document.querySelector<HTMLInputElement>(`#${fieldKey}`)?.value,
  );
  // The proposals are dropped, since they would quietly change a series that is already planned.
  // Both fields must exist, because a missing one would give undefined instead of an empty string.
  expect(values).toEqual(['', '']);
});

/**
 * Gives the ids in the order of the page, so the comparison checks the order of the fields as
 * well.
 */
const shownFields = () =>
  [...document.querySelectorAll('#PT-mandatory-fields input:not([type=hidden])')].map(({ id }) => id);

// Type 2 gets a name, a sort code and an account number, type 3 goes without the sort code, and a
// biller needs the account number only. Once the bank itself asks for something besides the
// amount, here PHONE, nothing is added. A saved payee is known already.
it.each([
  [{ adhocPayeeType: '2' }, undefined, ['PAYEENAME', 'SORTCODE', 'ACCOUNTNUMBER', 'AMOUNT']],
  [{ adhocPayeeType: '3' }, [{ fieldKey: 'AMOUNT' }], ['PAYEENAME', 'ACCOUNTNUMBER', 'AMOUNT']],
  [{ adhocPayeeType: '2' }, [{ fieldKey: 'PHONE' }, { fieldKey: 'AMOUNT' }], ['PHONE', 'AMOUNT']],
  [{ Label0: 'City Power', Label1: '7' }, undefined, ['ACCOUNTNUMBER', 'AMOUNT']],
  [{ payeeInstanceID: 'kim' }, undefined, ['AMOUNT']],
])(
  'asks who somebody new is, also where the bank asks for the money alone: %o, %o',
  async (target, fieldType, ids) => {
    const bank = await enter();
    const { take } = await import('./form');
    bank.replies({ fieldType });
    take(target, 'Whoever');
    await settled();
    expect(shownFields()).toEqual(ids);
  },
);

it('leaves a planned payment on its day, where the bank asks for none', async () => {
  const bank = await enter();
  const [{ showSetUp }, { take }] = await Promise.all([import('./set-up'), import('./form')]);
  const planned = { srcuuid: 'Daily', payeeInstanceID: 'kim' };
  const date = { fieldKey: 'TRANSFERDATE' };
  // The bank sends no date field, an empty one, or one filled with today. None of the three may
  // move the payment from tomorrow.
  for (const more of [[], [date], [{ ...date, fieldValue: today() }]]) {
    const fieldType = [{ fieldKey: 'AMOUNT' }, ...more];
    bank.replies({ fieldType });
    showSetUp({ accounts: [account('Daily', 'USD')], planned, plannedFor: tomorrow });
    take({ payeeInstanceID: 'kim' }, 'Kim');
    await settled();
    type('AMOUNT', '100');
    bank.replies({ asks: [] });
    await goOn('#pt-setup-next');
    expect(bank.sent.at(-1)).toMatchObject({ _eventId: 'verify', paymentdate: tomorrow, currency: 'USD' });
    expect(facts()).toContain(inFigures(tomorrow));
  }
});

it.each([
  ['shows what is planned where the bank leaves its amount empty', undefined, /Rent/],
  ['and not beside a form that the bank has filled in', '250', /^$/],
])('%s', async (_, fieldValue, shown) => {
  const bank = await enter();
  const [{ showSetUp }, { take }] = await Promise.all([import('./set-up'), import('./form')]);
  bank.replies({ fieldType: [{ fieldKey: 'AMOUNT', fieldValue }] });
  const planned = { srcuuid: 'Daily', payeeInstanceID: 'kim' };
  showSetUp({
    accounts: [account('Daily', 'USD')],
    planned,
    known: [{ label: 'Rent', value: 'USD 250.00' }],
  });
  take({ payeeInstanceID: 'kim' }, 'Kim');
  await settled();
  // The second pattern matches only empty text. The element itself has to be there in both cases,
  // as undefined matches neither.
  expect(document.querySelector('#pnt-known')?.textContent.trim()).toMatch(shown);
});

it('keeps what was entered, and the bank that was searched for, when the form is asked for anew', async () => {
  const bank = await enter();
  const { describe, take } = await import('./form');
  const { setBank } = await import('#legacy/runtime/forms/described-fields');
  const { paymentData } = await import('./entered');
  const reply = { fieldType: [{ fieldKey: 'SORTCODE' }, { fieldKey: 'PAYEENAME' }, { fieldKey: 'AMOUNT' }] };
  // One reply is for `take`, the other for `describe` further down.
  bank.replies(reply, reply);
  take({ adhocPayeeType: '2' }, 'Somebody');
  await settled();
  const field = document.querySelector<HTMLInputElement>('#SORTCODE')!;
  field.dataset['routingMethod'] = 'SWIFT';
  setBank('SORTCODE', 'TIDE', 'Tidewater');
  type('PAYEENAME', 'Ada');
  type('AMOUNT', '250');
  const entered = paymentData();
  expect(entered).toMatchObject({
    selectedBankCode: 'TIDE',
    selectedRoutingMethod: 'SWIFT',
    PAYEENAME: 'Ada',
  });
  await describe();
  // Proves that the form was really drawn anew; otherwise the equal data below would say nothing.
  expect(field.isConnected).toBe(false);
  expect(paymentData()).toEqual(entered);
});
