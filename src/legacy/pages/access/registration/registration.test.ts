import { beforeEach, expect, it, vi } from 'vitest';
import { KT } from '#legacy/record/record';
import { loadRecord } from '#legacy/testing/record';
import { reg } from './pages';
import shell from './shell.hbs';

const accepted = { status: 'success', errorCode: '0000' } as const;
const field = (id: string) => document.getElementById(id) as HTMLInputElement;
const text = (selector: string) => document.querySelector(selector)?.textContent.replace(/\s+/g, ' ').trim();
const shownStep = () => document.querySelector('.step:not([hidden])')?.id;

beforeEach(() => {
  loadRecord();
  document.body.innerHTML = shell({});
  reg.regUserPwdProcessFromCrda({ ...accepted, activeUserId: 'robin' });
});

it('lets a customer who has activated a card go on with his sign-on', () => {
  expect([shownStep(), KT.signon?.userId]).toEqual(['regCredential', 'robin']);
});

it('chooses an item anew at each tap on it', () => {
  const take = vi.fn((item: Element) => item.querySelector('input')?.value);
  const options = ['a', 'b'].map((value) => ({ value, label: value }));
  reg._renderRadio('iar-regSelList', options, take, 2);
  const first = document.querySelector<HTMLElement>('.iar-listItemOuter > input');
  // Taps are clicks that the toolkit tells of.
  first?.dispatchEvent(new Event('tap', { bubbles: true }));
  first?.dispatchEvent(new Event('tap', { bubbles: true }));
  expect(take.mock.results.map(({ value }) => value as string)).toEqual(['b', 'a', 'a']);
  expect(document.querySelector<HTMLInputElement>('input:checked')?.value).toBe('a');
});

it('shows a refusal in its step, and forgets the passwords', () => {
  field('regNewPassword').value = 'harbour1';
  reg._displayErrorMessages(
    { status: 'error', errorCode: 'E1', errorMsg: '<b>No</b>' },
    'regCredentialError',
  );
  expect([text('#regCredentialError'), field('regNewPassword').value]).toEqual(['<b>No</b>', '']);
});

it('activates the card only while that box is ticked', () => {
  const sent = [1, 2, 3].map(() => {
    field('regEnrollTerms').click();
    return field('activateCard').value;
  });
  expect(sent).toEqual(['true', 'false', 'true']);
});

it("completes the addresses of a partner's cards before their holders get access", () => {
  const OtherCardList = [
    { cardUuid: '1', emailId: 'known@example.com' },
    { cardUuid: '2', emailId: '' },
  ];
  reg.displayCostoCrdaPage({ ...accepted, transID: 'multiCardActivation', OtherCardList });
  expect(field('regCosctoBtn').disabled).toBe(true);
  field('mail-2').value = 'new@example.com';
  reg.navigateCosctoGrandData();
  reg.displayCostoCrdaPage({ ...accepted, transID: 'grantOnlineAccess' });
  expect(text('#regGrantCards')).toBe('Card 1 known@example.com Card 2 new@example.com');
});
