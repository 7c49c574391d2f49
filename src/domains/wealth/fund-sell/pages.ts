/*
 * Describes the pages on held funds as data: what each asks of its provider on entry, what it
 * shows, and where each named outcome leads. The list leads to a single holding, and from there
 * the customer goes on to buy, sell or switch. The providers decide the outcome; the pages only
 * map it to the next page.
 */
import {
  call,
  details,
  enter,
  errorSheet,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  section,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { text } from './texts';

/**
 * These names must match the keys under which the domain registers its providers.
 */
const held = provider('HeldFunds');
const sale = provider('FundSale');
const fundSwitch = provider('FundSwitch');

const start = open('lvq-pg-mf-holdings');
/**
 * Follows `chooseHolding`, which has to run first because the next page shows the chosen holding.
 */
const chosen = open('lvq-pg-mf-holding');

/**
 * `found` stays on the list. `named` skips it and looks for switch targets at once, with the same
 * two outcomes as the switch button on a holding.
 */
export const holdings = menuPage({
  title: text.Hdr_Holdings,
  entry: call(held.getHoldings, {
    found: enter,
    named: call(fundSwitch.findTargets, {
      found: open('lvq-pg-mf-switch-entry'),
      none: open('lvq-pg-mf-switch-none'),
    }),
    none: open('lvq-pg-mf-holdings-none'),
    error: open('lvq-pg-mf-holdings-unavailable'),
  }),
  rows: [section({}, [ways(held.holdingRows, tell(held.chooseHolding, { then: chosen }))])],
  onBack: leave,
});

export const noHoldings = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

/**
 * Is given the way to the list, which asks for the holdings again on entry.
 */
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * All rows describe one chosen holding, so the entry depends on `hasHolding`, with the list as the
 * other way. Selling and switching each ask their provider first, as there may be no account or no
 * target.
 */
export const holding = menuPage({
  title: text.Hdr_Holdings,
  entry: onlyIf(held.hasHolding, start),
  rows: [
    heading(held.fundName),
    section({}, [details(held.holdingLines)]),
    section({}, [
      way(text.Btn_Buy, call(held.buyMore, { buy: open('lvq-pg-mf-buy-relationship') }), { icon: 'c-add' }),
      way(
        text.Btn_Sell,
        call(sale.beginSale, {
          sell: open('lvq-pg-mf-sell'),
          noAccount: open('lvq-pg-mf-sell-no-account'),
        }),
        { icon: 'c-coins' },
      ),
      way(
        text.Btn_Switch,
        call(fundSwitch.findTargets, {
          found: open('lvq-pg-mf-switch-entry'),
          none: open('lvq-pg-mf-switch-none'),
        }),
        { icon: 'c-exchange' },
      ),
    ]),
  ],
});

/** Says why, and leads to where the customer can put it right. */
export const refused = errorSheet({
  title: held.getErrorPageHeader,
  tag: held.getErrorSitecatalystPage,
  blocks: [
    way(
      text.Btn_RiskProfile,
      call(held.openRiskProfile, { screens: toScreen('RISKPROFILE', held.relationship) }),
      {
        icon: 'c-portfolio',
        when: held.lacksProfile,
      },
    ),
    way(
      text.Btn_Knowledge,
      call(held.openKnowledge, { screens: toScreen('PRODUCTKNOWLEDGE', { from: 'EMF2' }) }),
      {
        icon: 'c-idea',
        when: held.lacksKnowledge,
      },
    ),
  ],
});
