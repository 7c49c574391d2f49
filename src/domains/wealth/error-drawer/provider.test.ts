/*
 * Checks how the error drawer sorts its buttons and where pressing or closing leads. The tests
 * share one sample error with a further error behind it. Where the provider is needed, `showError`
 * hands that error over as a road would, and enters the drawer before anything is pressed.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { NotificationService } from '#core/step-up/notification-service';
import { startApp } from '#core/testing/screen';
import { LumoraService } from '#lumora/stores/lumora-service';
import { type CommonButton, type ErrorPayload, getCommonBtns } from './error-payload';
import { WealthErrorDrawerFdm } from './provider';

const list = 'lvq-pg-fhw-reports';
/**
 * The places matter to the tests: "Close" is 0, "Reports" 1 and "Why?" 2, which is the one that
 * `nextBtnIdx` picks.
 */
const first: ErrorPayload = {
  title: 'Conflict',
  errorMsg: 'Choose other days.',
  btns: ['Close', { label: 'Reports', isLinkBtn: true, targetPage: list }, { label: 'Why?' }],
  closeEvent: { closeDrawerLength: 3 },
  catSiteCatalyst: { overwriteData: { cta: { cta_name: 'Conflict:{0}' } } },
  next: { title: 'Why', errorMsg: 'One at a time.', btns: ['Close'], closeEvent: { redirectTo: list } },
  nextBtnIdx: 2,
};

function showError(payload: ErrorPayload) {
  startApp();
  const drawer = TestBed.runInInjectionContext(() => new WealthErrorDrawerFdm());
  const notify = vi.spyOn(TestBed.inject(NotificationService), 'notify');
  const values = TestBed.inject(LumoraService);
  values.setValue('lvqCommonErrorPageStartTask', { pageName: 'lvq-pg-fhw-error', payload });
  const enter = (pageId: string) => drawer.getCommonErrorPagePageStartSubject({ params: {}, pageId });
  // Another page's entry leaves the request alone, the right page takes it, and a second entry
  // finds it gone.
  const entries = ['lvq-pg-fhw-date', 'lvq-pg-fhw-error', 'lvq-pg-fhw-error'].map(enter);
  expect(entries).toEqual(['none', 'shown', 'none']);
  const titles: string[] = [];
  drawer.title().subscribe((title) => titles.push(title));
  const press = (payload?: CommonButton) => payload && drawer.onCommonBtnClick({ payload });
  return { drawer, notify, titles, press };
}

it('sorts the buttons into rows, a line or a column, and keeps the place of each', () => {
  const placesIn = (payload: ErrorPayload) =>
    (['rows', 'line', 'column'] as const).map((group) =>
      getCommonBtns(payload, group).map(({ payload: { idx } }) => idx),
    );
  expect(placesIn(first)).toEqual([[1], [], [0, 2]]);
  expect(placesIn({ ...first, xDirection: true })).toEqual([[1], [0, 2], []]);
});

it('closes with the sheets below it, once the page has closed the drawer', () => {
  vi.useFakeTimers();
  const { drawer, notify, press } = showError(first);
  const [close] = getCommonBtns(first, 'column');
  // The tag has to be read before the press, which clears the error that it is made from.
  expect(close && drawer.getCommonErrorCTASiteCatalyst(close)).toEqual({
    overwriteData: { cta: { cta_name: 'Conflict:Close' } },
  });
  expect(press(close)).toBe('closed');
  expect(notify).not.toHaveBeenCalled();
  vi.runAllTimers();
  // Of the three sheets to close, the page closes the drawer itself, so the notice asks for 3 - 1
  // = 2.
  expect(notify.mock.calls.map(([{ extras }]) => extras)).toEqual([{ length: 2 }]);
  vi.useRealTimers();
});

it('shows a further error in the same drawer, and leads on when that is closed', () => {
  const { drawer, titles, press } = showError(first);
  // "Reports" is sorted into the rows, so the second button in the column is "Why?", still with
  // its place 2.
  expect(press(getCommonBtns(first, 'column')[1])).toBe('next');
  expect(titles).toEqual(['Conflict', 'Why']);
  // The first closing leads to the page in `redirectTo`. The second is for the same error, which
  // has led on already, so it just closes.
  expect([drawer.closeCommonErrorPage(), drawer.closeCommonErrorPage()]).toEqual([list, 'closed']);
  expect(press(getCommonBtns(first, 'rows')[0])).toMatchObject({ key: list });
  // The press has cleared the error, yet no third title comes, because an empty value is filtered
  // out.
  expect(titles).toHaveLength(2);
});
