/*
 * Supplies the trial pages with made-up data and answers their calls. Methods that feed blocks
 * return a value or a stream, and methods that pages call return an outcome key, at times with
 * arguments for the next page. What must last between calls lies in `road`: the account, whether
 * the terms were read, and the number of tries. Some methods write it, and the `live` readers pass
 * the changes on to the page.
 */
import { inject } from '@angular/core';
import { delay, map, of, throwError } from 'rxjs';
import type { Entry, Tap } from '../providers/calls';
import { LumoraProviderBase } from '../providers/provider-base';
import { WidgetService } from '../shell/widget-service';

/**
 * Shared by the rows of `accounts()`. The name also serves as the payload of a row, and so as the
 * account that the next page is opened with.
 */
const accounts = [
  { name: 'Everyday account', balance: 'USD 4,210.55' },
  { name: 'Savings', balance: 'USD 18,000.00' },
];

/** As slow as a bank, so that the placeholders can be seen. */
const later = <Value>(value: Value) => of(value).pipe(delay(600));

export class TrialFdm extends LumoraProviderBase {
  private readonly widgetService = inject(WidgetService);
  private readonly road = this.pageRoad(() => ({ account: '', hasRead: false, tries: 0 }));

  offers() {
    return later([
      { title: 'Personal loan', desc: 'From 4.9% a year' },
      { title: 'Travel insurance', desc: 'Covers the whole family' },
    ]);
  }

  /**
   * Only the second row, Savings at index 1, gets the tooltip; the other has undefined there.
   */
  accounts() {
    const hint = { valueTooltip: { showTooltip: true, content: 'Includes interest up to today.' } };
    return later(
      accounts.map(({ name, balance }, index) => ({
        title: name,
        value: balance,
        payload: name,
        tooltipConfig: index === 1 ? hint : undefined,
      })),
    );
  }

  /**
   * `as const` keeps `layout` as the literal 'goal', which is the key that the repeater's map must
   * have.
   */
  goals() {
    return [
      { id: 'trip', layout: 'goal', title: 'Holiday fund', value: 'USD 2,480.00' },
      { id: 'car', layout: 'goal', title: 'New car', value: 'USD 7,150.00' },
    ] as const;
  }

  /**
   * The sort keys stand beside the texts because texts sort differently: by name November would
   * come before October, while 10 and 11 keep them in the order of the year.
   */
  deposits() {
    const rows = [
      {
        item: [
          { content: 'October', sortKey: 10 },
          { content: 'USD 1,200.00', sortKey: '1200.00' },
        ],
      },
      {
        item: [
          { content: 'November', sortKey: 11 },
          { content: 'USD 980.00', sortKey: '980.00' },
        ],
      },
    ];
    return { rows, celebratoryTheme: { image: 'c-celebration' } };
  }

  questions() {
    const accordionBody_layoutName = 'trial-answer' as const;
    const items = [
      { title: 'How do I lock my card?', desc: 'Open the card and choose Lock.', accordionBody_layoutName },
      { title: 'When is interest paid?', desc: 'On the last day of each month.', accordionBody_layoutName },
    ];
    return [{ header: { title: 'Common questions' }, items }];
  }

  /** Fails the first time. */
  points() {
    // The old count is read before the new one is stored. The first call reads 0, stores 1 and
    // fails; the next reads 1 and gets the points.
    const { tries } = this.road.state;
    this.road.set({ tries: tries + 1 });
    return tries === 0 ? throwError(() => new Error('No points')) : of({ title: 'Points', value: '12,400' });
  }

  tip() {
    return { title: 'New here', message: 'Each of these rows leads somewhere else.', buttonText: 'Got it' };
  }

  /**
   * The payload is the account name that `accounts()` put on the row. It travels on as the
   * `account` argument.
   */
  choose({ payload }: Tap<string>) {
    return { key: 'chosen', args: { account: payload } } as const;
  }

  /**
   * The parameter may be missing or of another type, since the page can be opened in several ways.
   * Anything but a string becomes 'Savings'.
   */
  enterAccount({ params: { account } }: Entry) {
    this.road.set({ account: typeof account === 'string' ? account : 'Savings' });
    return 'known' as const;
  }

  accountName() {
    return this.road.live(({ account }) => account);
  }

  lock() {
    return later('locked' as const);
  }

  done(): void {
    this.toast('Your card is locked.', { variation: 'positive' });
  }

  /**
   * Turns the yes or no of the step-up into the two keys that the entry of `guarded` lists.
   */
  prove() {
    return this.stepUp('viewCard').pipe(map((hasPassed) => (hasPassed ? 'passed' : 'left')));
  }

  /**
   * The return type is the text 'never', not the type of that name. It gives the page an outcome
   * to list, although the method throws before it returns one.
   */
  fail(): 'never' {
    throw new Error('No outcome');
  }

  /**
   * The terms page answers with `agreed: true` from `agree`. If it is left without an answer,
   * `answer?.` gives undefined and the other toast appears.
   */
  askForConsent() {
    return this.widgetService
      .interdictPage('TERMS', { targetPage: 'trial-terms' })
      .pipe(
        map((answer) =>
          this.toast(answer?.data['agreed'] ? 'Thank you.' : 'Perhaps later.', { variation: 'news' }),
        ),
      );
  }

  /** As an application that first wants to know where the money comes from. */
  apply() {
    return this.widgetService
      .interdictPage('SOURCE_OF_WEALTH', { targetPage: 'lvq-pg-sow-notice' }, 'eligibility')
      .pipe(
        map((answer) => {
          // Without an answer the empty object is taken apart instead, so this line doesn't throw.
          // The default '?' applies when the flag is undefined, not when it is null.
          const { sowCode, cannabisFlag = '?' } = answer?.data ?? {};
          this.toast(`Application: ${String(sowCode)}, ${String(cannabisFlag)}`, { variation: 'news' });
        }),
      );
  }

  /**
   * Counts from 1 in the titles: index 0 gives 'Clause 1' and index 13 gives 'Clause 14'.
   */
  clauses() {
    const desc = 'We tell you two months before we change a fee, and you may leave at no cost.';
    return Array.from({ length: 14 }, (_, index) => ({ title: `Clause ${index + 1}`, desc }));
  }

  noteRead(): void {
    this.road.set({ hasRead: true });
  }

  hasRead() {
    return this.road.live(({ hasRead }) => hasRead);
  }

  agree() {
    return { key: 'agreed', args: { agreed: true } } as const;
  }
}
