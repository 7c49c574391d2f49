/*
 * Declares the pages and sheets as plain data: which blocks they hold, which provider method feeds
 * them, and which step follows a tap. A step either leads straight to another page or calls the
 * provider first. In the second case the method returns an outcome, and the map beside the call
 * picks the next step by that key. The keys in these maps must therefore match what the provider
 * returns, such as 'chosen', 'locked' or 'agreed'. The short builders at the top keep the rows and
 * buttons alike.
 */
import {
  accordion,
  answer,
  back,
  block,
  call,
  close,
  enter,
  fixed,
  fromStore,
  include,
  inherited,
  modal,
  open,
  page,
  provider,
  repeater,
  replace,
  section,
  sheet,
  stay,
  type Step,
  tabs,
  tell,
  toLegacy,
  toLink,
  toNative,
  toScreen,
} from '../builders';

const trial = provider('Trial');
const row = 'v2-label-icon-group';

const heading = (title: string) => block(row, { set: { title, titleVariation: 'base-strong' } });
const way = (title: string, step: Step) =>
  block(row, { set: { title, icon: 'c-chevron-right' }, on: { iconClicked: step } });
/**
 * Gives back the settings without a block around them, so that a caller can add to them: `terms`
 * spreads them beside a `when`.
 */
const button = (fullButtonText: string, step: Step) => ({
  set: { fullButtonText, fullButtonVariation: 'primary-block', isBlocked: false },
  on: { fullActionButtonClicked: step },
});

/**
 * Feeds its blocks in three ways: the notice from the store, which `fetchAction` must first fill,
 * the offers from the provider, and the tabs from a fixed list of page ids.
 */
export const home = page({
  title: 'Your money',
  blocks: [
    block(row, {
      from: fromStore('trial', 'notice', { dispatch: [['fetchAction']] }),
      set: { imageIcon: 'c-statement', imageColor: 'tap' },
      pullToShowWidgets: [heading('Last signed on yesterday')],
    }),
    block(row, {
      from: trial.offers,
      viewmode: 'horizontal-view',
      set: { variation: 'card' },
    }),
    tabs({
      isEqualTabs: true,
      from: fixed([
        { title: 'Accounts', item: { layoutId: 'trial-accounts' } },
        { title: 'Help', item: { layoutId: 'trial-help' } },
      ]),
    }),
  ],
  footer: [block(row, button('More', open('trial-ways')))],
});

/**
 * Both goals carry `layout: 'goal'`, and the repeater's map turns that key into the page
 * `trial-goal`. A tap on the Savings row calls `choose`, which answers 'chosen' with `account:
 * 'Savings'`, and so `trial-account` opens.
 */
export const accounts = page({
  blocks: [
    heading('Goals'),
    repeater(trial.goals, { goal: 'trial-goal' }),
    section({ header: heading('Balances') }, [
      block(row, {
        from: trial.accounts,
        on: { labelClicked: call(trial.choose, { chosen: open('trial-account') }) },
      }),
    ]),
  ],
});

/**
 * Has no source of its own: title and value are handed down from the goal that the repeater is
 * drawing.
 */
export const goal = page({ blocks: [block(row, { from: inherited<{ title: string; value: string }>() })] });

export const help = page({
  blocks: [
    section({ layoutType: 'acrd-card' }, [
      accordion({ from: trial.questions }, ({ header, head }) => [
        header(row, { set: { titleVariation: 'base-strong' } }),
        head(row, { set: { desc: '' } }),
      ]),
    ]),
    block(row, { from: trial.points }),
  ],
});

/**
 * The questions name this page in `accordionBody_layoutName`, and its `desc` is handed down from
 * the question that is opened.
 */
export const answerToQuestion = page({
  blocks: [block(row, { from: inherited<{ desc: string }>(), set: { title: '' } })],
});

/**
 * Has a row for each kind of step, so `trial-far` is reached twice, once by `open` and once by
 * `include`. The last row calls a method that throws, so its `never` step isn't reached.
 */
export const ways = page({
  title: 'More',
  header: { noofDots: 3, dotProgress: 2 },
  appTip: { from: trial.tip, at: 'ways' },
  blocks: [
    section({ id: 'ways' }, [
      way('Contact', toScreen('TRIAL_SCREEN')),
      way('Soft token', toLegacy('DUDIVEZO')),
      way('Pay a friend', toNative('Payment', { from: 'trial' })),
      way('Savings card', toLink('TRIAL_CARD', { account: 'Savings' })),
      way('Branches', open('trial-far')),
      way('Nearest branch', include('trial-far')),
      way('Questions', modal('trial-help')),
      way('Give consent', tell(trial.askForConsent, { then: stay })),
      way('Apply for an account', tell(trial.apply)),
      way('Something broken', call(trial.fail, { never: stay })),
    ]),
  ],
});

/**
 * Reading calls `noteRead`, which sets `hasRead`, and that brings up the button in the footer.
 * `agree` then returns `agreed: true`, and `answer` passes it to whoever opened the page, as
 * `askForConsent` does.
 */
export const terms = page({
  title: 'Terms of use',
  showBackToTopAfter: 200,
  onRead: tell(trial.noteRead),
  blocks: [block(row, { from: trial.clauses })],
  footer: [block(row, { when: trial.hasRead, ...button('I agree', call(trial.agree, { agreed: answer })) })],
});

/**
 * The headers are fixed here while the rows come from `deposits`, so the cells there must keep
 * this order: month first, then amount.
 */
export const reward = page({
  title: 'Goal reached',
  blocks: [
    block('table', { from: trial.deposits, set: { headers: [{ content: 'Month' }, { content: 'Saved' }] } }),
    block(row, { from: trial.clauses }),
  ],
});

/**
 * The entry call stores the account before the sheet is entered, and `titleFrom` then reads it
 * from the same state. Without that call the title would still have the empty starting value.
 */
export const account = sheet({
  entry: call(trial.enterAccount, { known: enter }),
  titleFrom: trial.accountName,
  blocks: [
    heading('Belongs to this account'),
    way('Debit card', open('trial-card')),
    way('Pay from this account', toNative('Payment')),
    way('All services', open('trial-ways')),
  ],
});

export const card = sheet({
  title: 'Debit card',
  secured: true,
  blocks: [way('Lock this card', open('trial-lock')), way('Back to the account', back)],
});

/**
 * On 'locked' the next sheet takes the place of this one, so the question doesn't stay beneath it.
 * The splash covers the wait for `lock`, which answers after 600 ms.
 */
export const lock = sheet({
  title: 'Lock your card?',
  blocks: [block(row, { set: { desc: 'Nobody can pay with it until you unlock it.' } })],
  footer: [
    block(
      row,
      button(
        'Lock',
        call(
          trial.lock,
          { locked: replace('trial-locked') },
          { splash: { message: 'Locking your card', loader: true } },
        ),
      ),
    ),
  ],
});

/**
 * Closes two sheets. After account, card and lock, this one has replaced lock, so the two are this
 * sheet and the card, and the account is on top again.
 */
export const locked = sheet({
  title: 'Card locked',
  header: { showBackArrow: false },
  blocks: [block(row, { set: { desc: 'You can unlock it at any time.' } })],
  footer: [block(row, button('Done', close(2, tell(trial.done))))],
});

/**
 * The content is entered only when `prove` answers 'passed'. On 'left' the customer stays where
 * they were.
 */
export const guarded = sheet({
  title: 'Card details',
  entry: call(trial.prove, { passed: enter, left: stay }),
  blocks: [heading('Valid until 09/29')],
});
